import { boxAt, type Box, boxesIn } from './boxes.ts';
import { notesBeside } from './clip-notes.ts';
import { screenless } from './colour-profile.ts';
import { type Edit, Edits, lettersOf, viewOf } from './edits.ts';
import type { Source } from './source.ts';

/** Parts of a photo that no pixels are in: notes of its camera, and those of programs. */
const NOTES = ['Exif', 'mime', 'uri '];

/** What is said beside the pixels' looks: names with descriptions, and when the photo was made and changed. */
const TOLD = ['udes', 'altt', 'crtt', 'mdft'];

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
  const parts = new Set<number>();
  for await (const { start, end } of boxesIn(file, {
    start: list.start + (version ? 8 : 6),
    end: list.end,
  })) {
    const row = await file.read(start, end);
    const bytes = row[0] === 3 ? 4 : 2;
    const type = lettersOf(row.subarray(6 + bytes, 10 + bytes));
    if (NOTES.includes(type)) parts.add(reader(viewOf(row.subarray(4)))(bytes));
  }
  return parts;
}

/** Descriptions and times go. Colours are said to be those of a certain screen. */
async function emptyLooks(file: Source, about: Box, edits: Edits): Promise<void> {
  const looks = await boxAt(file, about, 'iprp', 'ipco');
  if (!looks) return;
  for await (const { type, start, end } of boxesIn(file, looks)) {
    if (TOLD.includes(type)) edits.blank(start + 4, end);
    const colours = type === 'colr' ? await file.read(start, end) : new Uint8Array();
    const isProfile = /^(?:prof|rICC)/.test(lettersOf(colours.subarray(0, 4)));
    const profile = isProfile && screenless(colours.subarray(4));
    if (profile) edits.put(start + 4, end, profile);
  }
}

/** In AVIF and HEIC photos. Which way up they are stands elsewhere in these. */
export async function stillNotes(file: Source): Promise<Edit[]> {
  const found = await boxAt(file, { start: 0, end: file.size }, 'meta');
  if (!found) return [];
  const edits = new Edits();
  await notesBeside(file, edits);
  const about = { ...found, start: found.start + 4 };
  await emptyLooks(file, about, edits);
  const list = await boxAt(file, about, 'iinf');
  const places = await boxAt(file, about, 'iloc');
  const own = await boxAt(file, about, 'idat');
  if (!list || !places) return edits.list;
  const notes = await partsWithNotes(file, list);
  const next = reader(viewOf(await file.read(places.start, places.end)));
  const version = next(1);
  next(3);
  const lengths = next(1);
  const more = next(1);
  const offsetBytes = lengths >> 4;
  const lengthBytes = lengths & 15;
  const baseBytes = more >> 4;
  const indexBytes = version ? more & 15 : 0;
  const idBytes = version === 2 ? 4 : 2;
  for (let left = next(idBytes); left > 0; left--) {
    const isNote = notes.has(next(idBytes));
    const isWithin = version > 0 && (next(2) & 15) === 1;
    next(2);
    const base = next(baseBytes) + (isWithin ? (own?.start ?? 0) : 0);
    const pieces = next(2);
    // Pieces that take no room in the list are none, however many there are said to be.
    for (let piece = 0; piece < pieces && indexBytes + offsetBytes + lengthBytes > 0; piece++) {
      next(indexBytes);
      const from = base + next(offsetBytes);
      const to = from + next(lengthBytes);
      if (isNote && to <= file.size) edits.blank(from, to);
    }
  }
  return edits.list;
}
