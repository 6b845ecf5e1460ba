/** Every motion that uncovers, destroys or distorts a clip, with several of its choices, on clips of different shapes. */
import {
  ASPECT_RATIOS,
  type AspectRatio,
  type ClipMotion,
  type MotionPreset,
  type ShapeClip,
  type VideoClip,
  type VideoProject,
} from '@vantelle/design-format/video/index';
import type { Box } from '@vantelle/design-format/video/clip-types';
import { picture, shape } from '@vantelle/design-format/video/video.fixture';
import { checkedProject, FRAME, LENGTH, MOTION, PULSE, track } from './projects.ts';

type Settings = Partial<ClipMotion>;
/**
 * `more` is laid over the finished shape last, so it can replace its form, opacity or rotation.
 * Clips listed in `films` do not get it.
 */
type MotionRow = readonly [
  preset: MotionPreset,
  comesIn: Settings,
  goesOut: Settings,
  more?: Partial<ShapeClip>,
];

/**
 * The place of a row decides more than its order: its cell, the proportions of its box, its colour
 * and the id of its clip all follow from it. Moving a row therefore changes how its motion is
 * tested, and the numbers in `films` have to move with it.
 */
export interface MotionSet {
  name: string;
  aspectRatio: AspectRatio;
  columns: number;
  /**
   * The count must be a multiple of `columns`, or the heights from `cellOf` no longer fit the
   * grid, and at most twelve, as there are twelve `FILLS`.
   */
  rows: readonly MotionRow[];
  /** How a clip that lasts one frame comes in and goes out. */
  shortest: readonly [comesIn: MotionPreset, goesOut: MotionPreset];
  /** Places of clips that show moving pictures. */
  films?: readonly number[];
}

const TURNED = { rotation: 15 };

export const REVEALS: MotionSet = {
  name: 'Reveals',
  aspectRatio: '16:9',
  columns: 3,
  shortest: ['revealStar', 'revealClock'],
  rows: [
    ['revealCircle', { softness: 0.2 }, { softness: 0.05 }],
    ['revealSplit', { axis: 'horizontal', softness: 0.1 }, { axis: 'vertical', softness: 0 }],
    ['revealBlinds', { axis: 'vertical', count: 6 }, { axis: 'horizontal', count: 12 }],
    ['revealClock', { turn: 'cw', angle: 0, softness: 0.1 }, { turn: 'ccw', angle: 90, softness: 0.1 }],
    ['revealChecker', { count: 6 }, { count: 10 }],
    [
      'revealZigzag',
      { direction: 'left', count: 8, depth: 0.1 },
      { direction: 'up', count: 14, depth: 0.05 },
    ],
    [
      'revealWave',
      { direction: 'down', count: 3, depth: 0.08 },
      { direction: 'right', count: 5, depth: 0.12 },
    ],
    ['revealDiamond', { softness: 0.3 }, { softness: 0 }, TURNED],
    ['revealStar', { count: 6, softness: 0.15 }, { count: 5, softness: 0 }],
  ],
};

const glass = (count: number, hold: number, color: string, impact: 'center' | 'top') => ({
  count,
  hold,
  color,
  impact,
});

export const WILDER_REVEALS: MotionSet = {
  name: 'Wilder reveals',
  aspectRatio: '9:16',
  columns: 3,
  shortest: ['revealShatter', 'revealCurl'],
  rows: [
    ['revealRipple', { count: 4, softness: 0.1 }, { count: 6, softness: 0 }],
    ['revealVortex', { turn: 'cw', count: 4, depth: 0.6 }, { turn: 'ccw', count: 3, depth: 1.2 }],
    ['revealZipper', { direction: 'up', count: 16 }, { direction: 'left', count: 24 }],
    [
      'revealShatter',
      glass(40, 0.12, '#cfdde3', 'center'),
      glass(24, 0.2, '#9fc4d8', 'top'),
      { opacity: 0.85 },
    ],
    ['revealCurl', { corner: 'br', size: 0.14 }, { corner: 'tl', size: 0.2 }, TURNED],
    [
      'revealZipper',
      { direction: 'left', middle: true, count: 12 },
      { direction: 'down', middle: true, count: 20 },
    ],
    ['revealCurl', { corner: 'tr', size: 0.1 }, { corner: 'bl', size: 0.25 }],
    ['revealShatter', glass(64, 0.3, '#e8d9b0', 'top'), glass(40, 0, '#cfdde3', 'center'), TURNED],
    ['revealVortex', { turn: 'ccw', count: 6, depth: 0.3 }, { turn: 'cw', count: 2, depth: 1.5 }],
  ],
};

