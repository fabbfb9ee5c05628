import { alert, toast } from '@/components/dialogs'

/** Why something that was asked of a server came to nothing. Its message is what to tell. */
export class Failure extends Error {
  /** The user has read why, or no longer waits. */
  readonly isTold: boolean = false
  /** The server gave no answer: none in time, or none at all. */
  readonly unanswered?: 'late' | 'lost'

  constructor(message: string, known: Partial<Pick<Failure, 'isTold' | 'unanswered'>> = {}) {
    super(message)
    Object.assign(this, known)
  }

  /** Anything else that was thrown is a slip in the code: it is logged, and told as the app's own fault. */
  static of(thrown: unknown): Failure {
    if (thrown instanceof Failure) return thrown
    console.error(thrown)
    return new Failure(ownFault)
  }
}

/** The server has given its reason. It may have done an earlier copy of the request. */
export class Explained extends Failure {
  override isTold = false

  tell(): void {
    if (!this.isTold) void alert(this.message, { title: '请求失败' })
    this.isTold = true
  }
}

/** The server said no to this request, and not that something went wrong with it. */
export class Refusal extends Explained {}

const ownFault = '操作未完成，请重试'

/** No answer came, or one that isn't the server's own, such as that of a proxy. */
export const noAnswer = () => new Failure('请求失败', { unanswered: 'lost' })

export const timedOut = () => new Failure('请求超时', { unanswered: 'late' })

/** Nobody waits for the answer any more. Code that still awaits it ends as it does after a failure that was told. */
export const abandoned = () => new Failure('', { isTold: true })

/** Tells the user of a failure that he hasn't read yet: in the caller's words, unless it is a slip in our code. */
export function tellFailure(thrown: unknown, text = ownFault, tell: (text: string) => unknown = toast): undefined {
  const failure = Failure.of(thrown)
  if (!failure.isTold) tell(failure === thrown ? text : ownFault)
}
