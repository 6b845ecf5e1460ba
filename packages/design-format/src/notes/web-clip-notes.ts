import { type Edit, type Source, viewOf } from './edits.ts';

const [SEGMENT, FACTS, CLUSTER] = [0x18538067, 0x1549a966, 0x1f43b675];
/** Tags, attached files, a title, names of files, the date, and a checksum that would no longer be right. */
const NOTES = [0x1254c367, 0x1941a469, 0x7ba9, 0x7384, 0x3c83ab, 0x3e83bb, 0x4461, 0xbf];

/** What every player passes over. */
const NOTHING = 0xec;

/** A number that says by its first bits how many bytes it has; they stay in the names of elements. */
function numberAt(head: DataView, at: number, isName: boolean): { value: number; bytes: number } {
  const first = head.getUint8(at);
  const bytes = Math.clz32(first) - 23;
  if (bytes > 8) throw new RangeError('No number begins like this.');
  let value = isName ? first : first & (2 ** (8 - bytes) - 1);
  for (let next = 1; next < bytes; next++) value = value * 256 + head.getUint8(at + next);
  return { value, bytes };
}

/** An element that says nothing, as long as the one in whose place it stands. */
function emptyElement(length: number): Uint8Array<ArrayBuffer> {
  const element = new Uint8Array(length);
  element[0] = NOTHING;
  if (length < 128) element[1] = 0x80 | (length - 2);
  else {
    element[1] = 1;
    viewOf(element).setUint32(5, length - 9);
  }
  return element;
}

async function findNotes(file: Source, from: number, most: number, edits: Edit[]): Promise<void> {
  for (let at = from; at < most;) {
    const head = viewOf(await file.read(at, Math.min(at + 16, most)));
    const name = numberAt(head, 0, true);
    const length = numberAt(head, name.bytes, false);
    const start = at + name.bytes + length.bytes;
    // A clip that was recorded as it went doesn't say how long its parts are: they go on to the end.
    const isOpen = length.value >= 2 ** (7 * length.bytes) - 1;
    const end = isOpen ? most : start + length.value;
    if (end > most || (isOpen && name.value === CLUSTER)) break;
    if (name.value === SEGMENT || name.value === FACTS) await findNotes(file, start, end, edits);
    else if (NOTES.includes(name.value)) edits.push({ from: at, to: end, by: emptyElement(end - at) });
    at = end;
  }
}

/** In WebM files. Nothing in them moves, since they list the places of their parts. */
export async function webClipNotes(file: Source): Promise<Edit[]> {
  const edits: Edit[] = [];
  // A clip that was cut off has its notes before that.
  await findNotes(file, 0, file.size, edits).catch(() => {});
  return edits;
}