export const CINEMATIC: MotionSet = {
  name: 'Cinematic',
  aspectRatio: '1:1',
  columns: 3,
  shortest: ['cinematicWarp', 'cinematicCrack'],
  rows: [
    [
      'cinematicTvOff',
      { axis: 'horizontal', softness: 0.6, color: '#dff1ff' },
      { axis: 'vertical', softness: 0.9, color: '#ffd6f0' },
    ],
    [
      'cinematicFire',
      { direction: 'right', size: 0.16, color: '#ff9a1f' },
      { direction: 'up', size: 0.3, color: '#ff5a1f' },
    ],
    ['cinematicWarp', { count: 6, color: '#41e2ff' }, { count: 10, color: '#b388ff' }],
    ['cinematicFreeze', { count: 10, color: '#d6efff' }, { count: 20, color: '#e0fff4' }],
    [
      'cinematicCrack',
      { count: 12, impact: 'center', color: '#0d1d45' },
      { count: 20, impact: 'top', color: '#1d0d35' },
    ],
    ['cinematicTvOff', { axis: 'vertical', softness: 0.2 }, { axis: 'horizontal', softness: 0 }],
    ['cinematicFire', { direction: 'left', size: 0.08 }, { direction: 'down', size: 0.4 }, { rotation: 12 }],
    ['cinematicCrack', { count: 6, impact: 'top' }, { count: 24, impact: 'center' }],
    ['cinematicFreeze', { count: 4 }, { count: 24 }],
  ],
};

/**
 * Places 1 and 7 are `fxFocusPull` and `fxHologram`. Twelve rows in four columns make three lines
 * of cells and use up all the fills.
 */
export const EFFECTS: MotionSet = {
  name: 'Camera, retro and light',
  aspectRatio: '16:9',
  columns: 4,
  shortest: ['fxGlitch', 'fxSmoke'],
  films: [1, 7],
  rows: [
    ['fxCameraFlash', {}, {}],
    ['fxFocusPull', { size: 0.035 }, { size: 0.08 }],
    ['fxWhipPan', { direction: 'left' }, { direction: 'up' }],
    ['fxCameraIris', { count: 6 }, { count: 8 }, { shape: 'ellipse' }],
    ['fxGlitch', { intensity: 0.6 }, { intensity: 1 }],
    ['fxPixelate', { size: 0.08 }, { size: 0.15 }, { rotation: 10 }],
    ['fxVhs', { intensity: 0.6 }, { intensity: 0.9 }],
    ['fxHologram', { intensity: 0.6, color: '#4fd8ff' }, { intensity: 0.3, color: '#7cff9e' }],
    ['fxOldFilm', { intensity: 0.6 }, { intensity: 1 }],
    ['fxNeonFlicker', { color: '#ff3df2' }, { color: '#3dd9ff' }],
    ['fxLightLeak', { direction: 'left', color: '#ff8a3d' }, { direction: 'down', color: '#ff5fa2' }],
    ['fxSmoke', { intensity: 0.6, softness: 0.6 }, { intensity: 1, softness: 0.2 }, { shape: 'ellipse' }],
  ],
};

/**
 * Taken by the place of a row, without starting over: a thirteenth row would get no colour.
 */
const FILLS =
  '#3a86ff #ff006e #ffbe0b #8338ec #fb5607 #06d6a0 #ef476f #118ab2 #ffd166 #e63946 #2a9d8f #f4a261'.split(
    ' ',
  );

export interface MotionOptions {
  /** Without them, the clips rest where they are. */
  motions?: boolean;
  /** The places of the clips that remain. */
  only?: readonly number[];
  /**
   * Left out, it reaches `checkedProject` as undefined, and the default there puts the stripes in.
   */
  footage?: boolean;
  /** Lets each clip go out with the settings of its coming in, and rest between. */
  same?: boolean;
}

/** The cell of a clip, in shares of the picture. */
export function cellOf({ columns, rows }: MotionSet, at: number): Box {
  // Shares instead of pixels let the same cell serve for laying out the project and for cutting
  // clips out of pictures of another size.
  const width = 1 / columns;
  // The number of lines is `rows.length / columns`, so this is one line's share. Nine rows in
  // three columns give 1/3; place 5 then lies at x 2/3 and y 1/3.
  const height = columns / rows.length;
  return { x: (at % columns) * width, y: Math.floor(at / columns) * height, width, height };
}

