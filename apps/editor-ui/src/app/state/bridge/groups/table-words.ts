import { pageSize, type SceneCanvas, type SceneObject } from '@vantelle/canvas-engine';
import { PLACEHOLDER } from '@vantelle/canvas-engine/factories/text-box';
import { type IText, type Textbox, type TMat2D, util } from '@vantelle/canvas-engine/scene';
import type { BridgeGroup } from '../bridge-groups.ts';
import type { CanvasBridge } from '../canvas-bridge.ts';
import { boxOf, isSameBox, moveToPlace, placeOf, sidesOf } from '../picture-place.ts';
import {
  cellAt,
  cellBox,
  gridOf,
  isTable,
  setWords,
  TABLE_MAX,
  wordsIn,
  type Cell,
  type CellWords,
  type Grid,
} from '../table-cells.ts';
import { libraryFamily, type PagePoint } from './adding.ts';
import { removeElements } from './stack.ts';

const { multiplyTransformMatrices: times } = util;

export type TableLine = 'row' | 'col';

/** Words in the cells of tables: texts that go where their table goes. */
export interface TableWriting {
  /** The cell whose words are chosen, or the one of the chosen table that was pressed last. */
  pointedCell(): (Cell & { table: SceneObject; grid: Grid }) | null;
  /** Puts an empty row or column beside the pointed cell. */
  addCells(line: TableLine, side: 'before' | 'after'): Promise<void>;
  /** Takes the row or column of the pointed cell away, with its words. */
  deleteCells(line: TableLine): Promise<void>;
  /** Lets the person type into a cell of the chosen table: the one at a place on the page, or the first. */
  writeInTable(at?: PagePoint): Promise<void>;
}

declare module '../canvas-bridge.ts' {
  interface CanvasBridge extends TableWriting {}
}

/** The part of a cell's width that its words take. */
const ROOM = 0.9;

/** Letters of a new table, by the height of a cell; a narrow one has smaller ones. */
const LETTERS = { height: 0.3, width: 0.15 };

/** Of words on a page that has none yet, as the library names it. */
const FONT = 'Inter';

/** What a new text takes over from the one that was written before it. */
const SHARED_LOOKS = [
  ...['fontFamily', 'fontSize', 'fontWeight', 'fontStyle', 'underline', 'fill', 'textAlign'],
  ...['lineHeight', 'charSpacing'],
] as const;

/** How a text lies in its cell: its size and turn, whatever the table's own turn is. */
interface Held {
  form: TMat2D;
  /** The text's box as it was left last. */
  left: TMat2D;
}

/** How a table and its words lay when the last change of them had ended. */
interface Tie {
  sides: { width: number; height: number };
  /** The table's box as it was left last. */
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
  return { sides: sidesOf(boxOf(table)), left: boxOf(table), held: new Map(held) };
}

/** Lays a text into the middle of a cell, as wide as that is. */
function lay(text: SceneObject, cell: TMat2D, form: TMat2D): void {
  const { width, height, angle } = sidesOf(cell);
  if (text.type === 'textbox') {
    const isUpright = Math.abs(form[0]) >= Math.abs(form[1]);
    const room = ((isUpright ? width : height) * ROOM) / Math.hypot(form[0], form[1]);
    if (Math.abs(text.width - room) > 0.01) {
      text.set({ width: room });
      (text as Textbox).initDimensions();
    }
  }
  const place = times([1, 0, 0, 1, cell[4], cell[5]], times(turned(angle), form));
  if (!isSame(place, placeOf(text))) moveToPlace(text, place);
}

/** Letters grow with a table that grows as a whole; a longer side alone gives them more room. */
function growthOf(table: SceneObject, { sides }: Tie): number {
  const now = sidesOf(boxOf(table));
  const [x, y] = [now.width / sides.width, now.height / sides.height];
  return Math.abs(x - 1) < 0.001 || Math.abs(y - 1) < 0.001 ? 1 : Math.sqrt(x * y);
}

/** Where a text was taken that was moved and nothing else. */
function pull(text: SceneObject, { left }: Held): TMat2D | null {
  const now = boxOf(text);
  if (!isSameBox(formOf(now), formOf(left)) || isSameBox(now, left)) return null;
  return [1, 0, 0, 1, now[4] - left[4], now[5] - left[5]];
}

/** Lets the words go where their table went, and the table where one of its texts was taken. */
function follow(table: SceneObject, words: readonly CellWords[], tied: Tie, inHand: Set<SceneObject>): void {
  if (isSameBox(boxOf(table), tied.left)) {
    const way = words.map(({ text }) => pull(text, tied.held.get(text)!)).find(Boolean);
    if (way && !table.locked) moveToPlace(table, times(way, placeOf(table)));
  }
  const growth = growthOf(table, tied);
  for (const { text, ...cell } of words) {
    const held = tied.held.get(text)!;
    // Somebody gave it another size or turn.
    if (!isSame(formOf(boxOf(text)), formOf(held.left))) held.form = formIn(text, table, growth);
    if (!inHand.has(text)) lay(text, cellBox(table, cell), times([growth, 0, 0, growth, 0, 0], held.form));
    held.left = boxOf(text);
  }
  tied.left = boxOf(table);
}

