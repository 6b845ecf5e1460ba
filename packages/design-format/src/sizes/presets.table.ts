/*
 * Holds the ready sizes as compact rows grouped by heading and flattens them into one list of
 * presets when the module loads. Each row takes its unit and any video flag from its group, and
 * its label is put together from the product, the numbers and the unit, as in "Invitation 5 × 7
 * in". The import is of a type alone, so it is gone at run time and makes no loading cycle with
 * the module that re-exports the list.
 */
import type { Preset } from './presets.ts';

/**
 * The id must be unique across all groups, since a lookup by id returns the first match.
 */
type Row = [id: string, product: string, width: number, height: number];

/**
 * A new `px` row outside a video group also changes how designs without stored pixels are read:
 * `presetOn` matches their canvas against these rows, so a canvas of 540 × 960 counts as the 1080
 * × 1920 story.
 */
const SIZES: Readonly<Record<string, { unit: Preset['unit']; video?: true; rows: Row[] }>> = {
  Invitations: {
    unit: 'in',
    rows: [
      ['invitation', 'Invitation', 5, 7],
      ['square-invitation', 'Square invitation', 5.25, 5.25],
      ['reply-card', 'Reply card', 3.5, 5],
      ['save-the-date', 'Save the date', 7, 5],
    ],
  },
  Cards: {
    unit: 'in',
    rows: [
      ['greeting-card', 'Greeting card', 4.25, 5.5],
      ['postcard', 'Postcard', 6, 4],
      ['a6-card', 'A6 card', 4.13, 5.83],
      ['thank-you-card', 'Thank you card', 4, 6],
      ['business-card', 'Business card', 3.5, 2],
      ['gift-tag', 'Gift tag', 2, 3.5],
      ['bookmark', 'Bookmark', 2, 5],
    ],
  },
  'Menus and programs': {
    unit: 'in',
    rows: [
      ['menu', 'Menu', 4, 9],
      ['program', 'Program', 5.5, 8.5],
      ['ticket', 'Ticket', 5, 2],
    ],
  },
  'Flyers and pages': {
    unit: 'in',
    rows: [
      ['flyer', 'Flyer', 8.5, 11],
      ['wide-page', 'Wide page', 11, 8.5],
      ['a4-flyer', 'A4 flyer', 8.27, 11.69],
      ['a5-flyer', 'A5 flyer', 5.83, 8.27],
    ],
  },
  'Signs and posters': {
    unit: 'in',
    rows: [
      ['table-sign', 'Table sign', 8, 10],
      ['small-poster', 'Small poster', 11, 14],
      ['wall-art', 'Wall art', 16, 20],
      ['welcome-sign', 'Welcome sign', 18, 24],
      ['poster', 'Poster', 24, 36],
    ],
  },
  'Stickers and labels': {
    unit: 'in',
    rows: [
      ['sticker', 'Sticker', 3, 3],
      ['small-sticker', 'Small sticker', 2, 2],
      ['label', 'Label', 4, 2],
    ],
  },
  'Social posts': {
    unit: 'px',
    rows: [
      ['square-post', 'Square post', 1080, 1080],
      ['portrait-post', 'Portrait post', 1080, 1350],
      ['story', 'Story', 1080, 1920],
      ['tall-post', 'Tall post', 1000, 1500],
      ['slide', 'Slide', 1920, 1080],
      ['listing-photo', 'Listing photo', 2000, 1600],
    ],
  },
  Videos: {
    unit: 'px',
    video: true,
    rows: [
      ['tall-video', 'Tall video', 1080, 1920],
      ['wide-video', 'Wide video', 1920, 1080],
      ['square-video', 'Square video', 1080, 1080],
    ],
  },
};

/** The sizes that a new design can start from. */
export const PRESETS: readonly Preset[] = Object.entries(SIZES).flatMap(([group, { rows, unit, video }]) =>
  rows.map(([id, product, w, h]) => ({
    id,
    label: `${product} ${w} × ${h} ${unit}`,
    group,
    w,
    h,
    unit,
    ...(video && { video }),
  })),
);
