/*
 * Lists collage designs for friendship, thanks, couples and remembrance, each one a flat record
 * that borrows its frames from a layout by id. Colours, fonts, sizes and wording stand in the row,
 * while the shared helpers supply centring, weight and the usual text places. A headline goes to
 * the top unless its row passes `at`, and then the band has to leave room in the new spot. The ids
 * of layouts and fonts are plain strings, so a misspelt one still compiles.
 */
import { blend } from '../layout-looks.table.ts';
import { solid, textured } from '../styles.table.ts';
import { ABOVE, BELOW, BETWEEN, FOOT, line, on, words, type TemplateRow } from './parts.ts';

/**
 * The year row puts its photos first: ABOVE covers 0 to 0.79, so the headline must pass FOOT,
 * which covers 0.8 to 0.92, and the line starts at 0.92. Without `at` the headline would land at
 * 0.035, inside the photos' band. Spacing 10 in that row replaces the 14 that `on` sets, because
 * the extras are spread last. The cinema row's empty look sets nothing, not even a background, so
 * the only colour it gives is the headline's.
 */
export const FRIENDS: readonly TemplateRow[] = [
  {
    ...{ id: 'tp-friends', name: 'Best friends', tags: 'friends besties forever' },
    ...{ base: 'po-four', band: { y: 0.14, h: 0.85 } },
    look: { background: blend(135, '#a0c4ff', '#ffc6ff') },
    texts: [words('Best friends', 'permanent-marker', 104, '#3c2a70')],
  },
  {
    ...{ id: 'tp-squad', name: 'The squad', tags: 'friends team group girls' },
    ...{ base: 'pg-two-big', band: BELOW },
    look: on(solid('#e9ff5c')),
    texts: [words('THE SQUAD', 'anton', 132, '#111111', { letterSpacing: 20 })],
  },
  {
    ...{ id: 'tp-festival', name: 'Festival weekend', tags: 'festival music concert summer' },
    ...{ base: 'mo-pills', band: BETWEEN },
    look: { background: blend(135, '#ff9a3c', '#c2185b') },
    texts: [
      words('FESTIVAL WEEKEND', 'bungee', 78, '#ffffff'),
      line('MUD, MUSIC AND NO SLEEP', 'montserrat-600', '#ffffff'),
    ],
  },
  {
    ...{ id: 'tp-cinema', name: 'Good times', tags: 'film cinema retro memories' },
    ...{ base: 'cr-film', band: { y: 0.17, h: 0.83 } },
    look: {},
    texts: [words('GOOD TIMES', 'monoton', 92, '#ffd166', { at: [0.06, 0.075, 0.88, 0.11] })],
  },
  {
    ...{ id: 'tp-year', name: 'Our year in pictures', tags: 'year review memories many' },
    ...{ base: 'pg-ten', band: ABOVE },
    look: on(solid('#ffffff'), { spacing: 10, margin: 40 }),
    texts: [
      words('Our year', 'montserrat-900', 100, '#15171c', { at: FOOT }),
      line('IN TEN PICTURES', 'montserrat-600', '#7a7d87', 0.92),
    ],
  },
  {
    ...{ id: 'tp-thanks', name: 'Thank you', tags: 'thank you thanks card' },
    ...{ base: 'grid-4', band: BETWEEN },
    look: on(solid('#f3ebe2'), { margin: 90 }),
    texts: [words('Thank you', 'parisienne', 128, '#8a5a44'), line('FOR BEING THERE', 'jost-600', '#8a5a44')],
  },
  {
    ...{ id: 'tp-postcard', name: 'Wish you were here', tags: 'postcard travel friends miss' },
    ...{ base: 'sb-three', band: { y: 0.15, h: 0.84 } },
    look: { background: textured('linen', '#d9e4e1') },
    texts: [words('Wish you were here', 'caveat-700', 112, '#27504b')],
  },
  {
    ...{ id: 'tp-you-and-me', name: 'You and me', tags: 'love couple valentine hearts' },
    ...{ base: 'cr-hearts', band: { y: 0.13, h: 0.86 } },
    look: { background: solid('#c9184a') },
    texts: [words('You & me', 'playfair-italic', 124, '#ffe5ec')],
  },
  {
    ...{ id: 'tp-memory', name: 'In loving memory', tags: 'memory funeral remember quiet' },
    ...{ base: 'mi-single', band: { y: 0.08, h: 0.76 } },
    look: { background: solid('#eceae5') },
    texts: [
      words('Forever in our hearts', 'cormorant-italic', 84, '#4b4843', { at: [0.06, 0.805, 0.88, 0.09] }),
      line('ALWAYS LOVED', 'cinzel-500', '#4b4843', 0.905),
    ],
  },
  {
    ...{ id: 'tp-team', name: 'Dream team', tags: 'team work sport colleagues' },
    ...{ base: 'mo-hex', band: { y: 0.12, h: 0.88 } },
    look: { background: blend(150, '#0f4c75', '#1b262c') },
    texts: [words('Dream team', 'poppins-800', 112, '#7fe7dc')],
  },
];
