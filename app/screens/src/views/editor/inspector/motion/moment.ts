import { poseAt } from '@vantelle/canvas-engine/player/tweens';
import type { AnimationKind, Letter, LetteredText, Pose, Rest } from '@vantelle/canvas-engine/player/records';
import { clamp } from '../../../../controls/words-and-numbers/rounding.ts';

/** What a tile shows of an animation: a moment on its way, for a style sheet. */
export interface Moment {
  /** A letter of a text; empty for the block that stands for everything else. */
  letter: string;
  transform: string;
  opacity: number;
}

/** The tile in its own pixels, with a block in its middle. */
const PAGE = { width: 70, height: 52 };
const BLOCK: Rest = {
  box: { left: 23, top: 18, width: 24, height: 16 },
  width: 24,
  height: 16,
  scaleX: 1,
  scaleY: 1,
  opacity: 1,
  page: PAGE,
  canDraw: false,
  direction: 'right',
  intensity: 1,
};
const LETTERS = ['a', 'b', 'c'];
const TEXT: LetteredText = {
  width: 30,
  height: 18,
  scaleX: 1,
  scaleY: 1,
  chance: ({ index }, purpose) => ((index * 2 + purpose * 3 + 1) % 5) / 5,
};

const paint = (letter: string, { x, y, angle, scaleX, scaleY, opacity }: Pose): Moment => ({
  letter,
  transform: `translate(${x}px, ${y}px) rotate(${angle}deg) scale(${scaleX}, ${scaleY})`,
  opacity: Math.max(0.25, opacity),
});

function lettersOf(kind: AnimationKind): Moment[] {
  const motion = kind.letters!(kind.ease);
  return LETTERS.map((text, index) => {
    const letter: Letter = {
      left: 10 * index - 15,
      top: -9,
      width: 10,
      height: 18,
      index,
      count: LETTERS.length,
    };
    const begins = (motion.spread(1) * index) / LETTERS.length;
    const pose = poseAt(motion.tweens(letter, TEXT, 1), 0.75 - begins);
    // Some fly so far that the tile would be empty.
    return paint(text, { ...pose, x: clamp(pose.x, -18, 18), y: clamp(pose.y, -14, 14) });
  });
}

/** An animation on the way: the letters of a text one after the other, everything else as a block. */
export const momentOf = (kind: AnimationKind): Moment[] =>
  kind.letters ? lettersOf(kind) : [paint('', poseAt(kind.tweens(BLOCK, 1, kind.ease), 0.35))];
