/*
 * Supplies collage starting points about home life, from a baby's first year to pets, as constant
 * rows that differ only in data. The helpers do the shared work: `words` places the headline at
 * the top of the page and `line` puts a small caption near the foot, while the row decides how
 * much height the photos get. A row without a caption can let its photos run lower, so adding or
 * removing a text usually means changing the band too.
 */
import { blend } from '../layout-looks.table.ts';
import { solid, textured } from '../styles.table.ts';
import { BELOW, BETWEEN, line, on, white, words, type TemplateRow } from './parts.ts';

/**
 * No headline here sets its own place, so all of them sit in the box from 0.035 to 0.165 of the
 * page's height. The weight comes from the digits at the end of the font key: fredoka-600 gives
 * 600, while bangers has none and gets 400. In the grandparents row the band ends at 0.15 + 0.75 =
 * 0.9, so its line starts at 0.92 instead of the default 0.905, which leaves a gap of 0.02. Extras
 * given to `on` are spread last and win, as radius 18 does in the first-year row.
 */
export const FAMILY: readonly TemplateRow[] = [
  {
    ...{ id: 'tp-family', name: 'Our family', tags: 'family home parents children' },
    ...{ base: 'ed-stagger', band: BETWEEN },
    look: on(solid('#ede6da')),
    texts: [
      words('Our family', 'cormorant-italic', 124, '#5c4a38'),
      line('THE LITTLE MOMENTS', 'jost-600', '#5c4a38'),
    ],
  },
  {
    ...{ id: 'tp-first-year', name: 'Baby’s first year', tags: 'baby months first year' },
    ...{ base: 'grid-12', band: BETWEEN },
    look: on(solid('#fdf1e3'), { radius: 18 }),
    texts: [
      words('My first year', 'caprasimo', 104, '#d9694a'),
      line('TWELVE MONTHS OF ME', 'montserrat-600', '#d9694a'),
    ],
  },
  {
    ...{ id: 'tp-artists', name: 'Little artists', tags: 'kids painting drawing craft' },
    ...{ base: 'mo-split-round', band: BELOW },
    look: { background: solid('#ffe066'), border: white(12) },
    texts: [words('Little artists', 'fredoka-600', 112, '#e4572e')],
  },
  {
    ...{ id: 'tp-playtime', name: 'Playtime', tags: 'kids play fun stars' },
    ...{ base: 'cr-stars', band: { y: 0.13, h: 0.87 } },
    look: { background: blend(160, '#3a86ff', '#8338ec') },
    texts: [words('Playtime!', 'lilita-one', 124, '#ffffff')],
  },
  {
    ...{ id: 'tp-mum', name: 'Best mum', tags: 'mum mother love flowers' },
    ...{ base: 'cr-heart', band: { y: 0.13, h: 0.85 } },
    look: { background: solid('#fbe3ea') },
    texts: [words('Best mum ever', 'dancing-script', 120, '#b23a67')],
  },
  {
    ...{ id: 'tp-dad', name: 'Super dad', tags: 'dad father hero' },
    ...{ base: 'pg-right-2', band: BELOW },
    look: on(solid('#1c5d99'), { border: white(8) }),
    texts: [words('SUPER DAD', 'bangers', 140, '#ffde3d', { letterSpacing: 60 })],
  },
  {
    ...{ id: 'tp-grandparents', name: 'Grandma and grandpa', tags: 'grandparents grandma grandpa old' },
    ...{ base: 'mo-ovals', band: { y: 0.15, h: 0.75 } },
    look: { background: textured('paper', '#f0e4cc'), border: { color: '#b08d57', width: 8 } },
    texts: [
      words('Grandma & Grandpa', 'im-fell-english', 92, '#5a4330'),
      line('WITH ALL OUR LOVE', 'cinzel-500', '#5a4330', 0.92),
    ],
  },
  {
    ...{ id: 'tp-siblings', name: 'Partners in crime', tags: 'siblings brother sister friends' },
    ...{ base: 'po-two', band: { y: 0.1, h: 0.9 } },
    look: { background: textured('kraft', '#cfa97a') },
    texts: [words('Partners in crime', 'permanent-marker', 84, '#2e2216')],
  },
  {
    ...{ id: 'tp-pets', name: 'Our best friend', tags: 'pet dog cat animal' },
    ...{ base: 'cr-flower', band: { y: 0.14, h: 0.84 } },
    look: { background: solid('#d8ecdf'), border: white(10) },
    texts: [words('Our best friend', 'patrick-hand', 112, '#2f6b4f')],
  },
  {
    ...{ id: 'tp-school', name: 'First day of school', tags: 'school kids class teacher' },
    ...{ base: 'pg-top-3', band: BELOW },
    look: on(solid('#2c4a3e'), { border: white(6) }),
    texts: [words('First day of school', 'shadows-into-light', 108, '#ffffff')],
  },
];
