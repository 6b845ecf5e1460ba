/** A stretch of a file that goes, and what takes its place: these bytes, as many zeros, or nothing. */
export interface Edit {
  from: number;
  to: number;
  by?: Uint8Array<ArrayBuffer>;
  isBlank?: boolean;
}

/** More than any real file has notes in: a long film tells the camera's place several times a second. */
const MOST = 500_000;
/** Most notes leave nothing; what comes in their place is held until the file is written. */
const MOST_HELD = 50_000;

/** The notes that a reader finds. Zeros aren't held: a small file may ask for them again and again. */
export class Edits {
  readonly list: Edit[] = [];
  #held = 0;

  cut = (from: number, to: number): void => this.#add({ from, to });

  /** Leaves nothing in a stretch. All else stays where it is, for files that list the places of their parts. */
  blank = (from: number, to: number): void => this.#add({ from, to, isBlank: true });

  put(from: number, to: number, by: Uint8Array<ArrayBuffer>): void {
    if (++this.#held > MOST_HELD) throw new RangeError('The file has no end of notes.');
    this.#add({ from, to, by });
  }

  /** For bytes that are the same everywhere, and held once. */
  mark = (from: number, to: number, by: Uint8Array<ArrayBuffer>): void => this.#add({ from, to, by });

  #add(edit: Edit): void {
    if (edit.to <= edit.from) return;
    const last = this.list.at(-1);
    const goesOn = last?.to === edit.from && !last.by && !edit.by && last.isBlank === edit.isBlank;
    if (goesOn) last.to = edit.to;
    else if (this.list.push(edit) > MOST) throw new RangeError('The file has no end of notes.');
  }
}

export const viewOf = ({ buffer, byteOffset, byteLength }: Uint8Array): DataView =>
  new DataView(buffer, byteOffset, byteLength);

/** A few bytes as text, one letter each. */
export const lettersOf = (bytes: Uint8Array): string => String.fromCharCode(...bytes);

export const bytesOf = (letters: string): Uint8Array<ArrayBuffer> =>
  Uint8Array.from(letters, (letter) => letter.charCodeAt(0));

export function joined(parts: readonly Uint8Array[]): Uint8Array<ArrayBuffer> {
  const whole = new Uint8Array(parts.reduce((sum, { length }) => sum + length, 0));
  let at = 0;
  for (const part of parts) {
    whole.set(part, at);
    at += part.length;
  }
  return whole;
}

const lengthOf = ({ from, to, by, isBlank }: Edit): number => by?.length ?? (isBlank ? to - from : 0);

/** The edits in their order, each stretch of the file in one of them only: those of a damaged file may overlap. */
export function settled(edits: readonly Edit[], size: number): Edit[] {
  let at = 0;
  return edits
    .toSorted((one, other) => one.from - other.from)
    .flatMap((edit) => {
      const from = edit.isBlank ? Math.max(edit.from, at) : edit.from;
      const to = edit.isBlank ? Math.min(edit.to, size) : edit.to;
      if (from < at || to > size || to <= from) return [];
      at = to;
      return { ...edit, from, to };
    });
}

/** Bytes after edits that are settled. They begin at this place of the file. */
export function edited(
  bytes: Uint8Array<ArrayBuffer>,
  edits: readonly Edit[],
  place = 0,
): Uint8Array<ArrayBuffer> {
  const gained = edits.reduce((sum, edit) => sum + lengthOf(edit) - (edit.to - edit.from), 0);
  const whole = new Uint8Array(bytes.length + gained);
  let [read, written] = [0, 0];
  for (const edit of edits) {
    const kept = bytes.subarray(read, edit.from - place);
    whole.set(kept, written);
    written += kept.length;
    if (edit.by) whole.set(edit.by, written);
    written += lengthOf(edit);
    read = edit.to - place;
  }
  whole.set(bytes.subarray(read), written);
  return whole;
}

/** Edits so near to each other are made at once, up to so many bytes: each stretch of a file that is left takes its own memory. */
const NEAR = 16_384;
const TOGETHER = 1_048_576;

const zeros = (length: number): BlobPart[] => {
  if (length <= TOGETHER) return [new Uint8Array(length)];
  const many = new Blob([new Uint8Array(TOGETHER)]);
  const parts = Array.from<BlobPart>({ length: Math.floor(length / TOGETHER) }).fill(many);
  return [...parts, many.slice(0, length % TOGETHER)];
};

/** A file after edits that are settled, without reading what lies between them. */
export async function editedBlob(file: Blob, edits: readonly Edit[]): Promise<Blob> {
  const parts: BlobPart[] = [];
  let at = 0;
  for (let next = 0; next < edits.length;) {
    const first = next;
    const { from } = edits[first]!;
    let { to } = edits[next++]!;
    for (; next < edits.length; next++) {
      const edit = edits[next]!;
      if (edit.from - to > NEAR || edit.to - from > TOGETHER) break;
      to = edit.to;
    }
    if (from > at) parts.push(file.slice(at, from));
    const { by, isBlank } = edits[first]!;
    if (next - first > 1) {
      const bytes = new Uint8Array(await file.slice(from, to).arrayBuffer());
      parts.push(edited(bytes, edits.slice(first, next), from));
    } else if (by) parts.push(by);
    else if (isBlank) parts.push(...zeros(to - from));
    at = to;
  }
  if (at < file.size) parts.push(file.slice(at));
  return new Blob(parts, { type: file.type });
}
