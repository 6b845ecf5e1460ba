import { a } from '../entries.ts';
import { ellipse, p, poly, r1, sp, TAU, times, type Point } from '../drawing-kit/index.ts';
import { INK } from '../palette.ts';

/** Light from above, the front, and the side in shadow. */
const TONES = {
  blue: ['#a9d1ff', '#4895ef', '#1d4e89'],
  coral: ['#ffc2c0', '#f28482', '#b8504e'],
  mint: ['#c8f2e1', '#7bdcb5', '#3c9c78'],
  yellow: ['#ffe6a3', '#ffd166', '#c99a2e'],
  lilac: ['#e1d5f6', '#b8a1e3', '#7d63b3'],
  teal: ['#9fdcd3', '#2a9d8f', '#1b665d'],
  orange: ['#fad0ab', '#f4a261', '#b86a2c'],
  pink: ['#ffdbe8', '#ffafcc', '#c97796'],
} as const;

/** The shadow that every solid stands on. */
const GROUND = ellipse(50, 94, 30, 3.5, INK, 'opacity=".14"');

const oval = (cx: number, cy: number, rx: number, ry: number): string => {
  const half = (way: 1 | -1): string => `a${r1(rx)} ${r1(ry)} 0 1 0 ${r1(way * 2 * rx)} 0`;
  return `M${r1(cx - rx)} ${r1(cy)} ${half(1)} ${half(-1)} Z`;
};

const HEX_TOP = times(6, (i): Point => [
  50 + 30 * Math.cos((i / 6) * TAU),
  26 + 12 * Math.sin((i / 6) * TAU),
]);
const down = ([x, y]: Point, height: number): Point => [x, y + height];

function hexPrism([light, middle, dark]: readonly [string, string, string]): string[] {
  const side = (i: number, fill: string): string => {
    const from = HEX_TOP[i]!;
    const to = HEX_TOP[i + 1]!;
    return p(poly([from, to, down(to, 50), down(from, 50)]), fill);
  };
  return [side(0, dark), side(1, middle), side(2, light), p(poly(HEX_TOP), '#fff1c9')];
}

const ring = (cy: number, holeY: number, hole: number, fill: string): string =>
  p(oval(50, cy, 42, 24) + oval(50, holeY, 15, hole), fill, 'fill-rule="evenodd"');

const solid = (
  id: string,
  name: string,
  tags: string,
  tone: keyof typeof TONES,
  draw: (tones: readonly [string, string, string]) => readonly string[],
): ReturnType<typeof a> => a(`solid-${id}`, name, tags, [GROUND, ...draw(TONES[tone])]);

export const SOLIDS = [
  solid('sphere', 'Sphere', 'sphere ball 3d round', 'blue', ([light, middle, dark]) => [
    p(oval(50, 50, 42, 42), dark),
    p(oval(46, 46, 37, 37), middle),
    ellipse(35, 32, 13, 9, light, 'transform="rotate(-38 35 32)"'),
  ]),
  solid('torus', 'Torus', 'torus donut ring 3d', 'coral', ([light, middle, dark]) => [
    ring(56, 54, 6, dark),
    ring(50, 50, 7, middle),
    sp('M17 44 C22 34 36 30 50 30', light, 4),
  ]),
  solid('prism', 'Triangular prism', 'prism triangle 3d tent', 'mint', ([light, middle, dark]) => [
    p('M34 16 L68 8 L94 72 L62 88 Z', dark),
    p('M34 16 L62 88 L6 80 Z', middle),
    p('M34 16 L68 8 L69.6 12 L35.7 20.4 Z', light),
  ]),
  solid('hex-prism', 'Hexagonal prism', 'hexagon prism 3d column', 'yellow', hexPrism),
  solid('box', 'Tall box', 'box cuboid 3d tower', 'lilac', ([light, middle, dark]) => [
    p('M50 6 L80 18 L50 30 L20 18 Z', light),
    p('M20 18 L50 30 V94 L20 80 Z', middle),
    p('M80 18 L50 30 V94 L80 80 Z', dark),
  ]),
  solid('dome', 'Dome', 'dome half sphere 3d', 'teal', ([light, middle, dark]) => [
    p('M8 70 A42 50 0 0 1 92 70 A42 18 0 0 1 8 70 Z', dark),
    p('M8 70 A42 50 0 0 1 66 25 C80 46 74 74 58 87.6 A42 18 0 0 1 8 70 Z', middle),
    sp('M20 58 C23 46 30 38 40 33', light, 5),
  ]),
  solid('octahedron', 'Octahedron', 'octahedron gem 3d crystal', 'orange', ([light, middle, dark]) => [
    p('M50 4 L12 46 L42 56 Z', light),
    p('M50 4 L42 56 L88 46 Z', middle),
    p('M12 46 L42 56 L50 94 Z', middle),
    p('M42 56 L88 46 L50 94 Z', dark),
  ]),
  solid('tetrahedron', 'Tetrahedron', 'tetrahedron pyramid 3d', 'pink', ([light, middle, dark]) => [
    p('M46 6 L8 78 L62 94 Z', middle),
    p('M46 6 L62 94 L92 66 Z', dark),
    p('M46 6 L8 78 L10.6 78.8 L47 11.4 Z', light),
  ]),
];
