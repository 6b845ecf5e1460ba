import { list, text } from '@vantelle/design-format';
import { positiveWhole } from '@vantelle/design-format/record-fields';
import { SHARE_FORMATS, type ShareFormat } from '@vantelle/design-format/share/types';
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

/** In what forms customers take home what they made of chosen items. A video is only ever a video. */
export function cleanFormats(sent: unknown, isVideo: boolean): ShareFormat[] {
  if (isVideo) return ['mp4'];
  const named = [...new Set(list(sent))];
  const known = named.flatMap((name) => SHARE_FORMATS.find((format) => format === name) ?? []);
  const formats = known.length ? known.filter((format) => format !== 'mp4') : ['png', 'jpg', 'pdf'];
  if (formats.length === 0) throw new ShareError('input', 'Choose at least one download format.');
  return formats as ShareFormat[];
}
