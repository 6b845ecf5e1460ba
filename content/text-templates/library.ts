import type { LibraryTemplate, TemplateGroup, TemplateLibrary } from '@vantelle/host-bridge/templates';
import { readCards } from './cards.ts';
import { GROUPS } from './groups/index.ts';
import { layOutGroup } from './lay-out.ts';

/** A group with the templates whose cards have been drawn: the others aren't finished. */
async function finishedGroup(id: string): Promise<{ group: TemplateGroup; templates: LibraryTemplate[] }> {
  const { group, templates } = await layOutGroup(id);
  const cards = readCards(id);
  const finished = templates.filter((template) => Object.hasOwn(cards, template.id));
  return { group, templates: finished.map((each) => ({ ...each, added: cards[each.id]!.added })) };
}

/** Lays out all text templates that the application ships. A group that has none yet is left out. */
export async function makeLibrary(): Promise<TemplateLibrary> {
  const all = await Promise.all(GROUPS.map(finishedGroup));
  const filled = all.filter(({ templates }) => templates.length > 0);
  return {
    version: 1,
    groups: filled.map(({ group }) => group),
    templates: filled.flatMap(({ templates }) => templates),
  };
}
