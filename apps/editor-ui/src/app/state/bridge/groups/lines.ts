import type { SceneObject } from '@vantelle/canvas-engine';
import { Path } from '@vantelle/canvas-engine/scene';
import { clamp, roundTo } from '../../../ui/rounding.ts';
import type { BridgeGroup } from '../bridge-groups.ts';
import { dashesOf } from '../border-looks.ts';
import type { CanvasBridge } from '../canvas-bridge.ts';
import { colouredByStroke } from '../element-fill.ts';

export type LineStyle = 'solid' | 'dashed' | 'dotted';

export interface LineReading {
  /** In page pixels, to one decimal. */
  width: number;
  style: LineStyle;
  /** Whether it can be dashed: a straight line, not a table, an icon or a drawing. */
  plain: boolean;
}

export interface TableReading {
  rows: number;
  cols: number;
}

/** Lines, tables and all else that is drawn as an outline only. */
export interface LineDrawing {
  setLineWidth(pixels: number, commit?: boolean): void;
  setLineStyle(style: LineStyle): void;
  setTableGrid(grid: Partial<TableReading>): void;
}

declare module '../canvas-bridge.ts' {
  interface CanvasBridge extends LineDrawing {}
}
declare module '../selection-model.ts' {
  interface SelectionModel {
    line?: LineReading | null;
    table?: TableReading | null;
  }
}

/** How many rows and columns a table can have. */
export const TABLE_MAX = 30;

const tidyCount = (count: unknown): number => clamp(Math.round(Number(count) || 1), 1, TABLE_MAX);

const isTable = (element: SceneObject): boolean => element.type === 'path' && !!element.qtvTable;

/** The lines of an icon grow with it; all others keep their width. */
const growthOf = ({ strokeUniform, scaleX, scaleY }: SceneObject): number =>
  strokeUniform ? 1 : (Math.abs(scaleX) + Math.abs(scaleY)) / 2 || 1;

function styleOf({ strokeDashArray }: SceneObject): LineStyle {
  if (!strokeDashArray?.length) return 'solid';
  return strokeDashArray[0]! < 1 ? 'dotted' : 'dashed';
}

function readLine(element: SceneObject): LineReading | null {
  if (element.locked || !colouredByStroke(element)) return null;
  const width = roundTo(element.strokeWidth * growthOf(element), 1);
  return { width, style: styleOf(element), plain: element.type === 'line' };
}

function readTable(element: SceneObject): TableReading | null {
  if (element.locked || !isTable(element)) return null;
  const { rows, cols } = element.qtvTable!;
  return { rows: tidyCount(rows), cols: tidyCount(cols) };
}

/** The outline of a table, and the lines between its cells. */
function tablePath(
  width: number,
  height: number,
  { rows, cols }: TableReading,
  x: number,
  y: number,
): string {
  const between = (count: number, length: number): number[] =>
    Array.from({ length: count - 1 }, (_, index) => (length * (index + 1)) / count);
  return [
    `M${x} ${y}h${width}v${height}h${-width}Z`,
    ...between(rows, height).map((down) => `M${x} ${y + down}h${width}`),
    ...between(cols, width).map((across) => `M${x + across} ${y}v${height}`),
  ].join('');
}

const operations: LineDrawing & ThisType<CanvasBridge> = {
  setLineWidth(pixels, commit = true) {
    const element = this.activeObject();
    if (!element || !readLine(element)) return;
    const style = styleOf(element);
    const strokeWidth = clamp(pixels || 1, 0.5, 200) / growthOf(element);
    element.set({ strokeWidth, strokeDashArray: dashesOf(style, strokeWidth), dirty: true });
    this.afterStyle(element, commit);
  },
  setLineStyle(style) {
    const element = this.activeObject();
    if (!element || !readLine(element)?.plain) return;
    element.set({
      strokeDashArray: dashesOf(style, element.strokeWidth || 1),
      strokeLineCap: style === 'dotted' ? 'round' : 'butt',
      dirty: true,
    });
    this.afterStyle(element);
  },
  setTableGrid(grid) {
    const element = this.activeObject();
    const before = element && readTable(element);
    if (!element || !before) return;
    const [rows, cols] = [tidyCount(grid.rows ?? before.rows), tidyCount(grid.cols ?? before.cols)];
    const { width, height, pathOffset } = element as unknown as Path;
    const data = tablePath(
      ...([width, height, { rows, cols }, pathOffset.x - width / 2, pathOffset.y - height / 2] as const),
    );
    element.set({ path: new Path(data).path, qtvTable: { rows, cols }, dirty: true } as Partial<SceneObject>);
    this.afterStyle(element);
  },
};

export const lineDrawing: BridgeGroup = {
  install: (bridge) => Object.assign(bridge, operations),
  read: (_bridge, element) => ({ line: readLine(element), table: readTable(element) }),
};
