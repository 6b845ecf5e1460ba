import type { PageMenuItem } from '@vantelle/host-bridge';
import type { Services } from '../../../services/host/services.ts';
import { ALL_PAGES } from './all-pages.ts';
import { ARRANGING, GROUPING, LOCKING } from './arranging.ts';
import { EDITING } from './editing.ts';
import { EXPORTING } from './exporting.ts';
import { MASKS } from './masks.ts';
import type { MenuRow } from './menu-row.ts';
import { STYLES } from './styles.ts';
import { TABLES } from './tables.ts';
import { TEXTS } from './texts.ts';

/** The groups of the page's menu, in order. A new entry is a row in one of them. */
const GROUPS: readonly (readonly MenuRow[])[] = [
  EDITING,
  STYLES,
  ALL_PAGES,
  ARRANGING,
  [...GROUPING, ...MASKS],
  TEXTS,
  TABLES,
  LOCKING,
  EXPORTING,
];

export const rowOf = (id: string): MenuRow | undefined => GROUPS.flat().find((row) => row.id === id);

function entries(rows: readonly MenuRow[], toItem: (row: MenuRow) => PageMenuItem[]): PageMenuItem[] {
  const submenus = Map.groupBy(rows, ({ within, id }) => within ?? id);
  return [...submenus].flatMap(([label, inner]) => {
    const items = inner.flatMap(toItem);
    return inner[0]!.within && items.length ? [{ label, items }] : items;
  });
}

/** What can be done with what is chosen, or on an empty spot. `keysOf` names the keys of a command. */
export function pageMenu(get: Services, keysOf: (command: string) => string): PageMenuItem[] {
  const toItem = (row: MenuRow): PageMenuItem[] => {
    if (!row.can(get)) return [];
    const label = typeof row.label === 'string' ? row.label : row.label(get);
    const keys = keysOf(row.command ?? row.id);
    return [{ id: row.id, label, enabled: true, ...(keys && { keys }) }];
  };
  const groups = GROUPS.map((rows) => entries(rows, toItem)).filter(({ length }) => length > 0);
  return groups.flatMap((group, index) => (index ? [{ separator: true } as const, ...group] : group));
}
