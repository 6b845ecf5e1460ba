/*
 * Shared settings for spacing, margin, corners, shadow, border and background, kept under a name
 * for each look. An entry spreads a base first and then sets what differs, so whatever it leaves
 * out comes from the base. The closing check holds each entry to CollageLook yet keeps the literal
 * values readable.
 */
import type { CollageBackground, CollageLook } from './project-types.ts';
import { solid, textured } from './styles.table.ts';

const PLAIN = { radius: 0, shadow: false, border: null, decor: null, style: 'classic' } as const;
/**
 * The keys after the spread win: with PLAIN spread last, shadow would fall back to false and
 * border to null.
 */
const PRINTS = { ...PLAIN, shadow: true, border: { color: '#ffffff', width: 12 } } as const;

/**
 * The angle comes first so that any number of colours can follow, and they keep the order given.
 */
export const blend = (angle: number, ...colors: string[]): CollageBackground => ({
  kind: 'gradient',
  colors,
  angle,
});

/** The looks that layouts share. */
export const LOOK = {
  magazine: { ...PLAIN, style: 'magazine', spacing: 10, margin: 40, background: solid('#ffffff') },
  editorial: { ...PLAIN, spacing: 16, margin: 44, background: solid('#f7f5f0') },
  scrapbook: {
    ...PRINTS,
    style: 'scrapbook',
    spacing: 26,
    margin: 40,
    background: textured('kraft', '#c8a77c'),
  },
  scrapbookPaper: {
    ...PRINTS,
    style: 'scrapbook',
    spacing: 26,
    margin: 40,
    background: textured('paper', '#f4ecdc'),
  },
  polaroid: {
    ...PLAIN,
    style: 'polaroid',
    shadow: true,
    spacing: 30,
    margin: 44,
    background: textured('linen', '#e9e2d6'),
  },
  polaroidDark: {
    ...PLAIN,
    style: 'polaroid',
    shadow: true,
    spacing: 30,
    margin: 44,
    background: textured('cork', '#b78a5a'),
  },
  modern: { ...PLAIN, radius: 28, spacing: 28, margin: 44, background: solid('#f1eee9') },
  modernDark: { ...PLAIN, radius: 28, spacing: 24, margin: 44, background: solid('#17181d') },
  minimal: { ...PLAIN, spacing: 28, margin: 110, background: solid('#ffffff') },
  minimalWarm: { ...PLAIN, spacing: 28, margin: 12, background: solid('#f2ebe1') },
  creative: { ...PLAIN, spacing: 16, margin: 40, background: solid('#ffe8dc') },
  film: {
    ...PLAIN,
    style: 'film',
    decor: 'film',
    radius: 6,
    spacing: 10,
    margin: 70,
    background: solid('#141414'),
  },
  tight: { ...PLAIN, spacing: 6, margin: 0, background: solid('#ffffff') },
  instagram: { ...PLAIN, spacing: 14, margin: 28, background: solid('#ffffff') },
} as const satisfies Record<string, CollageLook>;
