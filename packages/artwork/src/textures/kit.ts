import { heart, r1, radians, star as starAt, TAU, times } from '../drawing-kit/index.ts';
import type { TextureContext } from './definition.ts';

/** Rounded to three decimals. */
export const r3 = (n: number): number => Math.round(1000 * n) / 1000;

/** The whole drawing, painted by its attributes. */
export const full = ({ W, H }: TextureContext, attributes: string): string =>
  `<rect width="${W}" height="${H}" ${attributes}/>`;

export const fill = (context: TextureContext, colour: string): string => full(context, `fill="${colour}"`);

/** A colour, or a colour with its offset and opacity. */
type Stop = string | readonly [colour: string, offset: number, opacity?: number];

const stops = (all: readonly Stop[]): string =>
  all
    .map((stop, index) => {
      const [colour, offset, opacity = 1] =
        typeof stop === 'string' ? ([stop, r3(index / (all.length - 1))] as const) : stop;
      const clear = opacity < 1 ? ` stop-opacity="${opacity}"` : '';
      return `<stop offset="${offset}" stop-color="${colour}"${clear}/>`;
    })
    .join('');

/** A gradient along a line, from top to bottom unless told otherwise. */
export const lg = (id: string, all: readonly Stop[], x1 = 0, y1 = 0, x2 = 0, y2 = 1): string =>
  `<linearGradient id="${id}" x1="${x1}" y1="${y1}" x2="${x2}" y2="${y2}">${stops(all)}</linearGradient>`;

/** A gradient round a point. */
export const rg = (id: string, all: readonly Stop[], cx = 0.5, cy = 0.5, r = 0.5): string =>
  `<radialGradient id="${id}" cx="${cx}" cy="${cy}" r="${r}">${stops(all)}</radialGradient>`;

type Noise = 'fractalNoise' | 'turbulence';

export const turb = (
  frequency: number | string,
  octaves: number,
  seed: number,
  type: Noise = 'fractalNoise',
): string =>
  `<feTurbulence type="${type}" baseFrequency="${frequency}" numOctaves="${octaves}" seed="${seed}"/>`;

// The noise is read from its alpha: the other channels are kept in fewer steps.

/** Turns the noise into the grey level "g". */
export const grayM = (gain: number, offset: number): string => {
  const row = `0 0 0 ${gain} ${offset}`;
  return `<feColorMatrix values="${row} ${row} ${row} 0 0 0 0 1" result="g"/>`;
};

/** A colour's red, green and blue, 0 to 1. */
export const rgb = (colour: string): number[] =>
  [1, 3, 5].map((from) => parseInt(colour.slice(from, from + 2), 16) / 255);

/** "#abc" in full. */
const whole = (colour: string): string => (colour.length === 4 ? colour.replace(/\w/g, '$&$&') : colour);

/** One colour, as dense as the noise is strong. */
export const alphaM = (colour: string, gain: number, offset: number): string => {
  const rows = rgb(whole(colour)).map((share) => `0 0 0 0 ${r3(share)}`);
  return `<feColorMatrix values="${rows.join(' ')} 0 0 0 ${gain} ${offset}"/>`;
};

const filter = (id: string, primitives: string, region = 'x="0" y="0" width="1" height="1"'): string =>
  `<filter id="${id}" ${region} color-interpolation-filters="sRGB">${primitives}</filter>`;

/** A filter's picture over the whole drawing. */
export const layer = (context: TextureContext, id: string, primitives: string, attributes = ''): string =>
  filter(id, primitives) + full(context, `filter="url(#${id})" ${attributes}`);

/** Specks of a colour where the noise is strong. */
export const specks = (
  context: TextureContext,
  id: string,
  colour: string,
  frequency: number,
  octaves: number,
  seed: number,
  gain: number,
  offset: number,
  type?: Noise,
  attributes?: string,
): string =>
  layer(context, id, turb(frequency, octaves, seed, type) + alphaM(colour, gain, offset), attributes);

const BEYOND = 'x="-0.3" y="-0.3" width="1.6" height="1.6"';

/** Makes edges ragged; more octaves give finer teeth. */
export const roughF = (id: string, frequency: number, scale: number, seed: number, octaves = 2): string =>
  filter(
    id,
    `${turb(frequency, Math.ceil(octaves) + 1, seed)}<feDisplacementMap in="SourceGraphic" scale="${scale}" xChannelSelector="R" yChannelSelector="G"/>`,
    BEYOND,
  );