/** Wide, tall and square clips in turn. */
function boxOf(set: MotionSet, at: number): Box {
  // The checks cut out a whole cell to judge one clip, so each box stays inside its own, at most
  // 0.8 of it either way. In a cell of 640 by 360 with three columns, the boxes are 512 by 180,
  // 320 by 288 and 252 by 252.
  const { width: w, height: h } = ASPECT_RATIOS[set.aspectRatio];
  const cell = cellOf(set, at);
  const width = cell.width * w;
  const height = cell.height * h;
  const square = 0.7 * Math.min(width, height);
  // Cells are narrower with four columns, so this box takes a little more of the width there.
  const tall = set.columns === 4 ? 0.55 : 0.5;
  // With four columns, a cycle of three also gives the clips below one another different
  // proportions.
  const [across, down] = [
    [0.8 * width, 0.5 * height],
    [tall * width, 0.8 * height],
    [square, square],
  ][at % 3]!;
  // Half of what the box leaves free goes on either side, which centres it in its cell.
  const x = cell.x * w + (width - across!) / 2;
  const y = cell.y * h + (height - down!) / 2;
  return { x, y, width: across!, height: down! };
}

/**
 * The settings come last and may replace anything before them. Linear easing matters to
 * `checkMirrored`: 0.3 seconds into the coming in must be as far along as 0.3 seconds before the
 * end of the going out.
 */
const motion = (preset: MotionPreset, duration: number, settings: Settings = {}): ClipMotion => ({
  preset,
  duration,
  delay: 0,
  easing: 'linear',
  ...settings,
});

/** A clip of each motion: it comes in for a second, pulses for one, and goes out for one. A tiny one lasts a single frame. */
export function motionProject(set: MotionSet, options: MotionOptions = {}): VideoProject {
  const { motions = true, only, footage, same = false } = options;
  const { width, height } = ASPECT_RATIOS[set.aspectRatio];
  const clips = set.rows.map(([preset, comesIn, goesOut, more], at): VideoClip => {
    // Without motions this is `false`, and spreading it below adds nothing. The pulse is left out
    // with `same`, so that nothing but the two motions can make the mirrored pictures differ.
    const moves = motions && {
      in: motion(preset, MOTION, comesIn),
      out: motion(preset, MOTION, same ? comesIn : goesOut),
      ...(!same && { emphasis: PULSE }),
    };
    const look = { ...boxOf(set, at), ...moves };
    const crop = { x: 0.05, y: 0.1, width: 0.8, height: 0.8 };
    // `pic` is the moving picture that `checkedProject` puts into every project. This returns
    // before `more` is used, so a row with its own shape or rotation would lose it here.
    if (set.films?.includes(at))
      return picture(`m${at}`, [0, LENGTH], { ...look, media: 'pic', volume: 0, crop });
    const paint = { fill: FILLS[at]!, stroke: { color: '#ffffff', width: 6 } };
    // `more` has to stay last: `fxCameraIris` and `fxSmoke` get their ellipse from it.
    return shape(`m${at}`, [0, LENGTH], { ...look, ...paint, ...more });
  });
  // Each of the two motions is as long as the clip itself, so both fall on its one frame. That is
  // the hardest case for anything that divides by a duration or looks for a time between them.
  const [comesIn, goesOut] = set.shortest.map((preset) => motion(preset, FRAME));
  // It starts at tick 180, which is frame 45 at four ticks a frame, and `checkMotions` compares
  // that frame. The moments at which clips are judged in their cells avoid it, as it would cover
  // part of the middle. The height is taken from the width to make it round in every format.
  const tiny = shape('tiny', [LENGTH / 2, FRAME], {
    shape: 'ellipse',
    fill: '#ffffff',
    x: 0.45 * width,
    y: 0.45 * height,
    width: 0.1 * width,
    height: 0.1 * width,
    ...(motions && { in: comesIn, out: goesOut }),
  });
  // An empty list is still a list: it gives no clips at all, not even the tiny one. `checkMotions`
  // uses that as the empty picture against which a clip has to stand out.
  const shown = only ? only.map((at) => clips[at]!) : [tiny, ...clips];
  // The clips run at the same time, so each has its own track. The tiny one comes first and the
  // stripes are added last, behind all.
  const tracks = shown.map((clip) => track(`track ${clip.id}`, 'graphic', [clip]));
  return checkedProject({ id: set.name, aspectRatio: set.aspectRatio, tracks, footage });
}
