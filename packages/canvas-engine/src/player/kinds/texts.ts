import { easeOf } from '../eases.ts';
import type { AnimationKind, Letter, LetteredText, LetterMotion, Pivot, Pose } from '../records.ts';

interface Letters extends Pick<LetterMotion, 'fromEnd'> {
  from(letter: Letter, text: LetteredText): Partial<Pose>;
  ease?: string;
  /** Whether it keeps its own ease, whatever the person has chosen. */
  keepsEase?: boolean;
  pivot?: Pivot;
}

/** On anything but a text, a text animation is a fade. */
const tweens: AnimationKind['tweens'] = (_rest, duration, ease) => [
  { from: { opacity: 0 }, to: {}, duration, ease },
];

/** Letters that come to their places one after the other, each in the whole span. */
function letters(id: string, name: string, motion: Letters): AnimationKind {
  const { from, ease: own = 'power1.out', keepsEase, pivot, fromEnd } = motion;
  return {
    id,
    name,
    family: 'text',
    ease: own,
    pivot,
    tweens,
    letters: (chosen) => ({
      tweens: (letter, text, duration) => [
        { from: from(letter, text), to: {}, duration, ease: keepsEase ? own : chosen },
      ],
      spread: (span) => span,
      fromEnd,
    }),
  };
}

/** A number that lies this share of the way between two others. */
const between = (least: number, most: number, share: number): number => least + (most - least) * share;

/** From a place of its own around the text, small and turned. */
function scattered(letter: Letter, text: LetteredText): Partial<Pose> {
  const { width, height } = text;
  const chance = (purpose: number): number => text.chance(letter, purpose);
  return {
    x: between(-1.5 * width, 1.5 * width, chance(0)) - letter.left,
    y: between(-1.5 * height, 0.5 * height, chance(1)) - letter.top,
    angle: between(-90, 90, chance(2)),
    opacity: 0,
    scaleX: 0.2,
    scaleY: 0.2,
  };
}

/** From the left, off a wave that runs through the text. */
const onWave = ({ index, count, top }: Letter, { height, scaleX, scaleY }: LetteredText): Partial<Pose> => ({
  x: -100 / scaleX,
  y: -height / 2 - top - (200 * Math.cos((7 * index) / count)) / scaleY,
  opacity: 0,
});

/** Letters fall through the line, and once more from above into it. */
const roll: AnimationKind = {
  id: 'roll',
  name: 'Roll',
  family: 'text',
  ease: 'power1.out',
  tweens,
  letters: (ease) => ({
    tweens(_letter, { height }, span) {
      const above = { y: -1.5 * height };
      const below = { y: 1.5 * height };
      const duration = span / 3;
      return [
        { from: above, to: below, duration, ease },
        { from: above, to: {}, start: duration, duration, ease },
      ];
    },
    spread: (span) => span / 3,
    endsAt: 2 / 3,
    isWindowed: true,
  }),
};

/** A block in the text's colour grows over it and gives way to it. */
const block: AnimationKind = {
  id: 'block',
  name: 'Block',
  family: 'text',
  ease: 'power1.out',
  tweens,
  cover: (share, ease) => (share < 0.25 ? easeOf(ease)(2 * share) : null),
};

/** How texts come onto their page letter by letter. */
export const TEXTS: readonly AnimationKind[] = [
  block,
  letters('typewriter', 'Typewriter', { from: () => ({ opacity: 0 }) }),
  letters('ascend', 'Ascend', { from: (_letter, { height }) => ({ y: height }) }),
  letters('bounce', 'Bounce', {
    from: (_letter, { height }) => ({ y: -height, scaleX: 0, scaleY: 0 }),
    ease: 'bounce.out',
  }),
  letters('burst', 'Burst', { from: () => ({ scaleX: 0, scaleY: 0 }), pivot: 'centre' }),
  roll,
  letters('shift', 'Shift', { from: (_letter, { height }) => ({ y: -height }), fromEnd: true }),
  letters('skate', 'Skate', { from: ({ left }, { width }) => ({ x: width / 2 - left, angle: 30 }) }),
  letters('fly', 'Fly', { from: scattered, ease: 'power2.out' }),
  letters('cycle', 'Cycle', { from: onWave, ease: 'back.out(4)', keepsEase: true }),
];
