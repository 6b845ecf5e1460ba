import { clamp, type BackgroundRecipe, type DrawnPart } from '@vantelle/design-format/video/index';
import type { Context2D } from '../host.ts';

/** A generated picture at a moment: a recipe with all its numbers within bounds. */
export interface BackgroundMoment extends Required<Omit<BackgroundRecipe, 'type'>> {
  w: number;
  h: number;
  /** Seconds, by the recipe's speed. */
  time: number;
}

export type DrawBackground = (g: Context2D, moment: BackgroundMoment) => void;

const DEFAULTS = { angle: 45, width: 90, count: 8, size: 10, gap: 70, seed: 1, speed: 1 };

const LIMITS: Readonly<Record<keyof typeof DEFAULTS, readonly [number, number]>> = {
  angle: [-36_000, 36_000],
  width: [8, 4000],
  count: [1, 60],
  size: [1, 1000],
  gap: [12, 4000],
  seed: [0, 2 ** 32 - 1],
  speed: [0, 10],
};

const SEEN = ['#2b3a67', '#4a6fa5'];

const isColour = (colour: unknown): colour is string =>
  typeof colour === 'string' && CSS.supports('color', colour);

/** More parts or longer paths than any template's aren't drawn. */
const MOST_PARTS = 300;
const LONGEST_PATH = 10_000;

const isPart = (part: unknown): part is DrawnPart => {
  const { path, place } = (part ?? {}) as Partial<DrawnPart>;
  const isPlaced =
    place === undefined || (Array.isArray(place) && place.length === 6 && place.every(Number.isFinite));
  return typeof path === 'string' && path.length <= LONGEST_PATH && isPlaced;
};

/** What a recipe looks like at a time. Whatever it doesn't say, or says wrongly, is chosen for it. */
export function momentOf(recipe: BackgroundRecipe, w: number, h: number, seconds: number): BackgroundMoment {
  const read = (field: keyof typeof DEFAULTS): number => {
    const value = recipe[field];
    return typeof value === 'number' && Number.isFinite(value)
      ? clamp(value, ...LIMITS[field])
      : DEFAULTS[field];
  };
  const given = Array.isArray(recipe.colors) ? recipe.colors.filter(isColour).slice(0, 8) : [];
  const colors = given.length > 0 ? given : SEEN;
  const [color, background] = [recipe.color, recipe.background].map((each, at) =>
    isColour(each) ? each : colors.at(-at)!,
  );
  return {
    w,
    h,
    colors,
    color: color!,
    background: background!,
    time: seconds * read('speed'),
    angle: read('angle'),
    width: read('width'),
    count: Math.round(read('count')),
    size: read('size'),
    gap: read('gap'),
    seed: read('seed'),
    speed: read('speed'),
    parts: Array.isArray(recipe.parts) ? recipe.parts.slice(0, MOST_PARTS).filter(isPart) : [],
  };
}
