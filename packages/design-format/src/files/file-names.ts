const MOST_CHARACTERS = 80;
/** Systems allow 255 for a whole name: there is room for its ending, for a page's number, and for what is still being written. */
const MOST_BYTES = 180;

/** Some system forbids these in a name, or would show the name in another order than it has. */
const FORBIDDEN = /[\\/:*?"<>|\p{Cc}\u202A-\u202E\u2066-\u2069]+/gu;
/** Dots and blanks at the ends hide a file, or go without a word. */
const ENDS = /^[.\s]+|[.\s]+$/g;
/** Windows keeps these for devices, whatever ending follows. */
const DEVICE = /^(?:con|prn|aux|nul|com\d|lpt\d)(?=\.|$)/i;

const encoder = new TextEncoder();
const signs = new Intl.Segmenter('en', { granularity: 'grapheme' });

/** As much of a text as there is room for, without a part of a sign at its end. */
function fitting(text: string, most: number): string {
  let [kept, bytes] = ['', 0];
  for (const { segment } of signs.segment(text)) {
    bytes += encoder.encode(segment).length;
    if (bytes > MOST_BYTES || kept.length + segment.length > most) break;
    kept += segment;
  }
  return kept;
}

/** A name as a file's, in its own letters: only what some system refuses is replaced. It has no ending yet. */
export function fileNameOf(name: string, otherwise = 'design', most = MOST_CHARACTERS): string {
  const allowed = name.normalize('NFC').replace(FORBIDDEN, '-').replace(ENDS, '');
  const kept = fitting(allowed, most).replace(ENDS, '') || otherwise;
  return DEVICE.test(kept) ? `_${kept}` : kept;
}
