/** Sends six requests at a time, so that a long bill opens quickly and leaves the phone's connection some room. */
export async function inTurns<One, Answer>(all: readonly One[], ask: (one: One) => Promise<Answer>, atOnce = 6) {
  const answers: PromiseSettledResult<Answer>[] = []
  const waiting = all.entries()
  const work = async () => {
    for (const [at, one] of waiting) answers[at] = (await Promise.allSettled([ask(one)]))[0]
  }
  await Promise.all(Array.from({ length: atOnce }, work))
  return answers
}

/** Gives only the answers. If one fails, that is thrown once all have ended. */
export async function allInTurns<One, Answer>(...work: Parameters<typeof inTurns<One, Answer>>): Promise<Answer[]> {
  return (await inTurns(...work)).map((answer) => {
    if (answer.status === 'rejected') throw answer.reason
    return answer.value
  })
}
