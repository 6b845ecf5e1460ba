import { deflated, inflated } from './compressed.ts';
import { screenless } from './colour-profile.ts';
import { bytesOf, type Edit, Edits, joined, lettersOf, viewOf } from './edits.ts';
import type { Size } from '../print/print.ts';
import { onlyShown, shownNotes, wayUp } from './way-up.ts';

/** Segments of a JPEG file by their second byte. */
const FIRST = 0xc0;
const START = 0xd8;
const END = 0xd9;
const PIXELS = 0xda;
const HEADER = 0xe0;

/** Segments for programs that say how the pixels are read, by how they begin. */
const LOOKS = ['JFIF\0', 'ICC_PROFILE\0', 'Adobe'];
const CAMERA = 'Exif\0\0';

/** Where the next segment begins: pixels hold its sign too, but with a zero or a mark of their own behind it. */
function nextSegment(photo: Uint8Array, from: number): number {
  for (let at = photo.indexOf(0xff, from); at >= 0; at = photo.indexOf(0xff, at + 1)) {
    const type = photo[at + 1] ?? 0;
    if (type >= FIRST && type < 0xff && (type < 0xd0 || type >= START)) return at;
  }
  return photo.length;
}

/** The pixels of a photo, as the first segment says that has them. */
function sizeOf(photo: Uint8Array): Size | undefined {
  for (let at = nextSegment(photo, 2); at + 9 <= photo.length; at = nextSegment(photo, at)) {
    const type = photo[at + 1]!;
    if (type === PIXELS || type === END) break;
    const data = viewOf(photo.subarray(at, at + 9));
    // Three of these hold tables.
    if (type < 0xd0 && type !== 0xc4 && type !== 0xc8 && type !== 0xcc)
      return { width: data.getUint16(7), height: data.getUint16(5) };
    at += 2 + data.getUint16(2);
  }
  return undefined;
}

/** What stays of a segment for programs. */
function keptOf(
  segment: Uint8Array<ArrayBuffer>,
  size: () => Size | undefined,
): Uint8Array<ArrayBuffer> | undefined {
  const label = lettersOf(segment.subarray(4, 16));
  if (label.startsWith(CAMERA)) {
    const notes = onlyShown(shownNotes(segment.subarray(10), size));
    return notes && joined([bytesOf(`ÿá\0${String.fromCharCode(8 + notes.length)}${CAMERA}`), notes]);
  }
  if (!LOOKS.some((known) => label.startsWith(known))) return undefined;
  const hasThumbnail = label.startsWith(LOOKS[0]!) && segment.length > 18;
  return hasThumbnail ? bytesOf(`ÿà\0\x10${lettersOf(segment.subarray(4, 16))}\0\0`) : segment;
}

/** Where a segment's part of the colour profile begins: behind its label, its number and how many there are. */
const PROFILE = 18;

/** In a JPEG file: what cameras and programs note, and whatever lies behind the picture, such as the film of its moment. */
export function jpegNotes(photo: Uint8Array<ArrayBuffer>): Edit[] {
  const edits = new Edits();
  const profile: { from: number; to: number }[] = [];
  let known: { size?: Size } | undefined;
  const size = (): Size | undefined => (known ??= { size: sizeOf(photo) }).size;
  let isInPixels = false;
  for (let at = 2; at < photo.length;) {
    const start = nextSegment(photo, at);
    if (start > at && !isInPixels) edits.cut(at, start);
    if (start === photo.length) break;
    const type = photo[start + 1]!;
    const end = start + 2 + (photo[start + 2] ?? 0) * 256 + (photo[start + 3] ?? 0);
    if (type === END || type === START || end > photo.length) {
      const rest = type === END ? start + 2 : start;
      edits.cut(rest, photo.length);
      break;
    }
    if (type >= HEADER) {
      const segment = photo.subarray(start, end);
      const by = type < 0xf0 ? keptOf(segment, size) : undefined;
      if (!by) edits.cut(start, end);
      else if (by !== segment) edits.put(start, end, by);
      else if (lettersOf(segment.subarray(4, 8)) === 'ICC_') profile.push({ from: start + PROFILE, to: end });
    }
    isInPixels = type === PIXELS;
    // One that says to be shorter than its own head would be read for ever.
    at = Math.max(end, start + 2);
  }
  const named = screenless(joined(profile.map(({ from, to }) => photo.subarray(from, to))));
  let read = 0;
  for (const { from, to } of named ? profile : [])
    if (to > from) edits.put(from, to, named!.subarray(read, (read += to - from)));
  return edits.list;
}

