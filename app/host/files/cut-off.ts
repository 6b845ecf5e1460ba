const START_OF_PIXELS = 0xda;
const FIRST_MARKER = 0xc0;
const END_OF_JPEG = Buffer.from([0xff, 0xd9]);

/** The parts of a JPEG follow each other up to its pixels, in which the sign for the end can't occur. */
function isCutOffJpeg(file: Buffer): boolean {
  let at = 2;
  while (at + 4 <= file.length) {
    const marker = file[at + 1]!;
    // Whatever this is, it may still be shown.
    if (file[at] !== 0xff || marker < FIRST_MARKER) return false;
    if (marker === START_OF_PIXELS) return file.indexOf(END_OF_JPEG, at) < 0;
    at += marker === 0xff ? 1 : 2 + file.readUInt16BE(at + 2);
  }
  return true;
}

function isCutOffPng(file: Buffer): boolean {
  const nameAt = (at: number): string => file.toString('latin1', at + 4, at + 8);
  if (nameAt(8) !== 'IHDR') return false;
  let at = 8;
  while (at + 8 <= file.length) {
    if (nameAt(at) === 'IEND') return false;
    at += 12 + file.readUInt32BE(at);
  }
  return true;
}

/** Whether the end of a picture is missing, as after a download that broke off. Browsers show grey or nothing there. */
export const isCutOff = (file: Buffer, kind: string): boolean =>
  (kind === 'jpg' && isCutOffJpeg(file)) || (kind === 'png' && isCutOffPng(file));

const FONT_HEAD = 12;
const TABLE = 16;

/** Whether the end of a font is missing: packed ones say how long they are, others where each of their tables lies. */
export function isCutOffFont(file: Buffer): boolean {
  if (file.length < FONT_HEAD) return true;
  if (/^wOF[F2]/.test(file.toString('latin1', 0, 4))) return file.readUInt32BE(8) > file.length;
  const end = FONT_HEAD + TABLE * file.readUInt16BE(4);
  if (end > file.length) return true;
  for (let at = FONT_HEAD; at < end; at += TABLE)
    if (file.readUInt32BE(at + 8) + file.readUInt32BE(at + 12) > file.length) return true;
  return false;
}
