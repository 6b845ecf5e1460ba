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

/** A run as one element for each word with the blanks behind it, each where the canvas has it. */
function byWords(run: Element, { font }: RunStyle): Element[] {
  const words = run.textContent!.match(/\S*\s*/g)!.filter(Boolean);
  let left = Number(run.getAttribute('x'));
  return words.map((word) => {
    const part = run.cloneNode() as Element;
    part.setAttribute('x', `${left}`);
    part.textContent = word;
    left += measuredWidth(word, font);
    return part;
  });
}

/** Keeps the gaps between words from left to right as wide as on the canvas, whatever their font makes of them in print. */
export function keepWordGaps(root: SVGSVGElement): void {
  const moving = new Map<string, boolean>();
  for (const run of root.querySelectorAll('tspan[x]')) {
    const words = run.textContent ?? '';
    const isPlain = /\S\s+\S/.test(words) && !hasLeftward(Array.from(words)) && !run.hasAttribute('rotate');
    if (!isPlain || !run.firstChild || run.childElementCount) continue;
    const key = fontKey(run);
    const isMoving = moving.get(key) ?? movesWords(runStyle(run));
    moving.set(key, isMoving);
    const style = isMoving && runStyle(run);
    if (style && style.direction === 'ltr') run.replaceWith(...byWords(run, style));
  }
}
