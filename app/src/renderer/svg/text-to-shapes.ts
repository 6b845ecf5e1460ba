import type { Font } from 'fontkit';
import { changeMarkup } from './change-markup.ts';
import { cutName } from './computer-fonts.ts';
import { layoutRun, movedOutline, pathData, type PathCommand, type Run, wordsOf } from './glyph-outlines.ts';
import { paintOf, runStyle, type RunStyle } from './run-style.ts';

const SVG = 'http://www.w3.org/2000/svg';

/** The fonts with outlines, by family; null or absent where a text stays text. */
export type OutlineFonts = ReadonlyMap<string, Font | null>;

/** A font file of the library holds one cut; the browser slants and thickens its letters by this much for the others. */
const SLANT = Math.tan((14 * Math.PI) / 180);
const THICKER = 1 / 32;

function make(name: string, attributes: Record<string, string | number | undefined>): Element {
  const element = document.createElementNS(SVG, name);
  for (const [key, value] of Object.entries(attributes))
    if (value !== undefined && value !== '') element.setAttribute(key, `${value}`);
  return element;
}

let measuring: CanvasRenderingContext2D | undefined;

function measuredWidth(text: string, { font }: RunStyle): number {
  measuring ??= document.createElement('canvas').getContext('2d')!;
  measuring.font = font;
  return measuring.measureText(text).width;
}

/** The first number of a position attribute. */
const position = (element: Element, name: string): number =>
  parseFloat(element.getAttribute(name) ?? '') || 0;

/** How a run's letters lie on the text. Its paint lies straight, so the outlines take this in. */
const placeOf = (run: Element, { isItalic, shift }: RunStyle): DOMMatrix =>
  new DOMMatrix()
    .translate(position(run, 'x'), position(run, 'y') + position(run, 'dy') - shift)
    .rotate(position(run, 'rotate'))
    .multiply(new DOMMatrix([1, 0, isItalic ? -SLANT : 0, 1, 0, 0]));

/** The outlines of a text, and its width. */
function layoutText(font: Font, text: string, style: RunStyle): Run {
  const commands: PathCommand[] = [];
  let advance = 0;
  for (const { letters, isLeftward, isBlank } of wordsOf(font, text, style.direction)) {
    if (isBlank) {
      advance += measuredWidth(letters, style);
      continue;
    }
    const word = layoutRun(font, letters, advance, 0, style.size, isLeftward);
    commands.push(...word.commands);
    advance += word.advance;
  }
  return { commands, advance };
}

/** A run's letters as one path in the run's paint; as a second one above its outline, where that has to lie below. */
function shapesOf(run: Element, style: RunStyle, font: Font): Element[] {
  const { commands, advance } = layoutText(font, run.textContent ?? '', style);
  // A text that runs from right to left begins at its right edge.
  const place = placeOf(run, style).translate(style.direction === 'rtl' ? -advance : 0);
  const d = pathData(movedOutline({ commands }, place));
  const shape = (more = '') => make('path', { d, style: paintOf(run) + more });
  if (!style.isBold) return [shape()];
  const extra = style.size * THICKER;
  const thick = () => shape(` stroke: ${style.fill}; stroke-width: ${extra};`);
  if (style.stroke === 'none') return [style.fill === 'none' ? shape() : thick()];
  const outlined = shape(` stroke-width: ${style.strokeWidth + extra};`);
  return style.isOutlinedFirst && style.fill !== 'none' ? [outlined, thick()] : [outlined];
}

/** A run that keeps its letters, in a text element of its own. */
function stillText(text: Element, run: Element): Element {
  const copy = text.cloneNode(false) as Element;
  copy.append(run.cloneNode(true));
  return copy;
}

/** The text's runs, each where it says. */
function replaceText(text: Element, fonts: OutlineFonts): void {
  const group = make('g', { style: paintOf(text), 'paint-order': text.getAttribute('paint-order') ?? '' });
  for (const run of text.children) {
    const set = runStyle(run);
    const cut = fonts.get(cutName(set.family, set));
    const font = cut ?? fonts.get(set.family);
    // The letters of a bold file are bold already.
    const style = cut ? { ...set, isBold: false, isItalic: false } : set;
    group.append(...(font ? shapesOf(run, style, font) : [stillText(text, run)]));
  }
  text.replaceWith(group);
}

/** The markup of a text with its letters as shapes, where their fonts have outlines. */
export const textToShapes = (markup: string, fonts: OutlineFonts): string =>
  changeMarkup(markup, (root) => {
    // A mask takes no groups: its letters stay text.
    for (const text of root.querySelectorAll('text')) if (!text.closest('clipPath')) replaceText(text, fonts);
  });
