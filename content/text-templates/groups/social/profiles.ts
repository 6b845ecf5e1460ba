/*
 * Draws the small pieces of a social profile: a handle, a follow button, a hashtag, a row of
 * figures and a live sign. Each draw function turns a typed record into one Block by stacking
 * texts, and uses the shared avatar or onPlate where a disc or a filled shape is needed. The sizes
 * are fixed numbers, so longer words make a wider block and do not wrap.
 */
import { type Block, hstack, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { avatar, GREY, INK, onPlate, WHITE } from './parts.ts';

/**
 * The order matters, as the draw functions take the fonts by position: first the leading words,
 * then the lesser ones. In a hashtag the second font sets the '#'.
 */
type Fonts = [main: string, small: string];

interface Handle {
  name: string;
  at: string;
  fonts: Fonts;
  color: string;
}

/** Who somebody is, and under which name people find them. */
function drawHandle({ name, at, fonts: [face, small], color }: Handle): Block {
  const words = [text(name, face, { size: 110, color: INK }), text(at, small, { size: 62, color: GREY })];
  return hstack([avatar(200, name, face, color), vstack(words, { gap: 26, align: 'left' })], { gap: 44 });
}

export const handle = look(drawHandle, [
  [
    'Handle Pottery',
    ['handmade', 'contact'],
    { name: 'Wobbly Pots', at: '@wobblypots', fonts: ['fredoka-600', 'nunito-700'], color: '#b4552d' },
  ],
  [
    'Handle Florist',
    ['garden', 'shop'],
    { name: 'Fern & Co', at: '@fernandco', fonts: ['playfair-500', 'lato-700'], color: '#2f6b4a' },
  ],
]);

interface Follow {
  at: string;
  label: string;
  fonts: Fonts;
  color: string;
}

/** A name with the button beside it. */
function drawFollow({ at, label, fonts: [face, small], color }: Follow): Block {
  // The radius of 99 is more than a label of this size needs, and onPlate cuts it to half the
  // height, which gives fully round ends. A label 54 high makes a plate of 132 and a radius of 66.
  const button = onPlate(text(label, small, { size: 76, color: WHITE }), 110, 78, {
    fill: color,
    radius: 99,
  });
  return hstack([text(at, face, { size: 96, color: INK }), button], { gap: 48 });
}

export const follow = look(drawFollow, [
  [
    'Follow The Baker',
    ['bakery', 'social'],
    { at: '@crumbsbyida', label: 'Follow', fonts: ['baloo-800', 'nunito-700'], color: '#c8452f' },
  ],
  [
    'Follow The Cat',
    ['pets', 'funny'],
    { at: '@thecatishere', label: 'Obey', fonts: ['patrick-hand', 'patrick-hand'], color: '#5b3fc4' },
  ],
]);

interface Hashtag {
  word: string;
  fonts: Fonts;
  /**
   * Tints the '#' alone; the word itself stays in INK.
   */
  color: string;
}

/** A word by which people find pictures of the same. */
const drawHashtag = ({ word, fonts: [face, sign], color }: Hashtag): Block =>
  hstack([text('#', sign, { size: 190, color }), text(word, face, { size: 170, color: INK })], { gap: 14 });

export const hashtag = look(drawHashtag, [
  [
    'Hashtag Wedding',
    ['wedding', 'social'],
    { word: 'MiaSaysYes', fonts: ['playfair-500', 'playfair-500'], color: '#b98a3a' },
  ],
  [
    'Hashtag Monday',
    ['funny', 'coffee'],
    { word: 'notbeforenine', fonts: ['righteous', 'righteous'], color: '#0f7c86' },
  ],
]);

interface Counts {
  /**
   * Figures are strings and are set as they are written, so separators or units belong in the
   * data. The row grows by a column for each pair.
   */
  items: [figure: string, label: string][];
  fonts: Fonts;
  color: string;
}

/** The figures of a profile, side by side. */
const drawCounts = ({ items, fonts: [face, small], color }: Counts): Block =>
  hstack(
    items.map(([figure, label]) =>
      vstack([text(figure, face, { size: 130, color }), text(label, small, { size: 56, color: GREY })], {
        gap: 26,
      }),
    ),
    { gap: 96 },
  );

export const counts = look(drawCounts, [
  [
    'Counts Of A Shop',
    ['shop', 'about'],
    {
      items: [
        ['312', 'candles'],
        ['48', 'scents'],
        ['1', 'very tired dog'],
      ],
      fonts: ['league-spartan-800', 'jost-300'],
      color: '#1f3b70',
    },
  ],
  [
    'Counts Of A Run',
    ['sport', 'congratulations'],
    {
      items: [
        ['10', 'kilometres'],
        ['2', 'blisters'],
        ['0', 'regrets'],
      ],
      fonts: ['anton', 'work-sans-500'],
      color: '#d2452d',
    },
  ],
]);

interface Live {
  main: string;
  watching: string;
  fonts: Fonts;
  color: string;
}

/** That something is on right now, and who is there. */
function drawLive({ main, watching, fonts: [face, small], color }: Live): Block {
  // The tag has to be built before the pill, which borrows its height.
  const tag = onPlate(text(main, face, { size: 120, track: 80, color: WHITE }), 96, 76, {
    fill: color,
    radius: 16,
  });
  const words = text(watching, small, { size: 72, color: WHITE });
  // onPlate adds this difference back to the height of the words, so the pill ends up exactly as
  // high as the tag although its letters are smaller. With a tag of 166 and words of 52, 114 is
  // added and the pill is 166 high too.
  const pill = onPlate(words, 84, tag.height - words.height, { fill: '#26282e', radius: 16 });
  return hstack([tag, pill], { gap: 20 });
}

export const live = look(drawLive, [
  [
    'Live Baking',
    ['social', 'bakery'],
    { main: 'LIVE', watching: 'from my oven', fonts: ['archivo-black', 'inter-400'], color: '#d6312b' },
  ],
  [
    'Live Concert',
    ['music', 'new'],
    { main: 'ON AIR', watching: 'tonight at eight', fonts: ['poppins-800', 'poppins-500'], color: '#6b3fd4' },
  ],
]);
