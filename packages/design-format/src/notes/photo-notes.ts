import { bytesOf, type Edit, lettersOf, viewOf } from './edits.ts';
import { onlyWayUp, wayUp } from './way-up.ts';

/** Segments of a JPEG file by their second byte. */
const [FIRST, START, END, PIXELS, HEADER] = [0xc0, 0xd8, 0xd9, 0xda, 0xe0];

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

/** What stays of a segment for programs. */
function keptOf(segment: Uint8Array<ArrayBuffer>): Uint8Array<ArrayBuffer> | undefined {
  const label = lettersOf(segment.subarray(4, 16));
  if (label.startsWith(CAMERA)) {
    const way = wayUp(segment.subarray(10));
    return way > 1 ? bytesOf(`ÿá\0\x22${CAMERA}${lettersOf(onlyWayUp(way))}`) : undefined;
  }
  if (!LOOKS.some((known) => label.startsWith(known))) return undefined;
  const hasThumbnail = label.startsWith(LOOKS[0]!) && segment.length > 18;
  return hasThumbnail ? bytesOf(`ÿà\0\x10${lettersOf(segment.subarray(4, 16))}\0\0`) : segment;
}

/** In a JPEG file: what cameras and programs note, and whatever lies behind the picture, such as the film of its moment. */
export function jpegNotes(photo: Uint8Array<ArrayBuffer>): Edit[] {
  const edits: Edit[] = [];
  let isInPixels = false;
  for (let at = 2; at < photo.length;) {
    const start = nextSegment(photo, at);
    if (start > at && !isInPixels) edits.push({ from: at, to: start });
    if (start === photo.length) break;
    const type = photo[start + 1]!;
    const end = start + 2 + (photo[start + 2] ?? 0) * 256 + (photo[start + 3] ?? 0);
    if (type === END || type === START || end > photo.length) {
      const rest = type === END ? start + 2 : start;
      if (rest < photo.length) edits.push({ from: rest, to: photo.length });
      break;
    }
    if (type >= HEADER) {
      const segment = photo.subarray(start, end);
      const by = type < 0xf0 ? keptOf(segment) : undefined;
      if (by !== segment) edits.push({ from: start, to: end, by });
    }
    isInPixels = type === PIXELS;
    at = end;
  }
  return edits;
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

export function pngNotes(picture: Uint8Array): Edit[] {
  const edits: Edit[] = [];
  const data = viewOf(picture);
  for (let at = 8; at < picture.length;) {
    const type = lettersOf(picture.subarray(at + 4, at + 8));
    const length = at + 8 <= picture.length ? data.getUint32(at) : 0;
    const end = Math.min(at + 12 + length, picture.length);
    if (!PNG_PARTS.has(type)) {
      const way = type === 'eXIf' ? wayUp(picture.subarray(at + 8, end)) : 1;
      edits.push({ from: at, to: end, ...(way > 1 && { by: pngPart(type, onlyWayUp(way)) }) });
    }
    at = end;
    if (type !== 'IEND') continue;
    if (end < picture.length) edits.push({ from: end, to: picture.length });
    break;
  }
  return edits;
}

/** Where a row of blocks ends, each with its length before it. */
function endOfBlocks(picture: Uint8Array, from: number): number {
  let at = from;
  while (picture[at]) at += 1 + picture[at]!;
  return Math.min(at + 1, picture.length);
}

/** How long the colours are that a GIF file lists, as the byte before them says. */
const coloursIn = (flags = 0): number => (flags & 0x80 ? 3 * 2 ** ((flags & 7) + 1) : 0);

const [EXTENSION, IMAGE, PROGRAM, COMMENT] = [0x21, 0x2c, 0xff, 0xfe];
/** What programs put into a GIF file so that it plays more than once. */
const LOOPS = ['NETSCAPE2.0', 'ANIMEXTS1.0'];

export function gifNotes(picture: Uint8Array): Edit[] {
  const edits: Edit[] = [];
  let at = 13 + coloursIn(picture[10]);
  while (picture[at] === EXTENSION || picture[at] === IMAGE) {
    const isImage = picture[at] === IMAGE;
    const end = endOfBlocks(picture, at + (isImage ? 11 + coloursIn(picture[at + 9]) : 2));
    const isLoop = LOOPS.includes(lettersOf(picture.subarray(at + 3, at + 14)));
    const isNote = picture[at + 1] === COMMENT || (picture[at + 1] === PROGRAM && !isLoop);
    if (!isImage && isNote) edits.push({ from: at, to: end });
    at = end;
  }
  // Its last byte follows, and browsers read no further.
  if (at + 1 < picture.length) edits.push({ from: at + 1, to: picture.length });
  return edits;
}
