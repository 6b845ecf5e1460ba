import { type Box, boxAt, boxesIn, empty, type Place } from './boxes.ts';
import { findPieces, isShown, PARTS, tapeIn } from './clip-pieces.ts';
import { type Edit, Edits, settled } from './edits.ts';
import type { Source } from './source.ts';

/** Boxes of programs and cameras, and those left over from them. */
const ADDED = ['udta', 'uuid', 'free', 'skip'];
/**
 * Boxes in which phones and programs note where a clip was filmed, by whom and with what. Broadcasts have two more, with
 * messages and the time of day, and cameras in cars a list of places.
 */
const NOTES = [...ADDED, 'meta', 'emsg', 'prft', 'gps '];

/** Boxes that begin with the moments at which a clip was made and changed. */
const DATED = ['mvhd', 'tkhd', 'mdhd'];

/** Boxes with notes in them, by the one that they lie in. */
const INNER: Readonly<Record<string, readonly string[]>> = {
  file: ['moov', 'moof'],
  moov: ['trak'],
  trak: ['mdia'],
  moof: ['traf'],
};

/** What a track is called begins here; some programs write the name of its file there. */
const NAME = 24;

async function dateIn(file: Source, { start, end }: Box, edits: Edits): Promise<void> {
  const [version] = await file.read(start, Math.min(start + 1, end));
  const from = Math.min(start + 4, end);
  edits.blank(from, Math.min(from + (version === 1 ? 16 : 8), end));
}

/** `mayGo` is whether tracks that don't show can leave the list. */
async function findNotes(
  file: Source,
  within: Place,
  kind: string,
  mayGo: boolean,
  edits: Edits,
): Promise<void> {
  for await (const box of boxesIn(file, within)) {
    if (NOTES.includes(box.type)) empty(edits, box);
    else if (DATED.includes(box.type)) await dateIn(file, box, edits);
    else if (box.type === 'hdlr') edits.blank(box.start + NAME, box.end);
    else if (!INNER[kind]?.includes(box.type)) continue;
    else if (box.type === 'trak' && mayGo && !(await isShown(file, box))) empty(edits, box);
    else await findNotes(file, box, box.type, mayGo, edits);
    const tape = box.type === 'trak' && (await tapeIn(file, box));
    if (tape) edits.blank(tape.start, tape.end);
  }
}

/** Whether one of these stretches, which lie in their order, has a part of this one. */
function meets(stretches: readonly Edit[], from: number, to: number): boolean {
  let [low, high] = [0, stretches.length];
  while (low < high) {
    const middle = (low + high) >> 1;
    if (stretches[middle]!.to > from) high = middle;
    else low = middle + 1;
  }
  return from < to && low < stretches.length && stretches[low]!.from < to;
}

/** Leaves nothing of what tracks tell that don't show. The file holds that in pieces between those of the film, which stay. */
async function emptyPieces(file: Source, edits: Edits): Promise<void> {
  const told = new Edits();
  const film = new Edits();
  await findPieces(file, (shows, from, to) => {
    if (!shows) told.blank(from, to);
  });
  const pieces = settled(told.list, file.size);
  if (!pieces.length) return;
  await findPieces(file, (shows, from, to) => {
    if (shows && meets(pieces, from, to)) film.blank(from, to);
  });
  const kept = settled(film.list, file.size);
  for (const { from, to } of pieces) if (!meets(kept, from, to)) edits.blank(from, to);
}

/** In photos of that form, beside what describes them. Moving ones have the tracks of a clip. */
export async function notesBeside(file: Source, edits: Edits): Promise<void> {
  for await (const box of boxesIn(file, { start: 0, end: file.size })) {
    if (ADDED.includes(box.type) || !PARTS.includes(box.type)) empty(edits, box);
    else if (box.type === 'moov') await findNotes(file, box, 'moov', false, edits);
  }
}

/** In MP4 and MOV files, and in sounds of that form. */
export async function clipNotes(file: Source): Promise<Edit[]> {
  const edits = new Edits();
  const all = { start: 0, end: file.size };
  // Fragments count the places of their pieces from those of the track before, which has to stay then.
  const hasFragments = (await boxAt(file, all, 'moov', 'mvex')) !== undefined;
  // Of a file without end, the first notes go. Its film stays as it is.
  await findNotes(file, all, 'file', !hasFragments, edits).catch(() => {});
  await emptyPieces(file, edits).catch(() => {});
  return edits.list;
}
