import { blank, type Box, boxesIn, emptied } from './boxes.ts';
import { type Edit, lettersOf, type Source, viewOf } from './edits.ts';

/** Boxes in which phones and programs note where a clip was filmed, by whom and with what, and those left over from them. */
const NOTES = ['udta', 'meta', 'uuid', 'free', 'skip'];

/** Boxes that begin with the moments at which a clip was made and changed. */
const DATED = ['mvhd', 'tkhd', 'mdhd'];

/** Tracks that show, sound, or count frames. Others tell where the camera was from second to second. */
const SHOWN = ['vide', 'soun', 'pict', 'auxv', 'tmcd'];

/** A box within boxes, as numbers; undefined where there is none. */
async function numbersIn(file: Source, box: Box, ...way: string[]): Promise<DataView | undefined> {
  const [next, ...rest] = way;
  if (next === undefined) return viewOf(await file.read(box.start, box.end));
  const inner = (await boxesIn(file, box)).find(({ type }) => type === next);
  return inner && numbersIn(file, inner, ...rest);
}

/** Where the file holds what a track tells: in pieces between those of the film. */
async function contentOf(file: Source, track: Box): Promise<Edit[]> {
  const table = (type: string) => numbersIn(file, track, 'mdia', 'minf', 'stbl', type);
  const [far, near] = [await table('co64'), await table('stco')];
  const [places, sizes, runs] = [far ?? near, await table('stsz'), await table('stsc')];
  if (!places || !sizes || !runs) return [];
  const pieces: Edit[] = [];
  const each = sizes.getUint32(4);
  let [run, sample, most] = [0, 0, file.size];
  for (let piece = 0; piece < places.getUint32(4); piece++) {
    while (run + 1 < runs.getUint32(4) && runs.getUint32(8 + 12 * (run + 1)) <= piece + 1) run++;
    const from = far ? Number(far.getBigUint64(8 + 8 * piece)) : places.getUint32(8 + 4 * piece);
    const last = sample + runs.getUint32(12 + 12 * run);
    let to = from + each * (last - sample);
    for (; !each && sample < last; sample++) to += sizes.getUint32(12 + 4 * sample);
    // More than the file has: its lists are damaged.
    most -= to - from;
    if (most < 0) break;
    pieces.push(blank(from, to));
  }
  return pieces;
}

async function trackNotes(file: Source, track: Box): Promise<Edit[]> {
  const about = await numbersIn(file, track, 'mdia', 'hdlr');
  const kind =
    about && about.byteLength >= 12 ? lettersOf(new Uint8Array(about.buffer, about.byteOffset + 8, 4)) : '';
  // A damaged list can't be followed; the track goes nevertheless.
  if (kind && !SHOWN.includes(kind))
    return [...emptied(track), ...(await contentOf(file, track).catch(() => []))];
  return notesIn(file, track);
}

async function dateIn(file: Source, { start, end }: Box): Promise<Edit> {
  const [version] = await file.read(start, Math.min(start + 1, end));
  const from = Math.min(start + 4, end);
  return blank(from, Math.min(from + (version === 1 ? 16 : 8), end));
}

async function notesIn(file: Source, within: Pick<Box, 'start' | 'end'>): Promise<Edit[]> {
  const edits: Edit[] = [];
  for (const box of await boxesIn(file, within)) {
    if (NOTES.includes(box.type)) edits.push(...emptied(box));
    else if (box.type === 'trak') edits.push(...(await trackNotes(file, box)));
    else if (DATED.includes(box.type)) edits.push(await dateIn(file, box));
    else if (box.type === 'moov' || box.type === 'mdia') edits.push(...(await notesIn(file, box)));
  }
  return edits;
}

/** In MP4 and MOV files, and in sounds of that form. */
export const clipNotes = (file: Source): Promise<Edit[]> => notesIn(file, { start: 0, end: file.size });
