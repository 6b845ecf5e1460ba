import type { Shares } from './build.ts';

/** The layouts of opening scenes, in the order in which templates take them. */
export const LAYOUTS = ['centre', 'lower', 'upper', 'left', 'card', 'band', 'frame', 'corner'] as const;
export type Layout = (typeof LAYOUTS)[number];

/** Where the opening words stand, and the photo with them, in shares of the frame. On cards, their length covers the foot. */
export interface Arrangement {
  words: Shares;
  photo: Shares;
}

const FULL: Shares = [0, 0, 1, 1];

export const ARRANGEMENTS: Readonly<Record<Layout, Readonly<Record<'tall' | 'wide', Arrangement>>>> = {
  centre: {
    tall: { words: [0.08, 0.59, 0.84, 0.28], photo: [0.16, 0.08, 0.68, 0.48] },
    wide: { words: [0.06, 0.2, 0.42, 0.6], photo: [0.56, 0.12, 0.36, 0.76] },
  },
  lower: {
    tall: { words: [0.08, 0.58, 0.84, 0.3], photo: [0, 0, 1, 0.54] },
    wide: { words: [0.05, 0.18, 0.4, 0.64], photo: [0.5, 0, 0.5, 1] },
  },
  upper: {
    tall: { words: [0.08, 0.06, 0.84, 0.36], photo: [0, 0.46, 1, 0.54] },
    wide: { words: [0.55, 0.18, 0.4, 0.64], photo: [0, 0, 0.5, 1] },
  },
  left: {
    tall: { words: [0.14, 0.57, 0.78, 0.3], photo: [0.08, 0.06, 0.92, 0.46] },
    wide: { words: [0.1, 0.22, 0.36, 0.56], photo: [0.52, 0.1, 0.48, 0.8] },
  },
  card: {
    tall: { words: [0.14, 0.62, 0.72, 0.25], photo: FULL },
    wide: { words: [0.1, 0.28, 0.3, 0.44], photo: [0.3, 0, 0.7, 1] },
  },
  band: {
    tall: { words: [0.08, 0.63, 0.84, 0.24], photo: FULL },
    wide: { words: [0.1, 0.7, 0.8, 0.18], photo: FULL },
  },
  frame: {
    tall: { words: [0.13, 0.59, 0.74, 0.27], photo: [0.13, 0.09, 0.74, 0.46] },
    wide: { words: [0.08, 0.22, 0.4, 0.56], photo: [0.54, 0.14, 0.38, 0.72] },
  },
  corner: {
    tall: { words: [0.08, 0.58, 0.84, 0.29], photo: [0.2, 0, 0.8, 0.54] },
    wide: { words: [0.05, 0.18, 0.42, 0.64], photo: [0.52, 0.08, 0.48, 0.84] },
  },
};
