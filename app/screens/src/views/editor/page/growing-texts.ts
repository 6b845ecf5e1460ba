import { pageSize, type SceneCanvas, type SceneObject } from '@vantelle/canvas-engine';
import { Group, Point, type FabricText, type Textbox, util } from '@vantelle/canvas-engine/scene';
import { partOf } from '@vantelle/canvas-engine/template-part';
import { clamp } from '../../../controls/rounding.ts';
import { fitLook } from './applied-look.ts';
import { sideOf, type Side } from './text-style.ts';
import { isHemmedIn } from './within-drawing.ts';

/**
 * A text box that is as wide as its words, and grows with them as long as there is room beside it. Once a person gives
 * it another width, it keeps that.
 */
interface Growing {
  /** The width that it had at first. */
  least: number;
  /** How wide its words were then, in letters' sizes: others get no nearer to a rim, unless these were. */
  words?: number;
  /** The width that it was given last. */
  given: number;
  /** The width that it had then: more, where a word is longer. */
  now: number;
  /** It has several lines, which break at this width: only a longer word changes it, by smaller letters. */
  breaks?: true;
  /** Its letters became smaller for a word that had no room: the size that they had before, and the one they got. Several lines then stand so much lower. */
  letters?: { full: number; now: number; drop?: number };
}

/** A stretch along the lines of a text, in its own units from its middle. */
interface Span {
  from: number;
  to: number;
}

type Box = Textbox & SceneObject;

/** Wider than any line. */
const ENDLESS = 1e6;
/** What stays free beside a text, and before the rim of what it lies on: of the size of its letters. */
const BESIDE = 0.25;
const RIM = 0.6;
/** What stays free at the edge of the page: of its shorter side. */
const EDGE = 0.04;
/** How much of a line lies above and below its letters. */
const EMPTY = 0.2;
/** Letters don't become smaller than this share of their size; a word that is longer still reaches over its room. */
const SMALLEST = 0.25;
/** How much of an oval's width a star or a seal has inside. */
const INSIDE = 0.8;

/** Where so much of a box lies that its text holds in place. */
function stretch(side: Side, box: number, length: number): Span {
  const from = { left: -box / 2, center: -length / 2, right: box / 2 - length }[side];
  return { from, to: from + length };
}

const isText = (element: SceneObject): element is Box =>
  element.qtvElementType === 'text' && 'textLines' in element;

/** The corners of what is seen of an element: of a text its words. */
function cornersOf(element: SceneObject): Point[] {
  if (!isText(element) || element.type !== 'textbox') return element.getCoords();
  const { from, to } = stretch(sideOf(element), element.width, element.calcTextWidth());
  const reach = element.height / 2 - EMPTY * element.getHeightOfLine(0);
  const matrix = element.calcTransformMatrix();
  return [new Point(from, -reach), new Point(to, -reach), new Point(to, reach), new Point(from, reach)].map(
    (corner) => corner.transform(matrix),
  );
}

const partsOf = (elements: readonly SceneObject[]): SceneObject[] =>
  elements.flatMap((element) =>
    element instanceof Group && element.qtvElementType !== 'shape' ? partsOf(element.getObjects()) : element,
  );

/** How far the text's line reaches on the page in both directions. */
function onPage(text: Box, canvas: SceneCanvas): Span {
  const { width, height } = pageSize(canvas);
  const [a, b, , , x, y] = text.calcTransformMatrix();
  const edge = EDGE * Math.min(width, height);
  const span = { from: -ENDLESS, to: ENDLESS };
  for (const [step, start, length] of [
    [a, x, width],
    [b, y, height],
  ] as const) {
    if (Math.abs(step) < 1e-6) continue;
    const ends = [(edge - start) / step, (length - edge - start) / step];
    span.from = Math.max(span.from, Math.min(...ends));
    span.to = Math.min(span.to, Math.max(...ends));
  }
  return span;
}

/**
 * How wide the text can become before it meets the page's edge, its neighbours or the rim of what it lies on. That alone may be
 * nearer than the text's own width.
 */
