/*
 * Sets large left-aligned words with a short bar above them.
 */
import { after, comeIn } from '../build.ts';
import type { SceneMaker } from './scene.ts';

/** Large words with a short bar over them. */
export const quote: SceneMaker = {
  seconds: 5,
  lines: 1,
  draw(build, scene) {
    const { width, height, palette, motion } = build.look;
    const margin = build.share(0.1);
    const style = { max: 180, lineHeight: 1.16, align: 'left' } as const;
    const room = { x: margin, y: 0.24 * height, width: width - 2 * margin, height: 0.54 * height };
    // Must come before the bar, whose height on the screen depends on where the fitted words
    // begin; placed by the room instead, it could stand far from a short quote.
    const words = build.hug(scene.says[0]!, room, style);
    const bar = { x: margin, y: words.y - build.share(0.06), width: build.share(0.12), height: 12 };
    const slide = comeIn({ preset: 'slide', direction: 'left', easing: 'easeOut', seconds: 0.4 });
    build.shape('rect', scene, bar, { fill: palette.accent2, in: slide });
    build.text(scene.says[0]!, after(scene, 24), words, { ...style, in: comeIn(motion.title) });
  },
};
