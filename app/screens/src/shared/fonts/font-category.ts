import { FONT_CATEGORIES, GUESSES, type FontCategory } from './font-categories.table.ts';

const BY_FAMILY = FONT_CATEGORIES.flatMap(({ key, families }) =>
  families.map((family): [string, FontCategory] => [family, key]),
);

/** The kind of a font by its name: that of the longest family that the name begins with, else what the name says. */
export function categoryOf(name: string): FontCategory | null {
  const [known] = BY_FAMILY.filter(([family]) => name === family || name.startsWith(`${family} `)).toSorted(
    ([one], [other]) => other.length - one.length,
  );
  return known?.[1] ?? GUESSES.find(([pattern]) => pattern.test(name))?.[1] ?? null;
}
