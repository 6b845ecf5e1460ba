/** Segments of a JPEG file that say how its pixels are to be read: among other notes, these stay. */
const [HEADER, PROFILE, ADOBE] = [0xe0, 0xe2, 0xee];
const [CAMERA, COMMENT] = [0xe1, 0xfe];
/** The least type of a segment, and that of the one before the pixels. */
const [LEAST, PIXELS] = [0xc0, 0xda];

const isNote = (type: number): boolean =>
  type === COMMENT || (type >= 0xe0 && type <= 0xef && ![HEADER, PROFILE, ADOBE].includes(type));

const read = async (part: Blob): Promise<Buffer> => Buffer.from(await part.arrayBuffer());

/** A photo without what cameras and programs note in it: where it was taken, and where its file was. Its looks stay. */
export async function withoutNotes(photo: Blob): Promise<Blob> {
  const parts: (Blob | Uint8Array<ArrayBuffer>)[] = [photo.slice(0, 2)];
  let at = 2;
  for (;;) {
    const [sign, type = 0, high = 0, low = 0] = await read(photo.slice(at, at + 4));
    const end = at + 2 + high * 256 + low;
    if (sign !== 0xff || type < LEAST || type === PIXELS || end > photo.size) break;
    if (!isNote(type)) parts.push(photo.slice(at, end));
    else if (type === CAMERA) parts.push(turnOf(await read(photo.slice(at, end))));
    at = end;
  }
  return at === 2 ? photo : new Blob([...parts, photo.slice(at)]);
}

const ORIENTATION = 0x0112;

/** The one note of a camera that changes how its photo looks: the way up. Empty for a photo that is stored upright. */
function turnOf(notes: Buffer): Uint8Array<ArrayBuffer> {
  const [start, entryBytes] = [10, 12];
  const isLittle = notes[start] === 0x49;
  const number = (at: number, bytes: number): number =>
    isLittle ? notes.readUIntLE(start + at, bytes) : notes.readUIntBE(start + at, bytes);
  try {
    const list = number(4, 4);
    const entries = Array.from({ length: number(list, 2) }, (_, index) => list + 2 + index * entryBytes);
    const entry = entries.find((at) => number(at, 2) === ORIENTATION);
    const way = entry === undefined ? 1 : number(entry + 8, 2);
    return way > 1 && way <= 8 ? turnedNotes(way) : new Uint8Array();
  } catch {
    return new Uint8Array();
  }
}

/** A camera's notes with nothing but the way up: their head, and a list of one entry. */
const turnedNotes = (way: number): Uint8Array<ArrayBuffer> =>
  Uint8Array.from([
    ...[0xff, CAMERA, 0, 34, ...Buffer.from('Exif\0\0MM\0*'), 0, 0, 0, 8, 0, 1],
    ...[ORIENTATION >> 8, ORIENTATION & 0xff, 0, 3, 0, 0, 0, 1, 0, way, 0, 0, 0, 0, 0, 0],
  ]);
