import { inject, Injectable, signal } from '@angular/core';
import type { SceneCanvas, SceneObject } from '@vantelle/canvas-engine';
import { PLACEHOLDER } from '@vantelle/canvas-engine/factories/text-box';
import { hook, type IText, type TMat2D } from '@vantelle/canvas-engine/scene';
import { WindowState } from '../../../../services/window/window-state.ts';
import type { PagePart } from '../page-part.ts';
import { OpenPage } from '../open-page.ts';
import { firstSize } from '../letters/fitted-texts.ts';
import { Lines } from './lines.ts';
import { sidesOf } from '../pixels/picture-place.ts';
import {
  cellAt,
  cellBox,
  cellOf,
  gridOf,
  isTable,
  setWords,
  TABLE_MAX,
  wordsIn,
  type Cell,
  type CellWords,
  type Grid,
  type TableCell,
} from '../elements/table-cells.ts';
import { sayInstead } from '../letters/changed-words.ts';
import { keepTogether, lay, lengthen } from './table-ties.ts';
import { pageFamily, type PagePoint } from '../new-elements.ts';
import { removeElements } from '../groups/stacking.ts';
import { typeAnew } from '../letters/type-anew.ts';

export type TableLine = 'row' | 'col';

/** Letters of a new table, by the height of a cell; a narrow one has smaller ones. */
const LETTERS = { height: 0.3, width: 0.15 };

const UPRIGHT: TMat2D = [1, 0, 0, 1, 0, 0];

/** What a new text takes over from the one that was written before it. */
const SHARED_LOOKS = [
  ...['fontFamily', 'fontWeight', 'fontStyle', 'underline', 'fill', 'textAlign'],
  ...['lineHeight', 'charSpacing'],
] as const;

/** The text whose looks another one in this column gets: the nearest there. Above it may stand a head, so the first row counts no more than the text that was written last. */
function modelFor({ row, col }: Cell, words: readonly CellWords[]): IText | undefined {
  const away = (one: Cell): number => Math.abs(row - one.row);
  const column = words.filter((one) => one.col === col && one.row > 0);
  const [nearest = words.at(-1)] = column.toSorted((one, other) => away(one) - away(other));
  return nearest?.text as IText | undefined;
}

/** Words that were copied from a table, or line by line: tabs stand between cells. */
export const cellsIn = (words: string): string[][] =>
  words
    .trimEnd()
    .split(/\r\n?|\n/)
    .map((line) => line.split('\t'));

/** The look that the column has, or letters as large as suits a cell, in a font of the page. */
async function looksFor(
  page: OpenPage,
  { table, ...cell }: TableCell,
  words: readonly CellWords[],
): Promise<Partial<IText>> {
  const before = modelFor(cell, words);
  if (before) {
    const looks = SHARED_LOOKS.flatMap((key) =>
      typeof before[key] === 'object' ? [] : [[key, before[key]]],
    );
    // Its letters have grown or shrunk with the table.
    return { ...Object.fromEntries(looks), fontSize: firstSize(before) * before.getObjectScaling().y };
  }
  const { width, height } = sidesOf(cellBox(table, { row: 0, col: 0 }));
  const fontSize = Math.max(1, Math.round(Math.min(height * LETTERS.height, width * LETTERS.width)));
  return { fontFamily: await pageFamily(page), fontSize, fill: table.stroke };
}

/** Adds empty rows or columns to a table, or takes one away with its words. Rows make it longer and shorter. */
function changeLines(
  page: OpenPage,
  table: SceneObject,
  line: TableLine,
  at: number,
  by: number,
): Promise<void> {
  const grid = gridOf(table);
  const count = grid[`${line}s`];
  const next = { ...grid, [`${line}s`]: count + by };
  const words = wordsIn(table, page.pageElements());
  const gone = by < 0 ? words.filter((one) => one[line] === at) : [];
  const kept = words
    .filter((one) => !gone.includes(one))
    .map((one) => (one[line] < at ? one : { ...one, [line]: one[line] + by }));
  return page.asOneStep(() => {
    page.change(table, () => {
      page.choose([table]);
      removeElements(
        page,
        gone.map(({ text }) => text),
      );
      setWords(table, kept, next);
      page.use(Lines).setTableGrid(next);
      // The table counts the new lines already, together with its words.
      if (line === 'row') lengthen(table, (count + by) / count);
    });
  });
}

