/*
 * Checks that a run is split at quotes beside Chinese signs, and that each part starts where the
 * one before it ends.
 */
import { expect, test } from 'vitest';
import { measuredWidth } from './measured-width.ts';
import { keepWordGaps } from './word-gaps.ts';

test('quotes beside Chinese signs stand where the canvas has them, others stay in their words', () => {
  const svg = document.createElementNS('http://www.w3.org/2000/svg', 'svg');
  svg.innerHTML = `<text font-family="sans-serif" font-size="40"><tspan x="7">他说：“你好”，Tom’s！</tspan></text>`;
  keepWordGaps(svg);
  const parts = Array.from(svg.querySelectorAll('tspan'), (part) => part.textContent);
  // Without blanks only quotes can split this text; the one in Tom’s has Latin letters on both
  // sides, so it stays.
  expect(parts).toEqual(['他说：', '“', '你好', '”', '，Tom’s！']);
  const places = Array.from(svg.querySelectorAll('tspan'), (part) => Number(part.getAttribute('x')));
  const widths = parts.map((part) => measuredWidth(part, 'normal 40px "sans-serif"'));
  // As the first place is sliced off, `places[at]` is the part before.
  places.slice(1).forEach((place, at) => expect(place - places[at]!).toBeCloseTo(widths[at]!));
});