function roomOf(text: Box, canvas: SceneCanvas, least: number): number {
  const side = sideOf(text);
  const own = stretch(side, text.width, least);
  const line = text.getHeightOfLine(0);
  const top = -text.height / 2 + EMPTY * line;
  const bottom = -text.height / 2 + (text.text.split('\n').length - EMPTY) * line;
  const beside = BESIDE * text.fontSize;
  const toText = util.invertTransform(text.calcTransformMatrix());
  const free = onPage(text, canvas);
  for (const other of partsOf(canvas.getObjects())) {
    if (other === text || !other.visible || other.excludeFromExport) continue;
    const corners = cornersOf(other).map((corner) => corner.transform(toText));
    const left = Math.min(...corners.map(({ x }) => x));
    const right = Math.max(...corners.map(({ x }) => x));
    const high = Math.min(...corners.map(({ y }) => y));
    const low = Math.max(...corners.map(({ y }) => y));
    if (low <= top || high >= bottom) continue;
    const middle = (left + right) / 2;
    const liesUnder = left <= own.from + beside && right >= own.to - beside;
    if (liesUnder && isText(other)) continue;
    if (liesUnder) {
      const half = ((right - left) / 2) * inside(other, top, bottom, high, low) - RIM * text.fontSize;
      free.from = Math.max(free.from, middle - half);
      free.to = Math.min(free.to, middle + half);
    } else if (middle > (own.from + own.to) / 2) free.to = Math.min(free.to, Math.max(own.to, left - beside));
    else free.from = Math.max(free.from, Math.min(own.from, right + beside));
  }
  return { left: free.to - own.from, center: 2 * Math.min(-free.from, free.to), right: own.to - free.from }[
    side
  ];
}

/** How much of its width a shape has at the height of a line: less towards the top and bottom of what is round. */
function inside({ type }: SceneObject, top: number, bottom: number, high: number, low: number): number {
  if (!['ellipse', 'circle', 'path'].includes(type)) return 1;
  const middle = (high + low) / 2;
  const off = Math.max(middle - top, bottom - middle) / ((low - high) / 2);
  return Math.sqrt(Math.max(0, 1 - off ** 2)) * (type === 'path' ? INSIDE : 1);
}

/** Changes a text box; the side at which its lines begin stays where it is. */
export function holdInPlace(text: FabricText, change: () => void): void {
  const side = sideOf(text);
  const still = text.getPositionByOrigin(side, 'top');
  change();
  text.setPositionByOrigin(still, side, 'top');
  // Its handles stand where they are taken.
  text.setCoords();
}

/** Texts whose box follows their letters: it grows to all sides, so that a text in the middle of a page stays there. */
const BENT: ReadonlySet<string> = new Set(['curvedText', 'textPath']);

/** Changes a text; the middle of a bent one stays where it is. */
export function holdBent(text: FabricText, change: () => void): void {
  const centre = text.getRelativeCenterPoint();
  change();
  if (!BENT.has(text.type)) return;
  text.setPositionByOrigin(centre, 'center', 'center');
  text.setCoords();
}

/** The width of a box before a word that was too long for it, and the one that the word has made of it. */
interface Widened {
  given: number;
  now: number;
}

/**
 * Changes the letters of a text. Where they make a word longer than its box, the box is wider to both sides of its
 * lines, and only for as long.
 */
export function changeLetters(text: FabricText, change: () => void): void {
  if (text.type !== 'textbox' || text.qtvStyles?.growing) return change();
  const { widened, ...styles } = (text.qtvStyles ?? {}) as { widened?: Widened };
  const given = widened && Math.abs(widened.now - text.width) < 0.5 ? widened.given : text.width;
  holdInPlace(text, () => {
    text.width = given;
    change();
  });
  const isWidened = text.width > given + 0.5;
  if (isWidened || widened)
    text.qtvStyles = { ...styles, ...(isWidened && { widened: { given, now: text.width } }) };
}

export const widen = (text: FabricText, width: number): void => holdInPlace(text, () => text.set({ width }));

/** How much larger the letters of a text are once its words have room again. */
export function fullSize({ fontSize, qtvStyles }: FabricText): number {
  const letters = (qtvStyles?.growing as Growing | undefined)?.letters;
  return letters?.now === fontSize ? letters.full / letters.now : 1;
}

const isWrapped = ({ text, textLines }: Box): boolean => textLines.length > text.split('\n').length;

/** From now on the text box grows with its words; where these fill several lines already, they stay within its width. */
export function letGrow(element: SceneObject, least = element.width): void {
  if (element.type !== 'textbox') return;
  const { width } = element;
  const words = (element as Box).calcTextWidth() / (element as Box).fontSize;
  const breaks = isWrapped(element as Box) && { breaks: true as const };
  element.qtvStyles = {
    ...element.qtvStyles,
    growing: { least, words, given: width, now: width, ...breaks } satisfies Growing,
  };
}

/** Makes a text box as wide as its words, from now on, unless these fill several lines already. */
export function hugWords(element: SceneObject): void {
  if (element.type !== 'textbox' || isWrapped(element as Box)) return;
  const box = element as Box;
  // Measured to the pixel, the last word might not fit.
  widen(box, Math.min(box.width, box.calcTextWidth() + 1));
  letGrow(box, Math.min(box.width, box.fontSize));
}

