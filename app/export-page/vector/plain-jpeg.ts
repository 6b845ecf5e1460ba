import { joined } from '@vantelle/design-format/notes/edits';

/** A photo's file as every PostScript printer reads it, and its size. */
export interface PlainJpeg {
  bytes: Uint8Array;
  width: number;
  height: number;
}

/** Segments of a JPEG file by their second byte. */
const START_OF_SCAN = 0xda;
const COMMENT = 0xfe;
const APPLICATION = 0xe0;
const ADOBE = 0xee;

/** The frame of photos that are stored from top to bottom, not in ever finer layers. */
const isSimpleFrame = (type: number): boolean => type === 0xc0 || type === 0xc1;
const isFrame = (type: number): boolean => type >= 0xc0 && type <= 0xcf && ![0xc4, 0xc8, 0xcc].includes(type);

interface Segment {
  type: number;
  bytes: Uint8Array;
}

/** The segments of a JPEG file up to its pixels, which are all that follows the last one. */
function* segmentsOf(file: Uint8Array): Generator<Segment> {
  if (file[0] !== 0xff || file[1] !== 0xd8) return;
  for (let at = 2; at + 4 <= file.length && file[at] === 0xff;) {
    const type = file[at + 1]!;
    const end = type === START_OF_SCAN ? file.length : at + 2 + file[at + 2]! * 256 + file[at + 3]!;
    yield { type, bytes: file.subarray(at, end) };
    at = end;
  }
}

const labelOf = ({ bytes }: Segment): string => new TextDecoder('latin1').decode(bytes.subarray(4, 16));

const isTurning = (segment: Segment): boolean =>
  segment.type === APPLICATION + 1 &&
  labelOf(segment).startsWith('Exif') &&
  isTurned(segment.bytes.subarray(10));

/** Whether a photo is shown another way round than it is stored, as phones do that are held upright. Its first bytes tell. */
export const isTurnedPhoto = (file: Uint8Array): boolean => segmentsOf(file).some(isTurning);

/** What a photo says of its colours. */
const isProfile = (segment: Segment): boolean => labelOf(segment).startsWith('ICC_PROFILE');

/** What the browser heeds when it draws a photo and a printer doesn't: its turn, and colours of its own. */
const changesLook = (segment: Segment): boolean => isProfile(segment) || isTurning(segment);

/** Whether a photo's colours are mixed of red, green and blue; some for print are not. */
export const isRedGreenBlue = (file: Uint8Array): boolean =>
  segmentsOf(file).find(({ type }) => isFrame(type))?.bytes[9] === 3;

/** A photo that was made of the bare colours of another, with what that one says of them. */
export function withProfileOf(original: Uint8Array, made: Uint8Array): Uint8Array<ArrayBuffer> {
  const profile = [...segmentsOf(original)].filter(isProfile);
  const [first, ...rest] = [...segmentsOf(made)].filter((segment) => !isProfile(segment));
  return joined([made.subarray(0, 2), ...[first!, ...profile, ...rest].map(({ bytes }) => bytes)]);
}

const ORIENTATION = 0x0112;

/** Whether the notes of a camera say that the photo is to be shown another way round. */
function isTurned(notes: Uint8Array): boolean {
  const data = new DataView(notes.buffer, notes.byteOffset, notes.byteLength);
  const isLittle = notes[0] === 0x49;
  try {
    const list = data.getUint32(4, isLittle);
    const entries = Array.from(
      { length: data.getUint16(list, isLittle) },
      (_, index) => list + 2 + 12 * index,
    );
    const entry = entries.find((at) => data.getUint16(at, isLittle) === ORIENTATION);
    return entry !== undefined && data.getUint16(entry + 8, isLittle) > 1;
  } catch {
    return true; // Unreadable: the browser decides how it looks.
  }
}

/**
 * A JPEG file that can go to a printer as it is, without the notes that cameras put in: they tell where it was taken. Null
 * for one that has to be drawn and written anew.
 */
export function plainJpeg(file: Uint8Array): PlainJpeg | null {
  const kept = [file.subarray(0, 2)];
  let size: { width: number; height: number } | undefined;
  for (const segment of segmentsOf(file)) {
    const { type, bytes } = segment;
    const isNote = type === COMMENT || (type >= APPLICATION && type < APPLICATION + 16 && type !== ADOBE);
    if (isNote && changesLook(segment)) return null;
    if (isFrame(type)) {
      const bits = bytes[4];
      const components = bytes[9];
      if (!isSimpleFrame(type) || bits !== 8 || components !== 3) return null;
      size = { height: bytes[5]! * 256 + bytes[6]!, width: bytes[7]! * 256 + bytes[8]! };
    }
    if (!isNote) kept.push(bytes);
    if (type === START_OF_SCAN) return size ? { ...size, bytes: joined(kept) } : null;
  }
  return null;
}
