import type { Services } from '../../../services/host/services.ts';
import { TableWords } from '../page/lines-and-tables/table-words.ts';
import type { TableLine } from '../page/lines-and-tables/table-words.ts';
import type { MenuRow } from './menu-row.ts';

const within = 'Table';

/** Only tables have these; the last row and the last column stay. */
const can = (get: Services): boolean => !!get(TableWords).pointedCell();

const add = (line: TableLine, side: 'before' | 'after', label: string): MenuRow => ({
  id: `table:${line}-${side}`,
  label,
  within,
  can,
  run: (get) => get(TableWords).addCells(line, side),
});

const remove = (line: TableLine, label: string): MenuRow => ({
  id: `table:${line}-delete`,
  label,
  within,
  can: (get) => can(get) && get(TableWords).pointedCell()!.grid[`${line}s`] > 1,
  run: (get) => get(TableWords).deleteCells(line),
});

export const TABLES: readonly MenuRow[] = [
  add('row', 'before', 'Add row above'),
  add('row', 'after', 'Add row below'),
  remove('row', 'Delete row'),
  add('col', 'before', 'Add column to the left'),
  add('col', 'after', 'Add column to the right'),
  remove('col', 'Delete column'),
];
