/*
 * Turns the drafts of a group into templates that are laid out and checked. layOutGroup loads a
 * group by its id, layOutLooks mixes the drafts of its looks into one order and lays out each, and
 * the ids are compared once all are there. The first failure throws, so a group comes out whole or
 * not at all.
 */
import type { TemplateGroup } from '@vantelle/host-bridge/templates';
import { finish, finishPage } from './dsl/finish.ts';
import type { Draft, GroupOfLooks, LaidOut } from './group.ts';
import { loadGroup } from './groups/index.ts';
import { USES, withOtherWords } from './tags.table.ts';

const MOST_FONTS = 3;

/**
 * Signs other than a to z and 0 to 9 only split the name: "50% off" and "50 off!" both become
 * "50-off".
 */
const slug = (name: string): string => (name.toLowerCase().match(/[a-z0-9]+/g) ?? []).join('-');

/** The first of each list, then the second of each, and so on. */
function inTurn<Item>(lists: readonly (readonly Item[])[]): Item[] {
  const longest = Math.max(0, ...lists.map(({ length }) => length));
  // Past the end of a shorter list the slice is empty and adds nothing: [A1, A2, A3] and [B1] give
  // A1, B1, A2, A3.
  return Array.from({ length: longest }, (_, index) =>
    lists.flatMap((list) => list.slice(index, index + 1)),
  ).flat();
}

/** Lays a template out; what goes wrong is told with the template's name. */
function layOut(
  group: string,
  { name, tags, topic, fills, margin, isCollage, layOut: draw }: Draft,
): LaidOut {
  const id = `${group}-${slug(name)}`;
  try {
    if (!tags.some((tag) => Object.hasOwn(USES, tag)))
      throw new Error(`Nobody would find it: it needs one of the uses in tags.table.ts, such as "sale".`);
    const { size, elements } = fills ? finishPage(draw()) : finish(draw(), margin);
    // Elements without a font add nothing, and a font used twice counts once.
    const fonts = new Set(elements.flatMap(({ font }) => font ?? []));
    if (fonts.size > MOST_FONTS && !isCollage)
      throw new Error(`It mixes ${fonts.size} fonts; ${MOST_FONTS} are the most.`);
    return {
      id,
      name,
      group,
      thumbnail: `thumbs/${id}.webp`,
      tags: withOtherWords(tags),
      ...(topic && { topic }),
      ...(fills && { fills }),
      size,
      elements,
    };
  } catch (cause) {
    throw new Error(`${id}: ${(cause as Error).message}`, { cause });
  }
}

/**
 * The id also names the thumbnail, so two templates of one id would share a picture.
 */
function refuseTwins(templates: readonly LaidOut[]): void {
  const names = new Map<string, string>();
  for (const { id, name } of templates) {
    const twin = names.get(id);
    if (twin !== undefined) throw new Error(`"${twin}" and "${name}" would both be ${id}. Rename one.`);
    names.set(id, name);
  }
}

/** The templates of a group's looks, laid out and in the order of the panel. */
export function layOutLooks(
  group: string,
  looks: GroupOfLooks['looks'],
): { templates: LaidOut[]; layered: Set<string> } {
  const drafts = inTurn(looks);
  const templates = drafts.map((draft) => layOut(group, draft));
  refuseTwins(templates);
  // A template finds its draft by position, so both lists must keep the same order and length.
  const layered = templates.filter((_, index) => drafts[index]!.layered).map(({ id }) => id);
  return { templates, layered: new Set(layered) };
}

/** A group with its templates. */
export async function layOutGroup(
  id: string,
): Promise<{ group: TemplateGroup } & ReturnType<typeof layOutLooks>> {
  const { looks, ...group } = await loadGroup(id);
  return { group, ...layOutLooks(id, looks) };
}
