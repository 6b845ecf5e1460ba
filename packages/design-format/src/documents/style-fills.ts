import { isRecord, list, type UnknownRecord } from '../records.ts';
import type { DesignDocument } from '../types.ts';

/** What the repair of one text's character styles did. */
export interface StyleFillEntry {
  /** Counted from 1. */
  page: number;
  type: string;
  /** Fills taken out. */
  removed: number;
  /** Style slots that were lists and are empty now. */
  arrays: number;
  /** Whether a fill held what a page's script had left on its picture. */
  zoneJs: boolean;
}

/** Takes fills that no text can have out of the character styles, in the document itself. */
export function repairCorruptStyleFills(doc: DesignDocument): StyleFillEntry[] {
  const seen = new Set<unknown>();
  return doc.pages.flatMap((page: unknown, index) =>
    isRecord(page) ? list(page.elements).flatMap((element) => repairElement(element, index + 1, seen)) : [],
  );
}

function repairElement(element: unknown, page: number, seen: Set<unknown>): StyleFillEntry[] {
  if (!isRecord(element) || seen.has(element)) return [];
  seen.add(element);
  const arrays = emptyListSlots(element.styles);
  const { removed, zoneJs } = removeCorruptFills(element.styles, seen);
  const type = String(element.type || 'unknown');
  const own = removed > 0 || arrays > 0 ? [{ page, type, removed, arrays, zoneJs }] : [];
  return [...own, ...list(element.objects).flatMap((child) => repairElement(child, page, seen))];
}

const isContainer = (value: unknown): value is UnknownRecord | unknown[] =>
  isRecord(value) || Array.isArray(value);

function emptyListSlots(styles: unknown): number {
  if (!isContainer(styles)) return 0;
  let emptied = 0;
  for (const line of Object.values(styles).filter(isContainer) as UnknownRecord[]) {
    for (const [slot, style] of Object.entries(line)) {
      if (!Array.isArray(style)) continue;
      line[slot] = {};
      emptied++;
    }
  }
  return emptied;
}

function removeCorruptFills(styles: unknown, seen: Set<unknown>): Pick<StyleFillEntry, 'removed' | 'zoneJs'> {
  if (!isContainer(styles) || seen.has(styles)) return { removed: 0, zoneJs: false };
  seen.add(styles);
  if (isRecord(styles) && isCorruptFill(styles.fill)) {
    const zoneJs = isRecord(styles.fill) && hasScriptLeftovers(styles.fill.source);
    delete styles.fill;
    return { removed: 1, zoneJs };
  }
  const inside = Object.values(styles).map((value) => removeCorruptFills(value, seen));
  return {
    removed: inside.reduce((sum, { removed }) => sum + removed, 0),
    zoneJs: inside.some(({ zoneJs }) => zoneJs),
  };
}

const isCorruptFill = (fill: unknown): boolean =>
  fill !== undefined && fill !== null && typeof fill !== 'string';

const hasScriptLeftovers = (source: unknown): boolean =>
  isRecord(source) && Object.keys(source).some((key) => key.startsWith('__zone_symbol__'));
