// It runs in the host and in browser pages, so it knows nothing of either.
import { viewOf } from '@vantelle/design-format/notes/edits';

const PNG = [0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a];
const INCHES_PER_METRE = 1 / 0.0254;

const lettersAt = (bytes: Uint8Array, at: number): string =>
  String.fromCharCode(...bytes.subarray(at, at + 4));

/** Where the resolution goes into a PNG, right behind its header; null when the file has one already. */
function placeInPng(png: Uint8Array): number | null {
  const view = viewOf(png);
  // Chunk by chunk: the picture's own bytes may hold the same four letters.
  for (let at = PNG.length; at + 8 <= png.length; at += 12 + view.getUint32(at)) {
    const type = lettersAt(png, at + 4);
    if (type === 'pHYs') return null;
    if (type === 'IDAT') break;
  }
  return PNG.length + 12 + view.getUint32(PNG.length);
}

/** The checksum that ends each chunk of a PNG. */
function checksum(bytes: Uint8Array): number {
  let sum = ~0;
  for (const byte of bytes) {
    sum ^= byte;
    for (let bit = 0; bit < 8; bit++) sum = (sum >>> 1) ^ (sum & 1 && 0xedb88320);
  }
  return ~sum >>> 0;
}

function resolutionChunk(dpi: number): Uint8Array {
  const chunk = new Uint8Array(21);
  const view = viewOf(chunk);
  const perMetre = Math.round(dpi * INCHES_PER_METRE);
  view.setUint32(0, 9);
  chunk.set(new TextEncoder().encode('pHYs'), 4);
  view.setUint32(8, perMetre);
  view.setUint32(12, perMetre);
  view.setUint8(16, 1); // the unit is the metre
  view.setUint32(17, checksum(chunk.subarray(4, 17)));
  return chunk;
}

const isJfif = (bytes: Uint8Array): boolean =>
  viewOf(bytes).getUint32(0) === 0xffd8ffe0 && lettersAt(bytes, 6) === 'JFIF' && bytes[10] === 0;

/** Where a JFIF file says in which unit its resolution is, and then the resolution itself. */
const JFIF_UNIT = 13;
const DOTS_PER_INCH = 1;

/**
 * The same picture with its resolution written in, so that other programs open it at its printed size. A picture that
 * has one already, or that can't carry one, comes back as it is; the given bytes never change.
 */
export function stampDpi(bytes: Uint8Array, dpi?: number | null): Uint8Array {
  if (!dpi || !(dpi > 0) || bytes.length < 18) return bytes;
  if (PNG.every((byte, at) => bytes[at] === byte)) {
    const place = placeInPng(bytes);
    if (place === null) return bytes;
    const chunk = resolutionChunk(dpi);
    const stamped = new Uint8Array(bytes.length + chunk.length);
    stamped.set(bytes.subarray(0, place));
    stamped.set(chunk, place);
    stamped.set(bytes.subarray(place), place + chunk.length);
    return stamped;
  }
  if (!isJfif(bytes) || bytes[JFIF_UNIT] !== 0) return bytes;
  const stamped = new Uint8Array(bytes);
  const density = Math.min(0xffff, Math.round(dpi));
  const view = viewOf(stamped);
  view.setUint8(JFIF_UNIT, DOTS_PER_INCH);
  view.setUint16(JFIF_UNIT + 1, density);
  view.setUint16(JFIF_UNIT + 3, density);
  return stamped;
}
