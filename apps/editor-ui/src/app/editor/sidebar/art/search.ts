import { SHAPE_GROUPS } from './built-in-shapes/index.ts';
import { ALL_ICONS } from './icons/index.ts';
import { STICKER_INDEX } from './sticker-index.ts';
import { matches, searchWords } from './matches.ts';
import type { ArtTab } from './tabs.table.ts';

/** A piece that was found, with the key that puts it on a page. */
export interface FoundArt {
  key: string;
  name: string;
  kind: 'drawing' | 'icon (line drawing)' | 'shape';
}

type Candidate = FoundArt & { text: string };

/** The drawings, icons and shapes that fit all words, those that are called so first, and how many there are in all. */
export function searchArt(
  tabs: readonly ArtTab[],
  typed: string,
  limit = 30,
): { results: FoundArt[]; total: number } {
  const words = searchWords(typed);
  if (words.length === 0) throw new Error('Say what to look for, for example "balloons" or "gold frame".');
  const { named = [], about = [] } = Object.groupBy(
    candidates(tabs).filter(({ text }) => matches(words, text)),
    ({ name }) => (matches(words, name) ? 'named' : 'about'),
  );
  const found = [...named, ...about];
  const shown = found.slice(0, Math.min(60, Math.max(1, limit || 30)));
  return { results: shown.map(({ key, name, kind }) => ({ key, name, kind })), total: found.length };
}

function candidates(tabs: readonly ArtTab[]): Candidate[] {
  const groupTexts = textsOfGroups(tabs);
  return [
    ...[...STICKER_INDEX.values()].map(({ id, name, tags }): Candidate => {
      const key = `sticker:${id}`;
      return { key, name, kind: 'drawing', text: `${name} ${tags} ${groupTexts.get(key) ?? ''}` };
    }),
    ...ALL_ICONS.map(({ id, name, tags }): Candidate => ({
      key: `icon:${id}`,
      name,
      kind: 'icon (line drawing)',
      text: `${name} ${tags} icon`,
    })),
    ...SHAPE_GROUPS.flatMap((group) =>
      group.shapes.map(({ id, name, tags = '' }): Candidate => ({
        key: id,
        name,
        kind: 'shape',
        text: `${name} ${tags} ${group.name} shape`,
      })),
    ),
  ];
}

/** What the first group that lists a key says about it. */
function textsOfGroups(tabs: readonly ArtTab[]): Map<string, string> {
  const texts = new Map<string, string>();
  for (const { name, tags, keys } of tabs.flatMap(({ groups }) => groups))
    for (const key of keys) if (!texts.has(key)) texts.set(key, `${name} ${tags}`);
  return texts;
}
