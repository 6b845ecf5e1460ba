/*
 * Holds ready-made collage pages for parties, weddings and other milestones as plain data, built
 * once when the module loads. Each row names a layout by id, gives the photos a vertical band, and
 * adds a look and one or two texts. The look is either a bare object or the result of `on`, which
 * lays the given background and extras over the editorial look with a spacing of 14. Band and text
 * places must be chosen together, because nothing here works one out from the other.
 */
import { blend } from '../layout-looks.table.ts';
import { solid } from '../styles.table.ts';
import { BELOW, BETWEEN, line, on, white, words, type TemplateRow } from './parts.ts';

/**
 * Rows with BETWEEN carry a headline and a `line`: the headline box ends at 0.035 + 0.13 = 0.165,
 * where the band begins, and the band ends at 0.88, ahead of the small line at 0.905. Rows with
 * BELOW have a headline only, as that band runs on to 1. The anniversary row sets its own numbers
 * and moves its line up to 0.89. `border: null` is not the same as leaving border out: in a
 * spread, null replaces an earlier border, while a missing key keeps it.
 */
export const CELEBRATIONS: readonly TemplateRow[] = [
  {
    ...{ id: 'tp-birthday', name: 'Birthday party', tags: 'birthday party cake fun' },
    ...{ base: 'mo-rounded-6', band: BETWEEN },
    look: { background: blend(135, '#ffb347', '#ff6f91') },
    texts: [
      words('Happy Birthday!', 'pacifico', 104, '#ffffff'),
      line('HERE’S TO ANOTHER YEAR', 'montserrat-600', '#ffffff'),
    ],
  },
  {
    ...{ id: 'tp-wedding', name: 'Wedding day', tags: 'wedding love couple bride groom' },
    ...{ base: 'ed-wide-middle', band: BETWEEN },
    look: on(solid('#f7f3ec')),
    texts: [
      words('Emma & Noah', 'great-vibes', 128, '#7a6448'),
      line('THE FOURTEENTH OF JUNE', 'cinzel-500', '#7a6448'),
    ],
  },
  {
    ...{ id: 'tp-engaged', name: 'She said yes', tags: 'engagement love ring couple' },
    ...{ base: 'sb-heart', band: { y: 0.12, h: 0.86 } },
    look: { background: blend(160, '#fde7e9', '#f9c9cf'), border: null },
    texts: [words('She said yes!', 'sacramento', 140, '#a62c4b')],
  },
  {
    ...{ id: 'tp-anniversary', name: 'Anniversary', tags: 'anniversary love years couple' },
    ...{ base: 'mo-arch-pair', band: { y: 0.12, h: 0.8 } },
    look: { background: solid('#20312a') },
    texts: [
      words('Ten years of us', 'playfair-italic', 96, '#ecd9a8'),
      line('AND STILL COUNTING', 'jost-300', '#ecd9a8', 0.89),
    ],
  },
  {
    ...{ id: 'tp-baby', name: 'New baby', tags: 'baby birth shower newborn' },
    ...{ base: 'sb-cloud', band: { y: 0.13, h: 0.86 } },
    look: { background: blend(180, '#dcecf8', '#f8e7ee'), border: null },
    texts: [words('Hello, little one', 'baloo-800', 92, '#5f86ad')],
  },
  {
    ...{ id: 'tp-graduation', name: 'Graduation', tags: 'graduation school university class' },
    ...{ base: 'pg-left-3', band: BELOW },
    look: on(solid('#14213d')),
    texts: [words('WE DID IT!', 'league-spartan-800', 124, '#fca311')],
  },
  {
    ...{ id: 'tp-new-year', name: 'New Year’s Eve', tags: 'new year party midnight' },
    ...{ base: 'mo-bubbles', band: BETWEEN },
    look: { background: blend(160, '#0d1130', '#3a2a63'), border: { color: '#f2c66b', width: 8 } },
    texts: [
      words('Cheers to us', 'abril-fatface', 106, '#f2c66b'),
      line('HAPPY NEW YEAR', 'montserrat-600', '#f2c66b'),
    ],
  },
  {
    ...{ id: 'tp-party', name: 'Party night', tags: 'party disco dance club' },
    ...{ base: 'ig-portrait-5', band: BELOW },
    look: on(blend(120, '#2b0f54', '#d4145a')),
    texts: [words('PARTY NIGHT', 'righteous', 108, '#ffe14d', { letterSpacing: 40 })],
  },
  {
    ...{ id: 'tp-farewell', name: 'The next chapter', tags: 'retirement farewell work colleagues' },
    ...{ base: 'ed-column-lead', band: BETWEEN },
    look: on(solid('#e8ece4')),
    texts: [
      words('The next chapter', 'lora-italic', 96, '#3d5245'),
      line('THANK YOU FOR EVERYTHING', 'jost-600', '#3d5245'),
    ],
  },
  {
    ...{ id: 'tp-fabulous', name: 'Fifty and fabulous', tags: 'birthday fifty fabulous women' },
    ...{ base: 'mo-circles-4', band: BELOW },
    look: { background: solid('#ffd3dc'), border: white(12) },
    texts: [words('Fifty & fabulous', 'shrikhand', 96, '#b3123f')],
  },
];
