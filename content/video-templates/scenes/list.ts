/*
 * Shows the hook as a title and numbered lines below it, each coming in after the one before.
 * `row` works out place and time from the line's index alone, so the rows share no state.
 */
import { after, comeIn, type Build } from '../build.ts';
import type { Scene, SceneMaker } from './scene.ts';

const POP = { preset: 'pop', easing: 'back', seconds: 0.3 } as const;

/** A number on a disc, with its words beside it. */
function row(build: Build, scene: Scene, nth: number): void {
  const { width, height, motion, body } = build.look;
  const margin = build.share(0.08);
  // Rows start at 0.24 of the height, under the title that ends at 0.22. Their middles are at
  // 0.34, 0.54 and 0.74, and the third ends at 0.84.
  const high = 0.2 * height;
  // Limited by the row as well as by the video's share, so discs of neighbouring rows can't touch.
  const disc = Math.min(0.5 * high, build.share(0.15));
  const middle = 0.24 * height + high * (nth + 0.5);
  const circle = { x: margin, y: middle - disc / 2, width: disc, height: disc };
  const left = margin + disc + build.share(0.05);
  const words = { x: left, y: middle - 0.4 * high, width: width - margin - left, height: 0.8 * high };
  // The rows start at 60, 156 and 252, which leaves time to read each one.
  const from = after(scene, 60 + 96 * nth);
  build.shape('ellipse', from, circle, { in: comeIn(POP) });
  build.text(String(nth + 1), from, circle, { max: 84, color: build.onAccent, align: 'center' });
  const style = { font: body, max: 92, lineHeight: 1.16, align: 'left' } as const;
  build.text(scene.says[nth]!, from, words, { ...style, in: comeIn(motion.body) });
}

/** Three lines under the hook, one after the other. */
export const list: SceneMaker = {
  seconds: 6.5,
  lines: 3,
  draw(build, scene) {
    const { width, height, motion } = build.look;
    const margin = build.share(0.08);
    const title = { x: margin, y: 0.08 * height, width: width - 2 * margin, height: 0.14 * height };
    build.text(scene.hook, scene, title, {
      max: 130,
      lineHeight: 1.06,
      align: 'left',
      in: comeIn(motion.body),
    });
    for (const nth of scene.says.keys()) row(build, scene, nth);
  },
};
