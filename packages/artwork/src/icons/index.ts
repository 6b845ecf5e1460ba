import type { IconEntry } from '../entries.ts';
import { ICON_ROWS } from './icon-rows.ts';
import { occasionsOfIcon } from '../occasions.table.ts';

/** The line icons by topic, in the order in which they are shown. */
export const ICON_GROUPS: readonly { name: string; icons: readonly IconEntry[] }[] = ICON_ROWS.split('# ')
  .slice(1)
  .map((topic) => {
    const [name, ...rows] = topic.trim().split('\n') as [string, ...string[]];
    return { name, icons: rows.map(iconOf) };
  });

function iconOf(row: string): IconEntry {
  const [id, name, tags, d] = row.split('|') as [string, string, string, string];
  return { id, name, tags: `${tags} ${occasionsOfIcon(id)}`.trim(), d };
}

/** Every line icon. */
export const ALL_ICONS: readonly IconEntry[] = ICON_GROUPS.flatMap(({ icons }) => icons);
