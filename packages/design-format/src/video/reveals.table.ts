import type { RevealSettings } from './motion-types.ts';

export type RevealField = keyof RevealSettings;

type Limits = readonly [least: number, most: number];

interface Row {
  /** What a person may set. */
  fields: readonly RevealField[];
  /** Where it differs from what all begin with. */
  defaults?: Partial<RevealSettings>;
  limits?: Partial<Record<RevealField, Limits>>;
}

const COMMON: RevealSettings = {
  direction: 'left',
  softness: 0.05,
  size: 0.1,
  axis: 'horizontal',
  count: 8,
  turn: 'cw',
  angle: 0,
  depth: 0.08,
  middle: false,
  hold: 0,
  color: '#cfdde3',
  impact: 'center',
  corner: 'br',
  intensity: 0.6,
};

const SHAPES = {
  gradient: { fields: ['direction', 'softness'], defaults: { softness: 0.45 } },
  digital: { fields: ['size'], defaults: { size: 0.075 } },
  spray: { fields: ['size'], defaults: { size: 0.13 } },
  brush: { fields: ['direction'], defaults: { direction: 'right' } },
  sketch: { fields: ['direction'] },
  ink: { fields: ['direction', 'softness'], defaults: { softness: 0.5, direction: 'down' } },
  circle: { fields: ['softness'] },
  split: { fields: ['axis', 'softness'], defaults: { axis: 'vertical' } },
  blinds: { fields: ['axis', 'count'], limits: { count: [3, 20] } },
  clock: { fields: ['turn', 'angle', 'softness'] },
  checker: { fields: ['count'], limits: { count: [4, 16] } },
  zigzag: {
    fields: ['direction', 'count', 'depth'],
    defaults: { count: 10 },
    limits: { count: [4, 24], depth: [0.02, 0.25] },
  },
  wave: {
    fields: ['direction', 'count', 'depth'],
    defaults: { count: 3, depth: 0.06 },
    limits: { count: [1, 10], depth: [0.02, 0.25] },
  },
  diamond: { fields: ['softness'] },
  star: { fields: ['count', 'softness'], defaults: { count: 5 }, limits: { count: [4, 8] } },
} as const satisfies Record<string, Row>;

const MORE_SHAPES = {
  ripple: { fields: ['count', 'softness'], defaults: { count: 4 }, limits: { count: [2, 8] } },
  vortex: {
    fields: ['turn', 'count', 'depth'],
    defaults: { count: 4, depth: 0.6 },
    limits: { count: [2, 8], depth: [0.2, 1.5] },
  },
  zipper: {
    fields: ['direction', 'middle', 'count'],
    defaults: { direction: 'up', count: 16 },
    limits: { count: [6, 40] },
  },
  shatter: {
    fields: ['count', 'hold', 'color', 'impact'],
    defaults: { count: 40, hold: 0.12 },
    limits: { count: [24, 64], hold: [0, 0.4] },
  },
  curl: { fields: ['corner', 'size'], defaults: { size: 0.14 }, limits: { size: [0.05, 0.3] } },
} as const satisfies Record<string, Row>;

const CINEMATIC = {
  tvoff: { fields: ['axis', 'softness', 'color'], defaults: { softness: 0.6, color: '#dff1ff' } },
  fire: {
    fields: ['direction', 'size', 'color'],
    defaults: { direction: 'right', size: 0.16, color: '#ff9a1f' },
    limits: { size: [0.05, 0.4] },
  },
  warp: {
    fields: ['count', 'color'],
    defaults: { count: 6, color: '#41e2ff' },
    limits: { count: [3, 12] },
  },
  freeze: {
    fields: ['count', 'color'],
    defaults: { count: 10, color: '#d6efff' },
    limits: { count: [4, 24] },
  },
  crack: {
    fields: ['count', 'impact', 'color'],
    defaults: { count: 12, color: '#0d1d45' },
    limits: { count: [6, 24] },
  },
} as const satisfies Record<string, Row>;

const FX = {
  glitch: { fields: ['intensity'] },
  flash: { fields: [] },
  focus: { fields: ['size'], defaults: { size: 0.035 }, limits: { size: [0.005, 0.1] } },
  pixelate: { fields: ['size'], defaults: { size: 0.08 }, limits: { size: [0.02, 0.2] } },
  leak: { fields: ['direction', 'color'], defaults: { color: '#ff8a3d' } },
  whip: { fields: ['direction'] },
  vhs: { fields: ['intensity'] },
  hologram: { fields: ['intensity', 'color'], defaults: { color: '#4fd8ff' } },
  oldfilm: { fields: ['intensity'] },
  neon: { fields: ['color'], defaults: { color: '#ff3df2' } },
  iris: { fields: ['count'], defaults: { count: 6 }, limits: { count: [5, 8] } },
  smoke: { fields: ['intensity', 'softness'], defaults: { softness: 0.6, color: '#e4e7ec' } },
} as const satisfies Record<string, Row>;

/** Masks that only uncover the clip. */
export type RevealKind = keyof typeof SHAPES | keyof typeof MORE_SHAPES;
/** Effects that draw the clip's picture anew. */
export type CinematicKind = keyof typeof CINEMATIC;
export type FxKind = keyof typeof FX;
export type MaskKind = RevealKind | CinematicKind | FxKind;

const keysOf = <Table extends object>(table: Table) => Object.keys(table) as (keyof Table)[];

export const REVEAL_KINDS: readonly RevealKind[] = [...keysOf(SHAPES), ...keysOf(MORE_SHAPES)];
export const CINEMATIC_KINDS: readonly CinematicKind[] = keysOf(CINEMATIC);
export const FX_KINDS: readonly FxKind[] = keysOf(FX);

const ROWS: Readonly<Record<MaskKind, Row>> = { ...SHAPES, ...MORE_SHAPES, ...CINEMATIC, ...FX };

const ofEach = <Value>(read: (row: Row) => Value) =>
  Object.fromEntries(Object.entries(ROWS).map(([kind, row]) => [kind, read(row)])) as Readonly<
    Record<MaskKind, Value>
  >;

/** What is offered for each kind, and all that a new motion of it carries. */
export const REVEAL_FIELDS = ofEach(({ fields }) => fields);
export const REVEAL_DEFAULTS = ofEach(({ defaults }): Readonly<RevealSettings> => ({
  ...COMMON,
  ...defaults,
}));
export const REVEAL_LIMITS = ofEach(({ limits = {} }) => limits);

/** How many pieces a Shatter is offered with. */
export const SHATTER_PIECES = [
  { count: 24, name: 'Low' },
  { count: 40, name: 'Medium' },
  { count: 64, name: 'High' },
] as const;
