/*
 * Turns a main word, a small line, two fonts and a few colours into retro badge drawings: a
 * capsule, a window, a sun, a button, a chequered strip and a neon board. Each draw function takes
 * one Words object, fills in its own default colours, sets the two texts and stacks or layers them
 * with shapes into a single Block. The function then goes to look together with a list of presets,
 * and the result is exported for the group's index. The functions share no state, so a change to
 * one drawing leaves the others as they were.
 */
import { type Block, circle, framed, hstack, line, over, rect, text, turn, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { AVOCADO, BROWN, CREAM, MUSTARD, ORANGE, PINK, PURPLE, RUST, TEAL } from './colours.ts';

/**
 * The common input of the draw functions here. The three colours are optional because each
 * function has its own defaults for the ones it reads: drawSunrise reads only ink, and drawChecker
 * reads ink and accent but not ground.
 */
interface Words {
  main: string;
  sub: string;
  /**
   * Order matters: the first font sets the main word and the second the small line. Both are
   * strings, so the compiler does not notice a swap.
   */
  fonts: [main: string, small: string];
  ink?: string;
  ground?: string;
  /**
   * The second colour, with a different job in each drawing: the capsule's outline and small line,
   * the button's rim, half of the chequers, or the small neon line.
   */
  accent?: string;
}

/** A word in a capsule. */
function drawCapsule({
  main,
  sub,
  fonts: [face, small],
  ink = CREAM,
  ground = ORANGE,
  accent = BROWN,
}: Words): Block {
  // The word is built before its frame because the corner radius below is worked out from its
  // height.
  const word = text(main, face, { fit: 600, maxSize: 260, color: ink });
  // The 110 is the top and bottom padding of 55 added together, so the radius is half the height
  // of the padded box and the ends come out as half circles. A word 200 high gives a box of 310
  // and a radius of 155. If the 55 changes, the 110 has to change with it.
  const frame = { fill: ground, stroke: line(accent, 12), radius: (word.height + 110) / 2 };
  return vstack([framed(word, [55, 90], frame), text(sub, small, { size: 58, track: 60, color: accent })], {
    gap: 42,
  });
}

/**
 * A preset is a title, a list of tags and the input for drawCapsule. Colours left out fall back to
 * the defaults, so 'Motel Pool' gets a teal capsule but keeps cream letters and a brown outline.
 */
export const capsule = look(drawCapsule, [
  [
    'Peachy',
    ['quote', 'social'],
    { main: 'Peachy', sub: 'NEVER BETTER', fonts: ['titan-one', 'league-spartan-800'], ground: '#d9602a' },
  ],
  [
    'Motel Pool',
    ['travel', 'sign'],
    {
      main: 'Poolside',
      sub: 'TOWELS AT THE DESK',
      fonts: ['righteous', 'barlow-condensed-600'],
      ground: TEAL,
    },
  ],
  [
    'Drive In',
    ['party', 'family'],
    { main: 'Drive-In', sub: 'MOVIES UNDER THE MOON', fonts: ['lobster', 'bebas-neue'], ground: '#a8351f' },
  ],
  [
    'Super Duper',
    ['congratulations', 'kids'],
    {
      main: 'Super!',
      sub: 'GOLD STAR FOR YOU',
      fonts: ['bowlby-one', 'baloo-800'],
      ground: PURPLE,
      accent: '#3a1c5c',
    },
  ],
  [
    'Good Dog',
    ['pets', 'love'],
    { main: 'Good dog', sub: 'ALL OF THEM ARE', fonts: ['baloo-800', 'fredoka-600'], ground: '#a8431a' },
  ],
]);

/** Two lines in a rounded window. */
function drawWindow({
  main,
  sub,
  fonts: [face, small],
  ink = BROWN,
  ground = CREAM,
  accent = PINK,
}: Words): Block {
  // The small line comes first, so it stands above the main word and the two read on as one
  // phrase: 'you are my', then 'Love bug'.
  const words = [
    text(sub, small, { size: 66, color: accent }),
    text(main, face, { fit: 600, maxSize: 260, color: ink }),
  ];
  // The inner line sits 24 inside the edge, and its radius of 62 is the outer 86 less that 24,
  // which keeps the two curves parallel at the corners. Change the three numbers together.
  const double = { inset: 24, radius: 62, stroke: line(accent, 6) };
  // The outer edge shares ink with the main word, while the inner line shares accent with the
  // small one, so two colours tie the frame to the text.
  return framed(vstack(words, { gap: 36 }), [84, 88], {
    fill: ground,
    stroke: line(ink, 12),
    radius: 86,
    double,
  });
}

/**
 * 'Sweet Home' names no colours and shows the defaults: brown on cream with pink. A preset that
 * sets only accent recolours the small line and the inner frame line together.
 */
export const window70s = look(drawWindow, [
  ['Sweet Home', ['home', 'welcome'], { main: 'Home', sub: 'home, sweet', fonts: ['shrikhand', 'pacifico'] }],
  [
    'Love Bug',
    ['love'],
    { main: 'Love bug', sub: 'you are my', fonts: ['caprasimo', 'caveat-700'], accent: RUST },
  ],
  [
    'Baby Shower',
    ['baby', 'party'],
    { main: 'Baby', sub: 'oh, hello', fonts: ['chango', 'fredoka-600'], accent: TEAL },
  ],
  [
    'Bake Sale',
    ['bake sale', 'bakery', 'sale', 'school'],
    {
      main: 'Bake Sale',
      sub: 'get there early',
      fonts: ['lilita-one', 'patrick-hand'],
      ink: '#3f4a17',
      accent: AVOCADO,
    },
  ],
]);

/** A word across a sun in three colours. */
function drawSunrise({ main, sub, fonts: [face, small], ink = BROWN }: Words): Block {
  // Listed from largest to smallest, since later discs are laid over earlier ones. In the opposite
  // order the 600 disc would cover the other two. The const assertion keeps each pair a fixed
  // number and colour, which lets the destructuring below have exact types.
  const sun = [
    [600, MUSTARD],
    [460, ORANGE],
    [320, RUST],
  ] as const;
  // With no starting value, reduce takes the 600 disc as its base and lays the 460 and then the
  // 320 disc over it. That form throws on an empty list, so the sun needs at least one disc.
  const discs = sun
    .map(([across, fill]) => circle(across, { fill }))
    .reduce((below, disc) => over(below, disc));
  // The word may be fitted to 760 while the sun is only 600 across, so it can stick out on both
  // sides. The cream outline keeps the letters apart from the three sun colours behind them.
  const word = text(main, face, { fit: 760, color: ink, stroke: line(CREAM, 22) });
  return vstack([over(discs, word), text(sub, small, { size: 62, track: 60, color: ink })], { gap: 40 });
}

/**
 * Only ink can vary between these presets. It colours the word and the small line alike, while the
 * sun and the cream outline stay fixed.
 */
export const sunrise = look(drawSunrise, [
  [
    'Good Morning',
    ['coffee', 'welcome'],
    { main: 'Sunshine', sub: 'GOOD MORNING', fonts: ['shrikhand', 'righteous'] },
  ],
  [
    'Desert Days',
    ['travel', 'outdoors'],
    { main: 'DESERT', sub: 'WIDE & WARM', fonts: ['bowlby-one', 'league-spartan-800'] },
  ],
  [
    'Summer Fest',
    ['summer', 'music'],
    { main: 'Summerfest', sub: 'THREE DAYS, ONE FIELD', fonts: ['lobster', 'bebas-neue'], ink: '#7a1f2b' },
  ],
  [
    'Happy Birthday Sun',
    ['birthday'],
    { main: 'Birthday', sub: 'HAPPY, HAPPY', fonts: ['titan-one', 'poppins-800'], ink: PURPLE },
  ],
  [
    'Harvest Sun',
    ['thanksgiving', 'food'],
    { main: 'Harvest', sub: 'THANKSGIVING AT OURS', fonts: ['caprasimo', 'league-spartan-800'] },
  ],
]);

/** A tin button with crooked words. */
function drawButton({
  main,
  sub,
  fonts: [face, small],
  ink = CREAM,
  ground = PINK,
  accent = BROWN,
}: Words): Block {
  // The main word is fitted to 450, well within the inner ring of 570, which leaves room for the
  // tilt.
  const words = [
    text(main, face, { fit: 450, maxSize: 230, color: ink }),
    text(sub, small, { size: 74, color: ink }),
  ];
  // The second circle has a null fill so that just its line is drawn and the ground colour shows
  // through. It is 70 smaller across, which puts the ring 35 in from the edge of the disc.
  const disc = over(
    circle(640, { fill: ground, stroke: line(accent, 14) }),
    circle(570, { fill: null, stroke: line(ink, 5) }),
  );
  // The turn wraps the words alone and is applied after stacking, so both lines lean by the same 8
  // degrees around a common centre.
  return over(disc, turn(vstack(words, { gap: 34 }), -8));
}

/**
 * None of these presets sets ink, so the letters and the inner ring are cream on every button.
 * 'Peace Button' changes the rim too, through accent.
 */
export const button = look(drawButton, [
  [
    'Be Nice Button',
    ['quote', 'kids'],
    { main: 'Be nice', sub: 'it’s free', fonts: ['pacifico', 'baloo-800'], ground: '#c93c66' },
  ],
  [
    'Vote Button',
    ['funny', 'sign'],
    { main: 'VOTE', sub: 'for dessert', fonts: ['chango', 'lilita-one'], ground: '#1d6f73' },
  ],
  [
    'Teacher Button',
    ['school', 'thank you'],
    { main: 'No. 1', sub: 'teacher', fonts: ['bowlby-one', 'lobster'], ground: '#b8471a' },
  ],
  [
    'Peace Button',
    ['quote', 'love'],
    {
      main: 'Peace',
      sub: 'and quiet',
      fonts: ['righteous', 'caveat-700'],
      ground: PURPLE,
      accent: '#2f1649',
    },
  ],
]);

/** Words below a strip of chequers. */
function drawChecker({ main, sub, fonts: [face, small], ink = BROWN, accent = ORANGE }: Words): Block {
  const width = 740;
  const squares = 16;
  // Derived from the strip's width so that the squares fill it exactly: 740 / 16 = 46.25. Changing
  // the count resizes the squares and leaves the strip as wide as before.
  const side = width / squares;
  // The start value shifts the pattern by one square. An odd sum gives ink and an even one accent,
  // so row(0) begins with accent and row(1) with ink, and unlike colours meet between the rows.
  const row = (start: number) =>
    hstack(
      Array.from({ length: squares }, (_, index) =>
        rect(side, side, { fill: (index + start) % 2 ? ink : accent }),
      ),
    );
  const word = text(main, face, { fit: width, maxSize: 320, color: ink });
  // The two rows are stacked on their own first, so the outer gaps apply only around the strip: 44
  // between strip and word, then 40 between word and small line.
  return vstack([vstack([row(0), row(1)]), word, text(sub, small, { size: 58, track: 60, color: ink })], {
    gap: [44, 40],
  });
}

/**
 * The ink colour does double duty here, for the words and for half of the squares. 'Skate Rink'
 * therefore gets pink and dark violet chequers with dark violet lettering.
 */
export const checker = look(drawChecker, [
  [
    'Speed Shop',
    ['sport', 'shop'],
    { main: 'SPEED', sub: 'SLOW DRIVERS WELCOME', fonts: ['russo-one', 'barlow-condensed-600'] },
  ],
  [
    'Skate Rink',
    ['sport', 'party'],
    {
      main: 'Skate Night',
      sub: 'FRIDAYS TILL TEN',
      fonts: ['shrikhand', 'oswald-700'],
      accent: PINK,
      ink: '#3a2460',
    },
  ],
  [
    'Burger Bar',
    ['food', 'open'],
    {
      main: 'Burgers',
      sub: 'MESSY BUT WORTH IT',
      fonts: ['rammetto-one', 'lilita-one'],
      accent: MUSTARD,
      ink: '#8c2a16',
    },
  ],
  [
    'Taxi',
    ['travel', 'funny'],
    {
      main: 'Mum’s Taxi',
      sub: 'TIPS WELCOME',
      fonts: ['bowlby-one', 'oswald-700'],
      accent: '#f2c230',
      ink: '#1d1a16',
    },
  ],
  [
    'Barbecue Checks',
    ['food', 'summer', 'bbq'],
    {
      main: 'BBQ',
      sub: 'SMOKED SINCE SUNRISE',
      fonts: ['rammetto-one', 'bebas-neue'],
      ink: '#8a2318',
      accent: '#d9482b',
    },
  ],
  [
    'Bake Sale Checks',
    ['bake sale', 'food'],
    {
      main: 'Bake Sale',
      sub: 'TAKE TWO, THEY ARE SMALL',
      fonts: ['chango', 'baloo-800'],
      ink: '#8c2f45',
      accent: '#f7b8c4',
    },
  ],
]);

/** Lit letters on a dark board. */
function drawNeon({
  main,
  sub,
  fonts: [face, small],
  ink = '#ff7db8',
  accent = '#7be8ff',
  ground = '#21162e',
}: Words): Block {
  // At distance 0 the shadow stays right behind the letters, so only its blur shows, as a halo
  // around them. The angle makes no difference at that distance.
  const light = (color: string, blur: number) => ({ color, angle: 0, distance: 0, blur });
  // Each text glows in its own colour, so a preset sets letter and halo with one value. The small
  // line gets the smaller blur, 26 against 40.
  const words = [
    text(main, face, { fit: 580, maxSize: 250, color: ink, shadow: light(ink, 40) }),
    text(sub, small, { size: 64, color: accent, shadow: light(accent, 26) }),
  ];
  return framed(vstack(words, { gap: 48 }), [90, 90], { fill: ground, radius: 34 });
}

/**
 * Presets without a ground share the dark default board, and the last three bring their own. A
 * main text may hold a line break, as 'Cyber\nMonday' does.
 */
export const neon = look(drawNeon, [
  [
    'Karaoke Neon',
    ['music', 'party'],
    { main: 'Karaoke', sub: 'sorry, neighbours', fonts: ['pacifico', 'caveat-700'] },
  ],
  [
    'Bowling Neon',
    ['sport', 'party'],
    {
      main: 'Bowling',
      sub: 'OPEN TILL TWO',
      fonts: ['lobster', 'righteous'],
      ink: '#ffd15c',
      accent: '#ff8ea6',
    },
  ],
  [
    'Pizza Neon',
    ['food', 'open'],
    {
      main: 'PIZZA',
      sub: 'BY THE SLICE',
      fonts: ['righteous', 'fredoka-600'],
      ink: '#7dffb2',
      accent: '#ffe08a',
    },
  ],
  [
    'Milk Bar Neon',
    ['drinks', 'shop'],
    {
      main: 'Milk Bar',
      sub: 'shaken, not stirred up',
      fonts: ['shrikhand', 'quicksand-500'],
      ink: '#ffb3d1',
      accent: '#bdf5ff',
    },
  ],
  [
    'Monster Neon',
    ['halloween', 'party'],
    {
      main: 'Monster',
      sub: 'disco until dawn',
      fonts: ['creepster', 'righteous'],
      ink: '#9dff6b',
      accent: '#ffb14d',
    },
  ],
  [
    'Happy Hour Neon',
    ['drinks', 'happy hour'],
    {
      main: 'Happy hour',
      sub: 'FIVE TO SEVEN',
      fonts: ['satisfy', 'righteous'],
      ink: '#ffd45e',
      accent: '#ff7db8',
    },
  ],
  [
    'Birthday Neon',
    ['birthday', 'party'],
    {
      main: 'Birthday',
      sub: 'HAPPY, HAPPY',
      fonts: ['lobster', 'righteous'],
      ink: '#6bf0d0',
      accent: '#ffd45e',
    },
  ],
  [
    'Cyber Monday Neon',
    ['cyber monday', 'shop'],
    {
      main: 'Cyber\nMonday',
      sub: 'shop in your slippers',
      fonts: ['audiowide', 'quicksand-500'],
      ink: '#5ff2ff',
      accent: '#ff8ae0',
      ground: '#0e0f33',
    },
  ],
  [
    'Last Disco Neon',
    ['bachelorette', 'party'],
    {
      main: 'Last disco',
      sub: 'bachelorette on tour',
      fonts: ['shrikhand', 'fredoka-600'],
      ink: '#ff9ad0',
      accent: '#ffe27a',
      ground: '#2c0f3a',
    },
  ],
  [
    'Marry Me Neon',
    ['proposal', 'love'],
    {
      main: 'Marry me?',
      sub: 'blink twice for yes',
      fonts: ['pacifico', 'nunito-700'],
      ink: '#ff8f8f',
      accent: '#fff0c9',
      ground: '#35101c',
    },
  ],
]);
