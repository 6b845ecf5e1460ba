import path from 'node:path';
import sharp from 'sharp';
import { PICTURES } from '../cards.ts';
import type { LaidOut } from '../group.ts';

/** Two cards that differ less than this look like one, 0 to 1. */
const TWINS = 0.03;
/** A group shows its variety: no font is in more of its templates than this. */
const SAME_FONT = 0.2;
/** Smaller groups aren't finished. */
const WHOLE_GROUP = 40;

const readSmall = ({ thumbnail }: LaidOut): Promise<Buffer> =>
  sharp(path.join(PICTURES, thumbnail)).resize(64).removeAlpha().raw().toBuffer();

/** How far two pictures differ on average, where either shows anything. */
function difference(one: Buffer, other: Buffer): number {
  let [sum, count] = [0, 0];
  one.forEach((value, at) => {
    if (value > 250 && other[at]! > 250) return;
    sum += Math.abs(value - other[at]!);
    count += 1;
  });
  return count ? sum / count / 255 : 0;
}

async function findTwins(templates: readonly LaidOut[]): Promise<string[]> {
  const pictures = await Promise.all(templates.map(readSmall));
  return templates.flatMap(({ id }, index) =>
    templates
      .slice(0, index)
      .filter((_, before) => difference(pictures[index]!, pictures[before]!) < TWINS)
      .map((twin) => `${id}: It looks like ${twin.id}.`),
  );
}

function findWornFonts(templates: readonly LaidOut[]): string[] {
  if (templates.length < WHOLE_GROUP) return [];
  const used = templates.flatMap(({ elements }) => [...new Set(elements.flatMap(({ font }) => font ?? []))]);
  const counts = Map.groupBy(used, (font) => font);
  const most = Math.floor(templates.length * SAME_FONT);
  return [...counts]
    .filter(([, { length }]) => length > most)
    .map(
      ([font, { length }]) =>
        `${templates[0]!.group}: ${length} templates use ${font}; ${most} are the most.`,
    );
}

/** What is wrong with the templates of a group when they stand beside each other. */
export const problemsOfGroup = async (templates: readonly LaidOut[]): Promise<string[]> => [
  ...(await findTwins(templates)),
  ...findWornFonts(templates),
];
