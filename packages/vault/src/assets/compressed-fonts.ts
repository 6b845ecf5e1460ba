import { brotliDecompressSync, inflateSync } from 'node:zlib';
import { readFontName } from '@vantelle/design-format';

/** More than any font unpacks to. */
const LONGEST = 64 * 1024 * 1024;
/** How much a font may unpack to: far more than any does, and in proportion to its file. A broken one may have no end. */
const mostFrom = (packed: Uint8Array): number => Math.min(100_000 + 50 * packed.length, LONGEST);

/** In a WOFF 2 file, tables that every font has are named by numbers; these are the ones that matter here. */
const NAME = 5;
const GLYPHS = 10;
const PLACES = 11;
const OTHER = 63;

/** A font that holds nothing but its names, as `readFontName` takes it. */
function fontOf(names: Uint8Array): Uint8Array {
  const head = Buffer.alloc(28);
  head.writeUInt16BE(1, 4);
  head.write('name', 12, 'latin1');
  head.writeUInt32BE(head.length, 20);
  return Buffer.concat([head, names]);
}

/** The names in a WOFF file, where each table is packed by itself unless that would make it longer. */
function namesInWoff(file: Buffer): Uint8Array | null {
  const end = 44 + file.readUInt16BE(12) * 20;
  for (let entry = 44; entry < end; entry += 20) {
    if (file.toString('latin1', entry, entry + 4) !== 'name') continue;
    const start = file.readUInt32BE(entry + 4);
    const packed = file.readUInt32BE(entry + 8);
    const table = file.subarray(start, start + packed);
    return packed < file.readUInt32BE(entry + 12)
      ? inflateSync(table, { maxOutputLength: mostFrom(table) })
      : table;
  }
  return null;
}

/** The names in a WOFF 2 file, whose tables are packed together, one behind the other. */
function namesInWoff2(file: Buffer): Uint8Array | null {
  let at = 48;
  const readLength = (): number => {
    let length = 0;
    for (let byte = 128; byte & 128; length = length * 128 + (byte & 127)) byte = file.readUInt8(at++);
    return length;
  };
  let names: [start: number, end: number] | null = null;
  let start = 0;
  for (let left = file.readUInt16BE(12); left > 0; left--) {
    const flags = file.readUInt8(at++);
    const table = flags & 63;
    const form = flags >> 6;
    if (table === OTHER) at += 4;
    const length = readLength();
    // Outlines are stored in another form unless they say otherwise; all other tables the other way round.
    const isChanged = table === GLYPHS || table === PLACES ? form !== 3 : form !== 0;
    const end = start + (isChanged ? readLength() : length);
    if (table === NAME) names = [start, end];
    start = end;
  }
  const packed = file.subarray(at, at + file.readUInt32BE(20));
  const most = mostFrom(packed);
  if (!names || start > most) return null;
  return brotliDecompressSync(packed, { maxOutputLength: most }).subarray(...names);
}

/** The name that a font file gives itself, also a compressed one; null when it can't be read. */
export function nameInFont(bytes: Uint8Array): string | null {
  const file = Buffer.from(bytes.buffer, bytes.byteOffset, bytes.byteLength);
  const read = { wOFF: namesInWoff, wOF2: namesInWoff2 }[file.toString('latin1', 0, 4)];
  if (!read) return readFontName(bytes);
  try {
    const names = read(file);
    return names && readFontName(fontOf(names));
  } catch {
    return null;
  }
}
