/*
 * Turns a look's palette and seed into recipes for moving backgrounds, drawings and empty photo
 * places. The colours are computed from the palette with `between`, and the seed only shifts
 * numbers or picks from a list, so the same look gives the same recipe again. Footage goes through
 * a table with one entry per type; photo places pick a scenery and hand it a function that mixes
 * the tints. Drawings take their parts from `drawStill`, which throws for an id that it doesn't
 * find.
 */
import type { BackgroundRecipe, MediaEntry } from '@vantelle/design-format/video/index';
import { between, strengthOf } from './colours.ts';
import type { Footage, Look } from './look.ts';
import { drawStill } from './pictures.ts';
import { isLively, type Palette } from './styles.table.ts';

/**
 * The type is left out because `footageRecipe` adds it from the key that it looks up, so an entry
 * can't disagree with its own name.
 */
type Recipe = (palette: Palette, seed: number) => Omit<BackgroundRecipe, 'type'>;

/**
 * A `Record` over `Footage`, so a new kind of footage doesn't compile until it has an entry here.
 */
const RECIPES: Readonly<Record<Footage, Recipe>> = {
  blobs: ({ bg, soft }, seed) => ({
    colors: [soft, soft, soft],
    background: bg,
    count: 5,
    seed: seed + 1,
    speed: 0.7,
  }),
  // The angle turns by 25 with each seed: 40 for seed 0, 65 for seed 1, 90 for seed 2.
  gradient: ({ bg, soft }, seed) => ({ colors: [bg, soft, bg], angle: 40 + 25 * seed, speed: 0.6 }),
  // Seed 3 gives an angle of 25 + 45 = 70 and a width of 90 + 36 = 126.
  stripes: ({ bg, soft }, seed) => ({
    colors: [bg, soft],
    angle: 25 + 15 * seed,
    width: 90 + 12 * seed,
    speed: 0.5,
  }),
  waves: ({ bg, soft }) => ({ colors: [soft, bg, soft], background: bg, count: 3, speed: 0.8 }),
  rays: ({ bg, soft }, seed) => ({ colors: [bg, soft], count: 10 + seed, speed: 0.6 }),
  dots: ({ bg, soft }, seed) => ({
    color: soft,
    background: bg,
    size: 6 + seed,
    gap: 52 + 6 * seed,
    speed: 0.8,
  }),
  grid: ({ bg, soft }, seed) => ({ color: soft, background: bg, gap: 80 + 8 * seed, speed: 0.7 }),
  rings: ({ bg, soft }) => ({ colors: [soft, bg], background: bg, count: 7, speed: 0.6 }),
  // Both accents are mixed only a fifth of the way out of `soft`, which keeps the pieces quiet
  // behind words.
  confetti: ({ bg, soft, accent, accent2 }, seed) => ({
    colors: [between(soft, accent, 0.2), between(soft, accent2, 0.2), soft],
    background: bg,
    count: 26,
    seed: seed + 3,
    speed: 0.8,
  }),
};

/** What moves behind a scene. */
export const footageRecipe = (type: Footage, palette: Palette, seed: number): BackgroundRecipe => ({
  type,
  ...RECIPES[type](palette, seed),
});

/** Every colour of a generated picture. */
export function coloursOf(recipe: MediaEntry['recipe']): string[] {
  // The recipe may be missing, and the kinds of recipe carry different fields, hence the empty
  // object and the `Partial`. Without a recipe the result is an empty list.
  const { colors = [], color, background } = (recipe ?? {}) as Partial<BackgroundRecipe>;
  // Duplicates stay: blobs give `soft` three times and then `bg`, while dots give `soft` and `bg`.
  return [...colors, color, background].filter((colour) => colour !== undefined);
}

/**
 * The two colours are already fixed inside the function; a scenery only says how far to go from
 * the ground (0) to the colour (1).
 */
type Tint = (share: number) => string;
type Scenery = (tint: Tint) => BackgroundRecipe;

/**
 * `map` also passes an index and the list to `at`. That does no harm while a tint reads just its
 * first argument; a second parameter on it would receive the index.
 */
const hills: Scenery = (at) => ({
  type: 'waves',
  colors: [0.4, 0.7, 1].map(at),
  background: at(0.12),
  count: 3,
  speed: 0.6,
});
const ranges: Scenery = (at) => ({
  type: 'waves',
  colors: [0.2, 0.4, 0.6, 0.8, 1].map(at),
  background: at(0.05),
  count: 5,
  speed: 0.4,
});
const sky: Scenery = (at) => ({ type: 'gradient', colors: [0.1, 0.5, 1].map(at), angle: 80, speed: 0.3 });
const ripples: Scenery = (at) => ({
  type: 'rings',
  colors: [0.2, 0.45, 0.7, 0.95, 0.7, 0.45].map(at),
  background: at(0.2),
  count: 6,
  speed: 0.3,
});
const sun: Scenery = (at) => ({ type: 'rays', colors: [0.45, 0.7].map(at), count: 9, speed: 0.5 });

/**
 * The order counts, since `slotRecipe` picks by position; moving an entry changes the pictures of
 * existing seeds.
 */
const LIVELY = [hills, ripples, ranges, sun];
const CALM = [hills, sky, ranges];

/** Halfway between yellow and purple lies mud: colours that don't mix grow out of white instead. */
function groundFor(colour: string, soft: string): string {
  // Mixes the colour half and half with each ground and compares how strong the results are.
  const [mixed, light] = [soft, '#ffffff'].map((ground) => strengthOf(between(ground, colour, 0.5)));
  // A tie goes to `soft`, the palette's own ground.
  return mixed! >= light! ? soft : '#ffffff';
}

/** Greys and near blacks make no ground for a drawing. */
const COLOURFUL = 0.3;

/** A drawing on light tints of the video's colours, which take turns. */
export function stillRecipe({ palette, seed }: Look, still: string, nth: number): BackgroundRecipe {
  const { accent, accent2, bg } = palette;
  // `bg` comes last and the list is cut to two, so it gets a turn only if at least one accent is
  // too weak.
  const turns = [accent2, accent, bg].filter((colour) => strengthOf(colour) > COLOURFUL).slice(0, 2);
  // With two colours, drawings 0, 1 and 2 get the first, the second and the first again. With none
  // left, `nth % 0` is NaN, the lookup finds nothing and the accent steps in.
  const colour = turns[nth % turns.length] ?? accent;
  // The middle share becomes the background; the lighter and the darker one go into `colors`.
  const [light, ground, floor] = [0.16, 0.38, 0.6].map((share) => between('#ffffff', colour, share));
  return { type: 'drawn', background: ground!, colors: [light!, floor!], seed, parts: drawStill(still) };
}

/** What a place for a photo shows until there is one, in tints of one colour; `nth` counts the places of a video. */
export function slotRecipe({ palette, mood, seed }: Look, nth: number): BackgroundRecipe {
  const colour = nth % 2 ? palette.accent2 : palette.accent;
  const ground = groundFor(colour, palette.soft);
  const sceneries = isLively(mood) ? LIVELY : CALM;
  // The seed sets where the round starts: seed 2 and place 1 give 3, which is `sun` among the four
  // lively ones and wraps to `hills` among the three calm ones.
  return sceneries[(seed + nth) % sceneries.length]!((share) => between(ground, colour, share));
}
