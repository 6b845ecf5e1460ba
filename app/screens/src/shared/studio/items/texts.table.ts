/*
 * Holds the ready-made texts as plain data, each with an id, a name for the list, the words it
 * starts with and its looks. Everything is built once on loading, from the same maker. Where
 * `tall` is given it is larger than `size`, and the difference is the room for the lines: the hook
 * has a size of 84 in a height of 210, and the quote 72 in 180, enough for two lines by size
 * alone. Entries without `tall`, `at` or a colour leave these to the maker, so a change there
 * reaches them as well.
 */
import type { StudioGroup } from './studio-item.ts';
import { flat, group, text } from './makers.ts';

/**
 * The last two digits of the colour are its opacity: 66 is 102 of 255, so 40 percent black. It
 * sets off words that have no plate behind them, blurred widely and moved 4 down, so that it reads
 * as depth and not as a second copy of the letters. Four texts use this same object, so it mustn't
 * be changed in place for one of them. The 'western' text has its own, with no blur, because there
 * the hard copy is the effect.
 */
const SOFT_SHADOW = { color: '#00000066', blur: 18, x: 0, y: 4 };
/**
 * The coloured box behind the words, a new object at each call, so no two texts share one. Without
 * a radius the corners are square, as in 'block', 'inked' and 'count'. A colour of eight digits
 * lets the video show through: b3 is 179 of 255, about 70 percent, for the subtitle, e6 is about
 * 90 for the address and f2 about 95 for the name line. The words themselves keep their full
 * strength, since only the box has that opacity.
 */
const plate = (color: string, padding = 22, radius = 0) => ({ color, padding, radius });

/**
 * Stands outside the table so that other modules can take the plain box directly, without
 * searching for its id. The 'simple' group lists this very object, so both ways lead to the same
 * item, and an edit here changes both. It has to be declared above the table, which reads it while
 * loading. This is the one text that sets its own `share`; with a size of 56 in a height of 100 it
 * starts with room for a single line.
 */
export const PLAIN_TEXT = text('plain', 'Text box', 'Your text here', {
  share: 0.7,
  tall: 100,
  size: 56,
  font: 'inter-400',
});

