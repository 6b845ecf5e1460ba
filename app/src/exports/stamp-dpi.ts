import { crc32 } from 'node:zlib';

const PNG = Buffer.from([0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a]);
const INCHES_PER_METRE = 1 / 0.0254;

/** Where the resolution goes into a PNG, right behind its header; null when the file has one already. */
function placeInPng(png: Buffer): number | null {
  // Chunk by chunk: the picture's own bytes may hold the same four letters.
  for (let at = PNG.length; at + 8 <= png.length; at += 12 + png.readUInt32BE(at)) {
    const type = png.toString('latin1', at + 4, at + 8);
    if (type === 'pHYs') return null;
    if (type === 'IDAT') break;
  }
  return PNG.length + 12 + png.readUInt32BE(PNG.length);
}

function resolutionChunk(dpi: number): Buffer {
  const chunk = Buffer.alloc(21);
  const perMetre = Math.round(dpi * INCHES_PER_METRE);
  chunk.writeUInt32BE(9, 0);
  chunk.write('pHYs', 4, 'latin1');
  chunk.writeUInt32BE(perMetre, 8);
  chunk.writeUInt32BE(perMetre, 12);
  chunk.writeUInt8(1, 16); // the unit is the metre
  chunk.writeUInt32BE(crc32(chunk.subarray(4, 17)), 17);
  return chunk;
}

const isJfif = (bytes: Buffer): boolean =>
  bytes.readUInt32BE(0) === 0xffd8ffe0 && bytes.toString('latin1', 6, 11) === 'JFIF\0';

/** Where a JFIF file says in which unit its resolution is, and then the resolution itself. */
const JFIF_UNIT = 13;
const DOTS_PER_INCH = 1;

/**
 * The same picture with its resolution written in, so that other programs open it at its printed size. A picture that
 * has one already, or that can't carry one, comes back as it is; the given bytes never change.
 */
export function stampDpi(picture: Uint8Array, dpi?: number | null): Uint8Array {
  const bytes = Buffer.from(picture.buffer, picture.byteOffset, picture.byteLength);
  if (!dpi || !(dpi > 0) || bytes.length < 18) return picture;
  if (bytes.subarray(0, PNG.length).equals(PNG)) {
    const place = placeInPng(bytes);
    if (place === null) return picture;
    return Buffer.concat([bytes.subarray(0, place), resolutionChunk(dpi), bytes.subarray(place)]);
  }
  if (!isJfif(bytes) || bytes[JFIF_UNIT] !== 0) return picture;
  const stamped = Buffer.from(bytes);
  const density = Math.min(0xffff, Math.round(dpi));
  stamped.writeUInt8(DOTS_PER_INCH, JFIF_UNIT);
  stamped.writeUInt16BE(density, JFIF_UNIT + 1);
  stamped.writeUInt16BE(density, JFIF_UNIT + 3);
  return stamped;
}
