import { refused, type OrShareRefusal } from '@vantelle/host-bridge';

/** Why something wasn't done. */
export interface Trouble {
  /** `no_service` when this copy of the application knows no share service. */
  code: string;
  message: string;
  /** What stands in the way, one by one. */
  problems: readonly string[];
}

export interface Outcome<Answer> {
  answer?: Answer;
  trouble?: Trouble;
}

export const troubleOf = (message: string): Trouble => ({ code: 'unknown', message, problems: [] });

/** What came of a call. One that failed without a word of the host's gets the sentence given here. */
export async function outcomeOf<Answer extends object>(
  call: Promise<OrShareRefusal<Answer> | undefined> | undefined,
  otherwise: string,
): Promise<Outcome<Answer>> {
  const answer = await call?.catch(() => undefined);
  if (!answer) return { trouble: troubleOf(otherwise) };
  if (!refused(answer)) return { answer };
  const { code, message, detail } = answer.error;
  return { trouble: { code, message, problems: Array.isArray(detail) ? detail : [] } };
}
