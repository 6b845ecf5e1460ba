import { bytesOf, type Edit, joined, lettersOf, type Source, viewOf } from './edits.ts';

const HEAD = 27;

/** The beginnings of the packet with notes, and how it ends, for each kind of sound. */
const FORMS = [
  { start: '\x03vorbis', end: '\x01' },
  { start: 'OpusTags', end: '' },
];

function checksum(page: Uint8Array): number {
  let sum = 0;
  for (const byte of page) {
    sum ^= byte << 24;
    for (let bit = 0; bit < 8; bit++) sum = (sum << 1) ^ (sum < 0 ? 0x04c11db7 : 0);
  }
  return sum >>> 0;
}

/** As many bytes in which a program says its name, with spaces, and that there are no notes. */
function silent(packet: Uint8Array): Uint8Array | undefined {
  const form = FORMS.find(({ start }) => lettersOf(packet.subarray(0, 8)).startsWith(start));
  if (!form) return undefined;
  const length = packet.length - form.start.length - 8 - form.end.length;
  if (length < 0) return undefined;
  const written = bytesOf(`${form.start}\0\0\0\0${' '.repeat(length)}\0\0\0\0${form.end}`);
  viewOf(written).setUint32(form.start.length, length, true);
  return written;
}

interface Page {
  at: number;
  bytes: Uint8Array<ArrayBuffer>;
  /** Where in it the packet with notes lies. */
  from: number;
  to: number;
}

/** The pages that the second packet is on. */
async function pagesWithNotes(file: Source): Promise<Page[]> {
  const pages: Page[] = [];
  let packet = 0;
  for (let at = 0; packet < 2;) {
    const head = await file.read(at, Math.min(at + HEAD + 255, file.size));
    const lengths = head.subarray(HEAD, HEAD + (head[HEAD - 1] ?? 0));
    if (!lettersOf(head.subarray(0, 4)).startsWith('OggS') || !lengths.length) return [];
    let [from, to, end] = [0, 0, HEAD + lengths.length];
    for (const length of lengths) {
      if (packet === 1) [from, to] = [from || end, end + length];
      end += length;
      if (length < 255) packet++;
    }
    if (at + end > file.size) return [];
    if (from) pages.push({ at, bytes: (await file.read(at, at + end)).slice(), from, to });
    at += end;
  }
  return pages;
}

/** In OGG sounds. Their notes are as long as before, so that all pages stay where they are. */
export async function oggNotes(file: Source): Promise<Edit[]> {
  const pages = await pagesWithNotes(file);
  const packet = silent(joined(pages.map(({ bytes, from, to }) => bytes.subarray(from, to))));
  if (!packet) return [];
  let written = 0;
  return pages.map(({ at, bytes, from, to }) => {
    bytes.set(packet.subarray(written, (written += to - from)), from);
    viewOf(bytes).setUint32(22, 0);
    viewOf(bytes).setUint32(22, checksum(bytes), true);
    return { from: at, to: at + bytes.length, by: bytes };
  });
}
