// Writes small networks in the form in which they are published, for the tests.
import { writeBytes, writeVarint } from './wire.ts';

/**
 * Text goes out as UTF-8 behind its length in bytes, so a name with accents counts longer than its
 * characters.
 */
const text = (field: number, value: string): Uint8Array => writeBytes(field, Buffer.from(value));

/** An attribute's value. */
export const values = {
  word: (value: string) => text(2, value),
  yes: writeVarint(5, 1),
  no: writeVarint(5, 0),
  // Numbers aren't packed: each gets a key of its own inside field 1.
  list: (...numbers: number[]) =>
    writeBytes(
      1,
      numbers.map((value) => writeVarint(3, value)),
    ),
  // A size of -1, one that is left open, becomes a 64-bit two's complement varint of ten bytes.
  shape: (...sizes: number[]) =>
    writeBytes(
      7,
      sizes.map((size) => writeBytes(2, writeVarint(1, size))),
    ),
  // The key is written by hand, since `writeVarint` and `writeBytes` have no wire type 5: four
  // bytes without a length before them.
  float: (value: number) =>
    Buffer.concat([Uint8Array.of((4 << 3) | 5), new Uint8Array(Float32Array.of(value).buffer)]),
  // A one-dimensional tensor, even for a single number: `whole(2)` has the shape [1] and one
  // value.
  whole: (...numbers: number[]) =>
    writeBytes(8, [
      writeVarint(1, 3),
      writeBytes(2, writeBytes(2, writeVarint(1, numbers.length))),
      ...numbers.map((value) => writeVarint(7, value)),
    ]),
};

export const node = (
  name: string,
  op: string,
  inputs: readonly string[] = [],
  attributes: Readonly<Record<string, Uint8Array>> = {},
): Uint8Array =>
  writeBytes(1, [
    ...[text(1, name), text(2, op)],
    ...inputs.map((input) => text(3, input)),
    ...Object.entries(attributes).map(([key, value]) => writeBytes(5, [text(1, key), writeBytes(2, value)])),
  ]);

/** A file of weights with the list that says what lies in it. */
export function weightFile(weights: Readonly<Record<string, { shape: number[]; values: number[] }>>) {
  // The list has names and shapes but no offsets, so the values must lie in the order of its
  // entries. `Object.values` here and `Object.entries` below go through the same keys in the same
  // order.
  const numbers = Object.values(weights).flatMap((weight) => weight.values);
  const list = Object.entries(weights).map(([name, { shape }]) => ({ name, shape, dtype: 'float32' }));
  return {
    manifest: [{ paths: ['weights'], weights: list }],
    shards: { weights: new Uint8Array(Float32Array.from(numbers).buffer) },
  };
}
