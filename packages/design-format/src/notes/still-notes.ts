import { blank, type Box, boxesIn } from './boxes.ts';
import { type Edit, lettersOf, type Source, viewOf } from './edits.ts';

/** Parts of a photo that no pixels are in: notes of its camera, and those of programs. */
const NOTES = ['Exif', 'mime', 'uri '];

/** Reads one number after the other, each with as many bytes as the file says. */
function reader(data: DataView): (bytes: number) => number {
  let at = 0;
  return (bytes) => {
    let value = 0;
    for (const end = at + bytes; at < end; at++) value = value * 256 + data.getUint8(at);
    return value;
  };
}

/** The numbers of the parts that hold notes. */
async function partsWithNotes(file: Source, list: Box): Promise<Set<number>> {
  const [version] = await file.read(list.start, list.start + 1);
  const rows = await boxesIn(file, { start: list.start + (version ? 8 : 6), end: list.end });
  const parts = new Set<number>();
  for (const { start, end } of rows) {
    const row = await file.read(start, end);
    const bytes = row[0] === 3 ? 4 : 2;
    const type = lettersOf(row.subarray(6 + bytes, 10 + bytes));
    if (NOTES.includes(type)) parts.add(reader(viewOf(row.subarray(4)))(bytes));
  }
  return parts;
}

/** In AVIF and HEIC photos. Which way up they are stands elsewhere in these. */
export async function stillNotes(file: Source): Promise<Edit[]> {
  const about = (await boxesIn(file, { start: 0, end: file.size })).find(({ type }) => type === 'meta');
  if (!about) return [];
  const boxes = await boxesIn(file, { start: about.start + 4, end: about.end });
  const [list, places, own] = ['iinf', 'iloc', 'idat'].map((type) => boxes.find((box) => box.type === type));
  if (!list || !places) return [];
  const notes = await partsWithNotes(file, list);
  const next = reader(viewOf(await file.read(places.start, places.end)));
  const version = next(1);
  next(3);
  const [lengths, more] = [next(1), next(1)];
  const [offsetBytes, lengthBytes, baseBytes] = [lengths >> 4, lengths & 15, more >> 4];
  const indexBytes = version ? more & 15 : 0;
  const idBytes = version === 2 ? 4 : 2;
  const edits: Edit[] = [];
  for (let left = next(idBytes); left > 0; left--) {
    const isNote = notes.has(next(idBytes));
    const isWithin = version > 0 && (next(2) & 15) === 1;
    next(2);
    const base = next(baseBytes) + (isWithin ? (own?.start ?? 0) : 0);
    for (let pieces = next(2); pieces > 0; pieces--) {
      next(indexBytes);
      const from = base + next(offsetBytes);
      const to = from + next(lengthBytes);
      if (isNote && to <= file.size) edits.push(blank(from, to));
    }
  }
  return edits;
}