/** Words that are set already: only what they say is left to change. */
export const TEXT_GROUPS: readonly StudioGroup[] = [
  group('simple', 'Simple', [
    text('heading', 'Heading', 'Add a heading', { size: 110, tall: 130, font: 'poppins-800' }),
    text('subheading', 'Subheading', 'Add a subheading', { size: 64, font: 'dm-sans-700' }),
    PLAIN_TEXT,
    text('subtitle', 'Subtitle', 'What is being said', {
      size: 46,
      at: 0.86,
      font: 'inter-700',
      background: plate('#000000b3', 16, 10),
    }),
    text('quiet-caption', 'Caption', 'A few quiet words', {
      size: 40,
      at: 0.9,
      font: 'dm-sans-400',
      shadow: SOFT_SHADOW,
    }),
    text('place-date', 'Place and date', 'LISBON, MAY 12', {
      size: 36,
      at: 0.1,
      font: 'jost-600',
      letterSpacing: 260,
    }),
  ]),
  group('titles', 'Titles', [
    text('grand', 'Grand', 'Slow mornings', {
      size: 132,
      tall: 160,
      font: 'abril-fatface',
      shadow: SOFT_SHADOW,
    }),
    text('poster', 'Poster', 'OPEN ALL NIGHT', { size: 150, tall: 170, font: 'anton', letterSpacing: 20 }),
    text('editorial', 'Editorial', 'The long way home', { size: 104, tall: 130, font: 'playfair-italic' }),
    text('wide', 'Wide', 'NORTHBOUND', { size: 70, font: 'jost-300', letterSpacing: 480 }),
    text('chapter', 'Chapter', 'One: the harbour', { size: 84, font: 'cormorant-500', at: 0.46 }),
    text('marquee', 'Marquee', 'SHOWTIME', {
      size: 120,
      tall: 150,
      font: 'monoton',
      color: '#ffe9a8',
      glow: { color: '#ff9f43', blur: 26 },
    }),
    text('block', 'Block', 'Made by hand', {
      size: 96,
      font: 'archivo-black',
      background: plate('#e4572e', 26),
    }),
    text('inked', 'Inked', 'Paper & ink', {
      size: 110,
      tall: 140,
      font: 'dm-serif-display',
      color: '#1e1b18',
      background: plate('#f6efe2', 28),
    }),
  ]),
  group('handwritten', 'Written by hand', [
    text('note', 'Note', 'see you on Sunday', { size: 92, font: 'caveat-700' }),
    text('signature', 'Signature', 'with love, Nora', { size: 104, tall: 140, font: 'sacramento' }),
    text('brush', 'Brush', 'Fresh today', {
      size: 110,
      tall: 140,
      font: 'kaushan-script',
      shadow: SOFT_SHADOW,
    }),
    text('marker', 'Marker', 'Do not forget!', {
      size: 80,
      font: 'permanent-marker',
      color: '#ffe45e',
      rotation: -4,
    }),
    text('chalk', 'Chalk', 'soup of the day', { size: 84, font: 'amatic-700', letterSpacing: 40 }),
    text('wedding', 'Wedding', 'Clara & Tom', { size: 132, tall: 180, font: 'great-vibes' }),
    text('retro-script', 'Diner', 'Best pie in town', {
      size: 96,
      tall: 140,
      font: 'pacifico',
      color: '#fff3df',
      stroke: { color: '#b83227', width: 10 },
    }),
  ]),
  group('social', 'For posts', [
    text('hook', 'Hook', 'Three things nobody tells you', {
      size: 84,
      tall: 210,
      at: 0.24,
      font: 'montserrat-900',
      stroke: { color: '#101010', width: 12 },
    }),
    text('step', 'Step', 'Step 1: warm the pan', {
      size: 58,
      at: 0.8,
      font: 'nunito-700',
      color: '#17212b',
      background: plate('#ffffff', 24, 60),
    }),
    text('tip', 'Tip', 'TIP: use cold butter', {
      size: 54,
      at: 0.78,
      font: 'fredoka-600',
      color: '#2b2100',
      background: plate('#ffd54a', 22, 18),
    }),
    text('question', 'Question', 'Would you try it?', {
      size: 76,
      font: 'quicksand-500',
      color: '#ffffff',
      background: plate('#5b4bdb', 28, 60),
    }),
    text('handle', 'Name tag', '@your.name', { size: 38, at: 0.93, font: 'inter-700', shadow: SOFT_SHADOW }),
    text('price', 'Price', 'from $12', {
      size: 92,
      font: 'lilita-one',
      color: '#ffffff',
      background: plate('#128a63', 26, 18),
      rotation: -4,
    }),
    text('count', 'Countdown', '3 days left', {
      size: 88,
      font: 'bebas-neue',
      letterSpacing: 40,
      color: '#ffffff',
      background: plate('#c62339', 22),
    }),
  ]),
  group('loud', 'Loud', [
    text('comic', 'Comic', 'Wham, bam!', {
      size: 120,
      tall: 150,
      font: 'bangers',
      color: '#ffe600',
      stroke: { color: '#111111', width: 14 },
      rotation: -5,
    }),
    text('bubblegum', 'Bubblegum', 'So sweet', {
      size: 112,
      tall: 140,
      font: 'luckiest-guy',
      color: '#ff8cc6',
      stroke: { color: '#ffffff', width: 14 },
    }),
    text('neon', 'Neon', 'open late', {
      size: 104,
      tall: 150,
      font: 'satisfy',
      color: '#ffe8f7',
      glow: { color: '#ff2fb3', blur: 30 },
    }),
    text('arcade', 'Arcade', 'PLAYER ONE', { size: 56, font: 'press-start-2p', color: '#6dff8b' }),
    text('stamp', 'Stamp', 'APPROVED', {
      size: 92,
      font: 'special-elite',
      color: '#c5372c',
      rotation: -8,
      stroke: { color: '#fff5ea', width: 6 },
    }),
    text('future', 'Future', 'NEXT LEVEL', {
      size: 84,
      font: 'audiowide',
      gradient: { color: '#59d8ff', angle: 90 },
    }),
    text('fire', 'Hot', 'Too hot', {
      size: 128,
      tall: 150,
      font: 'passion-one-900',
      color: '#ffd166',
      gradient: { color: '#ef3e36', angle: 90 },
    }),
    text('western', 'Western', 'Last stop saloon', {
      size: 84,
      font: 'rye',
      color: '#f7e3c0',
      shadow: { color: '#3b1f0a', blur: 0, x: 5, y: 5 },
    }),
  ]),
  group('elegant', 'Elegant', [
    text('invitation', 'Invitation', 'You are invited', { size: 92, tall: 130, font: 'italiana' }),
    text('gold', 'Gold', 'Golden hour', {
      size: 100,
      tall: 130,
      font: 'cinzel-decorative-700',
      color: '#f2d48a',
      gradient: { color: '#b5842f', angle: 90 },
    }),
    text('fashion', 'Fashion', 'AUTUMN EDIT', { size: 76, font: 'bodoni-500', letterSpacing: 180 }),
    text('thin', 'Fine', 'less, but better', { size: 72, font: 'josefin-sans-300', letterSpacing: 60 }),
    text('verse', 'Verse', 'Let the light in', { size: 84, font: 'cormorant-italic' }),
    text('perfume', 'Boutique', 'Maison Claire', { size: 88, font: 'tenor-sans', letterSpacing: 80 }),
  ]),
  group('information', 'Names and facts', [
    text('lower-third', 'Name line', 'Mara Lindgren, baker', {
      size: 46,
      at: 0.82,
      align: 'left',
      font: 'work-sans-500',
      color: '#14202b',
      background: plate('#fffffff2', 20, 6),
    }),
    text('quote', 'Quote', '“Good bread takes a day.”', { size: 72, tall: 180, font: 'lora-italic' }),
    text('fact', 'Fact', '8 out of 10', { size: 150, tall: 170, font: 'league-spartan-800' }),
    text('address', 'Address', '12 Mill Lane, open 8 to 6', {
      size: 44,
      at: 0.88,
      font: 'lato-700',
      background: plate('#1f3a33e6', 18, 8),
    }),
    text('credits', 'Credits', 'Filmed in one afternoon', { size: 36, at: 0.92, font: 'courier-prime' }),
  ]),
];

/**
 * All texts in one list, the plain box among them, since it belongs to the 'simple' group. Because
 * it is derived, adding a text to a group is enough.
 */
export const TEXT_ITEMS = flat(TEXT_GROUPS);
