/*
 * Turns the catalogues of frames, mosaics, letters, shapes and stickers into tiles of one common
 * form, grouped by kind, and searches them. The lists are built once, when the module loads, and
 * the search returns copies of the groups. Kind, group and theme hang together by their ids: a
 * group's id is its kind's id, a hyphen and its own name, and the filter by theme relies on that.
 */
import { bestFirst, fit, typedWords } from '@vantelle/design-format/words/best-first';
import {
  choicePath,
  FRAME_CHOICES,
  MOSAIC_CHOICES,
  mosaicOutline,
  THEME_CHOICES,
  type FrameChoice,
  type MosaicOutline,
} from '@vantelle/design-format/collage/index';
import { LETTER_FRAMES } from '@vantelle/design-format/collage/letter-frames.table';
import { withArticle } from '../../../controls/words-and-numbers/with-article.ts';
import { STUDIO_SHAPES } from '../../../shared/studio/items/shapes.table.ts';
import { STICKER_GROUPS } from '../../../shared/studio/items/stickers.table.ts';
import type { StudioGroup, StudioItem } from '../../../shared/studio/items/studio-item.ts';
import type { FrameShapeLook } from '../state/collage-types.ts';
import type { TileGroup } from './tile-groups.component.ts';

interface Drawn {
  id: string;
  name: string;
  tip: string;
  /** What it looks like, in a box of 100 × 100. */
  path: string;
  /**
   * Whether the path is filled by the even-odd rule, which leaves holes where outlines overlap.
   */
  evenOdd: boolean;
}

/** What a click puts on the page: a photo frame, a shape full of photos, or something of the studios' catalogue. */
export type ElementTile =
  | (Drawn & { adds: 'frame'; look: FrameShapeLook })
  | (Drawn & { adds: 'mosaic'; outline: MosaicOutline })
  | { adds: 'item'; id: string; name: string; item: StudioItem };

/**
 * The id is also the first part of the ids of its groups, so both have to change together.
 */
export interface ElementKind {
  id: string;
  name: string;
  groups: readonly TileGroup<ElementTile>[];
}

/**
 * The choice's own flag wins, even when it is false; only without one does a polaroid count as
 * even-odd.
 */
const drawn = (choice: FrameChoice, tip: string): Drawn => ({
  id: choice.id,
  name: choice.name,
  tip,
  path: choicePath(choice),
  evenOdd: choice.look.evenOdd ?? choice.look.shape === 'polaroid',
});

/**
 * A look without a shape becomes a rectangle, because what the choice brings is spread over that
 * default.
 */
const frame = (
  choice: FrameChoice,
  tip = `Add ${withArticle(choice.name.toLowerCase())} photo frame`,
): ElementTile => ({
  ...drawn(choice, tip),
  adds: 'frame',
  look: { shape: 'rect', ...choice.look },
});

const mosaic = (choice: FrameChoice): ElementTile => ({
  ...drawn(choice, `Fill ${withArticle(choice.name.toLowerCase())} with photos, 5 rows by 5 columns`),
  adds: 'mosaic',
  outline: mosaicOutline(choice),
});

/**
 * Makes a frame choice out of a sign and its path, so letters take the same way as other frames.
 * The tip for "7" speaks of a number, that for "A" of a letter.
 */
const letter = ([sign, path]: (typeof LETTER_FRAMES)[number]): ElementTile =>
  frame(
    { id: sign, name: sign, look: { shape: 'path', path, shapeName: sign } },
    `A photo cut to the ${/\d/.test(sign) ? 'number' : 'letter'} ${sign}`,
  );

/** The plain outlines first, then those by what they are for. */
const outlines = (
  kind: string,
  plain: readonly FrameChoice[],
  tile: (choice: FrameChoice) => ElementTile,
): TileGroup<ElementTile>[] =>
  [{ id: 'basic', name: 'Simple shapes', choices: plain }, ...THEME_CHOICES].map(({ id, name, choices }) => ({
    id: `${kind}-${id}`,
    name,
    items: choices.map((choice) => tile(choice)),
  }));

const items = (kind: string, groups: readonly StudioGroup[]): TileGroup<ElementTile>[] =>
  groups.map((group) => ({
    id: `${kind}-${group.id}`,
    name: group.name,
    items: group.items.map((item) => ({ adds: 'item', id: item.id, name: item.name, item })),
  }));

/**
 * Taken apart so that the letters can stand between the plain frames and the themed ones. This
 * needs the plain group to come first in what outlines returns.
 */
const [plainFrames, ...themedFrames] = outlines('frames', FRAME_CHOICES, frame);

/**
 * The words have no groups here, so the search below yields nothing for them. The id
 * "frames-letters" is what makes the theme "letters" find its group.
 */
export const ELEMENT_KINDS: readonly ElementKind[] = [
  { id: 'words', name: 'Photos in words', groups: [] },
  {
    id: 'frames',
    name: 'Frames',
    groups: [
      plainFrames!,
      { id: 'frames-letters', name: 'Letters and numbers', items: LETTER_FRAMES.map(letter) },
      ...themedFrames,
    ],
  },
  { id: 'mosaic', name: 'Mosaics', groups: outlines('mosaic', MOSAIC_CHOICES, mosaic) },
  { id: 'shapes', name: 'Shapes', groups: items('shapes', STUDIO_SHAPES) },
  { id: 'stickers', name: 'Stickers', groups: items('stickers', STICKER_GROUPS) },
];

/** What frames and mosaics are made for; shapes and stickers have no themes. */
export const ELEMENT_THEMES = [
  { id: '', name: 'Any' },
  ...THEME_CHOICES.map(({ id, name }) => ({ id, name })),
  { id: 'letters', name: 'Letters' },
];

/**
 * What has the typed words, and the kind and the theme, if these are given. The names of its kind and its group count for it,
 * too.
 */
export function foundElements(typed: string, kindId: string, theme: string): TileGroup<ElementTile>[] {
  const words = typedWords(typed);
  // An empty kind or theme lets everything through. With the theme "letters" only "frames-letters"
  // matches. Groups without a hit are dropped before the headings are given, so the name of the
  // kind stands over the first group that is left, even if that was the third one.
  return ELEMENT_KINDS.filter(({ id }) => !kindId || id === kindId).flatMap((kind) =>
    kind.groups
      .filter(({ id }) => !theme || id === `${kind.id}-${theme}`)
      .map((group) => ({
        ...group,
        items: bestFirst(group.items, ({ name }) =>
          fit(words, name.toLowerCase(), `${kind.name} ${group.name}`.toLowerCase()),
        ),
      }))
      .filter((group) => group.items.length > 0)
      .map((group, at) => ({ ...group, heading: at === 0 ? kind.name : undefined })),
  );
}