/** The look of the text that was written before, or letters as large as suits a cell, in a font of the page. */
async function looksFor(
  bridge: CanvasBridge,
  table: SceneObject,
  words: readonly CellWords[],
): Promise<Partial<IText>> {
  const before = words.at(-1)?.text as IText | undefined;
  if (before)
    return Object.fromEntries(
      SHARED_LOOKS.flatMap((key) => (typeof before[key] === 'object' ? [] : [[key, before[key]]])),
    );
  const { width, height } = sidesOf(cellBox(table, { row: 0, col: 0 }));
  const fontSize = Math.max(1, Math.round(Math.min(height * LETTERS.height, width * LETTERS.width)));
  const other = bridge.pageElements().findLast(bridge.isText) as IText | undefined;
  const fontFamily = other?.fontFamily ?? (await libraryFamily(bridge, FONT));
  return { fontFamily, fontSize, fill: table.stroke };
}

/** Makes a table longer at its foot, unless the page ends there. */
function lengthen(table: SceneObject, factor: number): void {
  const { scaleY } = table;
  const corner = table.getPositionByOrigin('left', 'top');
  const stretch = (scale: number): void => {
    table.set({ scaleY: scale });
    table.setPositionByOrigin(corner, 'left', 'top');
    table.setCoords();
  };
  stretch(scaleY * factor);
  const page = pageSize(table.canvas as SceneCanvas);
  const { left, top, width, height } = table.getBoundingRect();
  if (left < 0 || top < 0 || left + width > page.width || top + height > page.height) stretch(scaleY);
}

/** Adds an empty row or column to a table, or takes one away with its words. Rows make it longer and shorter. */
function changeLines(
  bridge: CanvasBridge,
  table: SceneObject,
  line: TableLine,
  at: number,
  by: 1 | -1,
): Promise<void> {
  const grid = gridOf(table);
  const count = grid[`${line}s`];
  const next = { ...grid, [`${line}s`]: count + by };
  const words = wordsIn(table, bridge.pageElements());
  const gone = by < 0 ? words.filter((one) => one[line] === at) : [];
  const kept = words
    .filter((one) => !gone.includes(one))
    .map((one) => (one[line] < at ? one : { ...one, [line]: one[line] + by }));
  return bridge.asOneStep(() => {
    bridge.chooseElements([table]);
    removeElements(
      bridge,
      gone.map(({ text }) => text),
    );
    setWords(table, kept, next);
    bridge.setTableGrid(next);
    if (line === 'row') lengthen(table, (count + by) / count);
    bridge.afterStyle(table);
  });
}

/** Makes room for words that have become higher than their row. */
function makeRoom(table: SceneObject, { text, ...cell }: CellWords): void {
  const [words, row] = [sidesOf(boxOf(text)), sidesOf(cellBox(table, cell))];
  const isLevel = Math.abs(formIn(text, table)[1]) < 1e-3;
  if (isLevel && !table.locked && words.height > row.height)
    lengthen(table, words.height / ROOM / row.height);
}

