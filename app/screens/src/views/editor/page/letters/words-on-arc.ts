import type { CurvedText, SceneObject } from '@vantelle/canvas-engine';
import { warpOf } from '@vantelle/canvas-engine/lib/warps';
import { util } from '@vantelle/canvas-engine/scene';
import { placeOnArc } from './arc-room.ts';
import { type Fit, fittedOf, type Form } from './fit-record.ts';

/** How far the middle of a capital lies from the top of its line, and how far it reaches from there: of the line. */
const MIDDLE = 0.5;
const REACH = 0.3;
/** So near, lengths are the same. */
const TOUCH = 0.01;
/** Words are nearly as much shorter as their letters are smaller: so often the rest is made up for. */
const ROUNDS = 3;

const lineOf = ({ fontSize, _fontSizeMult }: CurvedText, size = fontSize): number => size * _fontSizeMult;

/** The radius of the line through the middle of the letters. */
const middleOf = (text: CurvedText): number => text.radius + (text.reverse ? MIDDLE : -MIDDLE) * lineOf(text);

/** How long the words are, along the middle of their letters. */
function lengthOf(text: CurvedText): number {
  const middle = middleOf(text);
  const halves = text.letters.map(
    ({ angle, width }) => Math.abs(util.degreesToRadians(angle)) * middle + width / 2,
  );
  return 2 * Math.max(0, ...halves);
}

/** Scripts whose letters touch: room between them would tear words apart. */
export const JOINED_SCRIPTS =
  /[\p{Script=Arabic}\p{Script=Syriac}\p{Script=Nko}\p{Script=Devanagari}\p{Script=Bengali}\p{Script=Gurmukhi}]/u;
/** Between those, of their size: turned against each other they would part where they touch. */
export const TOUCHING = -0.02;

/** Letters of another size stand on the same line through their middle. */
function lettersOf(text: CurvedText, size: number, fit: Fit) {
  const inward = MIDDLE * (lineOf(text, fit.size) - lineOf(text, size));
  const radius = fit.width + (text.reverse ? inward : -inward);
  const spacing = JOINED_SCRIPTS.test(text.text) ? TOUCHING * size : fit.spacing! * (size / fit.size);
  return { fontSize: size, radius, spacing };
}

/** Words on a circle. The width that they are given is its radius. */
export const ON_ARC: Form<CurvedText & SceneObject> = {
  isFormOf: (text) => text.type === 'curvedText' && warpOf((text as CurvedText).effect).isRound === true,
  firstFit(text) {
    const { fontSize: size, radius: width, spacing } = text;
    return { side: 'center', size, width, spacing, words: lengthOf(text), lines: 1 };
  },
  isAsGiven({ fontSize, radius, spacing }, fit) {
    const isNear = (one: number, other: number): boolean => Math.abs(one - other) < TOUCH;
    // The words of before may have had the other space.
    const hasItsSpace = [fit.spacing! / fit.size, TOUCHING].some((space) =>
      isNear(spacing / fontSize, space),
    );
    return isNear(radius, fittedOf(fit).width) && hasItsSpace;
  },
  widthOf: ({ radius }) => radius,
  resized(text, fit, first) {
    const { fontSize: size, radius } = lettersOf(text, text.fontSize, fit);
    const { radius: width } = lettersOf(text, first, fit);
    const growth = first / fit.size;
    const [words, spacing] = [fit.words * growth, fit.spacing! * growth];
    return { ...fit, size: first, width, spacing, words, now: { size, width: radius, need: 1, drop: 0 } };
  },
  putBack: (text, fit) => text.set(lettersOf(text, fittedOf(fit).size, fit)),
  placeOf(text, { size, words, now }) {
    const radius = middleOf(text);
    const toHub = util.createTranslateMatrix(text.hub.x, text.hub.y);
    const upright = util.createRotateMatrix({ angle: text.reverse ? 180 : 0 });
    return placeOnArc({
      toPage: [text.calcTransformMatrix(), toHub, upright].reduce((one, next) =>
        util.multiplyTransformMatrices(one, next),
      ),
      radius,
      reach: REACH * lineOf(text, size),
      size,
      turn: words / 2 / radius,
      wanted: Math.max(words, now?.length ?? 0) / 2 / radius,
    });
  },
  heldAt: (text) => text.hub.transform(text.calcOwnMatrix()),
  lengthOf(text, fit) {
    text.set(lettersOf(text, fit.size, fit));
    return lengthOf(text);
  },
  sizeIn(text, fit, { right }) {
    let { size } = fit;
    for (let left = ROUNDS; left; left--) {
      text.set(lettersOf(text, size, fit));
      size = Math.min(fit.size, (size * (2 * right + TOUCH)) / lengthOf(text));
    }
    return size;
  },
  layOut: (text, size, fit) => text.set(lettersOf(text, size, fit)),
  dropOf: () => 0,
};
