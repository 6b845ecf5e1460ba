/*
 * Puts new lines and tables on the open page, changes the width, dashes or grid of the chosen
 * element, and reports these values for the selection. Both kinds are strokes without a fill; a
 * table is one single path, with its rows and columns noted in `qtvTable`. The setters ask the
 * same readers that serve the selection, so locked or unsuitable elements are left alone, and make
 * their edits within the page's `change`. A new number of rows also changes the table's length, by
 * way of `lengthen`.
 */
import { inject, Injectable } from '@angular/core';
import type { LineStyle } from '@vantelle/artwork';
import { mongoObjectId, type SceneObject } from '@vantelle/canvas-engine';
import { Line, Path } from '@vantelle/canvas-engine/scene';
import { clamp, roundTo } from '../../../../controls/words-and-numbers/rounding.ts';
import type { PagePart } from '../page-part.ts';
import { dashesOf } from '../paint/border-dashes.ts';
import { OpenPage } from '../open-page.ts';
import { strokeGrowth } from '../paint/effect-presets.ts';
import { colouredByStroke } from '../paint/element-fill.ts';
import { fitHandles, lineArtOf, redrawLineArt, styleOf } from '../elements/line-art-element.ts';
import { lengthen } from './table-ties.ts';
import { gridOf, isTable, setWords, tidyCount, wordsIn, type Grid } from '../elements/table-cells.ts';
import { placeNew, shorterSide } from '../new-elements.ts';
import { removeElements } from '../groups/stacking.ts';
import type { Ending } from '../../../../services/open-work/ending.ts';
import type { LineReading } from '../elements/selection-parts.ts';
import type { SelectionModel } from '../elements/selection-model.ts';

/**
 * Gives the stored width times its growth: 4 at a growth of 2 reads as 8. `setLineWidth` divides
 * by the same growth, so the two must stay each other's reverse.
 */
function readLine(element: SceneObject): LineReading | null {
  if (element.locked || !colouredByStroke(element)) return null;
  const width = roundTo(element.strokeWidth * strokeGrowth(element), 3);
  const canBeDashed = element.type === 'line' || lineArtOf(element) !== null;
  return { width, style: styleOf(element), canBeDashed };
}

const readTable = (element: SceneObject): Grid | null =>
  !element.locked && isTable(element) ? gridOf(element) : null;

/** What new lines have in common: nobody has chosen a colour for them yet. */
export const NEW_LINE = { fill: null, stroke: '#222222' } as const;

const dashed = (style: LineStyle, width: number): Partial<SceneObject> => ({
  strokeDashArray: dashesOf(style, width),
  strokeLineCap: style === 'dotted' ? 'round' : 'butt',
});

/** The outline of a table, and the lines between its cells. */
function tablePath(width: number, height: number, { rows, cols }: Grid, x: number, y: number): string {
  // Gives the inner lines only, as the outline is drawn by itself: 3 rows over a height of 108
  // give 36 and 72, and a count of 1 gives none.
  const between = (count: number, length: number): number[] =>
    Array.from({ length: count - 1 }, (_, index) => (length * (index + 1)) / count);
  return [
    `M${x} ${y}h${width}v${height}h${-width}Z`,
    ...between(rows, height).map((down) => `M${x} ${y + down}h${width}`),
    ...between(cols, width).map((across) => `M${x + across} ${y}v${height}`),
  ].join('');
}

/** Lines, tables and all else that is drawn as an outline only. */
@Injectable({ providedIn: 'root' })
export class Lines implements PagePart {
  readonly #page = inject(OpenPage);

  addLine(style: LineStyle = 'solid'): void {
    if (!this.#page.shownPage) return;
    const length = Math.max(60, Math.round(shorterSide(this.#page) / 3));
    const line: SceneObject = new Line([0, 0, length, 0], { ...NEW_LINE, strokeWidth: 4 });
    line.set({
      id: mongoObjectId(),
      qtvElementType: 'shape',
      qtvStyles: {},
      qtvName: style === 'solid' ? 'Line' : 'Dashed line',
      ...dashed(style, 4),
    });
    fitHandles(line, true);
    placeNew(this.#page, line);
  }

  addTable(rows = 3, cols = 3): void {
    if (!this.#page.shownPage) return;
    const grid = { rows: tidyCount(rows), cols: tidyCount(cols) };
    const width = Math.max(120, Math.round(shorterSide(this.#page) * 0.6));
    const data = tablePath(width, Math.round(width * 0.6), grid, 0, 0);
    const table = new Path(data, { ...NEW_LINE, strokeWidth: 2 });
    table.set({
      id: mongoObjectId(),
      qtvElementType: 'shape',
      qtvName: 'Table',
      qtvStyles: {},
      qtvTable: grid,
      // Its empty cells are a part of it.
      strokeLineJoin: 'miter',
      perPixelTargetFind: false,
    });
    placeNew(this.#page, table);
  }

  setLineWidth(pixels: number, how?: Ending): void {
    const element = this.#page.activeObject();
    if (!element || !readLine(element)) return;
    this.#page.change(element, how, () => {
      const style = styleOf(element);
      // Nought and NaN count as 1 before the limits apply. The dashes depend on the width, so they
      // are worked out anew from the stored one.
      const strokeWidth = clamp(pixels || 1, 0.05, 200) / strokeGrowth(element);
      element.set({ strokeWidth, strokeDashArray: dashesOf(style, strokeWidth), dirty: true });
      redrawLineArt(element);
    });
  }

  setLineStyle(style: LineStyle): void {
    const element = this.#page.activeObject();
    if (!element || !readLine(element)?.canBeDashed) return;
    this.#page.change(element, () => {
      element.set({ ...dashed(style, element.strokeWidth || 1), dirty: true });
      // Line art gets round ends in any style. This has to come after `dashed`, which gives butt
      // ends to all but dotted lines.
      if (lineArtOf(element)) element.set({ strokeLineCap: 'round' });
      redrawLineArt(element);
    });
  }

  /** Rows keep their height. Words in rows and columns that go, go with them. */
  setTableGrid(grid: Partial<Grid>): void {
    const element = this.#page.activeObject();
    const before = element && readTable(element);
    if (!element || !before) return;
    this.#page.change(element, () => {
      const rows = tidyCount(grid.rows ?? before.rows);
      const cols = tidyCount(grid.cols ?? before.cols);
      // The new lines are drawn over the old box in the path's own coordinates, of which
      // `pathOffset` is the middle. Only `path` is replaced below, so lines starting anywhere else
      // would lie beside their table.
      const { width, height, pathOffset } = element as Path;
      const data = tablePath(
        ...([width, height, { rows, cols }, pathOffset.x - width / 2, pathOffset.y - height / 2] as const),
      );
      const words = wordsIn(element, this.#page.pageElements());
      const kept = words.filter(({ row, col }) => row < rows && col < cols);
      element.set({ path: new Path(data).path, dirty: true } as Partial<SceneObject>);
      setWords(element, kept, { rows, cols });
      removeElements(
        this.#page,
        words.filter((one) => !kept.includes(one)).map(({ text }) => text),
      );
      // Until here the new rows share the old height. Going from 3 rows to 5 makes the table 5/3
      // as long, so each row stays as high as it was if the page has room.
      lengthen(element, rows / before.rows);
    });
    this.#page.refreshLayers();
  }

  read(element: SceneObject): Partial<SelectionModel> {
    return { line: readLine(element), table: readTable(element) };
  }
}
