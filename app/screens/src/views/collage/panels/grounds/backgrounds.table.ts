/*
 * Holds the ready-made grounds for a page: plain colours, gradients, papers that can be tinted,
 * and patterns. Small builder functions keep the tables short and give each entry the shape its
 * type asks for. Gradients and papers are complete collage backgrounds, while plain colours are
 * bare strings and patterns are recipes, so those two still have to be wrapped by whoever uses
 * them. Gradient angles are turned by half a circle on the way, so 90 becomes 270 and 270 becomes
 * 90.
 */
import type { CollageBackground, TextureName } from '@vantelle/design-format/collage/index';
import type { BackgroundRecipe } from '@vantelle/design-format/video/index';
import type { ColourGroup } from '../../../../controls/colour/colour-groups.ts';
import { GRADIENT_PRESETS } from '../../../../controls/colour/gradient/gradient-presets.ts';

/** What can lie behind a whole page. */
export interface OfferedBackground<Background extends CollageBackground = CollageBackground> {
  id: string;
  name: string;
  background: Background;
}

/**
 * Puts the # before each group of digits: "ffe1e8 ffffff" gives "#ffe1e8" and "#ffffff". The text
 * is split at every single space, so a doubled or trailing one would add a lone "#".
 */
const colours = (listed: string): string[] => listed.split(' ').map((digits) => `#${digits}`);

/**
 * The first group has no title and is the only one marked as custom; the others are named.
 */
export const SOLIDS: readonly ColourGroup[] = [
  {
    id: 'solid',
    custom: true,
    colours: colours('ffffff f7f1e6 e6e2da 8c8c8c 3b3f4c 111111 f2ece4 e8eef0 eceae4'),
  },
  {
    id: 'soft',
    title: 'Soft',
    colours: colours('fbe4e0 fdeecf eef3d8 dcefe6 d9ebf5 e3e1f6 f6e0ee f3d9c9 d8e2dc e9dcd0'),
  },
  {
    id: 'rich',
    title: 'Rich',
    colours: colours('c1443c e07a3f e5b53c 6f8f4e 2f7f73 2f6f9f 4b4a8f 8a4a86 c4577b 7b4b2a'),
  },
  {
    id: 'dark',
    title: 'Deep',
    colours: colours('4a1f24 4d2f1b 2f3a22 173b36 152c44 22203f 3a1c3a 2b2b2b 1c2321 0d0d12'),
  },
];

/** The gradients of the whole application, in the terms of collages: 0 degrees lead to the right. */
export const GRADIENTS: readonly OfferedBackground[] = GRADIENT_PRESETS.map(
  ({ id, name, style, angle, colors }) => ({
    id,
    name,
    background: {
      kind: 'gradient',
      colors: [...colors],
      angle: (angle + 180) % 360,
      ...(style === 'radial' && { radial: true }),
    },
  }),
);

/**
 * The texture's name serves as the id, so a second paper of the same texture would need another
 * one. The narrow return type lets users of PAPERS read the texture and its colour without
 * checking the kind first.
 */
const paper = (
  texture: TextureName,
  name: string,
  color: string,
): OfferedBackground<Extract<CollageBackground, { kind: 'texture' }>> => ({
  id: texture,
  name,
  background: { kind: 'texture', texture, color },
});

/** The grounds that take any colour. */
export const PAPERS = [
  paper('paper', 'Paper', '#f3eee4'),
  paper('linen', 'Linen', '#e3dccf'),
  paper('canvas', 'Canvas', '#ece5d8'),
  paper('kraft', 'Brown paper', '#c8a77c'),
  paper('cork', 'Cork', '#c69a6b'),
  paper('grain', 'Grain', '#d6d2ca'),
  paper('concrete', 'Concrete', '#bfc1c0'),
  paper('watercolor', 'Watercolour', '#fdfaf4'),
];

export interface OfferedPattern {
  id: string;
  name: string;
  /** Its lengths are for a short side of 1080. */
  recipe: BackgroundRecipe;
}

/**
 * The tones are written without #, unlike in the builders below, because they go through
 * colours(). Repeated tones are kept on purpose: "ticking" passes three light entries and one
 * blue, and without the repeats the two would be even. The width of 60 in "candy" is an eighteenth
 * of the short side of 1080.
 */
const stripes = (id: string, name: string, tones: string, width: number, angle: number): OfferedPattern => ({
  id,
  name,
  recipe: { type: 'stripes', colors: colours(tones), width, angle },
});

/**
 * Both pairs hold two values of the same type, so a swap would go unnoticed by the compiler. The
 * dot's colour comes before the ground's, and the size before the gap: "polka" has white dots of
 * size 20 on "#e2725b", with a gap of 96.
 */
