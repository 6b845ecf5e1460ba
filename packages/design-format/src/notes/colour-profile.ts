import { bytesOf, lettersOf, viewOf } from './edits.ts';

/** The words of profiles that many files share. Programs know those by their names; other screens are named after people. */
const SHARED =
  /^(?:s?rgb|scrgb|iec|display|s?p3c?|dci|d|adobe|apple|prophoto|romm|rec|itu|r|bt|pq|hlg|hdr|v|icc|linear|generic|gr[ae]y|gamma|profile|colou?r|space)\d*$/i;

/** What a profile tells of its screen, its maker and its measuring, by the names of its parts. */
const NOTES = ['desc', 'dscm', 'dmnd', 'dmdd', 'cprt', 'targ', 'mmod', 'meta'];

/** No profile has more parts. */
const MOST = 200;
const LIST = 128;
const CONTENT = 8;
const RECORDS = 16;

interface Part {
  name: string;
  bytes: Uint8Array<ArrayBuffer>;
}

function partsOf(profile: Uint8Array<ArrayBuffer>): Part[] {
  const data = viewOf(profile);
  const count = Math.min(data.getUint32(LIST), MOST);
  return Array.from({ length: count }, (_, index) => {
    const at = LIST + 4 + 12 * index;
    const start = data.getUint32(at + 4);
    const bytes = profile.subarray(start, start + data.getUint32(at + 8));
    return { name: lettersOf(profile.subarray(at, at + 4)), bytes };
  });
}

/** A name in letters of one byte, or of two behind the languages that it is told in. */
function isShared(name: Uint8Array): boolean {
  const letters = lettersOf(name.subarray(CONTENT, 500)).replaceAll('\0', '');
  const words = letters.match(/[a-z][a-z\d]*/gi)?.filter((word) => !/^[a-z]{2}[A-Z]{2}$/.test(word)) ?? [];
  return words.every((word) => SHARED.test(word));
}

/** Leaves a text as long as it was, without a letter. */
function empty({ bytes }: Part): void {
  const type = lettersOf(bytes.subarray(0, 4));
  const data = viewOf(bytes);
  if (type === 'mluc') {
    const start = RECORDS + 12 * data.getUint32(CONTENT);
    for (let at = start; at < bytes.length; at++) bytes[at] = (at - start) % 2 ? 0x20 : 0;
    return;
  }
  const start = type === 'desc' ? 12 : CONTENT;
  const end = type === 'desc' ? start + data.getUint32(CONTENT) : bytes.length;
  const isText = type === 'desc' || type === 'text';
  bytes.fill(0, start);
  if (isText) bytes.fill(0x20, start, end - 1);
}

/**
 * The colour profile of a person's own screen, which gives photos of it the same colours and no longer says whose it is and
 * when it was measured. Undefined for any other profile.
 */
export function screenless(profile: Uint8Array<ArrayBuffer>): Uint8Array<ArrayBuffer> | undefined {
  if (profile.length < LIST + 4 || lettersOf(profile.subarray(12, 16)) !== 'mntr') return undefined;
  const named = profile.slice();
  try {
    const parts = partsOf(named).filter(({ name, bytes }) => NOTES.includes(name) && bytes.length > CONTENT);
    if (parts.every(({ name, bytes }) => name !== 'desc' || isShared(bytes))) return undefined;
    parts.forEach(empty);
  } catch {
    return undefined;
  }
  // Its day, the makers of screen and profile, and a sum of all that it was.
  named.set(bytesOf('\x07\xd0\0\x01\0\x01\0\0\0\0\0\0'), 24);
  named.fill(0, 48, 56);
  named.fill(0, 80, 100);
  return named;
}
