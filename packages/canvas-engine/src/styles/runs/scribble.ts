import { contours } from '../contours.ts';
import { flowOf } from '../flow.ts';
import { InkSheet } from '../ink-sheet.ts';
import { rng } from '../noise.ts';
import { clamp01, ink, longSide, lumaOf, type Channel, type PixelBuffer, type Rgb } from '../pixels.ts';
import { reduced, type Reduced } from '../reduced.ts';
import { RestlessPen } from '../restless-pen.ts';
import { drawnLight, ranksOf } from '../tones.ts';
import { traced } from '../traced.ts';

const PAPER: Rgb = [253, 252, 247];
const INK: Rgb = [31, 42, 68];

/** How much ink each place wants: a lot in the dark, hardly any in the light. Dark pictures keep white paper, too. */
function wantedInk({ width, height, side }: Reduced, light: Channel): Channel {
  const drawn = drawnLight(light, width, height, { reach: side / 25, lift: 0.8 });
  const ranks = ranksOf(drawn.map((value) => 255 * value));
  return drawn.map((value) => {
    const dark = 1 - 0.55 * value - 0.45 * ranks[(255 * value) | 0]!;
    return 1.25 * clamp01(1.08 * dark - 0.1) ** 2.4 - 0.025;
  });
}

/** How far the pen draws on beyond the picture, in places of the reduced one: its edges are as dense as the rest. */
const MARGIN = 12;

/** The same with a margin all round, which goes on as the picture ends. */
function withMargin(values: Channel, { width, height }: Reduced): Channel {
  const columns = width + 2 * MARGIN;
  const rows = height + 2 * MARGIN;
  const wide = new Float32Array(columns * rows);
  for (let row = 0, place = 0; row < rows; row++) {
    const from = width * Math.min(height - 1, Math.max(0, row - MARGIN));
    for (let column = 0; column < columns; column++, place++)
      wide[place] = values[from + Math.min(width - 1, Math.max(0, column - MARGIN))]!;
  }
  return wide;
}

/** Loops wherever ink is wanted, first where it is wanted most. */
function shade(sheet: InkSheet, small: Reduced, light: Channel, thick: number): void {
  const random = rng(5);
  const want = withMargin(wantedInk(small, light), small);
  const ground = { width: small.width + 2 * MARGIN, height: small.height + 2 * MARGIN };
  const pen = new RestlessPen(want, ground, thick / small.times, random);
  // A hand that is everywhere at once: this step leads to each place in turn, each far from the last.
  const step = coprime(Math.round(0.618 * want.length), want.length);
  for (const least of [0.4, 0.18, 0.07])
    for (let count = 0, place = 0; count < want.length; count++, place = (place + step) % want.length)
      if (want[place]! > least) {
        const line = pen.line((place % ground.width) + 0.5, Math.floor(place / ground.width) + 0.5);
        const points = line.map((at) => (at - MARGIN) * small.times);
        sheet.draw(points, () => thick * (0.85 + 0.3 * random()));
      }
}

/** The first number from here on that has no divisor in common with the other. */
function coprime(from: number, other: number): number {
  const divisor = (a: number, b: number): number => (b ? divisor(b, a % b) : a);
  let number = Math.max(1, from);
  while (divisor(number, other) > 1) number++;
  return number;
}

/** The lines that hold the shapes, wider where they are stronger. */
function outline(
  sheet: InkSheet,
  { width, height, side, times }: Reduced,
  light: Channel,
  thick: number,
): void {
  const flow = flowOf(light, width, height, side / 120);
  const lines = contours(light, width, height, {
    sigma: Math.max(0.8, side / 700),
    length: side / 100,
    flow,
  });
  for (const { points, strengths } of traced(lines, width, flow, { strong: 6, weak: 2.5 })) {
    const whole = points.map((at) => at * times);
    sheet.draw(whole, (point) => thick * Math.min(1.8, 0.5 + strengths[point]! / 9));
  }
}

/** A pen that loops densely in the dark and hardly in the light. */
export function scribble(picture: PixelBuffer): void {
  const small = reduced(picture, 900);
  const light = lumaOf(small.colours);
  const thick = Math.max(0.5, longSide(picture) / 1050);
  const sheet = new InkSheet(picture);
  shade(sheet, small, light, thick);
  outline(sheet, small, light, thick);
  for (let pixel = 0; pixel < sheet.ink.length; pixel++)
    ink(picture.data, pixel, PAPER, INK, sheet.ink[pixel]!);
}
