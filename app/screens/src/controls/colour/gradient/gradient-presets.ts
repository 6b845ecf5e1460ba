/*
 * Holds the ready-made gradients and the ways to look them up. Presets store bare colours without
 * positions; presetStops spreads them into stops when one is shown or applied. In the other
 * direction, presetOf finds which preset a gradient came from by comparing style and colours, so
 * nothing has to be remembered in the gradient itself. gradientsIn narrows the list to a category
 * and keeps its order.
 */
import type { Gradient, Stop } from '../colour.ts';

export const GRADIENT_CATEGORIES = [
  'All',
  'Linear',
  'Radial',
  'Multi-colour',
  'Soft',
  'Vibrant',
  'Dark',
  'Pastel',
] as const;
/**
 * Derived from the list, so a new category is added there alone.
 */
export type GradientCategory = (typeof GRADIENT_CATEGORIES)[number];

/** A ready-made gradient; `angle` counts as the canvas engine does. */
export interface GradientPreset {
  /**
   * Has to be unique: the panel looks presets up by it and takes the first match.
   */
  id: string;
  name: string;
  /**
   * All and Linear are left out because gradientsIn works them out; a preset cannot be filed under
   * them.
   */
  group: Exclude<GradientCategory, 'All' | 'Linear'>;
  style: 'linear' | 'radial';
  /**
   * For a radial preset this is the spread, not a direction.
   */
  angle: number;
  /**
   * At least two, since presetStops divides by the count less one. Write them as lower-case
   * #rrggbb: presetOf lowers the gradient's colours but not these, so a capital here would never
   * match.
   */
  colors: readonly string[];
}

const linear = (
  id: string,
  name: string,
  group: GradientPreset['group'],
  angle: number,
  ...colors: string[]
): GradientPreset => ({ id, name, group, style: 'linear', angle, colors });

/**
 * Sets group and style together, which keeps the Radial category equal to all radial presets.
 */
const radial = (id: string, name: string, ...colors: string[]): GradientPreset => ({
  id,
  name,
  group: 'Radial',
  style: 'radial',
  angle: 90,
  colors,
});

/** In the order in which they are offered. */
export const GRADIENT_PRESETS: readonly GradientPreset[] = [
  linear('peach', 'Peach', 'Soft', 135, '#ffecd2', '#fcb69f'),
  linear('mint', 'Mint', 'Soft', 135, '#d4fc79', '#96e6a1'),
  linear('lavender', 'Lavender', 'Soft', 135, '#e0c3fc', '#8ec5fc'),
  linear('sunset', 'Sunset', 'Vibrant', 135, '#f83600', '#f9d423'),
  linear('ocean', 'Ocean', 'Vibrant', 135, '#2193b0', '#6dd5ed'),
  linear('berry', 'Berry', 'Vibrant', 135, '#ff0844', '#ffb199'),
  linear('rainbow', 'Rainbow', 'Multi-colour', 90, '#ff5f6d', '#ffc371', '#47e891', '#3fa7ff', '#b06bff'),
  linear('aurora', 'Aurora', 'Multi-colour', 135, '#00c9ff', '#92fe9d', '#f9f871'),
  linear('night', 'Night', 'Dark', 135, '#0f2027', '#203a43', '#2c5364'),
  linear('ember', 'Ember', 'Dark', 135, '#200122', '#6f0000'),
  linear('cotton', 'Cotton candy', 'Pastel', 135, '#fbc2eb', '#a6c1ee'),
  linear('sky', 'Sky', 'Pastel', 180, '#e0f7fa', '#a1c4fd'),
  radial('glow', 'Glow', '#fff6b7', '#f6416c'),
  radial('spot', 'Spotlight', '#ffffff', '#4facfe'),
  linear('blush', 'Blush', 'Soft', 180, '#fdfbfb', '#ebedee'),
  linear('sand', 'Sand', 'Soft', 135, '#fdfcfb', '#e2d1c3'),
  linear('rose-water', 'Rose water', 'Soft', 120, '#ffdde1', '#ee9ca7'),
  linear('sage', 'Sage', 'Soft', 135, '#e3f0e8', '#a8c8b0'),
  linear('citrus', 'Citrus', 'Vibrant', 135, '#f7971e', '#ffd200'),
  linear('electric', 'Electric', 'Vibrant', 135, '#4776e6', '#8e54e9'),
  linear('lime', 'Lime', 'Vibrant', 135, '#56ab2f', '#a8e063'),
  linear('flamingo', 'Flamingo', 'Vibrant', 135, '#f953c6', '#b91d73'),
  linear('tropical', 'Tropical', 'Multi-colour', 135, '#f6d365', '#fda085', '#f093fb'),
  linear('unicorn', 'Unicorn', 'Multi-colour', 90, '#a1c4fd', '#c2e9fb', '#fbc2eb', '#fdcbf1'),
  linear('fire', 'Fire', 'Multi-colour', 180, '#ffe259', '#ff7e5f', '#d4145a'),
  linear('lagoon', 'Lagoon', 'Multi-colour', 135, '#43cea2', '#185a9d', '#2c3e50'),
  linear('midnight', 'Midnight', 'Dark', 180, '#232526', '#414345'),
  linear('royal', 'Royal', 'Dark', 135, '#141e30', '#243b55'),
  linear('forest', 'Forest', 'Dark', 135, '#0b3d2e', '#2e6b4f'),
  linear('wine', 'Wine', 'Dark', 135, '#3a1c32', '#80224a'),
  linear('baby-blue', 'Baby blue', 'Pastel', 135, '#e0eafc', '#cfdef3'),
  linear('lemonade', 'Lemonade', 'Pastel', 135, '#fffde4', '#ffe9a8'),
  linear('lilac', 'Lilac', 'Pastel', 135, '#f3e7e9', '#e3eeff'),
  linear('apricot', 'Apricot', 'Pastel', 135, '#fff1eb', '#ace0f9'),
  radial('sun', 'Sun', '#fff9c4', '#ffb300'),
  radial('deep-sea', 'Deep sea', '#4facfe', '#0b1d51'),
  radial('rose-glow', 'Rose glow', '#ffe4ec', '#e75480'),
  radial('vignette', 'Vignette', '#ffffff', '#c9c9c9', '#3a3a3a'),
];

export const gradientsIn = (category: GradientCategory): readonly GradientPreset[] => {
  if (category === 'All') return GRADIENT_PRESETS;
  // Goes by style, so a linear preset turns up here and again under its own group, such as Soft or
  // Dark.
  if (category === 'Linear') return GRADIENT_PRESETS.filter(({ style }) => style === 'linear');
  return GRADIENT_PRESETS.filter(({ group }) => group === category);
};

/** The preset's colours, evenly spaced. */
export const presetStops = ({ colors }: GradientPreset): Stop[] =>
  colors.map((color, index) => ({ pos: Math.round((index / (colors.length - 1)) * 100), color, opacity: 1 }));

/** The first preset with this gradient's style and colours. Moved stops and another angle leave it in use. */
export const presetOf = (gradient: Gradient | null): GradientPreset | undefined => {
  // A gradient that is switched off counts as no preset, even if its colours match.
  if (!gradient?.on) return undefined;
  // Joined in stop order, so the same colours reversed, or one stop more, no longer match. Opacity
  // is not compared.
  const colors = gradient.stops.map(({ color }) => color.toLowerCase()).join();
  // A gradient of style "linear_3_colors" finds nothing here, as presets are only linear or
  // radial.
  return GRADIENT_PRESETS.find(({ style, colors: own }) => style === gradient.style && own.join() === colors);
};