/** Whether nobody else has given the box its width. Long words widen it by themselves, and give that width back. */
function isOwnWidth({ width, dynamicMinWidth }: Box, { given, now }: Growing): boolean {
  return [given, now, Math.max(given, dynamicMinWidth)].some((own) => Math.abs(own - width) < 0.5);
}

const hasOwnSizes = ({ styles }: Box): boolean =>
  Object.values(styles ?? {}).some((line) => Object.values(line).some(({ fontSize }) => fontSize));

/** Makes the letters so small that the longest word fits, or all lines, where nothing may wrap. */
function fitLetters(box: Box, room: number, lines?: Lines): void {
  const share = lines
    ? Math.min(room / (lines.width + 1), lines.most / lines.count)
    : room / box.dynamicMinWidth;
  if (share >= 1 || hasOwnSizes(box)) return;
  box.set({ fontSize: box.fontSize * Math.max(SMALLEST, share) });
  box.set({ width: room });
}

/** The lines of a text that has no room for more of them. */
interface Lines {
  width: number;
  count: number;
  most: number;
}

interface Change {
  /** A text that is being typed was moved already where a long word has widened it, any other has its last place. */
  isTyped?: boolean;
  /** Only new words change the size of the letters: the size that a person gives them holds. */
  hasNewWords?: boolean;
}

/** So far down a text, on the page. */
const turned = ({ angle }: Box, down: number): Point =>
  new Point(0, down).rotate(util.degreesToRadians(angle));

/** Makes such a text box as wide as its words are now; false when it stays as it is. */
export function growWithWords(
  text: FabricText,
  { isTyped = false, hasNewWords = isTyped }: Change = {},
): boolean {
  const box = text as Box;
  const growing = box.qtvStyles?.growing as Growing | undefined;
  const canvas = box.canvas as SceneCanvas | undefined;
  if (!canvas || !growing || !isOwnWidth(box, growing)) return false;
  const { now, letters, breaks, words } = growing;
  const { width, left, top, fontSize } = box;
  const placed = isTyped ? width : now;
  box.width = placed;
  const most = hasNewWords && isHemmedIn(box, fullSize(box)) ? partOf(box)!.lines : undefined;
  const still = box.getPositionByOrigin(sideOf(box), 'top');
  const high = box.getHeightOfLine(0) / box.lineHeight;
  const full = letters?.now === fontSize ? letters.full : fontSize;
  if (hasNewWords && full !== fontSize) {
    box.set({ fontSize: full });
    // Smaller letters stood in the middle of this line.
    const up = ((high - box.getHeightOfLine(0) / box.lineHeight) / 2) * box.scaleY;
    box.setPositionByOrigin(still.add(turned(box, up)), sideOf(box), 'top');
  }
  const free = breaks ? growing.least : roomOf(box, canvas, growing.least);
  const least = Math.min(growing.least, Math.max(free, words ? words * box.fontSize : growing.least));
  const room = Math.max(least, free);
  const fullLine = box.getHeightOfLine(0);
  box.set({ width: ENDLESS });
  const lines = most && { width: box.calcTextWidth(), count: box.textLines.length, most };
  const given = clamp(box.calcTextWidth() + BESIDE * box.fontSize, least, room);
  box.set({ width: given });
  if (hasNewWords) fitLetters(box, room, lines || undefined);
  const isResized = box.fontSize !== fontSize;
  const line = box.getHeightOfLine(0);
  const dropBefore = (letters?.now === fontSize && letters.drop) || 0;
  const rest = lines && box.fontSize !== full ? (lines.most - 1) * fullLine - (lines.count - 1) * line : 0;
  const drop = hasNewWords ? rest / 2 : dropBefore;
  const hasGrown = isResized || drop !== dropBefore || Math.abs(box.width - now) > 0.5;
  // Smaller letters stand in the middle of their line.
  const down = ((isResized ? (high - line / box.lineHeight) / 2 : 0) + drop - dropBefore) * box.scaleY;
  if (down || isResized || box.width !== placed)
    box.setPositionByOrigin(still.add(turned(box, down)), sideOf(box), 'top');
  else box.set({ left, top });
  if (isResized) fitLook(box);
  // Its handles stand where they are taken.
  box.setCoords();
  if (hasGrown) {
    const { letters: _before, ...unfitted } = growing;
    const fitted = box.fontSize !== full && {
      letters: { full, now: box.fontSize, ...(drop && { drop }) },
    };
    box.qtvStyles = {
      ...box.qtvStyles,
      growing: { ...unfitted, given, now: box.width, ...fitted },
    };
  }
  return hasGrown || box.width !== width;
}
