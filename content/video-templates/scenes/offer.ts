/*
 * Pops up a star in the middle of the video and then sets the offer's words on it.
 */
import { after, comeIn } from '../build.ts';
import type { SceneMaker } from './scene.ts';

/** What is on offer, on a star. */
export const offer: SceneMaker = {
  seconds: 4,
  lines: 1,
  draw(build, scene) {
    const { width, height, motion } = build.look;
    const side = build.share(0.86);
    // Takes shares of the star's side and centres the box: with a side of 860 in a width of 1000,
    // a share of 1 starts at 70.
    const within = (wide: number, high: number) => ({
      x: (width - wide * side) / 2,
      y: (height - high * side) / 2,
      width: wide * side,
      height: high * side,
    });
    const pop = comeIn({ preset: 'pop', easing: 'back', seconds: 0.5 });
    build.shape('star', scene, within(1, 1), { points: 14, inner: 0.84, in: pop });
    const style = { max: 190, lineHeight: 1.06, color: build.onAccent, align: 'center' } as const;
    build.text(scene.says[0]!, after(scene, 36), within(0.68, 0.56), { ...style, in: comeIn(motion.title) });
  },
};
