import { isText, type SceneObject } from '@vantelle/canvas-engine';
import { sideOf } from '@vantelle/canvas-engine/texts/held-side';
import type { IText } from '@vantelle/canvas-engine/scene';
import type { ToolAnswer } from '@vantelle/host-bridge';
import { flagIn } from '../../../services/tool-calls/arguments.ts';
import { fitLook } from '../page/letters/applied-look.ts';
import { isFitted } from '../page/letters/fitted-texts.ts';
import { leaderOf } from '../page/texts/following.ts';
import { scaleLetters, TextSizes } from '../page/texts/text-size.ts';
import { short, type PageCall } from './page-call.ts';
import { isBent } from './page-facts.ts';
import { Styling } from '../page/looks/styling.ts';

type AnyText = IText & SceneObject;

/** Letters become smaller for new words in steps of this share, but never smaller than that. */
const LESS = 0.95;
const MOST_STEPS = 60;
const LEAST = 6;

/** Makes the letters smaller, by as few steps as it takes, until the words need no more room than the ones before. */
function fitLetters(text: AnyText, before: { width: number; height: number }): void {
  const full = text.fontSize;
  const isBox = text.type === 'textbox';
  const { width } = before;
  const fits = (): boolean =>
    isBox
      ? text.getScaledHeight() <= before.height * 1.02 + 0.5 && text.width <= width + 0.5
      : text.width <= width * 1.02 + 0.5;
  const shrink = (steps: number): void => {
    scaleLetters(text, Math.max(LEAST, full * LESS ** steps));
    if (isBox) text.set({ width });
    text.initDimensions();
  };
  if (full <= LEAST || fits()) return;
  let [least, most] = [1, MOST_STEPS];
  while (least < most) {
    const middle = Math.floor((least + most) / 2);
    shrink(middle);
    if (fits()) most = middle;
    else least = middle + 1;
  }
  shrink(least);
  fitLook(text);
}

/** Says other words in a text that keeps to its place by itself; where it may grow, its letters get no smaller. */
function sayFitted({ page }: PageCall, text: AnyText, words: string, mayGrow: boolean): void {
  const sizes = page.use(TextSizes);
  const before = sizes.read(text).textSize!;
  page.use(Styling).apply({ text: words });
  if (mayGrow && sizes.read(text).textSize! < before) sizes.setTextSize(before);
}

/** Says other words in the place of a text, about its middle and the side at which its lines begin. */
function sayInPlace({ page }: PageCall, text: AnyText, words: string, keepsBox: boolean): void {
  page.change(text, () => {
    const side = sideOf(text);
    const still = text.getPositionByOrigin(side, 'center');
    const before = { width: text.width, height: text.getScaledHeight() };
    page.use(Styling).apply({ text: words });
    if (keepsBox) fitLetters(text, before);
    text.setPositionByOrigin(still, side, 'center');
  });
}

export function setText(call: PageCall): ToolAnswer {
  const { args, page } = call;
  if (typeof args.text !== 'string') throw new Error('text must be a string.');
  const words = args.text;
  const keepsBox = flagIn(args, 'keepBox') ?? true;
  const asked = call.element();
  if (!isText(asked)) throw new Error('That element is not a text.');
  // A text that repeats another one says what that says.
  const text = (leaderOf(page, asked) ?? asked) as AnyText;
  call.refuseLocked(text);
  call.refuseWhileBusy(text);
  page.onElement(text, () =>
    isFitted(text)
      ? sayFitted(call, text, words, !keepsBox)
      : sayInPlace(call, text, words, keepsBox && !isBent(text)),
  );
  return call.changed(asked, `changed the words of “${short(words)}”`);
}
