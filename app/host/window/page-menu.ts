import type { MenuItem } from '@vantelle/desktop';
import { isRecord, list } from '@vantelle/design-format';

/** What the page asks to be shown in its menu; anything that is no entry is left out. */
export const readMenuItems = (value: unknown): MenuItem[] =>
  list(value).flatMap((entry): MenuItem[] => {
    if (!isRecord(entry)) return [];
    const { separator, label, id, enabled, items, keys } = entry;
    if (separator === true) return [{ separator }];
    if (typeof label !== 'string') return [];
    if (Array.isArray(items)) return [{ label, items: readMenuItems(items) }];
    if (typeof id !== 'string') return [];
    return [{ label, id, enabled: enabled === true, ...(typeof keys === 'string' && { keys }) }];
  });
