import { changeMarkup } from './change-markup.ts';
import type { OutlineFonts } from './font-faces.ts';
import { movedOutline, pathData, type PathCommand } from './glyph-outlines.ts';
import { paintOf, runStyle, type RunStyle } from './run-style.ts';
import { signPicture } from './sign-pictures.ts';
import { type FaceOutline, TextLayout, THICKER } from './text-layout.ts';

const SVG = 'http://www.w3.org/2000/svg';

/** A font file of the library holds one cut; the browser slants its letters by this much for another. */
const SLANTED = new DOMMatrix([1, 0, -Math.tan((14 * Math.PI) / 180), 1, 0, 0]);

function make(name: string, attributes: Record<string, string | number | undefined>): Element {
  const element = document.createElementNS(SVG, name);
  for (const [key, value] of Object.entries(attributes))
    if (value !== undefined && value !== '') element.setAttribute(key, `${value}`);
  return element;
}

/** The first number of a position attribute. */
const position = (element: Element, name: string): number =>
  parseFloat(element.getAttribute(name) ?? '') || 0;

/** How a run's letters lie on the text. Its paint lies straight, so the outlines take this in. */
const placeOf = (run: Element, { shift }: RunStyle): DOMMatrix =>
  new DOMMatrix()
    .translate(position(run, 'x'), position(run, 'y') + position(run, 'dy') - shift)
    .rotate(position(run, 'rotate'));

/**
 * Letters as one path in their run's paint; as a second one above its outline, where that has to lie below. The outline of
 * thickened letters follows those in their file, and is as much thicker.
 */
function shapesOf(run: Element, style: RunStyle, outline: FaceOutline, place: DOMMatrix): Element[] {
  const { face, commands, filled } = outline;
  const matrix = face.isItalic ? place.multiply(SLANTED) : place;
  const shape = (drawn: PathCommand[], more = '') =>
    make('path', { d: pathData(movedOutline({ commands: drawn }, matrix)), style: paintOf(run) + more });
  if (!face.isBold || style.stroke === 'none') return [shape(filled)];
  const outlined = shape(commands, ` stroke-width: ${style.strokeWidth + style.size * THICKER};`);
  return style.isOutlinedFirst && style.fill !== 'none'
    ? [outlined, shape(filled, ' stroke: none;')]
    : [outlined];
}

/** A run that keeps its letters, in a text element of its own. */
function stillText(text: Element, run: Element): Element {
  const copy = text.cloneNode(false) as Element;
  copy.append(run.cloneNode(true));
  return copy;
}

/** How texts become shapes. */
export interface Outlining {
  fonts: OutlineFonts;
  /** Whether no letters may stay: those without an outline become pictures. */
  isWhole: boolean;
}

function replaceRun(text: Element, run: Element, { fonts, isWhole }: Outlining): Element[] {
  const style = runStyle(run);
  const { outlines, signs, advance } = new TextLayout(run.textContent ?? '', style, fonts);
  if (!outlines.length && signs.length && !isWhole && !fonts.files.get(style.family))
    return [stillText(text, run)];
  // A text that runs from right to left begins at its right edge.
  const place = placeOf(run, style).translate(style.direction === 'rtl' ? -advance : 0);
  const pictures = signs.map((sign) => signPicture(sign, style));
  for (const picture of pictures) picture.setAttribute('transform', place.toString());
  return [...outlines.flatMap((outline) => shapesOf(run, style, outline, place)), ...pictures];
}

/** The text's runs, each where it says. */
function replaceText(text: Element, outlining: Outlining): void {
  const group = make('g', { style: paintOf(text), 'paint-order': text.getAttribute('paint-order') ?? '' });
  for (const run of text.children) group.append(...replaceRun(text, run, outlining));
  text.replaceWith(group);
}

/** The markup of a text with its letters as shapes, where their fonts have outlines. */
export const textToShapes = (markup: string, outlining: Outlining): string =>
  changeMarkup(markup, (root) => {
    // A mask takes no groups: its letters stay text.
    for (const text of root.querySelectorAll('text'))
      if (!text.closest('clipPath')) replaceText(text, outlining);
  });
