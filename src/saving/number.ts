import { makeCode } from '@/api/comm'

/** The next number of a rule, or why the rule gives none. Rejects as any request does. */
export async function takeNumber(rule: string): Promise<{ code: string } | { refusal: string }> {
  try {
    return { code: await makeCode(rule) }
  } catch (failure) {
    const refusal = (failure as { __msg?: string } | undefined)?.__msg
    if (!refusal) throw failure
    return { refusal }
  }
}
