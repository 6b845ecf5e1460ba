import { isBoldWeight } from '@vantelle/design-format/fonts/bold-weight';

/** The weights that the names of fonts end with. */
const WEIGHTS: Readonly<Record<string, number>> = {
  thin: 100,
  extralight: 200,
  light: 300,
  regular: 400,
  normal: 400,
  book: 400,
  roman: 400,
  medium: 500,
  semibold: 600,
  demibold: 600,
  demi: 600,
  bold: 700,
  extrabold: 800,
  black: 900,
  heavy: 900,
};

const REGULAR = 400;

/** A weight as people write it: "bold", "Semi-Bold", 600 or "600"; undefined for anything else. */
export function readWeight(value: unknown): number | undefined {
  const written = String(value).toLowerCase().replace(/[\s-]/g, '');
  if (/^[1-9]00$/.test(written)) return Number(written);
  return Object.hasOwn(WEIGHTS, written) ? WEIGHTS[written] : undefined;
}

/** What a font's full name says of it. */
interface Face {
  family: string;
  weight: number;
  italic: boolean;
}

export function readFace(name: string): Face {
  const words = name.toLowerCase().trim().split(/\s+/);
  const face: Face = { family: '', weight: REGULAR, italic: false };
  for (let last = words.at(-1)!; words.length > 1; last = words.at(-1)!) {
    if (last === 'italic' || last === 'oblique') face.italic = true;
    else if (!Object.hasOwn(WEIGHTS, last)) break;
    // Some families end with a word for the regular weight, and have a "Roman Bold".
    else if (WEIGHTS[last] !== REGULAR) face.weight = WEIGHTS[last]!;
    words.pop();
  }
  return { ...face, family: words.join(' ') };
}

/** A font of the library: its name, its managed id and its file's package path. */
export interface RecipeFont {
  name: string;
  family: string;
  ref?: string;
}

/** The font that a text gets, and what of the wanted look the browser has to add. */
export interface ChosenFont extends RecipeFont {
  bold: boolean;
  slanted: boolean;
}

/** The look that a text asks for beside its font's name. */
export interface FontLook {
  weight?: number;
  italic?: boolean;
}

export type FontLookup = (name: string, look?: FontLook) => ChosenFont | undefined;

const ITALIC_COUNTS = 1000;

/** Finds the font of a family that comes nearest to a look: every weight is a font of its own in the library. */
export function fontLookup(fonts: readonly RecipeFont[]): FontLookup {
  const faces = fonts.map((font) => ({ font, ...readFace(font.name) }));
  const families = Map.groupBy(faces, ({ family }) => family);
  return (name, look = {}) => {
    const named = readFace(name);
    const weight = look.weight ?? named.weight;
    const italic = look.italic ?? named.italic;
    const distance = (face: Face): number =>
      Math.abs(face.weight - weight - 1) + (face.italic === italic ? 0 : ITALIC_COUNTS);
    const [best] = (families.get(named.family) ?? []).toSorted(
      (one, other) => distance(one) - distance(other),
    );
    if (!best) return undefined;
    return {
      ...best.font,
      bold: isBoldWeight(weight) && !isBoldWeight(best.weight),
      slanted: italic && !best.italic,
    };
  };
}
