import type { GroupOfLooks } from '../group.ts';

/** The groups in the order of the panel. Each is a folder here, whose `index.ts` has the group as its default. */
export const GROUPS = [
  'cards',
  'tutorial',
  'vintage',
  'paragraphs',
  'titles',
  'list',
  'minimalist',
  'bold',
  'retro',
  'elegant',
  'handwritten',
  'badge',
  'paper',
  'decorated',
  'gradient',
  'textbadge',
  'buttons',
  'signs',
  'speech',
  'stickers',
  'social',
  'bios',
  'phrases',
  'stats',
] as const;

/** Each group is loaded by itself, so that one can be worked on while another is broken. */
export async function loadGroup(id: string): Promise<GroupOfLooks> {
  if (!GROUPS.some((known) => known === id))
    throw new Error(`There is no group "${id}". The groups are ${GROUPS.join(', ')}.`);
  return (await import(`./${id}/index.ts`)).default;
}
