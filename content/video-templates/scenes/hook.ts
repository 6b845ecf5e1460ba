/*
 * Draws the opening scene: a photo, the hook in large words, and whatever the layout puts behind
 * or around them. The words are fitted first, because the underline and the holder take their
 * places from the fitted box. `HOLDERS` has a drawing function for some layouts, and the rest go
 * without. The text comes from `scene.hook`, which is why the scene takes none of the template's
 * lines.
 */
import type { Box } from '@vantelle/design-format/video/index';
import { after, comeIn, type Build } from '../build.ts';
import { ARRANGEMENTS, type Layout } from '../layouts.table.ts';
import type { Scene, SceneMaker } from './scene.ts';

/**
 * Used both to fit the words and to draw them; if the two differed, the box would no longer match
 * the text.
 */
const STYLE = { max: 200, lineHeight: 1.08 };
/** The line under the words is so thick. */
const LINE = 12;

/**
 * Grows on all four sides, so a box at x 50 that is 100 wide becomes 120 wide at x 40 for `by` 10.
 * A negative `by` shrinks it, as `frame` does.
 */
const grown = ({ x, y, width, height }: Box, by: number): Box => ({
  x: x - by,
  y: y - by,
  width: width + 2 * by,
  height: height + 2 * by,
});

type Hold = (build: Build, scene: Scene, words: Box) => void;

/** What lies behind the opening words, by layout. */
const HOLDERS: Partial<Record<Layout, Hold>> = {
  card(build, scene, words) {
    const motion = comeIn({ preset: 'zoom', easing: 'easeOut', seconds: 0.4 });
    const fill = build.look.palette.bg;
    build.shape('rect', scene, grown(words, build.share(0.07)), { fill, radius: 36, in: motion });
  },
  band(build, scene, words) {
    const motion = comeIn({ preset: 'slide', direction: 'left', easing: 'easeOut', seconds: 0.4 });
    // `x` and `width` come after the spread to replace the grown ones: the band keeps the height
    // around the words but crosses the whole video.
    const band = { ...grown(words, build.share(0.07)), x: 0, width: build.look.width };
    build.shape('rect', scene, band, { fill: build.look.palette.bg, in: motion });
  },
  // Ignores the words: it outlines the whole video, a little inside its edges, and has no fill so
  // that the photo shows through.
  frame(build, scene) {
    const { width, height, palette } = build.look;
    const frame = grown({ x: 0, y: 0, width, height }, -build.share(0.04));
    const motion = comeIn({ preset: 'fade', easing: 'linear', seconds: 0.5 });
    const stroke = { color: palette.accent, width: 10 };
    build.shape('rect', scene, frame, { fill: null, stroke, in: motion });
  },
  left(build, scene, words) {
    const bar = { ...words, x: words.x - build.share(0.06), width: 14 };
    build.shape('rect', scene, bar, { in: comeIn({ preset: 'fade', easing: 'linear', seconds: 0.4 }) });
  },
};

/** A short line of the accent at the foot of a block. */
function underline(build: Build, scene: Scene, { x, y, width, height }: Box): void {
  const long = build.share(0.18);
  // Starts with left-aligned words, else sits in the middle of the block.
  const left = build.look.align === 'left' ? x : x + (width - long) / 2;
  const line = { x: left, y: y + height - LINE, width: long, height: LINE };
  const motion = comeIn({ preset: 'slide', direction: 'left', easing: 'easeOut', seconds: 0.4 });
  build.shape('rect', after(scene, 48), line, { in: motion });
}

/** The first thing that people see: a few large words and a photo. */
export const hook: SceneMaker = {
  seconds: 3.5,
  lines: 0,
  draw(build, scene) {
    const { layout, motion } = build.look;
    const { words: room, photo } = ARRANGEMENTS[layout][build.isWide ? 'wide' : 'tall'];
    const isUnderlined = layout !== 'left';
    // Kept free below the words for the line. If it is 60, the words are fitted into 60 less, the
    // block gets the 60 back, and the line takes the last 12, which leaves 48 between words and
    // line.
    const below = isUnderlined ? build.share(0.06) : 0;
    const area = build.part(room);
    const words = build.hug(scene.hook, { ...area, height: area.height - below }, STYLE);
    const block = { ...words, height: words.height + below };
    build.slot('Opening photo or clip', scene, build.part(photo));
    // What is added first lies in front.
    if (isUnderlined) underline(build, scene, block);
    // Gets the block rather than the words, so that a card or band also reaches around the
    // underline.
    HOLDERS[layout]?.(build, scene, block);
    build.text(scene.hook, scene, words, { ...STYLE, in: comeIn(motion.title) });
  },
};
