/** How a file begins that holds several fonts, as those of Japanese and Chinese do. */
export const COLLECTION = 'ttcf';

/** More than any collection has: a broken file could name fonts without end. */
const MOST_FONTS = 64;

const RECORD = 16;

const padded = (length: number): number => Math.ceil(length / 4) * 4;

/** The fonts of a collection as files of their own, one after the other: together they can be many times its size. */
export function* fontsOfCollection(file: Buffer, most: number): Generator<Buffer> {
  const count = file.readUInt32BE(8);
  if (count > MOST_FONTS) throw new RangeError('too many fonts');
  for (let index = 0; index < count; index++) yield fontAt(file, file.readUInt32BE(12 + 4 * index), most);
}

/** The fonts of a collection share tables, which stand anywhere in its file. */
function fontAt(file: Buffer, start: number, most: number): Buffer {
  const end = start + 12 + file.readUInt16BE(start + 4) * RECORD;
  const head = Buffer.from(file.subarray(start, end));
  const parts: Buffer[] = [head];
  let length = head.length;
  for (let record = 12; record < end - start; record += RECORD) {
    const from = head.readUInt32BE(record + 8);
    const size = head.readUInt32BE(record + 12);
    if (from + size > file.length || length + size > most) throw new RangeError('a table is too long');
    head.writeUInt32BE(length, record + 8);
    parts.push(file.subarray(from, from + size), Buffer.alloc(padded(size) - size));
    length += padded(size);
  }
  return Buffer.concat(parts);
}
