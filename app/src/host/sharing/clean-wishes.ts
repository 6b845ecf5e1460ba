import { text } from '@vantelle/design-format';
import { positiveWhole } from '@vantelle/design-format/record-fields';
import { ShareError } from './share-error.ts';

/** When a link or code ends, in seconds since 1970; null for never. */
export function cleanExpiry(sent: unknown): number | null {
  if (sent === null || sent === undefined) return null;
  const moment = positiveWhole(sent);
  if (moment === undefined) throw new ShareError('input', 'Choose when the share expires, or no expiry.');
  return moment;
}

/** For whom a code is. */
export const cleanLabel = (sent: unknown): string => text(sent).trim().slice(0, 60);
