import { PACKAGE_LIMITS } from './package-record.ts';

const LIST = '['.charCodeAt(0);
const RECORD = '{'.charCodeAt(0);

/**
 * Whether a JSON text is made of more lists and records than a package may have. Some million empty ones pack into a few
 * kilobytes and take gigabytes of memory. Brackets in words count, too, which no design has so many of.
 */
export function hasTooManyParts(json: Uint8Array): boolean {
  let count = 0;
  for (let at = 0; at < json.length; at++) if (json[at] === LIST || json[at] === RECORD) count++;
  return count > PACKAGE_LIMITS.jsonParts;
}
