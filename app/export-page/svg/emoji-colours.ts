import { whileInPage } from '../vector/drawing.ts';
import { surfaceOf } from './picture-files.ts';

/** Signs that browsers draw in colours of their own. */
export const EMOJI = /(?:\p{Emoji_Presentation}|\p{Emoji}\ufe0f)(?:\u200d?[\p{Emoji}\ufe0f\p{EMod}])*/gu;

/** Pixels of a sign that is drawn to see its colours. */
const SIZE = 24;

/** Whether a sign isn't simply red when it is painted so: the font may have one without colours. */
export function isColoured(sign: string, font = `${SIZE}px sans-serif`): boolean {
  const drawing = surfaceOf(2 * SIZE, 2 * SIZE);
  drawing.font = font;
  drawing.fillStyle = '#ff0000';
  drawing.fillText(sign, 0, 1.5 * SIZE);
  const { data } = drawing.getImageData(0, 0, 2 * SIZE, 2 * SIZE);
  for (let at = 0; at < data.length; at += 4)
    if (data[at + 3]! > 200 && (data[at]! < 200 || data[at + 1]! > 50 || data[at + 2]! > 50)) return true;
  return false;
}

/** A text's letters with each emoji as a part of its own, which is painted in this way. */
function withEmoji(words: string, paint: string): (string | Element)[] {
  const others = words.split(EMOJI);
  const emoji = (words.match(EMOJI) ?? []).map((sign) => {
    const part = document.createElementNS('http://www.w3.org/2000/svg', 'tspan');
    part.setAttribute('style', paint);
    part.textContent = sign;
    return part;
  });
  return others.flatMap((letters, at) => [letters, ...(emoji[at] ? [emoji[at]] : [])]);
}

/** How emoji are painted in a run. Print paints coloured ones with what outlines the letters, the canvas never does. */
function paintFor(run: Element, words: string): string {
  const { fill, fillOpacity, stroke, fontStyle, fontWeight, fontFamily } = getComputedStyle(run);
  const font = `${fontStyle} ${fontWeight} ${SIZE}px ${fontFamily}`;
  const isOutlined = stroke !== 'none' && words.match(EMOJI)!.some((sign) => isColoured(sign, font));
  const isHollow = isOutlined && (fill === 'none' || Number(fillOpacity) === 0);
  const own = fill.startsWith('url') || isHollow ? 'fill: black;' : '';
  return own + (isHollow ? ' fill-opacity: 1;' : '') + (isOutlined ? ' stroke: none;' : '');
}

/** Lets emoji keep their colours in texts that have an outline, or a gradient that is cut out by their letters. */
export function keepEmojiColours(root: SVGSVGElement): void {
  const runs = [...root.querySelectorAll('text, tspan')].filter(
    (run) => !run.childElementCount && (run.textContent ?? '').search(EMOJI) >= 0,
  );
  if (!runs.length) return;
  whileInPage(root, () => {
    for (const run of runs) {
      const words = run.textContent!;
      const paint = paintFor(run, words);
      if (paint) run.replaceChildren(...withEmoji(words, paint));
    }
  });
}
