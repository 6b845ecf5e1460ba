import { type Box, boxAt, boxesIn, type Place } from './boxes.ts';
import { lettersOf, viewOf } from './edits.ts';
import type { Source } from './source.ts';

/** A track that counts frames. */
const CLOCK = 'tmcd';
/** Where its name begins in what it says of itself. */
const TAPE = 50;
/** The way to a track's lists. */
const LISTS = ['mdia', 'minf', 'stbl'];
/** Tracks that stay. Others tell where the camera was from second to second. */
const SHOWN = ['vide', 'soun', 'pict', 'auxv', CLOCK];

/** What a file is made of. Phones and cameras put others beside it, with the country, the time or a whole film. */
export const PARTS = [
  ...['ftyp', 'styp', 'moov', 'moof', 'mfra', 'mdat', 'imda', 'sidx', 'ssix', 'pdin', 'wide', 'meta'],
  ...['free', 'skip', 'uuid', 'emsg', 'prft'],
];

/** A list of all frames of a day's film has fewer bytes. */
const LONGEST_LIST = 64_000_000;

/** What the lists of a fragment have, by the marks at their start. */
const HAS_PLACE = 1;
const HAS_DESCRIPTION = 2;
const HAS_LENGTH = 8;
const HAS_SIZE = 16;
const FROM_FRAGMENT = 0x20000;
const HAS_FIRST_MARKS = 4;
const HAS_LENGTHS = 0x100;
const HAS_SIZES = 0x200;
const HAS_MARKS = 0x400;
const HAS_DELAYS = 0x800;

type Found = (from: number, to: number) => void;

interface Track {
  number: number;
  isShown: boolean;
}

async function numbersOf(file: Source, { start, end }: Place): Promise<DataView> {
  if (end - start > LONGEST_LIST) throw new RangeError('No clip has a list of this length.');
  return viewOf(await file.read(start, end));
}

async function numbersAt(file: Source, within: Place, ...way: string[]): Promise<DataView | undefined> {
  const box = await boxAt(file, within, ...way);
  return box && numbersOf(file, box);
}

async function kindOf(file: Source, track: Place): Promise<string> {
  const about = await boxAt(file, track, 'mdia', 'hdlr');
  return about ? lettersOf(await file.read(about.start + 8, Math.min(about.start + 12, about.end))) : '';
}

export async function isShown(file: Source, track: Place): Promise<boolean> {
  const kind = await kindOf(file, track);
  return kind.length < 4 || SHOWN.includes(kind);
}

/** Where a track that counts frames names the tape that they were on, or their file; undefined for others. */
export async function tapeIn(file: Source, track: Place): Promise<Place | undefined> {
  const list = (await kindOf(file, track)) === CLOCK && (await boxAt(file, track, ...LISTS, 'stsd'));
  return list ? { start: list.start + TAPE, end: list.end } : undefined;
}

async function trackOf(file: Source, box: Box): Promise<Track> {
  const head = await numbersAt(file, box, 'tkhd');
  const at = head?.byteLength && head.getUint8(0) === 1 ? 20 : 12;
  const number = head && head.byteLength >= at + 4 ? head.getUint32(at) : 0;
  // Cameras count frames from the time of day; without that, they are counted from zero.
  const isClock = (await kindOf(file, box)) === CLOCK;
  return { number, isShown: !isClock && (await isShown(file, box)) };
}

/** Where the pieces of a track lie between those of others, as its own lists say. */
async function listedPieces(file: Source, track: Box, found: Found): Promise<void> {
  const list = await boxAt(file, track, ...LISTS);
  if (!list) return;
  const table = (type: string) => numbersAt(file, list, type);
  const far = await table('co64');
  const near = await table('stco');
  const places = far ?? near;
  const sizes = await table('stsz');
  const runs = await table('stsc');
  if (!places || !sizes || !runs) return;
  const each = sizes.getUint32(4);
  let [run, sample] = [0, 0];
  for (let piece = 0; piece < places.getUint32(4); piece++) {
    while (run + 1 < runs.getUint32(4) && runs.getUint32(8 + 12 * (run + 1)) <= piece + 1) run++;
    const from = far ? Number(far.getBigUint64(8 + 8 * piece)) : places.getUint32(8 + 4 * piece);
    const last = sample + runs.getUint32(12 + 12 * run);
    let to = from + each * (last - sample);
    for (; !each && sample < last; sample++) to += sizes.getUint32(12 + 4 * sample);
    found(from, to);
  }
}

