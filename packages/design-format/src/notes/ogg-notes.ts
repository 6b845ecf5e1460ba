import { type Edit, Edits, joined, lettersOf, viewOf } from './edits.ts';
import { noNotes, withoutLosslessNotes } from './lossless-notes.ts';
import type { Source } from './source.ts';

const HEAD = 27;
/** What a page's head says of it: that its sound begins there. */
const FIRST = 2;

/** How the packet with notes begins and ends, behind the first packet of each kind of sound and film. */
const FORMS = [
  { first: '\x01vorbis', start: '\x03vorbis', end: '\x01' },
  { first: 'OpusHead', start: 'OpusTags', end: '' },
  { first: '\x80theora', start: '\x81theora', end: '' },
  { first: 'Speex   ', start: '', end: '' },
];
const LOSSLESS = '\x7fFLAC';

const SUMS = Uint32Array.from({ length: 256 }, (_, byte) => {
  let sum = byte << 24;
  for (let bit = 0; bit < 8; bit++) sum = (sum << 1) ^ (sum < 0 ? 0x04c11db7 : 0);
  return sum;
});

function checksum(page: Uint8Array): number {
  let sum = 0;
  for (const byte of page) sum = (sum << 8) ^ SUMS[(sum >>> 24) ^ byte]!;
  return sum >>> 0;
}

interface Page {
  at: number;
  bytes: Uint8Array<ArrayBuffer>;
  isChanged?: boolean;
}

/** The packets before a sound. They may go over several pages, and a page may have several of them. */
class Opening {
  readonly #pages: Page[] = [];
  #parts: { page: Page; from: number; to: number }[] = [];
  #count = 0;
  #first = '';
  #isOver = false;

  get isOver(): boolean {
    return this.#isOver;
  }

  take(page: Page, lengths: Uint8Array): void {
    this.#pages.push(page);
    let at = HEAD + lengths.length;
    let from = at;
    for (const length of lengths) {
      at += length;
      if (length === 255) continue;
      this.#parts.push({ page, from, to: at });
      if (!this.#isOver) this.#end();
      this.#parts = [];
      from = at;
    }
    if (at > from) this.#parts.push({ page, from, to: at });
  }

  /** The pages that are no longer the same. */
  changed(): Page[] {
    return this.#pages.filter(({ isChanged }) => isChanged);
  }

  #end(): void {
    const packet = joined(this.#parts.map(({ page, from, to }) => page.bytes.subarray(from, to)));
    if (this.#count++ === 0) {
      this.#first = lettersOf(packet.subarray(0, 8));
      return;
    }
    const written = this.#withoutNotes(packet);
    let read = 0;
    for (const { page, from, to } of written ? this.#parts : []) {
      page.bytes.set(written!.subarray(read, (read += to - from)), from);
      page.isChanged = true;
    }
  }

  #withoutNotes(packet: Uint8Array): Uint8Array | undefined {
    if (this.#first.startsWith(LOSSLESS)) {
      this.#isOver = packet[0] === 255;
      return this.#isOver ? undefined : withoutLosslessNotes(packet);
    }
    this.#isOver = true;
    const form = FORMS.find(({ first }) => this.#first.startsWith(first));
    const isForm = form && lettersOf(packet.subarray(0, form.start.length)) === form.start;
    return isForm ? noNotes(packet.length, form.start, form.end) : undefined;
  }
}

/** In OGG sounds, also joined ones. Their notes are as long as before, so that all pages stay where they are. */
export async function oggNotes(file: Source): Promise<Edit[]> {
  const openings: Opening[] = [];
  const open = new Map<number, Opening>();
  for (let at = 0; at < file.size;) {
    const head = await file.read(at, Math.min(at + HEAD + 255, file.size));
    const lengths = head.slice(HEAD, HEAD + (head[HEAD - 1] ?? 0));
    if (lettersOf(head.subarray(0, 4)) !== 'OggS') break;
    const end = at + HEAD + lengths.reduce((sum, length) => sum + length, lengths.length);
    if (end > file.size) break;
    const sound = viewOf(head).getUint32(14);
    if (head[5]! & FIRST) {
      open.set(sound, new Opening());
      openings.push(open.get(sound)!);
    }
    const opening = open.get(sound);
    opening?.take({ at, bytes: (await file.read(at, end)).slice() }, lengths);
    if (opening?.isOver) open.delete(sound);
    at = end;
  }
  const edits = new Edits();
  for (const { at, bytes } of openings.flatMap((opening) => opening.changed())) {
    viewOf(bytes).setUint32(22, 0);
    viewOf(bytes).setUint32(22, checksum(bytes), true);
    edits.put(at, at + bytes.length, bytes);
  }
  return edits.list;
}
