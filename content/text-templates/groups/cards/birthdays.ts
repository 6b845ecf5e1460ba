/*
 * Builds four looks of ready-made cards by handing rows of name, tags and card data to standing or
 * hanging. Those pair the rows with a draw function that calls the card's picture, then centres
 * the words in the height the picture leaves free: above a standing one, below a hanging one. The
 * rows themselves draw nothing, because each picture is a function. The palettes and FLOCK are
 * shared, so a change to one reaches each card that names it.
 */
import { gap, scatter } from '../../dsl/index.ts';
import { hanging, standing } from './card.ts';
import { balloons, bunting, cake, confetti } from '../../drawings/party.ts';
import { firework } from '../../drawings/night.ts';
import { cap } from '../../drawings/things.ts';

/**
 * Four cards use this list, on the grounds '#fff6e6', '#8c3b5e', '#fffaf0' and '#fdf6ea', so a new
 * colour has to show on pale cream and on dark plum alike.
 */
const BRIGHT = ['#ef5d60', '#f6b93b', '#2a9d8f', '#4a7fd6'];
const SOFT = ['#f3a6b4', '#f7d08a', '#9fcfc0', '#a9c4ea'];
/**
 * The Congratulations balloons repeat these two colours as literals, so a change here does not
 * reach them.
 */
const GOLD = ['#c9a14a', '#ecd9a6'];

/**
 * One arrangement serves all four balloon cards, whose pictures are 700, 760 or 780 high, so a
 * moved entry must suit the lowest of them. The const assertion keeps each entry a triple instead
 * of a number[] of open length.
 */
const FLOCK = [
  [190, 130, 210],
  [420, 20, 240],
  [660, 110, 220],
  [850, 240, 190],
  [320, 290, 190],
  [560, 330, 200],
] as const;

/**
 * The rows are passed in as a literal so that TypeScript checks fonts as a pair; in an untyped
 * constant they would widen to string[] and no longer fit. A row ends after its card: cards()
 * takes three parts and adds the page options itself, so a fourth would be dropped.
 */
export const withBalloons = standing([
  [
    'Happy Birthday Balloons',
    ['birthday', 'party'],
    {
      // If the block is as high as the 780 asked for, its top lies at 1400 - 780 = 620 and the
      // words are centred at 620 / 2 + 24 = 334. A higher picture moves them up and leaves them
      // less room.
      picture: () => balloons(1000, 780, FLOCK, BRIGHT),
      main: 'Happy\nBirthday',
      sub: 'hold on tight, it’s your day',
      fonts: ['caprasimo', 'quicksand-500'],
      ground: '#fff6e6',
      ink: '#23304a',
      accent: '#ef5d60',
    },
  ],
  [
    'Baby Shower Balloons',
    ['baby', 'invitation'],
    {
      // With 700 in place of 780 the words gain 80 in height, and here they include a top line;
      // their centre becomes 700 / 2 + 24 = 374.
      picture: () => balloons(1000, 700, FLOCK, SOFT),
      top: 'BABY SHOWER',
      main: 'for Emma',
      sub: 'Sunday, 9 May, three o’clock',
      fonts: ['dancing-script', 'quicksand-500'],
      ground: '#f4f8f5',
      ink: '#3c5a5a',
      accent: '#b5566c',
    },
  ],
  [
    'Congratulations Balloons',
    ['congratulations', 'party'],
    {
      // With no size given, the main words may grow to 210, but they must also fit a width of 780,
      // which matters for one long word.
      picture: () => balloons(1000, 760, FLOCK, ['#c9a14a', '#ecd9a6', '#f7f1e3']),
      top: 'YOU DID IT',
      main: 'Congratulations',
      sub: 'we knew before you did',
      fonts: ['great-vibes', 'josefin-sans-300'],
      ground: '#1d2a3d',
      ink: '#fff6e0',
      accent: '#ecd9a6',
    },
  ],
  [
    'Happy Retirement Balloons',
    ['retirement', 'congratulations'],
    {
      picture: () => balloons(1000, 700, FLOCK, ['#e9724c', '#ffc857', '#fff1d0']),
      main: 'Happy\nretirement',
      sub: 'up, up and no more meetings',
      fonts: ['shrikhand', 'nunito-700'],
      ground: '#255f85',
      ink: '#fff1d0',
      accent: '#ffc857',
    },
  ],
]);

export const withCake = standing([
  [
    'Birthday Cake Card',
    ['birthday'],
    {
      picture: () => cake(660, ['#f3a6b4', '#f7c59f', '#9fcfc0'], '#fffaf0', BRIGHT),
      top: 'ANOTHER YEAR',
      main: 'Happy Birthday',
      sub: 'the first slice is yours',
      fonts: ['pacifico', 'nunito-700'],
      ground: '#8c3b5e',
      ink: '#fffaf0',
      accent: '#f7d08a',
    },
  ],
  [
    'Birthday Invitation Cake',
    ['birthday', 'invitation', 'kids'],
    {
      picture: () => cake(600, ['#ffd166', '#ef8354'], '#ffffff', ['#2a9d8f', '#ef5d60', '#4a7fd6']),
      top: 'YOU’RE INVITED',
      main: 'Leo is five!',
      sub: 'Saturday at three\n12 Mill Lane',
      fonts: ['titan-one', 'fredoka-600'],
      ground: '#cfeaf2',
      ink: '#22456b',
      accent: '#b8433a',
    },
  ],
  [
    'Fifty Candles Cake',
    ['birthday', 'funny'],
    {
      // The two colour lists need not be equally long: two and five here, three and four on the
      // first cake. The size of 300 lifts the ceiling for a short word; the width of 780 still
      // holds.
      picture: () =>
        cake(640, ['#d9a441', '#23304a'], '#f6ead2', ['#d1495b', '#d9a441', '#2a9d8f', '#d1495b', '#d9a441']),
      top: 'HAPPY BIRTHDAY',
      main: 'Fifty',
      sub: 'and the fire brigade knows',
      fonts: ['abril-fatface', 'jost-600'],
      ground: '#e9d5b5',
      ink: '#23304a',
      accent: '#8a3d2a',
      size: 300,
    },
  ],
]);