export const blurF = (id: string, deviation: number): string =>
  filter(id, `<feGaussianBlur stdDeviation="${deviation}"/>`, BEYOND);

/** Fine grain over everything. */
export const grain = (
  context: TextureContext,
  id: string,
  amount: number,
  seed: number,
  colour = '#000',
): string => specks(context, id, colour, 0.8, 2, seed, r3(amount * 0.9), r3(amount * -0.4));

/** Darkens the drawing towards its edges. */
export const vignette = (context: TextureContext, id: string, colour: string, strength: number): string =>
  rg(
    id,
    [
      [colour, 0.45, 0],
      [colour, 1, strength],
    ],
    0.5,
    0.5,
    0.75,
  ) + full(context, `fill="url(#${id})"`);

/** How much higher the light's relief is than the number that names it. */
const RELIEF = 2.5;

/** A surface with light from the upper left, as uneven as its noise. */
export function lit(
  context: TextureContext,
  id: string,
  colour: string,
  frequency: number,
  relief: number,
  seed: number,
  octaves = 4,
  elevation = 60,
  type?: Noise,
): string {
  const flat = r3(1 / Math.sin((elevation / 180) * Math.PI));
  const light = `<feDistantLight azimuth="235" elevation="${elevation}"/>`;
  const surface = `<feDiffuseLighting surfaceScale="${r1(relief * RELIEF)}" diffuseConstant="${flat}" lighting-color="${colour}">${light}</feDiffuseLighting>`;
  return layer(context, id, turb(frequency, octaves, seed, type) + surface);
}

/** Smooth drawing paper: a fine tooth that shows close by, and from afar a plain sheet. */
export const paper = (context: TextureContext, id: string, colour: string, seed: number): string =>
  lit(context, id, colour, 0.45, 0.12, seed, 3, 64);

/** Puts a shape that is drawn round its own middle. */
export const at = (x: number, y: number, scale = 1, degrees = 0): string =>
  `transform="translate(${r1(x)} ${r1(y)}) rotate(${r1(degrees)}) scale(${r3(scale)})"`;

export const pick = <Item>({ r }: TextureContext, list: readonly Item[]): Item =>
  list[Math.floor(r() * list.length)]!;

/** A colour on the way from one to another. */
export function mix(a: string, b: string, t: number): string {
  const from = rgb(whole(a));
  const to = rgb(whole(b));
  const channels = from.map((share, index) => Math.round(255 * (share + (to[index]! - share) * t)));
  return `#${channels.map((channel) => channel.toString(16).padStart(2, '0')).join('')}`;
}

type Transfer = 'table' | 'discrete';

const transfer = (tables: readonly string[], input: string, result: string, type: Transfer): string => {
  const functions = tables.map(
    (table, index) => `<feFunc${'RGB'[index]} type="${type}" tableValues="${table}"/>`,
  );
  return `<feComponentTransfer in="${input}" result="${result}">${functions.join('')}</feComponentTransfer>`;
};

/** Gives a grey level the colours of a ramp. */
export const ramp = (
  colours: readonly string[],
  input = 'g',
  result = 'c',
  type: Transfer = 'table',
): string => {
  const shares = colours.map((colour) => rgb(whole(colour)));
  const tables = [0, 1, 2].map((channel) => shares.map((share) => r3(share[channel]!)).join(' '));
  return transfer(tables, input, result, type);
};

/** Cuts a grey level by a table of levels. */
export const levels = (table: string, input = 'g', result = 'b', type: Transfer = 'table'): string =>
  transfer([table, table, table], input, result, type);

/** Cuts a grey level into stripes; `duty` is how wide the light ones are beside the dark. */
export const bands = (count: number, input = 'g', result = 'b', type: Transfer = 'table', duty = 1): string =>
  levels(`${`0 ${'1 '.repeat(duty)}`.repeat(count)}0`, input, result, type);

/** All cracks of a drawing have no more segments than this. */
const MOST_SEGMENTS = 2600;

