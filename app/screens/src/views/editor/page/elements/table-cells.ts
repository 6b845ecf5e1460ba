import { isText, type SceneObject } from '@vantelle/canvas-engine';
import { Point, type TMat2D, util } from '@vantelle/canvas-engine/scene';
import { clamp } from '../../../../controls/words-and-numbers/rounding.ts';
import { boxOf, placeOf } from '../pixels/picture-place.ts';

export interface Grid {
  rows: number;
  cols: number;
}

export interface Cell {
  row: number;
  col: number;
}

export interface TableCell extends Cell {
  table: SceneObject;
}

/** A text that stands in a cell. */
export interface CellWords extends Cell {
  text: SceneObject;
}

/** How many rows and columns a table can have. */
export const TABLE_MAX = 30;

export const tidyCount = (count: unknown): number => clamp(Math.round(Number(count) || 1), 1, TABLE_MAX);

export const isTable = (element: SceneObject | null | undefined): element is SceneObject =>
  element?.type === 'path' && !!element.qtvTable;

export const gridOf = ({ qtvTable }: SceneObject): Grid => ({
  rows: tidyCount(qtvTable?.rows),
  cols: tidyCount(qtvTable?.cols),
});

const isWithin = (at: number, count: number): boolean => Number.isInteger(at) && at >= 0 && at < count;

/** The texts in the cells of a table, as far as they are among these elements. */
export function wordsIn(table: SceneObject, elements: readonly SceneObject[]): CellWords[] {
  const words = table.qtvTable?.words;
  if (!Array.isArray(words) || !words.length) return [];
  const { rows, cols } = gridOf(table);
  const texts = new Map(elements.filter(isText).map((text) => [text.id, text]));
  return words.flatMap((cell) => {
    const text = texts.get(cell?.id);
    const isThere = text && isWithin(cell.row, rows) && isWithin(cell.col, cols);
    return isThere ? [{ text, row: cell.row, col: cell.col }] : [];
  });
}

/** The cell of any table among these elements in which a text stands. */
export function cellOf(text: SceneObject, elements: readonly SceneObject[]): TableCell | null {
  for (const table of elements.filter(isTable)) {
    const words = wordsIn(table, elements).find((one) => one.text === text);
    if (words) return { table, row: words.row, col: words.col };
  }
  return null;
}

/** Notes which texts stand in a table, for good. */
export function setWords(table: SceneObject, words: readonly CellWords[], grid = gridOf(table)): void {
  const stored = words.map(({ text, row, col }) => ({ id: text.id!, row, col }));
  table.set({ qtvTable: { ...grid, ...(stored.length > 0 && { words: stored }) } });
}

/** These elements, and the words in those of them that are tables. */
export function withWords(elements: readonly SceneObject[], page: readonly SceneObject[]): SceneObject[] {
  const words = elements.filter(isTable).flatMap((table) => wordsIn(table, page));
  return [...new Set([...elements, ...words.map(({ text }) => text)])];
}

/** The box of a cell on the page: what a square of 1 by 1 about the origin becomes there. */
export function cellBox(table: SceneObject, { row, col }: Cell): TMat2D {
  const { rows, cols } = gridOf(table);
  const cell: TMat2D = [1 / cols, 0, 0, 1 / rows, (col + 0.5) / cols - 0.5, (row + 0.5) / rows - 0.5];
  return util.multiplyTransformMatrices(boxOf(table), cell);
}

/** The cell at a place on the page, or the one that is nearest to it. */
export function cellAt(table: SceneObject, place: { x: number; y: number }): Cell {
  const { rows, cols } = gridOf(table);
  const { x, y } = new Point(place.x, place.y).transform(util.invertTransform(placeOf(table)));
  const at = (share: number, count: number): number => clamp(Math.floor((share + 0.5) * count), 0, count - 1);
  return { row: at(y / table.height, rows), col: at(x / table.width, cols) };
}
