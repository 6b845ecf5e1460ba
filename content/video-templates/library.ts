/*
 * Turns the rows of the categories into finished templates and packs those with a card into the
 * library for the application. Each row is composed, checked and given its id, and after that the
 * whole set is searched for twins, which a single row can't reveal. Faults are thrown, not
 * collected, so one bad row stops the build. Cards come in last: they decide what is shipped and
 * supply the day on which it was added.
 */
import type { LibraryVideoTemplate, VideoTemplateLibrary } from '@vantelle/host-bridge/video';
import { readCards } from './cards.ts';
import type { Category, Row } from './category.ts';
import { problemsOf } from './check.ts';
import { compose } from './compose.ts';
import { CATEGORIES } from './content/index.ts';

/** What the application ships of a template, but for the day it came into the library. */
export type Composed = Omit<LibraryVideoTemplate, 'added'>;

/**
 * Everything but a to z and 0 to 9 separates words, accented letters and apostrophes included:
 * 'Baker’s Night' becomes 'baker-s-night'. A name with none of these characters gives an empty
 * string.
 */
export const slug = (name: string): string =>
  (
    name
      .toLowerCase()
      .replaceAll('&', 'and')
      .match(/[a-z0-9]+/g) ?? []
  ).join('-');

/**
 * 'Follow the vines' gets a full stop, while 'The top has no café.' keeps the one it has.
 */
const asSentence = (words: string): string => (/[.!?…]$/.test(words) ? words : `${words}.`);

function makeTemplate(category: Category, row: Row, index: number): Composed {
  const { id: group, kinds } = category;
  const [name, hook, , , keywords] = row;
  // Made outside the try block, so that the catch below can put it before the message.
  const id = `${group}-${slug(name)}`;
  try {
    const kind = index % kinds.length;
    // With four kinds, index 5 is kind 1 and variant 1: the second template of the second kind.
    const { project, meta } = compose(category, kind, row, Math.floor(index / kinds.length));
    const [problem] = problemsOf(project);
    if (problem) throw new Error(problem);
    // The spread of meta comes after the named fields, so a field of the same name in meta would
    // replace them. The project carries the id twice, as its own and as that of its template.
    return {
      id,
      name,
      group,
      kind: kinds[kind]!,
      description: `${kinds[kind]}: ${asSentence(hook)}`,
      tags: [slug(kinds[kind]!), meta.visualStyle, meta.animationStyle],
      keywords: [...keywords],
      thumbnail: `thumbs/${id}.webp`,
      ...meta,
      project: { ...project, id, templateId: id },
    };
  } catch (cause) {
    throw new Error(`${id}: ${(cause as Error).message}`, { cause });
  }
}

/** Stops at two templates that would be the same in something that has to tell them apart. */
function refuseRepeats(
  templates: readonly Composed[],
  trait: (template: Composed) => string,
  told: (one: string, other: string) => string,
): void {
  const met = new Map<string, string>();
  for (const template of templates) {
    // Looked up before this template is stored, or it would meet itself.
    const twin = met.get(trait(template));
    if (twin !== undefined) throw new Error(told(twin, template.name));
    met.set(trait(template), template.name);
  }
}

/** Composes the templates of categories. The first one with a fault stops it. */
export function composeAll(categories: readonly Category[] = CATEGORIES): Composed[] {
  // The index starts again at 0 in each category, so rows added to one leave the looks of the
  // others alone.
  const templates = categories.flatMap((category) =>
    category.rows.map((row, index) => makeTemplate(category, row, index)),
  );
  refuseRepeats(
    templates,
    ({ id }) => id,
    (one, other) => `"${one}" and "${other}" would have one id. Rename one.`,
  );
  // All four have to match. Two templates may share three of them, and the comparison runs across
  // categories.
  refuseRepeats(
    templates,
    ({ palette, display, animationStyle, layout }) => [palette, display, animationStyle, layout].join(),
    (one, other) => `"${one}" and "${other}" have the same colours, fonts, motion and layout.`,
  );
  return templates;
}

/** The library that the application ships. Templates without a picture aren't finished, and stay out. */
export function makeLibrary(): VideoTemplateLibrary {
  const cards = readCards();
  // Filtered after composing, so a fault in a template that has no card yet still stops the build.
  const templates = composeAll().filter(({ id }) => Object.hasOwn(cards, id));
  const groups = CATEGORIES.map(({ id, name, description, kinds }) => ({
    id,
    name,
    description,
    kinds: [...kinds],
  }));
  // A group whose templates all lack cards is dropped. The assertion on the card holds because the
  // filter above kept just the ids found there.
  return {
    version: 1,
    groups: groups.filter(({ id }) => templates.some(({ group }) => group === id)),
    templates: templates.map((template) => ({ ...template, added: cards[template.id]!.added })),
  };
}
