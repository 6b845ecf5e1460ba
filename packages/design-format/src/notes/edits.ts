/** A file whose parts are read when they are looked at: clips are larger than memory should hold. */
export interface Source {
  size: number;
  read(from: number, to: number): Promise<Uint8Array<ArrayBuffer>>;
}

/** A stretch of a file that goes, and what takes its place. */
export interface Edit {
  from: number;
  to: number;
  by?: Uint8Array<ArrayBuffer>;
}

export const viewOf = ({ buffer, byteOffset, byteLength }: Uint8Array): DataView =>
  new DataView(buffer, byteOffset, byteLength);

/** Bytes as text, one letter each. */
export const lettersOf = (bytes: Uint8Array): string =>
  Array.from(bytes, (code) => String.fromCharCode(code)).join('');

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

/** The parts of a file that stay and those that come in, in their order. Stretches of a damaged file may overlap. */
export function partsAfter<Part>(
  edits: readonly Edit[],
  size: number,
  part: (from: number, to: number) => Part,
): (Part | Uint8Array<ArrayBuffer>)[] {
  const parts: (Part | Uint8Array<ArrayBuffer>)[] = [];
  let at = 0;
  for (const { from, to, by } of edits.toSorted((one, other) => one.from - other.from)) {
    if (from < at || to > size) continue;
    if (from > at) parts.push(part(at, from));
    if (by) parts.push(by);
    at = to;
  }
  if (at < size) parts.push(part(at, size));
  return parts;
}
