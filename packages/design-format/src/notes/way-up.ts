import type { Size } from '../print/print.ts';
import { viewOf } from './edits.ts';

/** What of a camera's notes shows. */
export interface ShownNotes {
  /** Which way up the photo is shown, from 1 to 8: 1 is how it is stored. */
  way: number;
  /** The pixels that it has and those that browsers count, where these differ: photos for sharp screens are shown smaller. */
  sharp?: { stored: Size; counted: Size };
}

// What these notes call their entries.
const ORIENTATION = 0x0112;
const ACROSS = 0x011a;
const DOWN = 0x011b;
const UNIT = 0x0128;
const MORE = 0x8769;
const WIDTH = 0xa002;
const HEIGHT = 0xa003;
/** Pixels to an inch where one counts as one, and what calls inches a unit. */
const USUAL = 72;
const INCHES = 2;
/** How an entry's value is stored. */
const SHORT = 3;
const LONG = 4;
const RATIO = 5;

type Entries = Map<number, number>;

/** The numbers in a list of entries; those before the end where the notes end early. */
function entriesAt(data: DataView, isLittle: boolean, place: number): Entries {
  const entries: Entries = new Map();
  try {
    const count = data.getUint16(place, isLittle);
    for (let at = place + 2; at < place + 2 + 12 * count; at += 12) {
      const name = data.getUint16(at, isLittle);
      const type = data.getUint16(at + 2, isLittle);
      let value = type === SHORT ? data.getUint16(at + 8, isLittle) : data.getUint32(at + 8, isLittle);
      if (type === RATIO) value = data.getUint32(value, isLittle) / data.getUint32(value + 4, isLittle);
      if (!entries.has(name)) entries.set(name, value);
    }
  } catch {
    // Browsers show the photo by what was said until then, too.
  }
  return entries;
}

function listsIn(notes: Uint8Array): { first: Entries; more: () => Entries } {
  const data = viewOf(notes);
  const isLittle = notes[0] === 0x49;
  const first = notes.length < 8 ? new Map() : entriesAt(data, isLittle, data.getUint32(4, isLittle));
  return { first, more: () => entriesAt(data, isLittle, first.get(MORE) ?? Infinity) };
}

function wayIn(entries: Entries): number {
  const way = entries.get(ORIENTATION) ?? 1;
  return way >= 1 && way <= 8 ? way : 1;
}

/** Which way up a photo is shown, by the notes of its camera. */
export const wayUp = (notes: Uint8Array): number => wayIn(listsIn(notes).first);

/** What shows of the notes of a JPEG photo. Browsers count its pixels by them only where both say the same. */
export function shownNotes(notes: Uint8Array, size: () => Size | undefined): ShownNotes {
  const { first, more } = listsIn(notes);
  const way = wayIn(first);
  const [across = USUAL, down = USUAL] = [first.get(ACROSS), first.get(DOWN)];
  if (first.get(UNIT) !== INCHES || (across === USUAL && down === USUAL)) return { way };
  const said = more();
  const pixels = size();
  const [width = 0, height = 0] = [said.get(WIDTH), said.get(HEIGHT)];
  const isSame = (counted: number, stored: number, perInch: number): boolean =>
    counted > 0 && Math.round((stored * USUAL) / perInch) === counted;
  const isSharp = pixels && isSame(width, pixels.width, across) && isSame(height, pixels.height, down);
  return isSharp ? { way, sharp: { stored: pixels, counted: { width, height } } } : { way };
}

type Entry = [name: number, type: number, value: number];

function writeList(data: DataView, place: number, entries: readonly Entry[]): void {
  data.setUint16(place, entries.length);
  for (const [index, [name, type, value]] of entries.entries()) {
    const at = place + 2 + 12 * index;
    data.setUint16(at, name);
    data.setUint16(at + 2, type);
    data.setUint32(at + 4, 1);
    if (type === SHORT) data.setUint16(at + 8, value);
    else data.setUint32(at + 8, value);
  }
}

const HEAD = 8;
const lengthOf = (entries: readonly Entry[]): number => 2 + 12 * entries.length + 4;

/** A camera's notes that say only what shows; undefined where that goes without saying. */
export function onlyShown({ way, sharp }: ShownNotes): Uint8Array<ArrayBuffer> | undefined {
  const turn: Entry[] = way > 1 ? [[ORIENTATION, SHORT, way]] : [];
  if (!sharp && !turn.length) return undefined;
  const end = HEAD + lengthOf(turn) + (sharp ? 4 * 12 : 0);
  const first: Entry[] = sharp
    ? [...turn, [ACROSS, RATIO, end], [DOWN, RATIO, end + 8], [UNIT, SHORT, INCHES], [MORE, LONG, end + 16]]
    : turn;
  const more: Entry[] = sharp
    ? [
        [WIDTH, LONG, sharp.counted.width],
        [HEIGHT, LONG, sharp.counted.height],
      ]
    : [];
  const notes = new Uint8Array(end + (sharp ? 16 + lengthOf(more) : 0));
  const data = viewOf(notes);
  data.setUint32(0, 0x4d4d002a);
  data.setUint32(4, HEAD);
  writeList(data, HEAD, first);
  if (!sharp) return notes;
  const { stored, counted } = sharp;
  const ratios = [stored.width * USUAL, counted.width, stored.height * USUAL, counted.height];
  for (const [index, value] of ratios.entries()) data.setUint32(end + 4 * index, value);
  writeList(data, end + 16, more);
  return notes;
}
