import { after, comeIn, type Build, type Span } from '../build.ts';
import type { SceneMaker } from './scene.ts';

/** How long the second photo takes to wipe over the first. */
const WIPE = 120;

function label(build: Build, words: string, span: Span): void {
  const { width, height, palette, body, motion } = build.look;
  const margin = build.share(0.1);
  const box = { x: margin, y: 0.74 * height, width: width - 2 * margin, height: 0.16 * height };
  build.text(words, span, box, {
    font: body,
    max: 96,
    align: 'center',
    in: comeIn(motion.body),
    background: { color: palette.bg, padding: 34, radius: 24 },
  });
}

/** What was before, and what came after. */
export const compare: SceneMaker = {
  seconds: 7,
  lines: 2,
  draw(build, scene) {
    const { width, height } = build.look;
    const { start, duration } = scene;
    const frame = { x: 0, y: 0, width, height };
    const half = Math.floor(duration / 24) * 12;
    // What is added first lies in front: the first photo stays until the second has covered it.
    build.slot('After photo or clip', after(scene, half), frame, {
      transition: { kind: 'wipe', duration: WIPE, direction: 'left' },
    });
    build.slot('Before photo or clip', { start, duration: half + WIPE }, frame);
    label(build, scene.says[0]!, { start: start + 36, duration: half - 36 });
    label(build, scene.says[1]!, after(scene, half + WIPE));
  },
};
