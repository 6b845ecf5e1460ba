/*
 * Builds a test video of five clips whose exits use the revealShatter preset and checks how its
 * frames look. One comparison covers a list of frames of the default project. The other checks
 * draw variants that differ in the reverse setting, cut out the region of one clip and measure how
 * alike the regions are at matching moments.
 */
import { ASPECT_RATIOS, type ClipMotion, type VideoProject } from '@vantelle/design-format/video/index';
import { picture, shape } from '@vantelle/design-format/video/video.fixture';
import { likeness } from '../../app/bench/likeness.ts';
import { sizeOf, type CheckRun } from './check-run.ts';
import { partOf } from './measures.ts';
import { checkedProject, LENGTH, MOTION, PULSE, track } from './projects.ts';

/** Left out, as in videos that were made before there was a choice. */
type Reverse = boolean | undefined;

interface ShatterOptions {
  motions?: boolean;
  footage?: boolean;
  /** How the first and the third clip go out. */
  reverse?: readonly [first: Reverse, third: Reverse];
}

/**
 * The overrides are spread last, so a clip names just what differs from these defaults. A reverse
 * of undefined passes through as undefined and is not turned into false.
 */
const shatter = (more: Partial<ClipMotion> = {}): ClipMotion => ({
  preset: 'revealShatter',
  duration: MOTION,
  delay: 0,
  easing: 'linear',
  count: 40,
  hold: 0.12,
  color: '#cfdde3',
  impact: 'center',
  ...more,
});

/** Four clips that go out as broken glass, and one in the middle that hardly does anything else. */
function shatterProject({
  motions = true,
  footage,
  reverse = [false, true],
}: ShatterOptions = {}): VideoProject {
  const { width, height } = ASPECT_RATIOS['16:9'];
  // Centres a clip in one quarter of the canvas: at counts the quarters row by row from 0 to 3,
  // across and down are shares of that quarter. For at 1 and across 0.5, x is (1 + 0.25) / 2 =
  // 0.625 of the width and the clip is 0.25 wide.
  const box = (at: number, across: number, down: number) => ({
    x: (((at % 2) + (1 - across) / 2) * width) / 2,
    y: ((Math.floor(at / 2) + (1 - down) / 2) * height) / 2,
    width: (across * width) / 2,
    height: (down * height) / 2,
  });
  const moving = (moves: object): object => (motions ? moves : {});
  const whole = [0, LENGTH] as const;
  const white = { color: '#ffffff', width: 6 };
  const top = { reverse: false, impact: 'top', count: 24, hold: 0.3, color: '#9fc4d8' } as const;
  const crop = { x: 0.1, y: 0.1, width: 0.7, height: 0.8 };
  // Spans 0.42 to 0.58 of the width, so it lies over the inner edges of the four quarters. The
  // height is taken from the width as well.
  const small = { x: 0.42 * width, y: 0.45 * height, width: 0.16 * width, height: 0.1 * width };
  const clips = [
    shape('short', [24, 72], {
      ...small,
      fill: '#ffffff',
      ...moving({ out: shatter({ reverse: false, duration: 66 }) }),
    }),
    shape('s0', whole, {
      ...box(0, 0.8, 0.5),
      fill: '#e63946',
      stroke: white,
      ...moving({ in: shatter(), out: shatter({ reverse: reverse[0] }), emphasis: PULSE }),
    }),
    shape('s1', whole, {
      ...box(1, 0.5, 0.8),
      fill: '#2a9d8f',
      rotation: 12,
      ...moving({ out: shatter(top), emphasis: PULSE }),
    }),
    shape('s2', whole, {
      ...box(2, 0.6, 0.6),
      shape: 'ellipse',
      fill: '#ffbe0b',
      ...moving({ out: shatter({ reverse: reverse[1] }) }),
    }),
    picture('s3', whole, {
      ...box(3, 0.7, 0.6),
      media: 'pic',
      volume: 0,
      crop,
      ...moving({ out: shatter({ reverse: false, count: 64, hold: 0 }) }),
    }),
  ];
  const tracks = clips.map((clip) => track(`track ${clip.id}`, 'graphic', [clip]));
  return checkedProject({ id: 'Shatter', aspectRatio: '16:9', tracks, footage });
}

/** A clip that goes out is covered with glass, which falls; or it comes in backwards, as it did in older videos. */
export async function checkShatter(run: CheckRun): Promise<void> {
  await run.compare('Shatter', shatterProject(), [0, 6, 8, 15, 23, 24, 45, 59, 61, 64, 68, 75, 82, 89]);

  const { width } = sizeOf(shatterProject(), run.side);
  // Draws the project with the given options and returns the clip's part of each picture, in the
  // order of the moments. The cells cover 0 to 0.4 or 0.6 to 1 of the width, which keeps out the
  // short clip at 0.42 to 0.58.
  const shown = async (options: ShatterOptions, moments: readonly number[], clip: number) => {
    // Without the middle, where the short clip is.
    const cell = { x: 0.6 * (clip % 2), y: Math.floor(clip / 2) / 2, width: 0.4, height: 0.5 };
    const pictures = await run.shown(shatterProject({ footage: false, ...options }), moments);
    return pictures.map((rgb) => partOf(rgb, width, cell));
  };
  const fall = [2.1, 2.4, 2.7];
  // The order of the values must match the names on the left. Just the third clip's setting
  // varies, hence the cell of clip 2.
  const [older, backwards, covered] = await Promise.all(
    [undefined, true, false].map((reverse) => shown({ reverse: [false, reverse] }, fall, 2)),
  );
  const isOlder = older!.every((picture, at) => likeness(picture, backwards![at]!) === Infinity);
  run.check('Shatter: without a choice it goes out the older way', isOlder);
  const differs = older!.every((picture, at) => likeness(picture, covered![at]!) < 40);
  run.check('Shatter: glass that covers the clip first is another way', differs);
  // The first clip has shatter both as its way in and as its way out, so one project shows both.
  // Moments are mirrored about the clip's 3 seconds: 2.1 on the way out is held against 0.9 on the
  // way in. This needs linear easing and equal durations.
  const [out, comesIn] = await Promise.all(
    [fall, fall.map((moment) => 3 - moment)].map((moments) => shown({ reverse: [true, true] }, moments, 0)),
  );
  const isMirrored = out!.every((picture, at) => likeness(picture, comesIn![at]!) === Infinity);
  run.check('Shatter: the older way is coming in, backwards', isMirrored);
}
