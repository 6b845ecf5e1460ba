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

/** A template's card and where its picture lies. */
export interface Pictured {
  id: string;
  file: string;
}

const readSmall = ({ file }: Pictured): Promise<Buffer> =>
  sharp(file).resize(64, 64, { fit: 'fill' }).removeAlpha().raw().toBuffer();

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

/** The cards that look like one before them. */
export async function findTwins(cards: readonly Pictured[]): Promise<string[]> {
  const pictures = await Promise.all(cards.map(readSmall));
  return cards.flatMap(({ id }, index) =>
    cards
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
  ...(await findTwins(templates.map(({ id, thumbnail }) => ({ id, file: path.join(PICTURES, thumbnail) })))),
  ...findWornFonts(templates),
];
