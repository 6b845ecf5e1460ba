import type { Block, LaidOutElement } from './block.ts';
import { fontOf } from './fonts.ts';
import { inkOf, type Setting, wrapLines } from './measure.ts';

/** The height of a line of a text box for each unit of its size, and how far down its base line lies: the engine's own. */
export const LINE = 1.13;
export const BASELINE = LINE * (1 - 0.222);

/** Of texts and shapes that name no colour. */
export const INK = '#1f1f1f';

/** The engine breaks a line a hair earlier than its letters ask for. */
const WRAP_ROOM = 0.995;

export type Align = 'left' | 'center' | 'right' | 'justify-left';

export interface TextOptions extends Pick<LaidOutElement, 'stroke' | 'shadow' | 'gradient' | 'color'> {
  size?: number;
  /** Makes the widest line's ink this wide, in place of a size. */
  fit?: number;
  /** How large `fit` may make it. */
  maxSize?: number;
  /** The width at which lines break. */
  wrap?: number;
  /** Room between the letters, in thousandths of the size. */
  track?: number;
  lineHeight?: number;
  align?: Align;
}

function sizeOf(text: string, font: string, { size = 100, fit, maxSize, track = 0 }: TextOptions): number {
  if (!fit) return size;
  const inks = text.split('\n').map((line) => inkOf(line, { font, size, track }));
  const widest = Math.max(...inks.map(({ left, right }) => right - left));
  return Math.min((size * fit) / widest, maxSize ?? Infinity);
}

function linesOf(text: string, setting: Setting, wrap?: number): string[] {
  return wrap ? wrapLines(text, setting, wrap * WRAP_ROOM) : text.split('\n');
}

/**
 * Where a text's box begins, whose words stand at that side of their place. At the left it is the stem of a capital that stands at the
 * edge, whatever the first letter is: so other words begin there, too.
 */
function boxStart(align: Align, place: number, box: number, setting: Setting): number {
  if (align === 'center') return (place - box) / 2;
  return align === 'right' ? place - box : -inkOf('H', setting).left;
}

/** A text as large as its visible letters. */
export function text(words: string, font: string, options: TextOptions = {}): Block {
  const { wrap, track = 0, lineHeight = 1, align = 'center', gradient, stroke, shadow } = options;
  const size = sizeOf(words, font, options);
  const setting = { font, size, track };
  const lines = linesOf(words, setting, wrap);
  // An empty line keeps its height.
  const inks = lines.map((line) => inkOf(line || 'H', setting));
  const width = wrap ?? Math.max(...inks.map(({ left, right }) => right - left));
  const below = (lines.length - 1) * size * LINE * lineHeight;
  const { top } = inks[0]!;
  // A box as narrow as its letters might break its last word.
  const boxWidth = wrap ?? width + Math.max(size * 0.5, width * 0.05);
  const element: LaidOutElement = {
    kind: 'text',
    text: words,
    font,
    weight: fontOf(font).weight,
    size,
    lineHeight,
    letterSpacing: track,
    color: gradient?.stops[0]?.color ?? options.color ?? INK,
    align,
    x: boxStart(align, width, boxWidth, setting),
    y: -top - size * BASELINE,
    width: boxWidth,
    height: below + size * LINE,
    lines: lines.length,
    ...(stroke && { stroke }),
    ...(shadow && { shadow }),
    ...(gradient && { gradient }),
  };
  return { width, height: below + inks.at(-1)!.bottom - top, elements: [element], base: below - top };
}

/** A block that is one line of text, held at that side: longer words grow away from it. Any other block stays as it is. */
export function heldAt(block: Block, side: 'left' | 'right'): Block {
  const [line, ...others] = block.elements;
  if (line?.kind !== 'text' || line.curve || line.rotation || line.lines !== 1 || others.length) return block;
  if (line.align === side) return block;
  const setting = { font: line.font!, size: line.size!, track: line.letterSpacing! };
  // The box reaches beyond its letters on one side only, no farther than before.
  const width = (block.width + line.width) / 2;
  const x = boxStart(side, block.width, width, setting);
  return { ...block, elements: [{ ...line, align: side, x, width }] };
}

/** A text whose lines are about as long as each other: as narrow as it can be in as many lines as `wrap` gives. */
export function balanced(words: string, font: string, options: TextOptions & { wrap: number }): Block {
  const linesAt = (wrap: number) => text(words, font, { ...options, wrap }).elements[0]!.lines;
  const lines = linesAt(options.wrap);
  const longestWord = text(words.replaceAll(' ', '\n'), font, {
    size: options.size,
    track: options.track,
  }).width;
  let [tooNarrow, wrap] = [Math.max(options.wrap / 2, longestWord), options.wrap];
  while (wrap - tooNarrow > 4) {
    const middle = (tooNarrow + wrap) / 2;
    if (linesAt(middle) === lines) wrap = middle;
    else tooNarrow = middle;
  }
  // The browser's letters are a hair wider in some fonts.
  return text(words, font, { ...options, wrap: Math.min(options.wrap, wrap * 1.02) });
}

/** A line of text as high as its capitals, so that what stands beside it or round it has it in its middle. */
export function lineOf(
  words: string,
  font: string,
  size: number,
  color: string,
  align: Align = 'left',
): Block {
  const line = text(words, font, { size, color, align });
  const { height } = text('H', font, { size });
  // What reaches higher or lower than a capital sticks out.
  const up = line.base! - height;
  return { width: line.width, height, elements: line.elements.map((each) => ({ ...each, y: each.y - up })) };
}

/** A gradient over a text or shape: 180 runs from left to right, 270 from top to bottom. */
export const grad = (angle: number, ...colors: string[]): NonNullable<LaidOutElement['gradient']> => ({
  angle,
  stops: colors.map((color, index) => ({ pos: (100 * index) / (colors.length - 1), color })),
});