/** Cracks that wander and branch. */
export function crackPath(
  { W, H, r }: TextureContext,
  starts: number,
  steps: number,
  jitter: number,
  branch: number,
): string {
  const walks = times(starts, () => ({ x: r() * W, y: r() * H, angle: r() * TAU, steps, depth: 0 }));
  let left = MOST_SEGMENTS;
  let path = '';
  for (const walk of walks) {
    if (left <= 0) break;
    let { x, y, angle } = walk;
    path += `M${Math.round(x)} ${Math.round(y)}`;
    for (let rest = walk.steps; rest > 0 && left > 0; rest -= 1) {
      angle += (r() - 0.5) * jitter;
      const length = 8 + r() * 16;
      x += Math.cos(angle) * length;
      y += Math.sin(angle) * length;
      path += `L${Math.round(x)} ${Math.round(y)}`;
      if (walk.depth < 3 && r() < branch) {
        const side = r() < 0.5 ? -1 : 1;
        const away = angle + side * (0.5 + r() * 0.8);
        walks.push({ x, y, angle: away, steps: Math.max(3, Math.floor(rest * 0.6)), depth: walk.depth + 1 });
      }
      if (x < -40 || y < -40 || x > W + 40 || y > H + 40) break;
      left -= 1;
    }
  }
  return path;
}

/** A soft, closed outline round a point. */
export function blob(
  { r }: TextureContext,
  cx: number,
  cy: number,
  radius: number,
  count = 7,
  wobble = 0.35,
): string {
  const points = times(count, (index) => {
    const angle = (index / count) * TAU;
    const far = radius * (1 - wobble / 2 + r() * wobble);
    return [cx + Math.cos(angle) * far, cy + Math.sin(angle) * far] as const;
  });
  const between = (index: number): string => {
    const [x1, y1] = points[index]!;
    const [x2, y2] = points[(index + 1) % count]!;
    return `${r1((x1 + x2) / 2)} ${r1((y1 + y2) / 2)}`;
  };
  const bends = points.map(([x, y], index) => `Q${r1(x)} ${r1(y)} ${between(index)}`);
  return `M${between(count - 1)}${bends.join('')}Z`;
}

/** Draws something at so many places, spread evenly enough that none lie in heaps. */
export function scatter(
  { W, H, r }: TextureContext,
  count: number,
  draw: (x: number, y: number) => string,
): string {
  const columns = Math.max(1, Math.round(Math.sqrt((count * W) / H)));
  const rows = Math.ceil(count / columns);
  return times(count, (index) => {
    const column = index % columns;
    const row = Math.floor(index / columns);
    // The last row may be short: its things lie farther apart.
    const across = row === rows - 1 ? count - row * columns : columns;
    return draw(((column + r()) / across) * W, ((row + r()) / rows) * H);
  }).join('');
}

/**
 * The whole drawing covered with copies of a tile, turned by degrees. They are copies, not a pattern: PDFs keep small
 * patterns as coarse pictures.
 */
export function tiled(
  { W, H }: TextureContext,
  [width, height]: readonly [number, number],
  tile: string,
  degrees = 0,
): string {
  const cos = Math.cos(radians(degrees));
  const sin = Math.sin(radians(degrees));
  const corners = [
    [0, 0],
    [W, 0],
    [0, H],
    [W, H],
  ].map(([x, y]) => [x! * cos + y! * sin, y! * cos - x! * sin] as const);
  const copies = (side: 0 | 1, length: number, href: string): string => {
    const ends = corners.map((corner) => corner[side] / length);
    const from = Math.floor(r3(Math.min(...ends)));
    return times(Math.ceil(r3(Math.max(...ends))) - from, (index) => {
      return `<use href="#${href}" ${side ? 'y' : 'x'}="${r1((from + index) * length)}"/>`;
    }).join('');
  };
  const row = `<g id="row">${copies(0, width, 'tile')}</g>`;
  const turn = degrees ? ` transform="rotate(${degrees})"` : '';
  return `<defs><g id="tile">${tile}</g>${row}</defs><g${turn}>${copies(1, height, 'row')}</g>`;
}

/** A star round the origin. */
export const star = (points: number, outer: number, inner: number): string =>
  starAt(points, 0, 0, outer, inner);

/** A heart round the origin, its point 12 below. */
export const HEART = heart(0, 0, 0.4);
