import type { ElementRecord, SceneObject, Table } from '@vantelle/canvas-engine';
import { makeElements } from '@vantelle/canvas-engine/lib/unreadable-element';
import { layInto } from '../../page/lines-and-tables/table-ties.ts';

/** What changes about the words of a table that is moved or gets another size. */
const PLACE = ['left', 'top', 'width', 'height', 'scaleX', 'scaleY', 'angle'] as const;

const gridOf = ({ qtvTable }: ElementRecord): Table | undefined => qtvTable as Table | undefined;
const cellsOf = (table: ElementRecord): NonNullable<Table['words']> => gridOf(table)?.words ?? [];

/** The texts in the cells of a table, as far as they are among these elements. */
export const textsIn = (table: ElementRecord, elements: readonly ElementRecord[]): ElementRecord[] =>
  elements.filter(({ id }) => cellsOf(table).some((cell) => cell.id === id));

export const isCellText = ({ id }: ElementRecord, elements: readonly ElementRecord[]): boolean =>
  elements.some((table) => cellsOf(table).some((cell) => cell.id === id));

/** A changed table that still names the texts of its own page. */
export function withOwnTexts(table: ElementRecord, before: ElementRecord): ElementRecord {
  const stored = gridOf(table);
  if (!stored) return table;
  const { words: _others, ...grid } = stored;
  const words = cellsOf(before);
  return { ...table, qtvTable: { ...grid, ...(words.length > 0 && { words }) } };
}

/** Where the texts in the cells of a table lie in what it becomes. */
export async function textsAlong(
  before: ElementRecord,
  after: ElementRecord,
  elements: readonly ElementRecord[],
): Promise<Partial<ElementRecord>[]> {
  const texts = textsIn(before, elements);
  const grid = gridOf(after);
  if (!texts.length || !grid) return [];
  const [from, to, ...made] = await makeElements<SceneObject>(structuredClone([before, after, ...texts]));
  const words = made.flatMap((text) => {
    const cell = cellsOf(before).find(({ id }) => id === text.id);
    return cell && cell.row < grid.rows && cell.col < grid.cols ? [{ ...cell, text }] : [];
  });
  layInto(to!, from!, words);
  return words.map(({ text }) => {
    const laid = text.toObject() as ElementRecord;
    return Object.fromEntries((['id', ...PLACE] as const).map((key) => [key, laid[key]]));
  });
}
