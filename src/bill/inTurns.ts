/** Six requests at a time: a long bill opens quickly and leaves the phone's connection some room. */
export async function inTurns<One, Answer>(all: readonly One[], ask: (one: One) => Promise<Answer>, atOnce = 6) {
  const answers: PromiseSettledResult<Answer>[] = []
  const waiting = all.entries()
  const work = async () => {
    for (const [at, one] of waiting) answers[at] = (await Promise.allSettled([ask(one)]))[0]
  }
  await Promise.all(Array.from({ length: atOnce }, work))
  return answers
}

export function throwFirstFailure(answers: readonly PromiseSettledResult<unknown>[]): void {
  for (const answer of answers) if (answer.status === 'rejected') throw answer.reason
}
