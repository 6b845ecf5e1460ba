import type { Font, PathCommand } from 'opentype.js';
import { changeMarkup } from './change-markup.ts';
import { cutName } from './computer-fonts.ts';
import { lacksLetters, layoutRun, movedOutline, pathData, type Run } from './glyph-outlines.ts';
import { paintOf, runStyle, type RunStyle } from './run-style.ts';

const SVG = 'http://www.w3.org/2000/svg';

/** The fonts with outlines, by family; null or absent where a text stays text. */
export type OutlineFonts = ReadonlyMap<string, Font | null>;

/** Where a run begins, and how it is turned there. */
interface Start {
  x: number;
  y: number;
  turn: number;
}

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
const position = (element: Element, name: string): number | undefined => {
  const value = parseFloat(element.getAttribute(name) ?? '');
  return Number.isFinite(value) ? value : undefined;
};

/** How a run's letters lie on the text. Its paint lies straight, so the outlines take this in. */
const placeOf = ({ x, y, turn }: Start, { isItalic }: RunStyle): DOMMatrix =>
  new DOMMatrix()
    .translate(x, y)
    .rotate(turn)
    .multiply(new DOMMatrix([1, 0, isItalic ? -SLANT : 0, 1, 0, 0]));

/** The parser's and the browser's width of a word may differ by this part of the size before its letters are placed singly. */
const CLOSE = 0.01;

/** What a reader takes for one letter, its accents included. */
const LETTERS = new Intl.Segmenter();

/**
 * The outlines of a word. The font parser can't read every font's kerning, and leaves out the letters' other forms for some
 * of their neighbours: where that shows, each letter stands where the browser has it.
 */
function layoutWord(font: Font, word: string, x: number, style: RunStyle): Run {
  const width = measuredWidth(word, style);
  const run = layoutRun(font, word, x, 0, style.size);
  if (Math.abs(run.advance - width) <= style.size * CLOSE) return { ...run, advance: width };
  const commands = Array.from(LETTERS.segment(word), ({ segment, index }) => {
    const end = measuredWidth(word.slice(0, index + segment.length), style);
    return layoutRun(font, segment, x + end - measuredWidth(segment, style), 0, style.size).commands;
  });
  return { commands: commands.flat(), advance: width };
}

/** The outlines of a text, word by word: a word that is laid out otherwise than by the browser moves no other. */
function layoutWords(font: Font, text: string, style: RunStyle): Run {
  const commands: PathCommand[] = [];
  let advance = 0;
  for (const word of text.split(/(\s)/)) {
    const run = layoutWord(font, word, advance, style);
    commands.push(...run.commands);
    advance += run.advance;
  }
  return { commands, advance };
}

/** A run's letters as one path in the run's paint; as a second one above its outline, where that has to lie below. */
function shapesOf(
  run: Element,
  style: RunStyle,
  font: Font,
  start: Start,
): { paths: Element[]; advance: number } {
  const { commands, advance } = layoutWords(font, run.textContent ?? '', style);
  const d = pathData(movedOutline({ commands }, placeOf(start, style)));
  const shape = (more = '') => make('path', { d, style: paintOf(run) + more });
  if (!style.isBold) return { paths: [shape()], advance };
  const extra = style.size * THICKER;
  const thick = () => shape(` stroke: ${style.fill}; stroke-width: ${extra};`);
  if (style.stroke === 'none') return { paths: [style.fill === 'none' ? shape() : thick()], advance };
  const outlined = shape(` stroke-width: ${style.strokeWidth + extra};`);
  return {
    paths: style.isOutlinedFirst && style.fill !== 'none' ? [outlined, thick()] : [outlined],
    advance,
  };
}

/** A run that keeps its letters, in a text element of its own. */
function stillText(text: Element, run: Element, { x, y }: Start): Element {
  const copy = text.cloneNode(false) as Element;
  const own = run.cloneNode(true) as Element;
  own.setAttribute('x', `${x}`);
  own.setAttribute('y', `${y}`);
  copy.append(own);
  return copy;
}

/** The text's runs, each where it begins: where it says, or where the run before it ends. */
function replaceText(text: Element, fonts: OutlineFonts): void {
  const group = make('g', { style: paintOf(text), 'paint-order': text.getAttribute('paint-order') ?? '' });
  let pen = { x: position(text, 'x') ?? 0, y: position(text, 'y') ?? 0 };
  for (const run of text.children) {
    const set = runStyle(run);
    const cut = fonts.get(cutName(set.family, set));
    const font = cut ?? fonts.get(set.family);
    // The letters of a bold file are bold already.
    const style = cut ? { ...set, isBold: false, isItalic: false } : set;
    const x = position(run, 'x') ?? pen.x;
    const y = (position(run, 'y') ?? pen.y) + (position(run, 'dy') ?? 0);
    const start = { x, y: y - style.shift, turn: position(run, 'rotate') ?? 0 };
    if (font && !lacksLetters(font, run.textContent ?? '')) {
      const { paths, advance } = shapesOf(run, style, font, start);
      group.append(...paths);
      pen = { x: x + advance, y };
    } else {
      group.append(stillText(text, run, { ...start, y: position(run, 'y') ?? pen.y }));
      pen = { x: x + measuredWidth(run.textContent ?? '', style), y };
    }
  }
  text.replaceWith(group);
}

/** The markup of a text with its letters as shapes, where their fonts have outlines. */
export const textToShapes = (markup: string, fonts: OutlineFonts): string =>
  changeMarkup(markup, (root) => {
    // A mask takes no groups: its letters stay text.
    for (const text of root.querySelectorAll('text')) if (!text.closest('clipPath')) replaceText(text, fonts);
  });
