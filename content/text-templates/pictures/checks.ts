import type { LaidOutElement } from '../dsl/block.ts';
import { inkOf } from '../dsl/measure.ts';
import type { LaidOut } from '../group.ts';
import type { DrawnCard, DrawnElement } from './card-page.ts';

/** A drawn card beside the template that it shows. */
export interface Drawing extends DrawnCard {
  template: LaidOut;
  /** Words may lie on other words. */
  layered: boolean;
  /** The side of the square that it was drawn in, and of its picture, in pixels. */
  side: number;
  small: number;
}

/** Letters of fewer pixels can't be read on a card. */
const SMALLEST = 5;
/** Units that an element may stick out. */
const EDGE = 2;
/** How much of each text must be seen, and how much of it another text may cover. */
const SEEN = 0.9;
const COVERED = 0.05;
/** A curved text that stands farther from its place than this was laid out wrongly. */
const SLIP = 3;

const quote = ({ text = '' }: LaidOutElement): string => `"${text.replaceAll('\n', ' ').slice(0, 30)}"`;

const scaleOf = ({ template: { size }, side }: Drawing): number => side / Math.max(size.width, size.height);

/** Only the drawing of a card may be cut by its edge. */
function checkPlace(drawing: Drawing, element: LaidOutElement, drawn: DrawnElement): string | false {
  if (drawing.template.fills && element.inDrawing) return false;
  const { left, top, right, bottom } = drawn;
  const far = drawing.side + EDGE;
  const sticksOut = Math.min(left, top) < -EDGE || Math.max(right, bottom) > far;
  const what = element.text ? quote(element) : `A shape (${element.kind})`;
  return (
    sticksOut && `${what} sticks out of the card: ${[left, top, right, bottom].map(Math.round).join(', ')}.`
  );
}

const checkLines = (_: Drawing, element: LaidOutElement, { lines }: DrawnElement): string | false =>
  lines !== undefined &&
  lines !== element.lines &&
  `${quote(element)} breaks into ${lines} lines and was laid out in ${element.lines}.`;

/** The layout reckons where curved letters lie; the engine has the last word. */
function checkCurve(drawing: Drawing, element: LaidOutElement, drawn: DrawnElement): string | false {
  if (!element.curve || element.rotation) return false;
  const scale = scaleOf(drawing);
  const wide = drawn.right - drawn.left - (element.stroke?.width ?? 0) * scale;
  return (
    Math.abs(wide - element.width * scale) > SLIP &&
    `${quote(element)} is ${Math.round(wide / scale)} wide and was laid out in ${Math.round(element.width)}.`
  );
}

function checkSize(drawing: Drawing, element: LaidOutElement): string | false {
  const { text, font = '', size = 0, letterSpacing: track = 0 } = element;
  if (!text) return false;
  const { top } = inkOf(/\p{Ll}/u.test(text) ? 'x' : 'H', { font, size, track });
  const pixels = (-top * drawing.small) / Math.max(drawing.template.size.width, drawing.template.size.height);
  return (
    pixels < SMALLEST && `${quote(element)} is too small to read on the card: ${pixels.toFixed(1)} pixels.`
  );
}

const checkSeen = (_: Drawing, element: LaidOutElement, { seen = 1 }: DrawnElement): string | false =>
  seen < SEEN && `Only ${Math.round(seen * 100)} % of ${quote(element)} stands out from its ground.`;

const CHECKS = [checkPlace, checkLines, checkCurve, checkSize, checkSeen];

/** Texts that are meant to lie below others: they are a ground themselves, and may be as pale as one. */
const groundsOf = ({ layered, covered }: Drawing): Set<number> =>
  new Set(layered ? covered.map(({ texts: [below] }) => below) : []);

function findOverlaps({ template, covered, layered }: Drawing): string[] {
  const overlaps = layered ? [] : covered.filter(({ share }) => share > COVERED);
  return overlaps.map(({ texts, share }) => {
    const words = texts.map((index) => quote(template.elements[index]!)).join(' and ');
    return `${words} lie on each other (${Math.round(share * 100)} %).`;
  });
}

/** What is wrong with a card, in sentences. */
export function problemsOf(drawing: Drawing): string[] {
  const { template, elements } = drawing;
  const grounds = groundsOf(drawing);
  const alone = elements.flatMap((drawn, index) => {
    const checks = CHECKS.filter((check) => check !== checkSeen || !grounds.has(index));
    return checks.flatMap((check) => check(drawing, template.elements[index]!, drawn) || []);
  });
  return [...alone, ...findOverlaps(drawing)].map((problem) => `${template.id}: ${problem}`);
}