/** A run of samples. It begins where it says, counted from `base`, or else right behind the one before. */
function runIn(list: DataView, base: number, before: number, usual: number): { from: number; to: number } {
  const marks = list.getUint32(0);
  const count = list.getUint32(4);
  const has = (mark: number): number => (marks & mark ? 4 : 0);
  const from = has(HAS_PLACE) ? base + list.getInt32(8) : before;
  if (!has(HAS_SIZES)) return { from, to: from + count * usual };
  const first = 8 + has(HAS_PLACE) + has(HAS_FIRST_MARKS) + has(HAS_LENGTHS);
  const row = has(HAS_LENGTHS) + has(HAS_SIZES) + has(HAS_MARKS) + has(HAS_DELAYS);
  let to = from;
  for (let sample = 0; sample < count; sample++) to += list.getUint32(first + sample * row);
  return { from, to };
}

/** The same for a fragment: clips that were written as they went have their lists there. */
async function fragmentPieces(
  file: Source,
  fragment: Box,
  sizes: ReadonlyMap<number, number>,
  found: (track: number, from: number, to: number) => void,
): Promise<void> {
  let end = fragment.at;
  for await (const part of boxesIn(file, fragment)) {
    const head = part.type === 'traf' ? await numbersAt(file, part, 'tfhd') : undefined;
    if (!head) continue;
    const marks = head.getUint32(0);
    const track = head.getUint32(4);
    const sizeAt =
      8 + (marks & HAS_PLACE ? 8 : 0) + (marks & HAS_DESCRIPTION ? 4 : 0) + (marks & HAS_LENGTH ? 4 : 0);
    const usual = marks & HAS_SIZE ? head.getUint32(sizeAt) : (sizes.get(track) ?? 0);
    if (marks & HAS_PLACE) end = Number(head.getBigUint64(8));
    else if (marks & FROM_FRAGMENT) end = fragment.at;
    const base = end;
    for await (const box of boxesIn(file, part)) {
      if (box.type !== 'trun') continue;
      const run = runIn(await numbersOf(file, box), base, end, usual);
      found(track, run.from, run.to);
      end = run.to;
    }
  }
}

/** Whether each track shows, and how long its samples are in fragments that don't say it. */
interface Tracks {
  shown: Map<number, boolean>;
  sizes: Map<number, number>;
}

type Told = (isShown: boolean, from: number, to: number) => void;

/** Cameras in cars put their places between the pieces of the film, and list where. */
async function placesOnTheWay(file: Source, { start, end }: Box, found: Found): Promise<void> {
  const list = await numbersOf(file, { start, end });
  for (let at = 8; at + 8 <= list.byteLength; at += 8) {
    const from = list.getUint32(at);
    found(from, from + list.getUint32(at + 4));
  }
}

/** The tracks of a clip, with the pieces that its own lists name. */
async function readTracks(file: Source, film: Box, { shown, sizes }: Tracks, found: Told): Promise<void> {
  for await (const box of boxesIn(file, film)) {
    if (box.type === 'gps ') await placesOnTheWay(file, box, (from, to) => found(false, from, to));
    if (box.type !== 'trak') continue;
    const track = await trackOf(file, box);
    if (!shown.has(track.number)) shown.set(track.number, track.isShown);
    const piece = (from: number, to: number): void => found(track.isShown, from, to);
    await listedPieces(file, box, piece).catch(() => track.isShown && found(true, 0, file.size));
  }
  const more = await boxAt(file, film, 'mvex');
  for await (const { type, start, end } of boxesIn(file, more ?? { start: 0, end: 0 })) {
    if (type !== 'trex' || end - start < 20) continue;
    const usual = await numbersOf(file, { start, end });
    sizes.set(usual.getUint32(4), usual.getUint32(16));
  }
}

/**
 * Tells of every piece of a clip whether it shows or sounds; so does all that orders the pieces. Where a list is damaged,
 * everything counts as shown that it may be about.
 */
export async function findPieces(file: Source, found: Told): Promise<void> {
  const tracks: Tracks = { shown: new Map(), sizes: new Map() };
  const piece = (track: number, from: number, to: number): void =>
    found(tracks.shown.get(track) ?? true, from, to);
  for await (const box of boxesIn(file, { start: 0, end: file.size })) {
    const isPart = PARTS.includes(box.type);
    found(true, box.at, isPart && box.type !== 'mdat' ? box.end : box.start);
    if (!isPart) found(false, box.start, box.end);
    if (box.type === 'moov') await readTracks(file, box, tracks, found);
    else if (box.type === 'moof')
      await fragmentPieces(file, box, tracks.sizes, piece).catch(() => found(true, box.at, file.size));
  }
}
