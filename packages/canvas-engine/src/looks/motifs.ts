import { number, numberBetween, text } from '@vantelle/design-format';
import type { PatternFill } from '../looks-record.ts';
import { num } from '../maths.ts';
import { attr } from '../svg/markup.ts';
import { heartPath, hexPath, starPath } from './motif-paths.ts';

/** One repeat of a pattern: its size in object units and the markup that is drawn in it. */
export interface PatternTile {
  w: number;
  h: number;
  body: string;
}

interface Motif {
  /** Width and height of one repeat at 100 per cent. */
  size: readonly [number, number];
  /** Width of the lines, for a motif that is drawn in lines; the others are filled. */
  line?: number;
  /** The motif on a tile of this size, in the paint around it. What reaches over one edge comes in at the opposite one. */
  draw(width: number, height: number, ground: string): string;
}

const path = (data: string): string => `<path d="${data}"/>`;
const dot = (x: number, y: number, r: number): string =>
  `<circle cx="${num(x)}" cy="${num(y)}" r="${num(r)}"/>`;
const box = (x: number, y: number, width: number, height: number, radius = 0): string =>
  `<rect x="${num(x)}" y="${num(y)}" width="${num(width)}" height="${num(height)}" rx="${num(radius)}"/>`;
const placed = (x: number, y: number, turn: number, shape: string): string =>
  `<g transform="translate(${num(x)} ${num(y)}) rotate(${num(turn)})">${shape}</g>`;

/** A motif twice on its tile, so that each row stands in the gaps of the next. */
const staggered = (width: number, height: number, draw: (x: number, y: number) => string): string =>
  draw(width / 4, height / 4) + draw((width * 3) / 4, (height * 3) / 4);

/** A line that swings about the middle of its tile, begun and ended outside so that its cut ends don't show. */
const wave = (width: number, height: number, swing: number): string =>
  `M${num(-width / 2)} ${num(height / 2)} q${num(width / 4)} ${num(swing)} ${num(width / 2)} 0` +
  ` t${num(width / 2)} 0`.repeat(3);

/** Pieces strewn over a tile, clear of its edges: place in parts of the tile, turn in degrees. */
const strewn = (
  width: number,
  height: number,
  pieces: readonly (readonly [x: number, y: number, turn: number, shape: string])[],
): string => pieces.map(([x, y, turn, shape]) => placed(x * width, y * height, turn, shape)).join('');

const STRIP = box(-4.5, -1.75, 9, 3.5, 1.2);
const DISC = dot(0, 0, 2.4);
const CURL = path('M-11 0 q2.75 -8 5.5 0 t5.5 0 t5.5 0 t5.5 0');
const PLUS = 'M-1.8 -6.5 h3.6 v4.7 h4.7 v3.6 h-4.7 v4.7 h-3.6 v-4.7 h-4.7 v-3.6 h4.7 Z';
const LEAF = 'M0 -10 C7.5 -4.5 7.5 4 0 9 C-7.5 4 -7.5 -4.5 0 -10 Z';

const petals = (ground: string): string =>
  [0, 72, 144, 216, 288].map((turn) => placed(0, 0, turn, dot(0, -5.4, 4.1))).join('') +
  `<circle r="2.7" fill="${attr(ground)}" fill-opacity="1"/>`;

const leaf = (ground: string): string =>
  `${path(LEAF)}<path d="M0 -6.5 V12.5" fill="none" stroke="${attr(ground)}" stroke-width="0.9"/>`;