/**
 * bunting is given a width but no height, so the words follow whatever height its block reports.
 * For a block 300 high they would be centred at (300 + 1400) / 2 - 24 = 826.
 */
export const withBunting = hanging([
  [
    'Grand Opening Flags',
    ['open', 'invitation', 'shop'],
    {
      picture: () => bunting(1000, ['#d1495b', '#edae49', '#00798c']),
      top: 'COME ON IN',
      main: 'Grand\nOpening',
      sub: 'Saturday, 4 June, from ten\ncake for the first hundred',
      fonts: ['abril-fatface', 'dm-sans-700'],
      ground: '#fbf3e4',
      ink: '#1f3a4d',
      accent: '#b83a4b',
      size: 250,
    },
  ],
  [
    'Garage Sale Flags',
    ['yard sale'],
    {
      picture: () => bunting(1000, ['#ffd23f', '#fff4d6', '#ee4266']),
      top: 'SATURDAY, 8 TILL NOON',
      main: 'Garage\nSale',
      sub: 'lamps, books, an armchair\n24 Park Lane',
      fonts: ['alfa-slab-one', 'dm-sans-700'],
      ground: '#1b7a78',
      ink: '#fff4d6',
      accent: '#ffd23f',
      size: 260,
    },
  ],
  [
    'Farewell Party Flags',
    ['retirement', 'party', 'invitation'],
    {
      picture: () => bunting(1000, ['#f2c14e', '#f78154', '#5fad56']),
      top: 'AFTER FORTY YEARS',
      main: 'Robert\nretires',
      sub: 'raise a glass with us\nFriday, 28 June, at five',
      fonts: ['playfair-900', 'montserrat-600'],
      ground: '#2c4251',
      ink: '#fff8e7',
      accent: '#f2c14e',
      size: 230,
    },
  ],
  [
    'Welcome Back Flags',
    ['welcome', 'school'],
    {
      // Without a top line, wordsOf leaves a single gap of 58 between main and sub. With one, the
      // gaps are 50 below the top line and 58 below the main words.
      picture: () => bunting(1000, BRIGHT),
      main: 'Welcome\nback!',
      sub: 'we kept your chair warm',
      fonts: ['lilita-one', 'fredoka-600'],
      ground: '#fffaf0',
      ink: '#2d3a8c',
      accent: '#ef5d60',
      size: 260,
    },
  ],
  [
    'Baby Shower Flags',
    ['baby', 'invitation'],
    {
      picture: () => bunting(1000, ['#f7c8cf', '#fdf0d5', '#b8d8d0']),
      main: 'Baby\nshower',
      sub: 'for Anna and somebody small\nSunday, 9 May, at two',
      fonts: ['satisfy', 'josefin-sans-300'],
      ground: '#fffaf3',
      ink: '#6b4a57',
      accent: '#a35d70',
      size: 240,
    },
  ],
]);

export const withConfetti = hanging([
  [
    'Graduation Cap Card',
    ['graduation', 'congratulations'],
    {
      // scatter places the cap by its corner, measured from that of the confetti. If the cap is
      // 560 wide, 220 + 560 leaves 220 on the right, so it is centred; a new width needs a new
      // offset of (1000 - width) / 2.
      picture: () =>
        scatter(confetti(1000, 720, GOLD), [[cap(560, '#0f1a2e', '#1a2a47', '#ecd9a6'), 220, 250]]),
      top: 'CLASS OF 2027',
      main: 'You did it!',
      sub: 'hats off to you',
      fonts: ['playfair-900', 'jost-600'],
      ground: '#2f5d8a',
      ink: '#ffffff',
      accent: '#ecd9a6',
    },
  ],
  [
    'Graduation Party Invitation',
    ['graduation', 'invitation', 'party'],
    {
      picture: () =>
        scatter(confetti(1000, 700, BRIGHT), [[cap(520, '#23304a', '#3a4a6b', '#f6b93b'), 240, 240]]),
      top: 'GRADUATION PARTY',
      main: 'Maya made it',
      sub: 'Saturday, 10 July, at four\nin the garden',
      fonts: ['fraunces-900', 'dm-sans-700'],
      ground: '#fdf6ea',
      ink: '#23304a',
      accent: '#b8433a',
    },
  ],
  [
    'Happy New Year Fireworks',
    ['new year', 'party'],
    {
      // The empty gap gives the picture its size, and so the place of the words: (760 + 1400) / 2
      // - 24 = 1056. If the first argument is the width, the two small bursts keep 60 from the
      // left and right sides, as 690 + 250 = 940.
      picture: () =>
        scatter(gap(1000, 760), [
          [firework(470, ['#ecd9a6', '#c9a14a']), 290, 60],
          [firework(280, ['#f3a6b4', '#ecd9a6']), 60, 440],
          [firework(250, ['#9fcfe8', '#ecd9a6']), 690, 480],
        ]),
      top: 'HAPPY NEW YEAR',
      main: '2027',
      sub: 'same friends, new calendar',
      fonts: ['abril-fatface', 'josefin-sans-300'],
      ground: '#131a33',
      ink: '#fff6e0',
      accent: '#ecd9a6',
      size: 330,
    },
  ],
]);
