import type { GroupOfLooks } from '../group.ts';

/** The groups in the order of the panel. Each is a folder here, whose `index.ts` has the group as its default. */
export const GROUPS = [
  'cards',
  'elegant',
  'handwritten',
  'tutorial',
  'badge',
  'signs',
  'vintage',
  'decorated',
  'stickers',
  'bold',
  'retro',
  'paper',
  'textbadge',
  'phrases',
  'titles',
  'minimalist',
  'paragraphs',
  'list',
  'speech',
  'gradient',
  'social',
  'bios',
  'stats',
  'buttons',
] as const;

/** Each group is loaded by itself, so that one can be worked on while another is broken. */
export async function loadGroup(id: string): Promise<GroupOfLooks> {
  if (!GROUPS.some((known) => known === id))
    throw new Error(`There is no group "${id}". The groups are ${GROUPS.join(', ')}.`);
  return (await import(`./${id}/index.ts`)).default;
}
