import { expect, test } from 'vitest';
import { edgeWidths } from './measures.ts';

/** A square picture whose way from the centre to the corner has these greys, and the last of them for the rest. */
function square(greys: readonly number[]): Uint8Array {
  const side = 20;
  return Uint8Array.from({ length: 3 * side * side }, (_, byte) => {
    const at = (Math.floor(byte / 3) % side) - side / 2;
    return greys[Math.max(0, at)] ?? greys.at(-1)!;
  });
}

test.each<[string, number[], number[]]>([
  ['without an edge', [255], []],
  ['hard', [0, 0, 255], [0]],
  ['with one grey between', [0, 0, 128, 255], [1]],
  ['soft, and hard further out', [0, 0, 60, 100, 150, 200, 255, 0], [6, 0]],
  ['that begins at the centre', [60, 100, 150, 255, 0], [0]],
])('the width of edges %s', (_, greys, widths) => {
  expect(edgeWidths(square(greys), 20)).toEqual(widths);
});