/** Lets words be typed into the cells of tables, and keeps both together. */
function install(bridge: CanvasBridge): void {
  const ties = new WeakMap<SceneObject, Tie>();
  /** A text belongs to its cell from its first letter on; until then nobody stores it. */
  let begun: { text: SceneObject; table: SceneObject; cell: Cell } | null = null;

  const keep = (tables: readonly SceneObject[], inHand: readonly SceneObject[] = []): void => {
    const page = tables.length ? bridge.pageElements() : [];
    for (const table of tables) {
      const words = wordsIn(table, page);
      const tied = ties.get(table);
      const isTied = tied?.held.size === words.length && words.every(({ text }) => tied.held.has(text));
      if (isTied) follow(table, words, tied, new Set(inHand));
      if (!isTied || !inHand.length) ties.set(table, tie(table, words));
    }
  };
  const tables = (): SceneObject[] =>
    bridge.pageElements().filter((element) => isTable(element) && element.qtvTable!.words);
  const tableOf = (text: SceneObject): SceneObject | undefined =>
    tables().find((table) => table.qtvTable!.words!.some(({ id }) => id === text.id));

  /** Words that were deleted, or grouped without their table, leave their cell to others. */
  const forgetGone = (): void => {
    if (!bridge.shownPage) return;
    const page = bridge.pageElements();
    for (const table of tables()) {
      const words = wordsIn(table, page);
      if (words.length < table.qtvTable!.words!.length) setWords(table, words);
    }
  };

  const write = async (table: SceneObject, cell: Cell): Promise<void> => {
    const words = wordsIn(table, bridge.pageElements());
    const there = words.find(({ row, col }) => row === cell.row && col === cell.col);
    if (there) {
      bridge.chooseElements([there.text]);
      return bridge.startTyping();
    }
    const make = async (): Promise<SceneObject | undefined> => {
      const looks = await looksFor(bridge, table, words);
      const text = await bridge.engine!.elements().make('textbox', { fontFamily: looks.fontFamily! });
      return text?.set(looks);
    };
    await bridge.whenHere(make(), (text) => {
      const canvas = bridge.canvas!;
      if (!text || table.canvas !== canvas) return;
      const stack = canvas.getObjects();
      const top = Math.max(...[table, ...words.map((one) => one.text)].map((one) => stack.indexOf(one)));
      canvas.insertAt(top + 1, text);
      text.excludeFromExport = true;
      begun = { text, table, cell };
      lay(text, cellBox(table, cell), [1, 0, 0, 1, 0, 0]);
      bridge.chooseElements([text]);
      bridge.startTyping();
    });
  };

  const typed = (text: SceneObject): void => {
    if (begun?.text === text) {
      const { table, cell } = begun;
      begun = null;
      text.excludeFromExport = false;
      setWords(table, [...wordsIn(table, bridge.pageElements()), { text, ...cell }]);
    }
    const table = tableOf(text);
    if (!table) return;
    keep([table]);
    const words = wordsIn(table, bridge.pageElements()).find((one) => one.text === text);
    if (words) makeRoom(table, words);
    keep([table]);
  };

  /** A cell that is left without a word is empty. */
  const leave = (text: SceneObject): void => {
    const isBegun = begun?.text === text;
    const hasWords = !isBegun && (text as IText).text !== PLACEHOLDER;
    if (hasWords || (!isBegun && !tableOf(text))) return;
    begun = null;
    text.excludeFromExport = true;
    forgetGone();
    // Whoever ended the typing isn't done with the text yet.
    queueMicrotask(() => {
      text.canvas?.remove(text);
      bridge.refreshLayers();
    });
  };

  const tab = (event: KeyboardEvent, text: IText): void => {
    const table = begun?.text === text ? begun.table : tableOf(text);
    if (event.key !== 'Tab' || !table) return;
    event.preventDefault();
    event.stopImmediatePropagation();
    const { rows, cols } = gridOf(table);
    const { row, col } =
      begun?.cell ?? wordsIn(table, bridge.pageElements()).find((one) => one.text === text)!;
    const next = row * cols + col + (event.shiftKey ? -1 : 1);
    const isPast = next === rows * cols;
    if (next < 0 || (isPast && (rows === TABLE_MAX || table.locked))) return;
    text.exitEditing();
    const there = { row: Math.floor(next / cols), col: next % cols };
    void (isPast ? changeLines(bridge, table, 'row', rows, 1) : Promise.resolve()).then(() =>
      write(table, there),
    );
  };

  let pressed: PagePoint = { x: 0, y: 0 };
  const join = (canvas: SceneCanvas): void => {
    canvas.on('mouse:down:before', ({ scenePoint }) => (pressed = scenePoint));
    let dragged: { by: unknown; tables: SceneObject[] } | undefined;
    canvas.on('qtv_set_clippath', () => keep(tables()));
    canvas.on('qtv:data_changed', () => {
      forgetGone();
      keep(tables());
    });
    canvas.on('text:changed', ({ target }) => typed(target as SceneObject));
    canvas.on('text:editing:exited', ({ target }) => leave(target as SceneObject));
    canvas.on('text:editing:entered', ({ target }) => {
      const text = target as IText;
      text.hiddenTextarea!.addEventListener('keydown', (event) => tab(event, text), { capture: true });
    });
    canvas.on('mouse:dblclick', ({ target, scenePoint }) => {
      if (isTable(target as SceneObject) && target === canvas.getActiveObject())
        void bridge.writeInTable(scenePoint);
    });
    canvas.on('before:render', () => {
      const by = canvas._currentTransform;
      if (!by?.actionPerformed) return;
      const inHand = canvas.getActiveObjects();
      if (dragged?.by !== by) {
        const moved = tables().filter((table) => {
          const texts = wordsIn(table, bridge.pageElements()).map(({ text }) => text);
          return [table, ...texts].some((one) => inHand.includes(one));
        });
        dragged = { by, tables: moved };
      }
      keep(dragged.tables, inHand);
    });
  };
  bridge.onAttach(join);

  bridge.pointedCell = () => {
    const chosen = bridge.activeObject();
    const table = isTable(chosen) ? chosen : chosen && tableOf(chosen);
    if (!table || table.locked) return null;
    const words = wordsIn(table, bridge.pageElements()).find(({ text }) => text === chosen);
    return { ...(words ?? cellAt(table, pressed)), table, grid: gridOf(table) };
  };
  bridge.addCells = async (line, side) => {
    const cell = bridge.pointedCell();
    if (!cell || cell.grid[`${line}s`] === TABLE_MAX) return;
    await changeLines(bridge, cell.table, line, cell[line] + (side === 'after' ? 1 : 0), 1);
  };
  bridge.deleteCells = async (line) => {
    const cell = bridge.pointedCell();
    if (cell && cell.grid[`${line}s`] > 1) await changeLines(bridge, cell.table, line, cell[line], -1);
  };
  bridge.writeInTable = async (at) => {
    const table = bridge.activeObject();
    if (!isTable(table) || table.locked || !bridge.shownPage) return;
    await write(table, at ? cellAt(table, at) : { row: 0, col: 0 });
  };
}

export const tableWriting: BridgeGroup = { install };
