import type { EtsyLink } from './types.ts';

/** The link as it is stored, made from anything; null when it names no shop or no listing. */
export function normaliseEtsyLink(_value: unknown): EtsyLink | null {
  throw new Error('not written yet');
}