const MOTIFS: Readonly<Record<string, Motif>> = {
  dots: { size: [32, 32], draw: (w, h) => staggered(w, h, (x, y) => dot(x, y, 5)) },
  'tiny-dots': { size: [12, 12], draw: (w, h) => staggered(w, h, (x, y) => dot(x, y, 1.3)) },
  stripes: { size: [20, 20], draw: (w, h) => box(0, 0, w / 2, h) },
  pinstripe: { size: [12, 12], draw: (w, h) => box(w / 2 - 0.5, 0, 1, h) },
  grid: { size: [24, 24], draw: (w, h) => box(w / 2 - 0.6, 0, 1.2, h) + box(0, h / 2 - 0.6, w, 1.2) },
  checker: { size: [32, 32], draw: (w, h) => box(0, 0, w / 2, h / 2) + box(w / 2, h / 2, w / 2, h / 2) },
  waves: { size: [36, 16], line: 2.4, draw: (w, h) => path(wave(w, h, 8)) },
  zigzag: {
    size: [24, 16],
    line: 2.6,
    draw: (w, h) =>
      path(`M${num(-w / 2)} ${num(h / 2 + 4)} ${`l${num(w / 2)} -8 l${num(w / 2)} 8 `.repeat(2)}`),
  },
  triangles: {
    size: [32, 32],
    draw: (w, h) => staggered(w, h, (x, y) => path(`M${num(x)} ${num(y - 6)} l7 12 h-14 Z`)),
  },
  diamonds: {
    size: [24, 38],
    draw: (w, h) => path(`M${num(w / 2)} ${num(h / 2 - 19)} l12 19 l-12 19 l-12 -19 Z`),
  },
  honeycomb: {
    size: [12 * Math.sqrt(3), 36],
    line: 1.8,
    draw: (w, h) =>
      [
        [0, 0],
        [w, 0],
        [w / 2, h / 2],
        [0, h],
        [w, h],
      ]
        .map(([x, y]) => path(hexPath(x!, y!, 12)))
        .join(''),
  },
  crosses: { size: [36, 36], draw: (w, h) => staggered(w, h, (x, y) => placed(x, y, 0, path(PLUS))) },
  confetti: {
    size: [64, 64],
    draw: (w, h) =>
      strewn(w, h, [
        [0.14, 0.16, 35, STRIP],
        [0.42, 0.1, 0, DISC],
        [0.7, 0.2, -50, STRIP],
        [0.9, 0.42, 0, DISC],
        [0.33, 0.38, -15, STRIP],
        [0.6, 0.52, 80, STRIP],
        [0.12, 0.58, 0, DISC],
        [0.85, 0.72, 20, STRIP],
        [0.32, 0.78, 55, STRIP],
        [0.58, 0.88, 0, DISC],
      ]),
  },
  squiggle: {
    size: [64, 64],
    line: 2.6,
    draw: (w, h) =>
      strewn(w, h, [
        [0.25, 0.22, 20, CURL],
        [0.75, 0.3, -50, CURL],
        [0.28, 0.7, -65, CURL],
        [0.74, 0.78, 10, CURL],
      ]),
  },
  gingham: { size: [32, 32], draw: (w, h) => box(0, 0, w / 2, h) + box(0, 0, w, h / 2) },
  scallops: {
    size: [32, 32],
    line: 1.8,
    draw: (w, h) =>
      [
        [-w / 2, -h / 2],
        [0, 0],
        [-w / 2, h / 2],
      ]
        .map(([x, y]) =>
          path(`M${num(x!)} ${num(y!)}${` a${num(w / 2)} ${num(h / 2)} 0 0 0 ${num(w)} 0`.repeat(2)}`),
        )
        .join(''),
  },
  leaves: {
    size: [44, 44],
    draw: (w, h, ground) =>
      placed(w / 4, h / 4, 35, leaf(ground)) + placed((w * 3) / 4, (h * 3) / 4, -35, leaf(ground)),
  },
  bubbles: {
    size: [64, 64],
    line: 1.6,
    draw: (w, h) =>
      strewn(w, h, [
        [0.24, 0.26, 0, dot(0, 0, 10)],
        [0.7, 0.18, 0, dot(0, 0, 5)],
        [0.8, 0.55, 0, dot(0, 0, 8)],
        [0.48, 0.52, 0, dot(0, 0, 3.5)],
        [0.2, 0.76, 0, dot(0, 0, 5.5)],
        [0.54, 0.84, 0, dot(0, 0, 6.5)],
      ]),
  },
  stars: {
    size: [48, 48],
    draw: (w, h) => path(starPath(w / 4, h / 4, 9)) + path(starPath((w * 3) / 4, (h * 3) / 4, 6)),
  },
  hearts: { size: [40, 40], draw: (w, h) => staggered(w, h, (x, y) => path(heartPath(x, y, 7.5))) },
  flowers: {
    size: [48, 48],
    draw: (w, h, ground) => staggered(w, h, (x, y) => placed(x, y, 0, petals(ground))),
  },
};

const BARE: Motif = { size: [20, 20], draw: () => '' };

/** Whether there is a drawing for this kind of pattern. */
export const isMotif = (kind: string): boolean => Object.hasOwn(MOTIFS, kind);

/** One repeat of a pattern fill, drawn from its record alone. A kind that has no drawing gives the bare ground. */
export function patternTile(fill: PatternFill): PatternTile {
  const color = text(fill.color, '#000000');
  const background = text(fill.background, '#ffffff');
  const motif = isMotif(fill.kind) ? MOTIFS[fill.kind]! : BARE;
  const scale = Math.max(1, number(fill.scale) || 100) / 100;
  const room = Math.max(0, number(fill.spacing));
  const width = motif.size[0] + room;
  const height = motif.size[1] + room;
  const opacity = num(numberBetween(fill.opacity, 0, 1, 1));
  const paint = motif.line
    ? `fill="none" stroke="${attr(color)}" stroke-width="${motif.line}" stroke-opacity="${opacity}" stroke-linecap="round" stroke-linejoin="round"`
    : `fill="${attr(color)}" fill-opacity="${opacity}"`;
  const w = width * scale;
  const h = height * scale;
  return {
    w,
    h,
    body:
      `<rect width="${num(w)}" height="${num(h)}" fill="${attr(background)}"/>` +
      `<g transform="scale(${scale})" ${paint}>${motif.draw(width, height, background)}</g>`,
  };
}
