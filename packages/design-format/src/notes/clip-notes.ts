import { type Box, boxAt, boxesIn, empty, type Place } from './boxes.ts';
import { type Edit, Edits, lettersOf, viewOf } from './edits.ts';
import type { Source } from './source.ts';

/** Boxes in which phones and programs note where a clip was filmed, by whom and with what, and those left over from them. */
const NOTES = ['udta', 'meta', 'uuid', 'free', 'skip'];

/** Boxes that begin with the moments at which a clip was made and changed. */
const DATED = ['mvhd', 'tkhd', 'mdhd'];

/** Tracks that show, sound, or count frames. Others tell where the camera was from second to second. */
const SHOWN = ['vide', 'soun', 'pict', 'auxv', 'tmcd'];

/** Boxes with notes in them, from the outermost on. */
const [FILM, TRACK, MEDIUM] = ['moov', 'trak', 'mdia'];

async function numbersAt(file: Source, within: Place, ...way: string[]): Promise<DataView | undefined> {
  const box = await boxAt(file, within, ...way);
  return box && viewOf(await file.read(box.start, box.end));
}

/** Leaves nothing of what a track tells. The file holds that in pieces between those of the film. */
async function emptyPieces(file: Source, track: Box, edits: Edits): Promise<void> {
  const list = await boxAt(file, track, 'mdia', 'minf', 'stbl');
  if (!list) return;
  const table = (type: string) => numbersAt(file, list, type);
  const [far, near] = [await table('co64'), await table('stco')];
  const [places, sizes, runs] = [far ?? near, await table('stsz'), await table('stsc')];
  if (!places || !sizes || !runs) return;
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
    edits.blank(from, to);
  }
}

async function isShown(file: Source, track: Box): Promise<boolean> {
  const about = await boxAt(file, track, 'mdia', 'hdlr');
  const kind = about
    ? lettersOf(await file.read(about.start + 8, Math.min(about.start + 12, about.end)))
    : '';
  return kind.length < 4 || SHOWN.includes(kind);
}

async function dateIn(file: Source, { start, end }: Box, edits: Edits): Promise<void> {
  const [version] = await file.read(start, Math.min(start + 1, end));
  const from = Math.min(start + 4, end);
  edits.blank(from, Math.min(from + (version === 1 ? 16 : 8), end));
}

async function findNotes(file: Source, within: Place, edits: Edits, inner = FILM): Promise<void> {
  for await (const box of boxesIn(file, within)) {
    if (NOTES.includes(box.type)) empty(edits, box);
    else if (DATED.includes(box.type)) await dateIn(file, box, edits);
    else if (box.type !== inner) continue;
    else if (box.type !== TRACK) await findNotes(file, box, edits, inner === FILM ? TRACK : '');
    else if (await isShown(file, box)) await findNotes(file, box, edits, MEDIUM);
    else {
      empty(edits, box);
      // A damaged list can't be followed; the track goes nevertheless.
      await emptyPieces(file, box, edits).catch(() => {});
    }
  }
}

/** In MP4 and MOV files, and in sounds of that form. */
export async function clipNotes(file: Source): Promise<Edit[]> {
  const edits = new Edits();
  await findNotes(file, { start: 0, end: file.size }, edits);
  return edits.list;
}
