import { crc32, deflateSync, inflateSync } from 'node:zlib';

export interface RgbPicture {
  width: number;
  height: number;
  /** Red, green and blue of each pixel, row by row. */
  rgb: Uint8Array;
}

const SIGNATURE = Buffer.from('\x89PNG\r\n\x1a\n', 'latin1');
/** How many bytes a pixel takes, by the colour types that are read. */
const BYTES: Readonly<Record<number, number>> = { 2: 3, 6: 4 };

function chunk(type: string, data: Uint8Array): Buffer {
  const named = Buffer.concat([Buffer.from(type, 'latin1'), data]);
  const length = Buffer.alloc(4);
  const check = Buffer.alloc(4);
  length.writeUInt32BE(data.length);
  check.writeUInt32BE(crc32(named));
  return Buffer.concat([length, named, check]);
}

export function encodePNG(width: number, height: number, rgb: Uint8Array): Buffer {
  const header = Buffer.alloc(13);
  header.writeUInt32BE(width, 0);
  header.writeUInt32BE(height, 4);
  header.set([8, 2], 8);
  // Each row begins with its filter: none.
  const rows = Buffer.alloc(height * (width * 3 + 1));
  for (let y = 0; y < height; y++)
    rows.set(rgb.subarray(y * width * 3, (y + 1) * width * 3), y * (width * 3 + 1) + 1);
  return Buffer.concat([
    SIGNATURE,
    chunk('IHDR', header),
    chunk('IDAT', deflateSync(rows)),
    chunk('IEND', Buffer.alloc(0)),
  ]);
}

/** Whichever neighbour is nearest to left + up − corner; of equals the first. */
function paeth(left: number, up: number, corner: number): number {
  const toLeft = Math.abs(up - corner);
  const toUp = Math.abs(left - corner);
  const toCorner = Math.abs(left + up - 2 * corner);
  if (toLeft <= toUp && toLeft <= toCorner) return left;
  return toUp <= toCorner ? up : corner;
}

/** What each row's filter took off a byte, by its neighbours on the left, above, and above on the left. */
const FILTERS: readonly ((left: number, up: number, corner: number) => number)[] = [
  () => 0,
  (left) => left,
  (_left, up) => up,
  (left, up) => (left + up) >> 1,
  paeth,
];

/** The rows' bytes as they were before they were filtered. */
function unfiltered(rows: Uint8Array, rowLength: number, pixel: number, height: number): Uint8Array {
  const bytes = new Uint8Array(rowLength * height);
  for (let y = 0; y < height; y++) {
    const from = y * (rowLength + 1);
    const filter = FILTERS[rows[from]!];
    if (!filter) throw new Error('png kind');
    for (let i = 0; i < rowLength; i++) {
      const at = y * rowLength + i;
      const left = i < pixel ? 0 : bytes[at - pixel]!;
      const up = y ? bytes[at - rowLength]! : 0;
      const corner = y && i >= pixel ? bytes[at - rowLength - pixel]! : 0;
      bytes[at] = rows[from + 1 + i]! + filter(left, up, corner);
    }
  }
  return bytes;
}

/** Reads a picture with eight bits a colour, laid on white where it is see-through. */
export function decodePNG(png: Uint8Array): RgbPicture {
  const file = Buffer.from(png.buffer, png.byteOffset, png.length);
  let header: Buffer = Buffer.alloc(13);
  const packed: Buffer[] = [];
  for (let at = SIGNATURE.length; at + 8 <= file.length;) {
    const length = file.readUInt32BE(at);
    const type = file.toString('latin1', at + 4, at + 8);
    const data = file.subarray(at + 8, at + 8 + length);
    if (type === 'IHDR') header = data;
    if (type === 'IDAT') packed.push(data);
    at += length + 12;
  }
  const width = header.readUInt32BE(0);
  const height = header.readUInt32BE(4);
  const depth = header[8]!;
  const colourType = header[9]!;
  const interlaced = header[12]!;
  if (depth !== 8 || interlaced) throw new Error('png kind');
  const pixel = BYTES[colourType];
  if (!pixel) throw new Error(`colour type ${colourType}`);

  const bytes = unfiltered(inflateSync(Buffer.concat(packed)), width * pixel, pixel, height);
  if (pixel === 3) return { width, height, rgb: bytes };
  const rgb = Uint8Array.from({ length: width * height * 3 }, (_, i) => {
    const from = Math.floor(i / 3) * 4;
    const shows = bytes[from + 3]! / 255;
    return Math.round(bytes[from + (i % 3)]! * shows + 255 * (1 - shows));
  });
  return { width, height, rgb };
}
