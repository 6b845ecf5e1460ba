import { matching, positiveWhole } from '@vantelle/design-format/record-fields';

/** An id that a provider gave, as text; undefined for anything that can't be one. */
export function providerReference(value: unknown): string | undefined {
  const written = typeof value === 'number' ? positiveWhole(value)?.toString() : value;
  return matching(written, /^[A-Za-z0-9_-]{1,40}$/);
}

/** An amount of money in the currency's smallest unit; what is no amount counts as nothing. */
export function minorUnits(value: unknown): number {
  const amount = typeof value === 'number' ? Math.round(value) : 0;
  return Number.isSafeInteger(amount) ? Math.max(0, amount) : 0;
}
