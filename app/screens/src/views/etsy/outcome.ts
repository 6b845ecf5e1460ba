import { ipcMessage, refused, type Declined, type EtsyRefusal } from '@vantelle/host-bridge';

/** An answer without what stands for none. */
export type Done<Answer> = Answer extends EtsyRefusal | null | undefined
  ? never
  : Declined extends Answer
    ? never
    : Answer;

/** What came of a call: its answer, or the sentence that says why there is none. Both are missing when the person cancelled. */
export interface Outcome<Answer> {
  answer: Done<Answer> | null;
  trouble: string;
  /** The shop has to be connected again first. */
  needsAccess?: boolean;
}

const ACCESS = ['NOT_CONNECTED', 'AUTH_EXPIRED', 'PERMISSION_REQUIRED'];

const isDeclined = (answer: unknown): answer is Declined =>
  typeof answer === 'object' && answer !== null && 'reason' in answer && Object.keys(answer).length === 1;

export async function outcomeOf<Answer>(call: Promise<Answer> | undefined): Promise<Outcome<Answer>> {
  try {
    const answer = await call;
    if (refused(answer)) {
      const { code, message } = answer.error;
      return { answer: null, trouble: message, needsAccess: ACCESS.includes(code) };
    }
    if (isDeclined(answer)) return { answer: null, trouble: answer.reason };
    return { answer: (answer ?? null) as Done<Answer> | null, trouble: '' };
  } catch (failure) {
    return { answer: null, trouble: ipcMessage(failure) };
  }
}
