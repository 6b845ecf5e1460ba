import { hasSquares } from '@vantelle/canvas-engine/text-order/line-breaks';
import { hasLeftward } from '@vantelle/canvas-engine/text-order/line-order';
import { measuredWidth } from './measured-width.ts';
import { runStyle, type RunStyle } from './run-style.ts';

/** Words whose ends meet blanks in many ways. */
const SAMPLE = 'fjord of the wavy box, a T V A Y f p g';

/** Large enough that rounded widths tell. */
const SIZE = 200;

/** Whether a font sets letters and blanks closer or wider together in texts of a page than on a canvas, which never does. */
function movesWords({ font, size }: RunStyle): boolean {
  const sized = font.replace(`${size}px`, `${SIZE}px`);
  const sample = document.createElement('span');
  Object.assign(sample.style, { font: sized, position: 'fixed', top: '-9999px', whiteSpace: 'pre' });
  sample.textContent = SAMPLE;
  document.body.append(sample);
  const onPage = sample.getBoundingClientRect().width;
  sample.remove();
  return Math.abs(onPage - measuredWidth(SAMPLE, sized)) > 0.02 * SIZE;
}

const FONT = ['font-family', 'font-weight', 'font-style'];

/** All that says in which font a run is set: most runs of a page are alike, and need no closer look. */
const fontKey = (run: Element): string =>
  [run.getAttribute('style'), ...FONT.map((name) => run.parentElement!.getAttribute(name))].join('|');

const BLANK = /\s/;
const QUOTE = /[“”‘’]/;

/** Fonts for Chinese draw quotation marks in squares. A page closes them up with the signs beside them, a canvas never does. */
const isBesideQuote = (before: string, next: string): boolean =>
  (QUOTE.test(before) && hasSquares(next)) || (hasSquares(before) && QUOTE.test(next));

/** The parts of a text that a canvas sets one by one: its words with the blanks behind them, where these count, and quotes in squares. */
function partsOf(text: string, hasOwnWords: boolean): string[] {
  const parts: string[] = [];
  let before = '';
  for (const letter of text) {
    const isNewWord = hasOwnWords && BLANK.test(before) && !BLANK.test(letter);
    if (!before || isNewWord || isBesideQuote(before, letter)) parts.push(letter);
    else parts.push(parts.pop() + letter);
    before = letter;
  }
  return parts;
}

/** A run as one element for each of its parts, each where the canvas has it. */
function byParts(run: Element, parts: readonly string[], { font }: RunStyle): Element[] {
  let left = Number(run.getAttribute('x'));
  return parts.map((words) => {
    const part = run.cloneNode() as Element;
    part.setAttribute('x', `${left}`);
    part.textContent = words;
    left += measuredWidth(words, font);
    return part;
  });
}

/** Keeps what runs from left to right as wide as on the canvas, whatever a page makes of its gaps in print. */
export function keepWordGaps(root: SVGSVGElement): void {
  const moving = new Map<string, boolean>();
  const isMoving = (run: Element): boolean => {
    const key = fontKey(run);
    const known = moving.get(key) ?? movesWords(runStyle(run));
    moving.set(key, known);
    return known;
  };
  for (const run of root.querySelectorAll('tspan[x]')) {
    const text = run.textContent ?? '';
    const isPlain = !hasLeftward(Array.from(text)) && !run.hasAttribute('rotate');
    if (!isPlain || !run.firstChild || run.childElementCount) continue;
    const parts = partsOf(text, /\S\s+\S/.test(text) && isMoving(run));
    const style = parts.length > 1 && runStyle(run);
    if (style && style.direction === 'ltr') run.replaceWith(...byParts(run, parts, style));
  }
}
