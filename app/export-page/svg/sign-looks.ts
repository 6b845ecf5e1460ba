import { BLANK } from './blank-font.ts';
import type { Cut } from './computer-fonts.ts';

/** A sign as it is set in a list of families, the first of which that has it draws it. */
export interface SetSign {
  sign: string;
  stack: string;
  cut: Cut;
}

/** Pixels of the signs that are measured, and of those that are drawn. */
const MEASURED = 200;
const DRAWN = 50;

const MEASURES = [
  'width',
  'actualBoundingBoxLeft',
  'actualBoundingBoxRight',
  'actualBoundingBoxAscent',
  'actualBoundingBoxDescent',
] as const;

let surface: CanvasRenderingContext2D | undefined;

function surfaceFor({ stack, cut }: SetSign, size: number): CanvasRenderingContext2D {
  const sides = { width: 3 * DRAWN, height: 3 * DRAWN };
  surface ??= Object.assign(document.createElement('canvas'), sides).getContext('2d', {
    willReadFrequently: true,
  })!;
  surface.font = `${cut.isItalic ? 'italic ' : ''}${cut.isBold ? 'bold ' : ''}${size}px ${stack}`;
  return surface;
}

/** The width of a sign, and its edges. */
function measuresOf(set: SetSign): string[] {
  const measured = surfaceFor(set, MEASURED).measureText(set.sign);
  return MEASURES.map((name) => measured[name].toFixed(2));
}

export const widthOf = (set: SetSign): string => measuresOf(set)[0]!;

/**
 * Whether a family has all of a sign, once the blank font is loaded. The browser tells it without a look into the files,
 * of which a computer may have a thousand, some of them with 20 MB.
 */
export function hasSign(family: string, sign: string): boolean {
  const [behind, alone] = [`${JSON.stringify(family)}, ${BLANK}`, BLANK].map((stack) =>
    widthOf({ sign, stack, cut: { isBold: false, isItalic: false } }),
  );
  return behind !== alone;
}

function pictureOf(set: SetSign): Uint8ClampedArray {
  const context = surfaceFor(set, DRAWN);
  const { width, height } = context.canvas;
  context.clearRect(0, 0, width, height);
  context.fillText(set.sign, DRAWN, 2 * DRAWN);
  return context.getImageData(0, 0, width, height).data;
}

/** Whether two signs look the same. Fonts for Japan and for China draw many that only differ within their edges. */
export function lookAlike(one: SetSign, other: SetSign): boolean {
  if (`${measuresOf(one)}` !== `${measuresOf(other)}`) return false;
  const picture = pictureOf(other);
  return pictureOf(one).every((value, at) => value === picture[at]);
}
