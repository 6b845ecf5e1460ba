import { type Edit, Edits, lettersOf, viewOf } from './edits.ts';
import type { Source } from './source.ts';

const HEAD = 10;
/** As long as the longest beginning that says how long a part is. */
const START = 32;

/** Thousand bits a second, by the number in a frame's head: for the three layers, and for the later versions' two ways. */
const RATES: readonly (readonly number[])[] = [
  [0, 32, 64, 96, 128, 160, 192, 224, 256, 288, 320, 352, 384, 416, 448],
  [0, 32, 48, 56, 64, 80, 96, 112, 128, 160, 192, 224, 256, 320, 384],
  [0, 32, 40, 48, 56, 64, 80, 96, 112, 128, 160, 192, 224, 256, 320],
  [0, 32, 48, 56, 64, 80, 96, 112, 128, 144, 160, 176, 192, 224, 256],
  [0, 8, 16, 24, 32, 40, 48, 56, 64, 80, 96, 112, 128, 144, 160],
];
const SAMPLES_A_SECOND = [44_100, 48_000, 32_000];

/** How long the piece of sound is that begins here; 0 where none does, or one that doesn't say. */
function soundLength(bytes: Uint8Array, at = 0): number {
  const kind = bytes[at + 1] ?? 0;
  if (bytes[at] !== 0xff || (kind & 0xe0) !== 0xe0) return 0;
  const [rate = 0, more = 0, rest = 0, last = 0] = [
    bytes[at + 2],
    bytes[at + 3],
    bytes[at + 4],
    bytes[at + 5],
  ];
  const version = (kind >> 3) & 3;
  const layer = 4 - ((kind >> 1) & 3);
  // AAC says it in bytes.
  if (layer === 4) return (kind & 0xf0) === 0xf0 ? ((more & 3) << 11) | (rest << 3) | (last >> 5) : 0;
  const isFirst = version === 3;
  const bits = RATES[isFirst ? layer - 1 : layer === 1 ? 3 : 4]![rate >> 4] ?? 0;
  const samples = (SAMPLES_A_SECOND[(rate >> 2) & 3] ?? 0) / [4, 1, 2, 1][version]!;
  if (!bits || !samples || version === 1) return 0;
  const padding = (rate >> 1) & 1;
  if (layer === 1) return 4 * (Math.floor((12_000 * bits) / samples) + padding);
  return Math.floor(((layer === 3 && !isFirst ? 72_000 : 144_000) * bits) / samples) + padding;
}

/** Where the words of notes lie, and what follows these notes, from the place of their head or foot on. */
interface Notes {
  from: number;
  to: number;
  next: number;
}

/** The notes that begin here, or that end with a foot here. */
function notesAt(head: Uint8Array): Notes | undefined {
  if (head[0] !== 0x49 && head[0] !== 0x41) return undefined;
  const label = lettersOf(head.subarray(0, 8));
  if (!label.startsWith('ID3') && label !== 'APETAGEX') return undefined;
  const [version = 0, , flags = 0, ...lengths] = head.subarray(3, HEAD);
  const isTag = label !== 'APETAGEX' && version < 10 && !(flags & 15);
  if (isTag && lengths.length === 4 && lengths.every((part) => part < 128)) {
    const to = HEAD + lengths.reduce((sum, part) => sum * 128 + part, 0);
    return { from: HEAD, to, next: to + (flags & 16 ? HEAD : 0) };
  }
  if (label !== 'APETAGEX' || head.length < START) return undefined;
  const length = Math.max(viewOf(head).getUint32(12, true), START);
  const isHead = (head[23]! & 32) !== 0;
  return isHead
    ? { from: START, to: length, next: START + length }
    : { from: START - length, to: 0, next: START };
}

/** Those of the oldest kind say nothing of their length. */
const OLD: Notes = { from: 3, to: 128, next: 128 };

/**
 * Notes before the sound go. Joined sounds have some in the middle, too, behind a whole piece of sound: they are emptied,
 * since players take them for a piece that can't be heard.
 */
async function findNotes(file: Source, end: number, edits: Edits): Promise<void> {
  let heard = 0;
  for (let at = 0; at < end;) {
    const head = await file.read(at, Math.min(at + START, end));
    const notes = notesAt(head) ?? (lettersOf(head.subarray(0, 3)) === 'TAG' ? OLD : undefined);
    const length = notes ? notes.next : soundLength(head);
    const next = length ? at + length : await nextPart(file, at + 1, end);
    if (notes && heard) edits.blank(Math.max(heard, at + notes.from), Math.min(at + notes.to, end));
    else if (notes) edits.cut(at, Math.min(next, end));
    else if (length) heard = next;
    at = next;
  }
}

/** As much is searched at once for where a part begins. */
const STRETCH = 60_000;

/** What searching a byte costs, in bytes that are only read. */
const SEARCHED = 10;

/** Where sound or notes begin again behind what is neither. */
async function nextPart(file: Source, from: number, end: number): Promise<number> {
  for (let start = from; start < end; start += STRETCH) {
    const bytes = await file.read(start, Math.min(start + STRETCH + START, end));
    for (let at = 0; at < Math.min(STRETCH, bytes.length); at++) {
      const mayBeNotes = bytes[at + 1] === 0x44 || bytes[at + 1] === 0x50;
      if (soundLength(bytes, at) || (mayBeNotes && notesAt(bytes.subarray(at, at + START))))
        return start + at;
    }
    if (file.work.spend(SEARCHED * STRETCH)) await file.work.breathe();
  }
  return end;
}

/** In MP3 and AAC files: programs write tags before the sound and, in two forms, behind it. */
export async function soundNotes(file: Source): Promise<Edit[]> {
  const edits = new Edits();
  let end = file.size;
  const behind = async (length: number): Promise<Uint8Array> => file.read(Math.max(0, end - length), end);
  if (lettersOf((await behind(128)).subarray(0, 3)) === 'TAG') end -= 128;
  const foot = await behind(START);
  if (lettersOf(foot.subarray(0, 8)) === 'APETAGEX' && foot.length === START) {
    const hasHead = foot[23]! >= 128;
    end -= viewOf(foot).getUint32(12, true) + (hasHead ? START : 0);
  }
  edits.cut(Math.max(0, end), file.size);
  await findNotes(file, end, edits);
  const isAllNotes = edits.list.reduce((sum, { from, to }) => sum + to - from, 0) >= file.size;
  return isAllNotes ? [] : edits.list;
}
