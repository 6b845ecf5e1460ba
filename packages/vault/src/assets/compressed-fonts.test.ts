import { brotliCompressSync, deflateSync } from 'node:zlib';
import { expect, test } from 'vitest';
import { nameInFont } from './compressed-fonts.ts';

/** A table with the full name “Ann”. */
const NAMES = Buffer.from('0000000100120003000100000004000600000041006e006e', 'hex');

const lengthIn = (length: number): number[] =>
  [21, 14, 7, 0].map((bits) => ((length >> bits) & 127) | (bits ? 128 : 0)).filter((part) => part !== 128);

/** A font whose names lie behind so many bytes of letters. */
function woff2(letters: number): Buffer {
  const packed = brotliCompressSync(Buffer.concat([Buffer.alloc(letters), NAMES]));
  const head = Buffer.alloc(48);
  head.write('wOF2', 'latin1');
  head.writeUInt16BE(2, 12);
  head.writeUInt32BE(packed.length, 20);
  return Buffer.concat([head, Buffer.from([0, ...lengthIn(letters), 5, NAMES.length]), packed]);
}

/** A font whose names end with so much of nothing. */
function woff(nothing: number): Buffer {
  const packed = deflateSync(Buffer.concat([NAMES, Buffer.alloc(nothing)]));
  const head = Buffer.alloc(64);
  head.write('wOFF', 'latin1');
  head.writeUInt16BE(1, 12);
  head.write('name', 44, 'latin1');
  for (const [index, value] of [64, packed.length, NAMES.length + nothing].entries())
    head.writeUInt32BE(value, 48 + 4 * index);
  return Buffer.concat([head, packed]);
}

test.each([woff2, woff])('a font is unpacked for its name as far as its file is long: %o', (font) => {
  expect(nameInFont(font(1000))).toBe('Ann');
  expect(nameInFont(font(60_000_000))).toBeNull();
});
