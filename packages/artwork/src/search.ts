import { PATTERN_FILLS } from '@vantelle/canvas-engine/looks/pattern-presets';
import { bestFirst, fit } from '@vantelle/design-format/words/best-first';
import { foldText } from '@vantelle/design-format/words/fold-text';
import { SHAPE_GROUPS, STROKE_NAMES } from '@vantelle/design-format/shapes/built-in-shapes';
import { COMBOS } from './combos/index.ts';
import { ALL_ICONS } from './icons/index.ts';
import { LINE_ART } from './line-art.table.ts';
import { occasionsOfDrawing } from './occasions.table.ts';
import { STICKER_INDEX } from './sticker-index.ts';
import type { ArtTab } from './tabs.table.ts';

/** A piece that was found, with the key that puts it on a page. */
export interface FoundArt {
  key: string;
  name: string;
  kind: 'drawing' | 'icon (line drawing)' | 'shape';
}

type Candidate = FoundArt & { text: string };

/** The words of a search. Single letters say nothing, while one sign may be a whole word in Chinese. */
export const searchWords = (typed: string): string[] =>
  foldText(typed)
    .split(/[^\p{L}\p{M}\p{N}]+/u)
    .filter((word) => word.length > 1 || /[^a-z0-9]/.test(word));

/** A word and its singulars. */
const formsOf = (word: string): string[] => [word, ...singulars(word)];

/** The longest ending that leaves three letters goes: "frames" finds "frame", "ties" finds "tie" and not every t. */
function singulars(word: string): string[] {
  const ending = ['ies', 'es', 's'].find((end) => word.endsWith(end) && word.length >= end.length + 3);
  if (!ending) return [];
  const stem = word.slice(0, -ending.length);
  if (ending === 's') return [stem];
  return [stem, `${stem}${ending.slice(0, -1)}`, ...(ending === 'ies' ? [`${stem}y`] : [])];
}

/** The drawings, icons and shapes that fit all words, those that are called so first, and how many there are in all. */
export function searchArt(
  tabs: readonly ArtTab[],
  typed: string,
  limit = 30,
): { results: FoundArt[]; total: number } {
  const words = searchWords(typed);
  if (words.length === 0) throw new Error('Say what to look for, for example "balloons" or "gold frame".');
  const found = fitting(candidates(tabs), words);
  const shown = found.slice(0, Math.min(60, Math.max(1, limit || 30)));
  return { results: shown.map(({ key, name, kind }) => ({ key, name, kind })), total: found.length };
}

/** The keys of everything that fits the words, also of lines, tables, patterns, and texts with shapes. */
export const searchPieces = (tabs: readonly ArtTab[], typed: string): string[] =>
  fitting([...plainPieces(), ...candidates(tabs)], searchWords(typed)).map(({ key }) => key);

type Searched = Pick<Candidate, 'key' | 'name' | 'text'>;

/** Those that have all words, or their singulars, in their name or text, also within longer words; the best first. */
export const fitting = <Piece extends { name: string; text?: string }>(
  pieces: readonly Piece[],
  words: readonly string[],
): Piece[] => bestFirst(pieces, ({ name, text }) => fit(words, name, text, formsOf));

/** What else people look for when they want one of the plain shapes. */
const ALSO_CALLED: Readonly<Record<string, string>> = {
  table: 'grid planner calendar schedule timetable chart rows columns',
};

const plainPieces = (): Searched[] => [
  ...Object.entries(STROKE_NAMES).map(([id, name]) => ({
    key: `stroke:${id}`,
    name,
    text: `${name} ${ALSO_CALLED[id] ?? ''} shape`,
  })),
  ...LINE_ART.map(({ id, name, tags }) => ({ key: `line:${id}`, name, text: `${name} ${tags} line` })),
  ...COMBOS.map(({ id, name, tags }) => ({ key: `combo:${id}`, name, text: `${name} ${tags}` })),
  ...PATTERN_FILLS.map(({ id, name, group }) => ({
    key: `pattern:${id}`,
    name,
    text: `${name} ${group} pattern background`,
  })),
];

function candidates(tabs: readonly ArtTab[]): Candidate[] {
  const groupTexts = textsOfGroups(tabs);
  return [
    ...SHAPE_GROUPS.flatMap((group) =>
      group.shapes.map(({ id, name, tags = '' }): Candidate => ({
        key: id,
        name,
        kind: 'shape',
        text: `${name} ${tags} ${group.name} shape`,
      })),
    ),
    ...[...STICKER_INDEX.values()].map(({ id, name, tags }): Candidate => {
      const key = `sticker:${id}`;
      return {
        key,
        name,
        kind: 'drawing',
        text: `${name} ${tags} ${occasionsOfDrawing(id)} ${groupTexts.get(key) ?? ''}`,
      };
    }),
    ...ALL_ICONS.map(({ id, name, tags }): Candidate => ({
      key: `icon:${id}`,
      name,
      kind: 'icon (line drawing)',
      text: `${name} ${tags} icon`,
    })),
  ];
}

/** What the first group that lists a key says about it. */
function textsOfGroups(tabs: readonly ArtTab[]): Map<string, string> {
  const texts = new Map<string, string>();
  for (const { name, tags, keys } of tabs.flatMap(({ groups }) => groups))
    for (const key of keys) if (!texts.has(key)) texts.set(key, `${name} ${tags}`);
  return texts;
}
