/*
 * Gathers collage templates for times of year and for trips, as fixed rows made when the module is
 * first imported. `solid`, `textured` and `blend` make the grounds, `on` or a bare object makes
 * the look, and `words` and `line` make the texts. Rows that name a shared band hold the same
 * object, not a copy, so a band must not be changed in place: one write would alter every row that
 * uses it, in the sibling tables too.
 */
import { blend } from '../layout-looks.table.ts';
import { solid, textured } from '../styles.table.ts';
import { ABOVE, BELOW, BETWEEN, FOOT, line, on, white, words, type TemplateRow } from './parts.ts';

/**
 * The city row keeps its photos at the top: ABOVE ends at 0.79, the headline in FOOT runs from 0.8
 * to 0.92, and the line at 0.925 ends at 0.985, still on the page. The other rows have the
 * headline at the top. The hand-set bands of spring, winter and sea begin at 0.12 or 0.13, higher
 * than the 0.165 where the headline box ends, so a longer or larger headline there has to be
 * checked against the frames. The mountains headline takes its weight, 300, from its font key.
 */
export const SEASONS: readonly TemplateRow[] = [
  {
    ...{ id: 'tp-spring', name: 'Hello, spring', tags: 'spring flowers easter garden' },
    ...{ base: 'cr-flowers', band: { y: 0.12, h: 0.88 } },
    look: { background: blend(150, '#eef7df', '#f9dfe9') },
    texts: [words('Hello, spring', 'sacramento', 140, '#57803f')],
  },
  {
    ...{ id: 'tp-summer', name: 'Summer days', tags: 'summer sun holiday beach' },
    ...{ base: 'pg-mosaic-7', band: BELOW },
    look: on(blend(160, '#ffc371', '#ff5f6d'), { border: white(6) }),
    texts: [words('Summer days', 'pacifico', 112, '#ffffff')],
  },
  {
    ...{ id: 'tp-autumn', name: 'Golden autumn', tags: 'autumn fall leaves october' },
    ...{ base: 'ed-stagger-3', band: BETWEEN },
    look: on(solid('#f3ddbd')),
    texts: [
      words('Golden autumn', 'fraunces-900', 102, '#9c431c'),
      line('WALKS, LEAVES AND TEA', 'jost-600', '#9c431c'),
    ],
  },
  {
    ...{ id: 'tp-winter', name: 'Winter tales', tags: 'winter snow cold january' },
    ...{ base: 'mo-arches', band: { y: 0.13, h: 0.85 } },
    look: { background: blend(180, '#cfe0ee', '#f5f9fc') },
    texts: [words('Winter tales', 'cinzel-decorative-700', 92, '#2d5375')],
  },
  {
    ...{ id: 'tp-christmas', name: 'Merry Christmas', tags: 'christmas holidays december card' },
    ...{ base: 'pg-centre-col', band: BETWEEN },
    look: on(solid('#7c1d2a'), { border: { color: '#f4e4c1', width: 6 } }),
    texts: [
      words('Merry Christmas', 'great-vibes', 128, '#f4e4c1'),
      line('FROM OUR HOME TO YOURS', 'cinzel-500', '#f4e4c1'),
    ],
  },
  {
    ...{ id: 'tp-halloween', name: 'Trick or treat', tags: 'halloween october pumpkin scary' },
    ...{ base: 'pg-quad-feature', band: BELOW },
    look: on(solid('#1c1328')),
    texts: [words('Trick or treat', 'creepster', 132, '#ff8c1a')],
  },
  {
    ...{ id: 'tp-road-trip', name: 'Road trip', tags: 'travel road trip car holiday' },
    ...{ base: 'ed-panorama', band: BETWEEN },
    look: on(textured('paper', '#f1deb6')),
    texts: [words('ROAD TRIP', 'bevan', 112, '#a23b1c'), line('COAST TO COAST', 'oswald-400', '#a23b1c')],
  },
  {
    ...{ id: 'tp-city', name: 'City break', tags: 'travel city weekend trip' },
    ...{ base: 'ed-brick', band: ABOVE },
    look: on(solid('#ffffff')),
    texts: [
      words('48 HOURS IN LISBON', 'bebas-neue', 124, '#15171c', { at: FOOT }),
      line('TRAMS, TILES AND CUSTARD TARTS', 'inter-400', '#15171c', 0.925),
    ],
  },
  {
    ...{ id: 'tp-sea', name: 'By the sea', tags: 'travel beach sea summer holiday' },
    ...{ base: 'sb-big-small', band: { y: 0.13, h: 0.87 } },
    look: { background: blend(180, '#d7eff2', '#f8ecd2') },
    texts: [words('By the sea', 'satisfy', 128, '#1b6a83')],
  },
  {
    ...{ id: 'tp-mountains', name: 'Into the wild', tags: 'travel mountains hiking nature' },
    ...{ base: 'ed-tall-middle', band: BETWEEN },
    look: on(solid('#24322b')),
    texts: [
      words('INTO THE WILD', 'josefin-sans-300', 92, '#f2ead7', { letterSpacing: 160 }),
      line('THREE PEAKS, TWO FRIENDS, ONE TENT', 'jost-300', '#f2ead7'),
    ],
  },
];
