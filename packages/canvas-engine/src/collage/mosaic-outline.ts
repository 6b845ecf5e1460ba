import type { Coverage } from '@vantelle/design-format/collage/contours';
import type { DrawOutline, MosaicOutline } from '@vantelle/design-format/collage/mosaic';
import type { Context2D } from '../video/host.ts';

type Words = Extract<MosaicOutline, { kind: 'text' }>;

/** The size at which words are measured. */
const MEASURED = 100;

const quoted = (family: string): string => `"${family.replaceAll('"', '')}"`;

const linesOf = ({ text }: Words): string[] =>
  text
    .split('\n')
    .map((line) => line.trim())
    .filter(Boolean);

const spaced = ({ letterSpacing = 0 }: Words, size: number): string => `${(letterSpacing / 1000) * size}px`;

const fontOf = ({ italic, weight, font }: Words, size: number): string =>
  `${italic ? 'italic ' : ''}${weight} ${size}px ${quoted(font)}, sans-serif`;

/** The ink of words at the size of 100: how wide and tall it is, and where each line lies in it. */
function measure(context: Context2D, words: Words) {
  context.font = fontOf(words, MEASURED);
  context.letterSpacing = spaced(words, MEASURED);
  context.textAlign = 'center';
  const inks = linesOf(words).map((line) => ({ line, ink: context.measureText(line) }));
  const step = (words.lineHeight ?? 1) * MEASURED;
  const top = inks[0]?.ink.actualBoundingBoxAscent || 72;
  const bottom = Math.max(0, inks.at(-1)?.ink.actualBoundingBoxDescent ?? 0);
  const wide = inks.map(({ ink }) => ink.actualBoundingBoxLeft + ink.actualBoundingBoxRight || ink.width);
  return {
    width: Math.max(1, ...wide),
    height: Math.max(1, top + bottom + (inks.length - 1) * step),
    lines: inks.map(({ line, ink }, index) => ({
      line,
      shift: (ink.actualBoundingBoxLeft - ink.actualBoundingBoxRight) / 2,
      baseline: top + index * step,
    })),
  };
}

/** Fills the words, as large as they fit, in the middle of the area. */
function fillWords(context: Context2D, words: Words, width: number, height: number): void {
  const ink = measure(context, words);
  const scale = Math.min(width / ink.width, height / ink.height);
  context.font = fontOf(words, MEASURED * scale);
  context.letterSpacing = spaced(words, MEASURED * scale);
  for (const { line, shift, baseline } of ink.lines)
    context.fillText(line, width / 2 + shift * scale, (height - ink.height * scale) / 2 + baseline * scale);
}

/** Width to height of the words' ink. Their font has to be there. */
export function wordsProportion(words: Words): number {
  const { width, height } = measure(new OffscreenCanvas(1, 1).getContext('2d')!, words);
  return width / height;
}

/** Fills a shape or words, as large as an area of the canvas, in the colour that is set. */
export function fillOutline(context: Context2D, outline: MosaicOutline, width: number, height: number): void {
  context.save();
  if (outline.kind === 'text') fillWords(context, outline, width, height);
  else {
    context.scale(width / 100, height / 100);
    context.fill(new Path2D(outline.path), outline.evenOdd ? 'evenodd' : 'nonzero');
  }
  context.restore();
}

/** Draws what a mosaic fills, for cutting it into tiles. */
export const outlineDrawer =
  (outline: MosaicOutline): DrawOutline =>
  (width, height): Coverage => {
    const context = new OffscreenCanvas(width, height).getContext('2d', { willReadFrequently: true })!;
    fillOutline(context, outline, width, height);
    const { data } = context.getImageData(0, 0, width, height);
    const values = new Float32Array(width * height);
    for (let index = 0; index < values.length; index += 1) values[index] = data[index * 4 + 3]! / 255;
    return { width, height, values };
  };
