import type { HostContext } from '../base/context.ts';
import { tellDiskTrouble } from './disk-trouble.ts';

/** Makes an area's wrapper for its channels: whatever fails in one is answered as a refusal, never as a failed call. */
export const answeringWith =
  <Known, Refused>(refusalOf: (known: Known, failure: unknown) => Refused) =>
  async <Answer>(
    known: Known,
    work: () => Answer | Promise<Answer>,
  ): Promise<Answer | { error: Refused }> => {
    try {
      return await work();
    } catch (failure) {
      return { error: refusalOf(known, failure) };
    }
  };

/** What the person hears of a failure that its area has no words for. The log gets all of it. */
export function unforeseen({ vault, log }: HostContext, area: string, failure: unknown): string {
  log.write('ERROR', `${area}:`, failure);
  const told = tellDiskTrouble(failure, vault.root);
  return (told instanceof Error ? told.message : String(told)).slice(0, 300);
}
