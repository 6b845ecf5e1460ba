import { type Edit, Edits, viewOf } from './edits.ts';
import type { Source } from './source.ts';

const TRACK = 0xae;
const CLUSTER = 0x1f43b675;
const GROUP = 0xa0;
const BLOCK = 0xa1;
const SIMPLE_BLOCK = 0xa3;
/** Elements that have notes within: the whole clip, its facts, and the list of its tracks. */
const ENTERED = [0x18538067, 0x1549a966, 0x1654ae6b];
/** What every player passes over. Programs that take notes away leave them in it. */
const NOTHING = 0xec;
/**
 * Tags, attached files, chapters, a title, names of files and tracks, the date, and a checksum that would no longer be right.
 */
const NOTES = [
  ...[0x1254c367, 0x1941a469, 0x1043a770, 0x7ba9, 0x7384, 0x3c83ab, 0x3e83bb, 0x536e, 0x4461, 0xbf],
  NOTHING,
];

/** What a track says of itself, and the kinds that show and sound. Others are words and the like. */
const NUMBER = 0xd7;
const KIND = 0x83;
const SHOWN = [1, 2];

interface Element {
  name: number;
  at: number;
  /** Where its content begins. */
  start: number;
  end: number;
  /** A clip that was recorded as it went doesn't say how long its parts are. */
  isOpen: boolean;
}

/** A number that says by its first bits how many bytes it has; they stay in the names of elements. */
function numberAt(head: DataView, at: number, isName: boolean): { value: number; bytes: number } {
  const first = head.getUint8(at);
  const bytes = Math.clz32(first) - 23;
  if (bytes > 8) throw new RangeError('No number begins like this.');
  let value = isName ? first : first & (2 ** (8 - bytes) - 1);
  for (let next = 1; next < bytes; next++) value = value * 256 + head.getUint8(at + next);
  return { value, bytes };
}

async function elementAt(file: Source, at: number, most: number): Promise<Element> {
  const head = viewOf(await file.read(at, Math.min(at + 16, most)));
  const name = numberAt(head, 0, true);
  const length = numberAt(head, name.bytes, false);
  const start = at + name.bytes + length.bytes;
  const isOpen = length.value >= 2 ** (7 * length.bytes) - 1;
  const end = isOpen ? most : Math.min(start + length.value, most);
  return { name: name.value, at, start, end, isOpen };
}

/** Puts an element that says nothing in the place of this one, and as long. */
function empty(edits: Edits, { at, end }: Element): void {
  const length = end - at;
  const isShort = length < 128;
  const head = new Uint8Array(isShort ? 2 : 9);
  head.set([NOTHING, isShort ? 0x80 | (length - 2) : 1]);
  if (!isShort) {
    viewOf(head).setUint16(3, Math.floor((length - 9) / 2 ** 32));
    viewOf(head).setUint32(5, (length - 9) % 2 ** 32);
  }
  edits.put(at, at + head.length, head);
  edits.blank(at + head.length, end);
}

/** The first of these elements within another one; undefined where it has none. */
async function within(file: Source, { start, end }: Element, name: number): Promise<Element | undefined> {
  for (let at = start; at < end;) {
    const element = await elementAt(file, at, end);
    if (element.name === name) return element;
    at = element.end;
  }
  return undefined;
}

/** The number of a track that neither shows nor sounds. */
async function hiddenTrack(file: Source, track: Element): Promise<number | undefined> {
  const kind = await within(file, track, KIND);
  const number = await within(file, track, NUMBER);
  if (!kind || !number) return undefined;
  const [is = 0] = await file.read(kind.end - 1, kind.end);
  return SHOWN.includes(is) ? undefined : (await file.read(number.end - 1, number.end))[0];
}

async function isOf(file: Source, hidden: ReadonlySet<number>, element: Element): Promise<boolean> {
  const block = element.name === GROUP ? await within(file, element, BLOCK) : element;
  if (!block) return false;
  const head = viewOf(await file.read(block.start, Math.min(block.start + 8, block.end)));
  return hidden.has(numberAt(head, 0, false).value);
}

/** What lies within an element that is entered follows it like its neighbours. */
async function findNotes(file: Source, edits: Edits): Promise<void> {
  const hidden = new Set<number>();
  for (let at = 0; at < file.size;) {
    const element = await elementAt(file, at, file.size);
    const { name } = element;
    const isHidden = name === TRACK ? await hiddenTrack(file, element) : undefined;
    if (isHidden !== undefined) hidden.add(isHidden);
    const isBlock = hidden.size > 0 && (name === GROUP || name === SIMPLE_BLOCK);
    const goes = NOTES.includes(name) || isHidden !== undefined;
    const isEntered = ENTERED.includes(name) || name === TRACK || (name === CLUSTER && hidden.size > 0);
    if (goes || (isBlock && (await isOf(file, hidden, element)))) empty(edits, element);
    else if (isEntered || element.isOpen) {
      at = element.start;
      continue;
    }
    at = element.end;
  }
}

/** In WebM files. Nothing in them moves, since they list the places of their parts. */
export async function webClipNotes(file: Source): Promise<Edit[]> {
  const edits = new Edits();
  // A clip that was cut off has its notes before that.
  await findNotes(file, edits).catch(() => {});
  return edits.list;
}
