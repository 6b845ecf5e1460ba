import { bytesOf, type Edit, Edits, lettersOf, viewOf } from './edits.ts';
import type { Source } from './source.ts';

/** Parts before a sound: its facts, nothing, and where its pieces are. All others are notes. */
const NOTHING = 1;
const COMMENT = 4;
const SHOWN = [0, 1, 3];

/** As many bytes in which a program says its name, with spaces, and that there are no notes. */
export function noNotes(length: number, start: string, end: string): Uint8Array<ArrayBuffer> | undefined {
  const blanks = length - start.length - 8 - end.length;
  if (blanks < 0) return undefined;
  const written = new Uint8Array(length).fill(0x20);
  written.set(bytesOf(`${start}\0\0\0\0`));
  viewOf(written).setUint32(start.length, blanks, true);
  written.set(bytesOf(`\0\0\0\0${end}`), length - 4 - end.length);
  return written;
}

/** What stands for a part before a lossless sound, with its head, that holds notes; undefined for any other. */
export function withoutLosslessNotes(packet: Uint8Array): Uint8Array<ArrayBuffer> | undefined {
  const [first = 0] = packet;
  const kind = first & 127;
  if (packet.length < 4 || SHOWN.includes(kind)) return undefined;
  if (kind === COMMENT) return noNotes(packet.length, lettersOf(packet.subarray(0, 4)), '');
  const written = new Uint8Array(packet.length);
  written.set([(first & 128) | NOTHING, ...packet.subarray(1, 4)]);
  return written;
}

/** In FLAC sounds. They are as long as before. */
export async function losslessNotes(file: Source): Promise<Edit[]> {
  const edits = new Edits();
  for (let [at, isLast] = [4, false]; !isLast && at + 4 <= file.size;) {
    const head = viewOf(await file.read(at, at + 4)).getUint32(0);
    const end = at + 4 + (head & 0xffffff);
    isLast = head >>> 31 === 1;
    const written = end <= file.size ? withoutLosslessNotes(await file.read(at, end)) : undefined;
    if (written) edits.put(at, end, written);
    at = end;
  }
  return edits.list;
}
