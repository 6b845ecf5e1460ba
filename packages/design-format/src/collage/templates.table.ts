/*
 * Lists forty ready-made collages, ten in each of four groups, as plain data. A row combines the
 * key of a base layout, the band of the page meant for the photos, a look, and one or two texts.
 * The helpers above the table run while it is being evaluated, so they and the constants they use
 * must be declared before it, and the imported helpers must be loaded by then. Bands and word
 * places are shares of the page and were chosen to fit each other, so a change to one usually asks
 * for a change to the other.
 */
import type { Band, TemplateGroup, TemplateRow } from './collage-templates.ts';
import { blend, LOOK } from './layout-looks.table.ts';
import { title, type WordsPlace } from './layout-words.ts';
import type { CollageBackground, CollageLook, FrameBorder, LayoutText } from './project-types.ts';
import { solid, textured } from './styles.table.ts';

/** Room for a headline above, and for a line below. */
const BETWEEN: Band = { y: 0.165, h: 0.715 };
/** Room for a headline above. */
const BELOW: Band = { y: 0.165, h: 0.835 };
/** Room for a headline and a line below. */
const ABOVE: Band = { y: 0, h: 0.79 };

/**
 * The second number is the distance from the top, as the helper for the small line shows, and the
 * others read as left, width and height. The box leaves 0.06 free on both sides, since 0.06 + 0.88
 * = 0.94. It ends at 0.035 + 0.13 = 0.165, which is exactly where BETWEEN and BELOW start, so
 * these three have to change together. Words stand here unless a row passes a place of its own.
 * Rows that write out their own band start it anywhere from 0.08 to 0.17, so they need a look of
 * their own when this box moves.
 */
const TOP: WordsPlace = [0.06, 0.035, 0.88, 0.13];
/**
 * The place of a headline that stands below the photos, used together with ABOVE. That band ends
 * at 0.79 and this box starts at 0.8, which leaves a gap of 0.01. The box ends at 0.8 + 0.12 =
 * 0.92, so a small line under it must start there or lower: the two rows that use it pass 0.92 and
 * 0.925 instead of the usual 0.905, which would run into the headline. It has the same left edge
 * and width as TOP, so a headline has equally much room across in both places.
 */
const FOOT: WordsPlace = [0.06, 0.8, 0.88, 0.12];
/**
 * The box of a small line, of which only the distance from the top varies. It is a little narrower
 * than a headline's, with 0.08 free on both sides. With the usual 0.905 it reaches from 0.905 to
 * 0.965, which keeps it 0.025 below BETWEEN, as that band ends at 0.165 + 0.715 = 0.88. The lowest
 * line in the table starts at 0.925 and ends at 0.985. A start beyond 0.94 would push the box over
 * the bottom edge, and nothing here holds it back.
 */
const under = (y: number): WordsPlace => [0.08, y, 0.84, 0.06];

/**
 * Taken from the signature of title, so the options that a row may pass follow that function
 * without a second list to maintain. In words they are spread last and win over everything set
 * before: the small line replaces TOP by its own place in this way, and could replace the weight,
 * too. That weight otherwise comes from the digits that end the font's key: 'montserrat-600' gives
 * 600, while 'pacifico' and 'playfair-italic' have none and give 400. An option passed as
 * undefined still overwrites the usual value, so leave out what shouldn't change.
 */
type More = Parameters<typeof title>[1];

/** Words in the middle; a font's weight is told by its key. */
const words = (text: string, font: string, size: number, color: string, more: More = {}): LayoutText =>
  title(text, {
    ...{ font, size, color, weight: Number(/-(\d+)$/.exec(font)?.[1] ?? 400) },
    ...{ at: TOP, align: 'center', ...more },
  });

/** A small line in capitals below the photos. */
const line = (text: string, font: string, color: string, y = 0.905): LayoutText =>
  words(text, font, 34, color, { at: under(y), letterSpacing: 160 });

/**
 * A white border of the given width, a new object for each row, so that no two rows share one. It
 * is used in both kinds of look: in a plain one it is simply the border, and in one made by the
 * helper below it replaces the border of the editorial look as a whole, because the spread there
 * is shallow. The same order applies to the other fields: a row that passes spacing 10 gets 10,
 * not the 14 that the helper sets first.
 */
const white = (width: number): FrameBorder => ({ color: '#ffffff', width });

/** A look with nothing but the ground and what is given. */
const on = (background: CollageBackground, more: CollageLook = {}): CollageLook => ({
  ...{ ...LOOK.editorial, spacing: 14, background },
  ...more,
});

/**
 * The type asks for every group, so a new one in TemplateGroup won't compile until it has a list
 * here. A look made with on carries all the editorial fields, while a plain object names only what
 * the row sets itself, down to the empty look of 'tp-cinema'. A border of null is a value that is
 * set, unlike a border left out. In 'tp-birthday' the headline gets size 104, weight 400 and the
 * place TOP; its line gets size 34, weight 600 and starts at 0.905. Rows with BELOW have no small
 * line, as that band runs to the bottom edge: 0.165 + 0.835 = 1.
 */
export const TEMPLATE_ROWS: Readonly<Record<TemplateGroup, readonly TemplateRow[]>> = {
  celebrate: [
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
  ],
  family: [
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
  ],
  season: [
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
  ],
  friends: [
    {
      ...{ id: 'tp-friends', name: 'Best friends', tags: 'friends besties forever' },
      ...{ base: 'po-four', band: { y: 0.12, h: 0.88 } },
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
      texts: [
        words('Thank you', 'parisienne', 128, '#8a5a44'),
        line('FOR BEING THERE', 'jost-600', '#8a5a44'),
      ],
    },
    {
      ...{ id: 'tp-postcard', name: 'Wish you were here', tags: 'postcard travel friends miss' },
      ...{ base: 'sb-three', band: { y: 0.11, h: 0.89 } },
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
  ],
};
