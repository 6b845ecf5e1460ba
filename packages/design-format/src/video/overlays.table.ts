import type { OverlaySettings } from './clip-types.ts';
import type { BlendMode, OverlayKind } from './types.ts';

export type OverlayField = keyof OverlaySettings;

export interface OverlayRow {
  name: string;
  /** The blend mode that a new one is put in with. */
  blend: BlendMode;
  /** The seconds after which it repeats at pace 1. */
  loop: number;
  /** The largest `k` of a particle. */
  mostK: number;
  /** The most items that it draws. */
  most: number;
  /** What a person may set, in the order in which it is offered. */
  fields: readonly OverlayField[];
  /** Where it differs from what all begin with. */
  defaults: Partial<OverlaySettings>;
}

/** The colours of each kind of petal. */
export const PETAL_PALETTES = {
  cherry: ['#ffc4d6', '#ffaec6', '#ffe1ea', '#f799b8'],
  autumn: ['#d9541e', '#e8902b', '#c23b22', '#f2b33d', '#8f3b1b'],
  rose: ['#c2183f', '#e0315b', '#9e0f30', '#ff5a7a'],
} as const;

const COMMON: OverlaySettings = {
  color: '#ffffff',
  density: 0.5,
  size: 0.5,
  pace: 1,
  direction: 90,
  palette: [],
  shape: 'hearts',
  grain: 0,
  vignette: 0,
  glow: 0.5,
  sway: 0.5,
  frequency: 0.4,
  tail: 0.5,
  stars: true,
  intensity: 0.6,
  rays: 6,
  softness: 0.6,
  ratio: 2.39,
  fadeBars: false,
};

const PARTICLES = ['density', 'size', 'pace', 'direction'] as const;
const COLOURED = ['color', ...PARTICLES] as const;
const CONFETTI = ['#ff4d6d', '#ffd166', '#06d6a0', '#3a86ff', '#9b5de5'];

const row = (
  name: string,
  blend: BlendMode,
  [loop, mostK, most]: readonly [number, number, number],
  fields: readonly OverlayField[],
  defaults: Partial<OverlaySettings> = {},
): OverlayRow => ({ name, blend, loop, mostK, most, fields, defaults });

/** All there is to know of each kind of overlay, in the order of `OVERLAY_KINDS`. */
export const OVERLAYS: Readonly<Record<OverlayKind, OverlayRow>> = {
  sparkles: row('Sparkles', 'screen', [16, 1, 140], COLOURED, { color: '#fff4c2', direction: 270 }),
  bokeh: row('Bokeh', 'screen', [20, 1, 60], COLOURED, { color: '#ffc46b', direction: 300 }),
  dust: row('Dust', 'screen', [20, 1, 260], COLOURED, { color: '#fff0d6', direction: 20 }),
  snow: row('Snow', 'normal', [10, 2, 320], COLOURED, { direction: 95 }),
  rain: row('Rain', 'normal', [3, 5, 360], COLOURED, { color: '#cfe0ff', direction: 100 }),
  confetti: row('Confetti', 'normal', [6, 2, 160], ['palette', ...PARTICLES], { palette: CONFETTI }),
  hearts: row('Hearts & bubbles', 'normal', [9, 2, 50], ['shape', ...COLOURED], {
    color: '#ff5c8a',
    direction: 270,
  }),
  film: row('Film grain & vignette', 'overlay', [2, 1, 0], ['grain', 'vignette'], {
    grain: 0.45,
    vignette: 0.5,
  }),
  fireflies: row('Fireflies', 'screen', [24, 1, 70], ['color', 'density', 'size', 'pace', 'glow'], {
    color: '#d9ff6e',
    direction: 300,
    glow: 0.6,
  }),
  petals: row(
    'Petals & leaves',
    'normal',
    [14, 1, 80],
    ['shape', 'palette', 'density', 'size', 'pace', 'sway'],
    { direction: 100, shape: 'cherry', palette: PETAL_PALETTES.cherry },
  ),
  shooting: row(
    'Shooting stars',
    'screen',
    [10, 1, 8],
    ['color', 'frequency', 'pace', 'direction', 'tail', 'stars'],
    { direction: 30 },
  ),
  embers: row('Embers', 'screen', [8, 2, 150], COLOURED, { color: '#ff8a2a', direction: 270 }),
  rays: row('Light rays', 'screen', [16, 1, 12], ['color', 'intensity', 'direction', 'rays', 'softness'], {
    color: '#fff1c9',
    direction: 60,
  }),
  letterbox: row('Letterbox', 'normal', [4, 1, 0], ['ratio', 'color', 'fadeBars'], { color: '#000000' }),
};

const ofEach = <Value>(read: (overlay: OverlayRow) => Value) =>
  Object.fromEntries(Object.entries(OVERLAYS).map(([kind, each]) => [kind, read(each)])) as Readonly<
    Record<OverlayKind, Value>
  >;

export const OVERLAY_NAMES = ofEach(({ name }) => name);
export const OVERLAY_BLEND = ofEach(({ blend }) => blend);
export const OVERLAY_MOST = ofEach(({ most }) => most);
export const OVERLAY_FIELDS = ofEach(({ fields }) => fields);
export const OVERLAY_DEFAULTS = ofEach(({ defaults }): Readonly<OverlaySettings> => ({
  ...COMMON,
  ...defaults,
}));

/** The shapes that an overlay's particles may have. */
export const OVERLAY_SHAPES = {
  hearts: ['hearts', 'bubbles'],
  petals: ['cherry', 'autumn', 'rose'],
} as const;

/** The pictures offered between the bars of a letterbox, as width to height. */
export const LETTERBOX_RATIOS = [2.39, 2, 1.85, 16 / 9] as const;
