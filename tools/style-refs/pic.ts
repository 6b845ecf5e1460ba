/*
 * Paints a square picture in memory and hands it out as a PNG. A `Pic` keeps one array of colours:
 * `fill` and `paper` replace all of it, so they belong before any strokes, while `dab` blends one
 * pixel into what is there. `stroke` walks along its points, asks the brush for colour and opacity
 * at each new pixel, and leaves the blending to `dab`. Rounding to bytes waits until `png`, so
 * faint layers add up without loss.
 */
import { fbm } from './chance.ts';
import { encodePNG } from './png.ts';

/** The side of every picture, in pixels. */
export const S = 512;

export type Colour = readonly [red: number, green: number, blue: number];
export type Point = readonly [x: number, y: number];

export interface Brush {
  width: number;
  /** `along` goes from 0 to 1 with the stroke, `across` from −1 to 1 over its width. */
  colour: (along: number, across: number, x: number, y: number) => Colour;
  opacity: (x: number, y: number, along: number, across: number) => number;
  /** A glaze darkens what lies under it, as ink and watercolour do. */
  isGlaze?: boolean;
}

/**
 * Needs six digits after the sign: `#0b7765` gives 11, 119, 101, while a short form such as `#fff`
 * ends in NaN.
 */
export const hex = (colour: string): Colour =>
  [1, 3, 5].map((at) => Number.parseInt(colour.slice(at, at + 2), 16)) as [number, number, number];

/** A square picture that is painted pixel by pixel. */
export class Pic {
  /**
   * Values may lie outside 0 to 255 here, as grain can push them there; `png` clamps them, since a
   * byte array would turn 260 into 4.
   */
  readonly #colours = new Float32Array(S * S * 3);

  constructor(ground: Colour) {
    this.fill(() => ground);
  }

  fill(colour: (x: number, y: number) => Colour): void {
    for (let y = 0; y < S; y++) for (let x = 0; x < S; x++) this.#colours.set(colour(x, y), (y * S + x) * 3);
  }

  paper([red, green, blue]: Colour, grain: number): void {
    this.fill((x, y) => {
      const more = (fbm(x / 3, y / 3, 9, 3) - 0.5) * grain;
      return [red + more, green + more, blue + more];
    });
  }

  dab(x: number, y: number, colour: Colour, opacity: number, isGlaze = false): void {
    const column = Math.trunc(x);
    const row = Math.trunc(y);
    // Without the check on the column, a pixel beyond the right edge would land at the start of
    // the next row.
    if (column < 0 || row < 0 || column >= S || row >= S || opacity <= 0) return;
    for (let channel = 0; channel < 3; channel++) {
      const at = (row * S + column) * 3 + channel;
      const there = this.#colours[at]!;
      const put = colour[channel]!;
      // With 200 there, 100 put and an opacity of 0.5, plain paint gives 150 and a glaze about
      // 139. A glaze of 255 changes nothing.
      this.#colours[at] = there * (1 - opacity) + opacity * (isGlaze ? (there * put) / 255 : put);
    }
  }

  /** Draws a line through points; however it turns, it covers each pixel once. */
  stroke(points: readonly Point[], { width, colour, opacity, isGlaze }: Brush): void {
    const covered = new Set<number>();
    for (const [i, [toX, toY]] of points.entries()) {
      if (!i) continue;
      const [fromX, fromY] = points[i - 1]!;
      // Two equal points have length 0; the 1 avoids dividing by it, and the steps of 0 keep the
      // brush on that one spot.
      const length = Math.hypot(toX - fromX, toY - fromY) || 1;
      const stepX = (toX - fromX) / length;
      const stepY = (toY - fromY) / length;
      for (let gone = 0; gone <= length; gone += 0.5) {
        // Each stretch between points gets an equal share, whatever its length: with three points,
        // the middle of the second is (1 + 0.5) / 2 = 0.75.
        const along = (i - 1 + gone / length) / (points.length - 1);
        // Steps of half a pixel in both directions leave no holes in a slanted line after
        // rounding.
        for (let beside = -width / 2; beside <= width / 2; beside += 0.5) {
          const x = Math.round(fromX + stepX * gone - stepY * beside);
          const y = Math.round(fromY + stepY * gone + stepX * beside);
          const key = y * S + x;
          if (covered.has(key)) continue;
          covered.add(key);
          const across = beside / (width / 2);
          this.dab(x, y, colour(along, across, x, y), opacity(x, y, along, across), isGlaze);
        }
      }
    }
  }

  png = (): Buffer =>
    encodePNG(
      S,
      S,
      Uint8Array.from(this.#colours, (value) => Math.min(255, Math.max(0, Math.round(value)))),
    );
}
