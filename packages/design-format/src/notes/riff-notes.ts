import { screenless } from './colour-profile.ts';
import { bytesOf, type Edit, Edits, lettersOf, viewOf } from './edits.ts';
import type { Source } from './source.ts';
import { onlyShown, wayUp } from './way-up.ts';

/** The parts of WebP pictures and WAV sounds that show and sound; all others are notes. */
const CONTENT = new Set(['VP8 ', 'VP8L', 'ANMF', 'data']);
const PARTS = new Set([...CONTENT, 'VP8X', 'ALPH', 'ANIM', 'ICCP', 'fmt ', 'fact', 'ds64']);

/** What a WebP picture says at its start that it has. */
const HAS_CAMERA_NOTES = 8;
const HAS_PROGRAM_NOTES = 4;

const number = (value: number, isLittle = true): Uint8Array<ArrayBuffer> => {
  const bytes = new Uint8Array(4);
  viewOf(bytes).setUint32(0, value, isLittle);
  return bytes;
};

/** Cameras note far less, and so does a colour profile. */
const MOST = 4_000_000;

/** The camera's notes of a WebP picture, less all but the way up. Some programs put the head of a JPEG's before them. */
async function turnIn(
  file: Source,
  start: number,
  end: number,
): Promise<Uint8Array<ArrayBuffer> | undefined> {
  const notes = await file.read(start, Math.min(end, start + MOST));
  const way = wayUp(lettersOf(notes.subarray(0, 4)) === 'Exif' ? notes.subarray(6) : notes);
  const turn = onlyShown({ way });
  return turn && new Uint8Array([...new TextEncoder().encode('EXIF'), ...number(turn.length), ...turn]);
}

const NOTHING = bytesOf('JUNK');

/** In WAV sounds that may be longer than four gigabytes. Their lengths stand in a part of their own, and stay right. */
export async function longSoundNotes(file: Source): Promise<Edit[]> {
  const edits = new Edits();
  let heard = 0;
  for (let at = 12; at + 8 <= file.size;) {
    const head = await file.read(at, Math.min(at + 24, file.size));
    const type = lettersOf(head.subarray(0, 4));
    const said = viewOf(head).getUint32(4, true);
    if (type === 'ds64') heard = Number(viewOf(head).getBigUint64(16, true));
    const length = type === 'data' && said === 0xffffffff ? heard || file.size : said;
    const end = Math.min(at + 8 + length + (length & 1), file.size);
    if (!PARTS.has(type)) {
      edits.mark(at, at + 4, NOTHING);
      edits.blank(at + 8, end);
    }
    at = end;
  }
  return edits.list;
}

export async function riffNotes(file: Source): Promise<Edit[]> {
  const edits = new Edits();
  let [flagsAt, hasTurn, hasContent] = [0, false, false];
  // Some sounds have their numbers the other way round, and say so in their first letters.
  const isLittle = lettersOf(await file.read(0, 4)) !== 'RIFX';
  for (let at = 12; at < file.size;) {
    const head = await file.read(at, at + 8);
    const type = lettersOf(head.subarray(0, 4));
    const length = head.length === 8 ? viewOf(head).getUint32(4, isLittle) : 0;
    // A recorder that was never told how long its sound became leaves that at 0.
    const isOpen = type === 'data' && length === 0;
    const end = isOpen ? file.size : Math.min(at + 8 + length + (length & 1), file.size);
    if (type === 'VP8X') flagsAt = at + 8;
    hasContent ||= CONTENT.has(type);
    if (!PARTS.has(type)) {
      const by = type === 'EXIF' ? await turnIn(file, at + 8, end) : undefined;
      hasTurn ||= by !== undefined;
      if (by) edits.put(at, end, by);
      else edits.cut(at, end);
    } else if (type === 'ICCP' && length < MOST) {
      const profile = screenless(await file.read(at + 8, Math.min(at + 8 + length, file.size)));
      if (profile) edits.put(at + 8, at + 8 + profile.length, profile);
    }
    at = end;
  }
  if (!edits.list.length || !hasContent) return [];
  const size = edits.list.reduce(
    (sum, { from, to, by }) => sum - (to - from) + (by?.length ?? 0),
    file.size - 8,
  );
  edits.put(4, 8, number(size, isLittle));
  if (flagsAt) {
    const [flags = 0] = await file.read(flagsAt, flagsAt + 1);
    const others = flags & ~(HAS_CAMERA_NOTES | HAS_PROGRAM_NOTES);
    edits.put(flagsAt, flagsAt + 1, Uint8Array.of(others | (hasTurn ? HAS_CAMERA_NOTES : 0)));
  }
  return edits.list;
}