/** Words in the cells of tables: texts that go where their table goes. */
@Injectable({ providedIn: 'root' })
export class TableWords implements PagePart {
  readonly #page = inject(OpenPage);
  readonly #state = inject(WindowState);
  /** A text belongs to its cell from its first letter on; until then nobody stores it. */
  #begun: (TableCell & { text: SceneObject }) | null = null;
  /** The last press, until what lies there is dragged away. */
  #pressed: { on: unknown; at: PagePoint } | null = null;
  readonly #areComing = signal(false);
  /** The words of a cell are on their way to the person who types them. */
  readonly areComing = this.#areComing.asReadonly();

  attached(canvas: SceneCanvas): void {
    canvas.on('mouse:down:before', ({ target, scenePoint }) => {
      this.#pressed = { on: target, at: scenePoint };
    });
    canvas.on('object:moving', () => (this.#pressed = null));
    canvas.on('qtv_set_clippath', () => this.#keep(this.#tables()));
    canvas.on('qtv:data_changed', () => {
      this.#forgetGone();
      this.#keep(this.#tables());
    });
    canvas.on('text:editing:exited', ({ target }) => this.#leave(target as SceneObject));
    canvas.on('text:editing:entered', ({ target }) => {
      const text = target as IText;
      const field = text.hiddenTextarea!;
      field.addEventListener('keydown', (event) => this.#tab(event, text), { capture: true });
      field.addEventListener('paste', (event) => this.#paste(event, text), { capture: true });
    });
    canvas.on('mouse:dblclick', ({ target, scenePoint }) => {
      if (isTable(target as SceneObject) && target === canvas.getActiveObject())
        void this.writeInTable(scenePoint);
    });
    // A frame around some words of a table means these, and not the table.
    hook(canvas, 'collectObjects', (own, ...given) => {
      const framed: SceneObject[] = own.apply(canvas, given);
      const isWhole = (one: SceneObject): boolean =>
        [0, one.qtvTable?.words?.length].includes(wordsIn(one, framed).length);
      return framed.filter(isWhole);
    });
    this.#followDrags(canvas);
  }

  /** The cell whose words are chosen, or the one of the chosen table that was pressed last: the first, before that. */
  pointedCell(): (TableCell & { grid: Grid }) | null {
    const chosen = this.#page.activeObject();
    const cell = isTable(chosen)
      ? { table: chosen, ...this.#pressedCell(chosen) }
      : chosen && this.#cellOnPage(chosen);
    return cell && !cell.table.locked ? { ...cell, grid: gridOf(cell.table) } : null;
  }

  #pressedCell(table: SceneObject): Cell {
    return this.#pressed?.on === table ? cellAt(table, this.#pressed.at) : { row: 0, col: 0 };
  }

  /** Puts an empty row or column beside the pointed cell. */
  async addCells(line: TableLine, side: 'before' | 'after'): Promise<void> {
    const cell = this.pointedCell();
    if (!cell || cell.grid[`${line}s`] === TABLE_MAX) return;
    await changeLines(this.#page, cell.table, line, cell[line] + (side === 'after' ? 1 : 0), 1);
  }

  /** Takes the row or column of the pointed cell away, with its words. */
  async deleteCells(line: TableLine): Promise<void> {
    const cell = this.pointedCell();
    if (cell && cell.grid[`${line}s`] > 1) await changeLines(this.#page, cell.table, line, cell[line], -1);
  }

  /** Lets the person type into a cell of the chosen table: the one at a place on the page, or the one that was pressed. */
  async writeInTable(at?: PagePoint): Promise<void> {
    const table = this.#page.activeObject();
    if (!isTable(table) || table.locked || !this.#page.shownPage) return;
    await this.#bring(() => this.#write({ table, ...(at ? cellAt(table, at) : this.#pressedCell(table)) }));
  }

  async #bring(words: () => Promise<void>): Promise<void> {
    this.#areComing.set(true);
    await words().finally(() => this.#areComing.set(false));
  }

  /** Puts a text that somebody types into the middle of its cell, once its letters are as large as they will be. */
  keepTyped(text: SceneObject): void {
    if (this.#begun?.text === text) {
      const { table, row, col } = this.#begun;
      this.#begun = null;
      text.excludeFromExport = false;
      setWords(table, [...wordsIn(table, this.#page.pageElements()), { text, row, col }]);
    }
    const cell = this.#cellOnPage(text);
    if (cell) this.#keep([cell.table]);
  }

  #keep(tables: readonly SceneObject[], inHand: readonly SceneObject[] = []): void {
    const page = tables.length ? this.#page.pageElements() : [];
    for (const table of tables) keepTogether(table, wordsIn(table, page), inHand);
  }

  #tables(): readonly SceneObject[] {
    return this.#page.answers.ask('tables', null, () =>
      this.#page.pageElements().filter((element) => isTable(element) && element.qtvTable!.words),
    );
  }

  #cellOnPage(text: SceneObject): TableCell | null {
    return cellOf(text, this.#page.pageElements());
  }

  /** Words that were deleted, or grouped without their table, leave their cell to others. */
  #forgetGone(): void {
    const written = this.#page.shownPage ? this.#tables() : [];
    const page = written.length ? this.#page.pageElements() : [];
    for (const table of written) {
      const words = wordsIn(table, page);
      if (words.length < table.qtvTable!.words!.length) setWords(table, words);
    }
  }

  /** Puts words into the cells from this one on, line by line. The table grows for what it has no room for. */
  async fill({ table, row, col }: TableCell, lines: readonly string[][]): Promise<void> {
    const page = this.#page;
    const ends = { row: row + lines.length, col: col + Math.max(...lines.map(({ length }) => length)) };
    if (Math.max(ends.row, ends.col) > TABLE_MAX)
      this.#state.say(`A table has ${TABLE_MAX} rows and columns at most: the rest was left out.`);
    await page.asOneStep(async () => {
      for (const line of ['row', 'col'] as const) {
        const count = gridOf(table)[`${line}s`];
        const more = Math.min(ends[line], TABLE_MAX) - count;
        if (more > 0) await changeLines(page, table, line, count, more);
      }
      for (const [down, line] of lines.entries())
        for (const [right, said] of line.entries()) {
          const cell = { row: row + down, col: col + right };
          if (said.trim() && Math.max(cell.row, cell.col) < TABLE_MAX)
            await this.#say({ table, ...cell }, said.trim());
        }
      page.changeLayers(() => page.choose([this.#wordsAt({ table, row, col }) ?? table]));
    });
  }

  async #say(cell: TableCell, said: string): Promise<void> {
    const { table, row, col } = cell;
    const there = this.#wordsAt(cell);
    if (there) return sayInstead(there, said);
    await this.#make(cell, (text) => {
      setWords(table, [...wordsIn(table, this.#page.pageElements()), { text, row, col }]);
      sayInstead(text, said);
      lay(text, cellBox(table, cell), UPRIGHT);
    });
  }

  #wordsAt({ table, row, col }: TableCell): SceneObject | undefined {
    const words = wordsIn(table, this.#page.pageElements());
    return words.find((one) => one.row === row && one.col === col)?.text;
  }

  /** Lays a new text into an empty cell. */
  async #make(cell: TableCell, use: (text: SceneObject) => void): Promise<void> {
    const page = this.#page;
    const { table } = cell;
    const words = wordsIn(table, page.pageElements());
    const make = async (): Promise<SceneObject | undefined> => {
      const looks = await looksFor(page, cell, words);
      const text = await page.engine!.elements().make('textbox', { fontFamily: looks.fontFamily! });
      return text?.set(looks);
    };
    await page.whenHere(make(), (text) => {
      const canvas = page.canvas!;
      if (!text || table.canvas !== canvas) return;
      const stack = canvas.getObjects();
      const top = Math.max(...[table, ...words.map((one) => one.text)].map((one) => stack.indexOf(one)));
      canvas.insertAt(top + 1, text);
      lay(text, cellBox(table, cell), UPRIGHT);
      use(text);
    });
  }

  async #write(cell: TableCell): Promise<void> {
    const page = this.#page;
    const type = (text: SceneObject): void => {
      page.choose([text]);
      typeAnew(text as IText);
    };
    const there = this.#wordsAt(cell);
    if (there) return type(there);
    await this.#make(cell, (text) => {
      text.excludeFromExport = true;
      this.#begun = { text, ...cell };
      type(text);
    });
  }

  /** A cell that is left without a word is empty. */
  #leave(text: SceneObject): void {
    const isBegun = this.#begun?.text === text;
    const hasWords = !isBegun && (text as IText).text !== PLACEHOLDER;
    if (hasWords || (!isBegun && !this.#cellOnPage(text))) return;
    this.#begun = null;
    text.excludeFromExport = true;
    this.#forgetGone();
    // Whoever ended the typing isn't done with the text yet.
    queueMicrotask(() => {
      text.canvas?.remove(text);
      this.#page.refreshLayers();
      // The design can have been stored while somebody typed.
      if (!isBegun) this.#page.commit();
    });
  }

  #typedCell(text: SceneObject): TableCell | null {
    return this.#begun?.text === text ? this.#begun : this.#cellOnPage(text);
  }

  /** What was copied from a table goes into the cells from this one on. */
  #paste(event: ClipboardEvent, text: IText): void {
    const words = event.clipboardData?.getData('text/plain') ?? '';
    const cell = this.#typedCell(text);
    if (!cell || cell.table.locked || !words.includes('\t')) return;
    event.preventDefault();
    event.stopImmediatePropagation();
    text.exitEditing();
    void this.#bring(() => this.fill(cell, cellsIn(words)));
  }

  /** Tab goes to the next cell, and makes a new row behind the last one. */
  #tab(event: KeyboardEvent, text: IText): void {
    if (event.key !== 'Tab') return;
    const cell = this.#typedCell(text);
    if (!cell) return;
    event.preventDefault();
    event.stopImmediatePropagation();
    const { table, row, col } = cell;
    const { rows, cols } = gridOf(table);
    const next = row * cols + col + (event.shiftKey ? -1 : 1);
    const isPast = next === rows * cols;
    if (isPast && rows === TABLE_MAX) this.#state.say(`A table has ${TABLE_MAX} rows at most.`);
    if (next < 0 || (isPast && (rows === TABLE_MAX || table.locked))) return;
    text.exitEditing();
    const there = { row: Math.floor(next / cols), col: next % cols };
    void this.#bring(async () => {
      if (isPast) await changeLines(this.#page, table, 'row', rows, 1);
      await this.#write({ table, ...there });
    });
  }

  #followDrags(canvas: SceneCanvas): void {
    let dragged: { by: unknown; tables: readonly SceneObject[] } | undefined;
    canvas.on('before:render', () => {
      const by = canvas._currentTransform;
      if (!by?.actionPerformed) return;
      const inHand = canvas.getActiveObjects();
      if (dragged?.by !== by) {
        const moved = this.#tables().filter((table) => {
          const texts = wordsIn(table, this.#page.pageElements()).map(({ text }) => text);
          return [table, ...texts].some((one) => inHand.includes(one));
        });
        dragged = { by, tables: moved };
      }
      this.#keep(dragged.tables, inHand);
    });
  }
}