/** The parts of a PNG file that make its looks; all others are notes. */
const PNG_PARTS = new Set(
  'IHDR PLTE IDAT IEND CgBI tRNS gAMA cHRM sRGB iCCP cICP mDCV cLLI sBIT bKGD pHYs acTL fcTL fdAT'.split(' '),
);

function checksum(bytes: Uint8Array): number {
  let sum = 0xffffffff;
  for (const byte of bytes) {
    sum ^= byte;
    for (let bit = 0; bit < 8; bit++) sum = (sum >>> 1) ^ (sum & 1 ? 0xedb88320 : 0);
  }
  return ~sum >>> 0;
}

function pngPart(type: string, content: Uint8Array): Uint8Array<ArrayBuffer> {
  const part = new Uint8Array(12 + content.length);
  part.set(bytesOf(type), 4);
  part.set(content, 8);
  viewOf(part).setUint32(0, content.length);
  viewOf(part).setUint32(8 + content.length, checksum(part.subarray(4, 8 + content.length)));
  return part;
}

/** A picture's colour profile without the name of a screen; undefined where it has none. It lies compressed behind a label. */
async function namelessProfile(part: Uint8Array<ArrayBuffer>): Promise<Uint8Array<ArrayBuffer> | undefined> {
  const profile = await inflated(part.subarray(part.indexOf(0) + 2));
  const named = profile && screenless(profile);
  return named && joined([bytesOf('ICC profile\0\0'), await deflated(named)]);
}

export async function pngNotes(picture: Uint8Array<ArrayBuffer>): Promise<Edit[]> {
  const edits = new Edits();
  const data = viewOf(picture);
  let hasProfile = false;
  for (let at = 8; at < picture.length;) {
    const type = lettersOf(picture.subarray(at + 4, at + 8));
    const length = at + 8 <= picture.length ? data.getUint32(at) : 0;
    const end = Math.min(at + 12 + length, picture.length);
    const content = picture.subarray(at + 8, end - 4);
    if (!PNG_PARTS.has(type)) {
      const way = type === 'eXIf' ? wayUp(content) : 1;
      if (way > 1) edits.put(at, end, pngPart(type, onlyShown({ way })!));
      else edits.cut(at, end);
    } else if (type === 'iCCP' && !hasProfile) {
      hasProfile = true;
      const profile = await namelessProfile(content).catch(() => undefined);
      if (profile) edits.put(at, end, pngPart(type, profile));
    }
    at = end;
    if (type !== 'IEND') continue;
    edits.cut(end, picture.length);
    break;
  }
  return edits.list;
}

/** Where a row of blocks ends, each with its length before it. */
function endOfBlocks(picture: Uint8Array, from: number): number {
  let at = from;
  while (picture[at]) at += 1 + picture[at]!;
  return Math.min(at + 1, picture.length);
}

/** How long the colours are that a GIF file lists, as the byte before them says. */
const coloursIn = (flags = 0): number => (flags & 0x80 ? 3 * 2 ** ((flags & 7) + 1) : 0);

const EXTENSION = 0x21;
const IMAGE = 0x2c;
const PROGRAM = 0xff;
const COMMENT = 0xfe;
/** What programs put into a GIF file so that it plays more than once. */
const LOOPS = ['NETSCAPE2.0', 'ANIMEXTS1.0'];

export function gifNotes(picture: Uint8Array): Edit[] {
  const edits = new Edits();
  let at = 13 + coloursIn(picture[10]);
  while (picture[at] === EXTENSION || picture[at] === IMAGE) {
    const isImage = picture[at] === IMAGE;
    const end = endOfBlocks(picture, at + (isImage ? 11 + coloursIn(picture[at + 9]) : 2));
    const isLoop = (): boolean => LOOPS.includes(lettersOf(picture.subarray(at + 3, at + 14)));
    const isNote = picture[at + 1] === COMMENT || (picture[at + 1] === PROGRAM && !isLoop());
    if (!isImage && isNote) edits.cut(at, end);
    at = end;
  }
  // Its last byte follows, and browsers read no further.
  edits.cut(at + 1, picture.length);
  return edits.list;
}
