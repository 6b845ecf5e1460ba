import type { CollageItem, CollageProject, TextItem } from '@vantelle/design-format/collage/index';
import { fittedText } from '../../../shared/studio/text-fit.ts';

type Lay = (project: CollageProject) => CollageProject;

const isText = (item: CollageItem): item is TextItem => item.kind === 'text';
/** Words that came with a template, and that nobody has changed. */
const isLent = (item: CollageItem): boolean => isText(item) && item.fromTemplate === true;
const lent = (text: TextItem): TextItem => ({ ...text, fromTemplate: true });

type HeightOf = (text: TextItem) => number | null;

const bySize = (texts: readonly TextItem[]): TextItem[] => texts.toSorted((a, b) => b.size - a.size);

const overlap = (one: TextItem, other: TextItem): boolean =>
  Math.abs(one.x + one.width / 2 - other.x - other.width / 2) < (one.width + other.width) / 2 &&
  Math.abs(one.y + one.height / 2 - other.y - other.height / 2) < (one.height + other.height) / 2;

/** No words get smaller than this share of those in whose place they stand. */
const LEAST = 0.4;

/** The person's words as a template sets its own. Longer ones get smaller until they have the room that those took. */
function inPlaceOf(word: TextItem, { id, text }: TextItem, heightOf: HeightOf): TextItem {
  const room = Math.max(word.height, heightOf(word) ?? 0);
  let set: TextItem = { ...word, id, text, inTemplate: true };
  while ((heightOf(set) ?? 0) > room && set.size > word.size * LEAST) set = { ...set, size: set.size * 0.95 };
  return { ...set, ...fittedText<TextItem, object>(set, { text }, heightOf) };
}

/**
 * The collage after a template. Words that the person wrote over those of the last one take the place of its words, and so do
 * all that these would lie on: the largest come first. Other words of the person's, and locked and hidden ones, stay
 * as they are.
 */
export function withTemplate(
  project: CollageProject,
  lay: Lay,
  heightOf: HeightOf = () => null,
): CollageProject {
  const own = project.items.filter(isText).filter((text) => !isLent(text));
  const next = lay({ ...project, items: project.items.filter((item) => !isText(item)) });
  const words = next.items.filter(isText);
  const moving = own.filter(
    (text) => !text.locked && !text.hidden && (text.inTemplate || words.some((word) => overlap(word, text))),
  );
  const order = bySize(words);
  const placed = new Map(bySize(moving).map((text, place) => [order[place], text]));
  const set = words.map((word) => {
    const text = placed.get(word);
    return text ? inPlaceOf(word, text, heightOf) : lent(word);
  });
  const staying = own.filter(({ id }) => !set.some((text) => text.id === id));
  return { ...next, items: [...next.items.filter((item) => !isText(item)), ...staying, ...set] };
}
