import type { CurvedText, SceneCanvas, SceneObject } from '@vantelle/canvas-engine';
import { showWithNextFrame } from '@vantelle/canvas-engine/frame-reasons';
import { weighLentLetters } from '@vantelle/canvas-engine/lent-letters';
import type { FabricText } from '@vantelle/canvas-engine/scene';
import { fillLines } from '@vantelle/canvas-engine/text-order/full-lines';
import { fitWords, takePlace } from './fitted-texts.ts';
import { keptLooks } from './kept-looks.ts';

const lineCount = ({ qtvStyles }: SceneObject, words: string): number =>
  qtvStyles?.curvedLines ? words.split('\n').length : 1;

/**
 * Gives a text other words, with the looks of its letters where none are given for them. What depends on them follows when the
 * change ends, or with `letFollow`.
 */
export function sayInstead(element: SceneObject, words: string, styles?: FabricText['styles']): void {
  const text = element as SceneObject & FabricText;
  takePlace(text);
  const isBent = text.type === 'curvedText';
  const bent = text as CurvedText;
  // An arch with fewer lines reaches no further towards what stands below it; other letters stay on their ring, however many.
  const hasOtherLines = isBent && lineCount(text, text.text) !== lineCount(text, words);
  const placeOf = () =>
    hasOtherLines
      ? text.getPositionByOrigin('center', bent.reverse ? 'top' : 'bottom')
      : bent.hub.transform(text.calcOwnMatrix());
  const before = isBent && placeOf();
  const said = text.text;
  const looks = styles ? structuredClone(styles) : keptLooks(text, words);
  text.set({ text: words, ...(!isBent && { styles: looks }) });
  weighLentLetters(text, { words: said });
  fillLines(text, said);
  if (before) {
    const { x, y } = before.subtract(placeOf());
    text.set({ left: text.left + x, top: text.top + y });
  }
  letFellowsFollow(text, fitWords(text));
}

/** Shows the texts that have changed with another one, and what depends on them. */
export function letFellowsFollow(text: SceneObject, changed: readonly SceneObject[]): void {
  const fellows = changed.filter((one) => one !== text);
  fellows.forEach(letFollow);
  if (fellows.length) showWithNextFrame(text.canvas as SceneCanvas, fellows);
}

/** Lets a text's gradient, the texts that repeat it and what shows through it follow while somebody types. */
export function letFollow(text: SceneObject): void {
  text.qtvUpdateGradient();
  text.qtvUpdateFlowObject();
  text.qtvUpdateClipPath();
}
