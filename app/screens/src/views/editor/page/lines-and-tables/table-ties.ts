import { pageSize, type SceneCanvas, type SceneObject } from '@vantelle/canvas-engine';
import { type TMat2D, util } from '@vantelle/canvas-engine/scene';
import { number, numberBetween, record } from '@vantelle/design-format';
import { fitInCell } from '../letters/fitted-texts.ts';
import { writeQtv } from '../paint/painting.ts';
import { boxOf, growthBetween, isSameBox, moveToPlace, placeOf, sidesOf } from '../pixels/picture-place.ts';
import { cellBox, type CellWords } from '../elements/table-cells.ts';

const { multiplyTransformMatrices: times } = util;

/** The part of a cell that its words take. */
const ROOM = 0.9;
/** The part of a page's height that growing tables stay in: printers don't reach the paper's edge. */
const DOWN = 0.95;

/** How a text lies in its cell: its size and turn, whatever the table's own turn is. */
interface Held {
  form: TMat2D;
  /** The text's box as it was left last. */
  left: TMat2D;
}

/** How a table and its words lay when the last change of them had ended. */
interface Tie {
  /** The table's box then, and as it was left last. */
  box: TMat2D;
  left: TMat2D;
  held: Map<SceneObject, Held>;
}

const turned = (angle: number): TMat2D => util.createRotateMatrix({ angle });
const formOf = ([a, b, c, d]: TMat2D): TMat2D => [a, b, c, d, 0, 0];
const isSame = (one: TMat2D, other: TMat2D): boolean =>
  one.every((value, index) => Math.abs(value - other[index]!) < 1e-4);

/** How a text lies against its table, which has grown by so much since. */
const formIn = (text: SceneObject, table: SceneObject, growth = 1): TMat2D =>
  times(
    [1 / growth, 0, 0, 1 / growth, 0, 0],
    times(turned(-sidesOf(boxOf(table)).angle), formOf(placeOf(text))),
  );

function tie(table: SceneObject, words: readonly CellWords[]): Tie {
  const held = words.map(({ text }) => [text, { form: formIn(text, table), left: boxOf(text) }] as const);
  return { box: boxOf(table), left: boxOf(table), held: new Map(held) };
}

/** Lays a text into the middle of a cell, as wide as that is. */
export function lay(text: SceneObject, cell: TMat2D, form: TMat2D): void {
  const { width, height, angle } = sidesOf(cell);
  if (text.type === 'textbox') {
    const isUpright = Math.abs(form[0]) >= Math.abs(form[1]);
    const share = ROOM / Math.hypot(form[0], form[1]);
    const [across, down] = isUpright ? [width, height] : [height, width];
    fitInCell(text, share * across, share * down);
  }
  const place = times([1, 0, 0, 1, cell[4], cell[5]], times(turned(angle), form));
  if (!isSame(place, placeOf(text))) moveToPlace(text, place);
}

/** Makes a table so many times as long; its head stays where it is. */
function stretch(table: SceneObject, factor: number): void {
  const corner = table.getPositionByOrigin('left', 'top');
  table.set({ scaleY: table.scaleY * factor });
  table.setPositionByOrigin(corner, 'left', 'top');
  table.setCoords();
}

/** How many times as long a table would be if the page had room for it, unless somebody has sized it since. */
function missingOf({ qtvStyles, scaleY }: SceneObject): number {
  const { times: missing, scaleY: then } = record(qtvStyles?.flattened);
  return Math.abs(number(then) - scaleY) < 1e-6 ? numberBetween(missing, 1, 100, 1) : 1;
}

/** Makes a table longer at its foot, as far as the page goes, or shorter. Rows that had no room are as high as before once they have. */
export function lengthen(table: SceneObject, factor: number): void {
  const wanted = factor * missingOf(table);
  const before = table.getBoundingRect();
  stretch(table, wanted);
  writeQtv(table, { flattened: undefined });
  if (wanted < 1) return;
  const page = pageSize(table.canvas as SceneCanvas);
  const foot = DOWN * page.height;
  const { left, top, width, height } = table.getBoundingRect();
  if (left >= 0 && top >= 0 && left + width <= page.width && top + height <= foot) return;
  const room = table.angle ? 1 : (foot - before.top) / before.height;
  const given = Math.max(1, Math.min(wanted, room));
  stretch(table, given / wanted);
  if (given < wanted) writeQtv(table, { flattened: { times: wanted / given, scaleY: table.scaleY } });
}

/** Where a text was taken that was moved and nothing else. */
function pull(text: SceneObject, { left }: Held): TMat2D | null {
  const now = boxOf(text);
  if (!isSameBox(formOf(now), formOf(left)) || isSameBox(now, left)) return null;
  return [1, 0, 0, 1, now[4] - left[4], now[5] - left[5]];
}

/** Lets the words go where their table went, and the table where one of its texts was taken. */
function follow(
  table: SceneObject,
  words: readonly CellWords[],
  tied: Tie,
  inHand: readonly SceneObject[],
): void {
  if (isSameBox(boxOf(table), tied.left)) {
    const way = words.map(({ text }) => pull(text, tied.held.get(text)!)).find(Boolean);
    if (way && !table.locked) moveToPlace(table, times(way, placeOf(table)));
  }
  // Letters grow with their table.
  const growth = growthBetween(tied.box, boxOf(table));
  for (const { text, ...cell } of words) {
    const held = tied.held.get(text)!;
    // Somebody gave it another size or turn.
    if (!isSame(formOf(boxOf(text)), formOf(held.left))) held.form = formIn(text, table, growth);
    if (!inHand.includes(text))
      lay(text, cellBox(table, cell), times([growth, 0, 0, growth, 0, 0], held.form));
    held.left = boxOf(text);
  }
  tied.left = boxOf(table);
}

/** Lays the words of a table into the one that takes its place, as if it had been changed into that. */
export const layInto = (after: SceneObject, before: SceneObject, words: readonly CellWords[]): void =>
  follow(after, words, tie(before, words), []);

const ties = new WeakMap<SceneObject, Tie>();

/**
 * Lays a table and its words where they belong together, whichever of them was changed since the last time. What is in the
 * person's hand stays there; the change isn't over until nothing is.
 */
export function keepTogether(
  table: SceneObject,
  words: readonly CellWords[],
  inHand: readonly SceneObject[],
): void {
  const tied = ties.get(table);
  const isTied = tied?.held.size === words.length && words.every(({ text }) => tied.held.has(text));
  if (isTied) follow(table, words, tied, inHand);
  if (!isTied || !inHand.length) ties.set(table, tie(table, words));
}
