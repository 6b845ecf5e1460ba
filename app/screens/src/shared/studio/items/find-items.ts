import { bestFirst, fit, typedWords } from '@vantelle/design-format/words/best-first';
import type { StudioGroup } from './studio-item.ts';

/** The groups with only those items that have the typed words, the best first. A group's own name counts for all in it. */
export function findItems(groups: readonly StudioGroup[], typed: string): readonly StudioGroup[] {
  const words = typedWords(typed);
  if (!words.length) return groups;
  return groups
    .map((group) => ({
      ...group,
      items: bestFirst(group.items, ({ name }) => fit(words, name.toLowerCase(), group.name.toLowerCase())),
    }))
    .filter(({ items }) => items.length > 0);
}