const dots = (
  id: string,
  name: string,
  [color, background]: [string, string],
  [size, gap]: [number, number],
): OfferedPattern => ({ id, name, recipe: { type: 'dots', color, background, size, gap } });

/**
 * Again the colour of the drawing comes first and the ground second: "window" is white on
 * "#9fb8ad", with a gap of 130.
 */
const grid = (id: string, name: string, color: string, background: string, gap: number): OfferedPattern => ({
  id,
  name,
  recipe: { type: 'grid', color, background, gap },
});

/**
 * For recipes whose fields differ too much for a builder of their own; the recipe is taken as it
 * stands, so its colours need their #.
 */
const drawn = (id: string, name: string, recipe: BackgroundRecipe): OfferedPattern => ({ id, name, recipe });

/**
 * The ids of the patterns differ across all groups, not just within one. A new pattern should keep
 * to that, so that an id alone is enough to tell which one is meant.
 */
export const PATTERN_GROUPS: readonly { id: string; name: string; items: readonly OfferedPattern[] }[] = [
  {
    id: 'stripes',
    name: 'Stripes',
    items: [
      stripes('candy', 'Candy', 'ffe1e8 ffffff', 60, 45),
      stripes('deck', 'Deck chair', '2f6f9f f4efe2', 90, 0),
      stripes('ticking', 'Ticking', 'f7f3ea f7f3ea f7f3ea 9db0bd', 18, 0),
      stripes('sorbet', 'Sorbet', 'fbd9c6 fdeecf dcefe6 d9ebf5', 80, 90),
      stripes('pinstripe', 'Pinstripe', '1f2a3a 1f2a3a 1f2a3a 1f2a3a 4c5a70', 12, 0),
      stripes('sage', 'Sage', 'dfe8dc cddac9', 110, 0),
    ],
  },
  {
    id: 'dots',
    name: 'Dots',
    items: [
      dots('polka', 'Polka dots', ['#ffffff', '#e2725b'], [20, 96]),
      dots('snow', 'Snow', ['#ffffff', '#b9d3e0'], [9, 60]),
      dots('freckles', 'Freckles', ['#d8b48c', '#fbf5ea'], [7, 52]),
      dots('confetti-dots', 'Blush dots', ['#f1b6b0', '#fff5f2'], [14, 80]),
      dots('night-dots', 'Night dots', ['#e5b53c', '#1f2a3a'], [6, 74]),
      dots('big-dots', 'Bubbles', ['#dcefe6', '#f4faf6'], [52, 150]),
    ],
  },
  {
    id: 'grids',
    name: 'Checks',
    items: [
      grid('sheet', 'Squared paper', '#c6d8e6', '#fbfcfa', 60),
      grid('ledger', 'Ledger', '#e3c9b8', '#fdf8f1', 90),
      grid('window', 'Windowpane', '#ffffff', '#9fb8ad', 130),
      grid('blueprint', 'Blueprint', '#6f9ac2', '#1f4e79', 90),
    ],
  },
  {
    id: 'lively',
    name: 'Lively',
    items: [
      drawn('sunrise', 'Sunrise', { type: 'rays', colors: ['#fde2a7', '#fbd07a'], count: 14 }),
      drawn('fair', 'Fairground', { type: 'rays', colors: ['#c8374a', '#f6e8d5'], count: 14 }),
      drawn('surf', 'Surf', {
        type: 'waves',
        colors: ['#8fd0e0', '#3a9bc7', '#1b6ca8'],
        background: '#eaf7fa',
        count: 5,
      }),
      drawn('dunes', 'Dunes', {
        type: 'waves',
        colors: ['#f1cf9c', '#e0a36c', '#b8704c'],
        background: '#fdf0dc',
        count: 5,
      }),
      drawn('ripples', 'Ripples', {
        type: 'rings',
        colors: ['#dfeae6', '#eef4f2'],
        background: '#ffffff',
        count: 9,
      }),
      drawn('party', 'Confetti', {
        type: 'confetti',
        colors: ['#ff5d73', '#ffd166', '#3ec6a8', '#4d7cfe'],
        background: '#fffaf2',
        count: 60,
      }),
      drawn('drift', 'Soft colours', {
        type: 'blobs',
        colors: ['#f7c59f', '#ef9a9a', '#b39ddb'],
        background: '#fff6ee',
      }),
      drawn('northern', 'Northern night', {
        type: 'blobs',
        colors: ['#1d8a74', '#3251a8', '#6d3fa0'],
        background: '#0b1026',
      }),
    ],
  },
];
