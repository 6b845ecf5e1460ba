/*
 * Cuts the first figure out of a line and shows it huge, with the whole line below it a little
 * later.
 */
import { after, comeIn } from '../build.ts';
import type { SceneMaker } from './scene.ts';

/** The first number of a line, with its % or k: "20%", "5k", "1,200". */
const FIGURE = /\d(?:[\d.,]*\d)?(?:%|k(?!\p{L}))?/iu;

/**
 * A figure ends on a digit, % or k, so "1,200." gives "1,200". A k counts only if no letter
 * follows: "5k" stays whole, but "5kg" gives "5".
 */
export function figureOf(line: string): string {
  const [figure] = FIGURE.exec(line) ?? [];
  // Stops on a line without digits. A lone "0" passes, since it is a string that isn't empty.
  if (!figure) throw new Error(`"${line}" is shown with its figure, and has none.`);
  return figure;
}

/** A huge figure, and the line that it comes from. */
export const stat: SceneMaker = {
  seconds: 4,
  lines: 1,
  draw(build, scene) {
    const { width, height, motion, body } = build.look;
    const [words] = scene.says as [string];
    const margin = build.share(0.08);
    const wide = { x: margin, width: width - 2 * margin };
    const pop = comeIn({ preset: 'pop', easing: 'back', seconds: 0.5 });
    const large = { max: 440, lineHeight: 1, color: build.strong, align: 'center' } as const;
    build.text(
      figureOf(words),
      scene,
      { ...wide, y: 0.2 * height, height: 0.34 * height },
      { ...large, in: pop },
    );
    const small = { font: body, max: 84, lineHeight: 1.2, align: 'center' } as const;
    const below = { ...wide, y: 0.56 * height, height: 0.26 * height };
    build.text(words, after(scene, 48), build.hug(words, below, small, 0), {
      ...small,
      in: comeIn(motion.body),
    });
  },
};
