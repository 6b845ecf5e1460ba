/*
 * Holds ready-made cards for school, work, home, food and sales, grouped by how picture and words
 * are combined. Each row gives a name, a list of words and the options: a picture function, the
 * texts, two fonts and the colours. The helpers standing, hanging, free and within from card.ts
 * turn the rows into looks, and the drawings come from the drawings folder or are put together
 * here from basic shapes. Every export is collected by the group's index, so helpers such as the
 * price disc stay unexported.
 */
import { circle, hstack, over, rect, text, vstack } from '../../dsl/index.ts';
import { free, hanging, standing, within } from './card.ts';
import { present } from '../../drawings/party.ts';
import { awning, cup, house, idleClock, pencils, plasters, plate, tie } from '../../drawings/things.ts';

/**
 * Six colours, as many as the numbers in each pencils call below. Keep the lists equally long when
 * adding a pencil.
 */
const CRAYONS = ['#e63946', '#f4a261', '#ffd23f', '#2a9d8f', '#457b9d', '#7b5ea7'];

export const withPencils = standing([
  [
    'Back To School Pencils',
    ['school'],
    {
      // A function rather than a finished drawing, so the picture is made only when something
      // calls it. The same holds for every row in these tables.
      picture: () => pencils(900, [560, 700, 480, 640, 760, 520], CRAYONS),
      main: 'Back to\nschool',
      sub: 'sharpen everything',
      fonts: ['fredoka-600', 'nunito-700'],
      ground: '#fdf6e3',
      ink: '#1d3557',
      accent: '#e63946',
      size: 240,
    },
  ],
  [
    'Thank You Teacher Pencils',
    ['thank you', 'school'],
    {
      // The numbers climb from 420 to 660 and fall back again, so this row is symmetrical where
      // the one above is uneven.
      picture: () => pencils(900, [420, 540, 660, 660, 540, 420], CRAYONS),
      main: 'Thank you,\nteacher',
      sub: 'I can read this now',
      fonts: ['patrick-hand', 'quicksand-500'],
      ground: '#21483f',
      ink: '#ffffff',
      accent: '#ffd23f',
      size: 210,
    },
  ],
]);

/**
 * Neither row gives a size, which leaves the size of the main words to card.ts. The line on top is
 * optional too: the second row does without it.
 */
export const withTies = hanging([
  [
    'Father’s Day Tie',
    ['father’s day', 'family'],
    {
      picture: () => tie(900, 780, '#1f3f66', '#e0a63a', '#ffffff'),
      top: 'HAPPY',
      main: 'Father’s Day',
      sub: 'no tie this year, promise',
      fonts: ['playfair-900', 'montserrat-600'],
      ground: '#a9c9de',
      ink: '#16304f',
      accent: '#16304f',
    },
  ],
  [
    'Now Hiring Tie',
    ['hiring', 'business'],
    {
      picture: () => tie(860, 700, '#e2483d', '#ffd9a0', '#ffffff'),
      main: 'We’re hiring',
      sub: 'tie not required\njobs@example.com',
      fonts: ['archivo-black', 'dm-sans-700'],
      ground: '#ffc94a',
      ink: '#1f2430',
      accent: '#1f2430',
    },
  ],
]);

/**
 * Longer or two-line titles carry a size of their own here, 190 and 170. A line break in main or
 * sub is written as \n inside the string.
 */
export const withCups = free([
  [
    'Mother’s Day Breakfast',
    ['mother’s day', 'invitation', 'coffee'],
    {
      picture: () => cup(520, '#e7a0a4', '#c43d5a'),
      top: 'MOTHER’S DAY',
      main: 'Breakfast\nin bed',
      sub: 'you stay, we spill',
      fonts: ['satisfy', 'josefin-sans-300'],
      ground: '#fff6ef',
      ink: '#7a2f43',
      accent: '#a8435c',
      size: 190,
    },
  ],
  [
    'Father’s Day Mug',
    ['father’s day', 'coffee'],
    {
      picture: () => cup(520, '#e0a63a', '#e9724c'),
      main: 'Best dad\nby a mug',
      sub: 'happy Father’s Day',
      fonts: ['bevan', 'dm-sans-700'],
      ground: '#22403f',
      ink: '#fff3dc',
      accent: '#e0a63a',
      size: 170,
    },
  ],
  [
    'Get Well Soon Plasters',
    ['get well', 'funny'],
    {
      picture: () => plasters(560, '#e3a77c', '#f7d8bd'),
      main: 'Get well soon',
      sub: 'we’re stuck without you',
      fonts: ['lilita-one', 'nunito-700'],
      ground: '#bfe3dd',
      ink: '#1d4f55',
      accent: '#1d4f55',
    },
  ],
]);

/**
 * The words are meant to go inside the picture, so the ink is picked to suit the pale '#fff8ea' of
 * the clock and not the blue ground. The size of 105 is small for the same reason: the text has to
 * fit the clock, not the card.
 */
export const withClocks = within([
  [
    'Happy Retirement Clock',
    ['retirement', 'funny'],
    {
      picture: () => idleClock(900, '#e9724c', '#fff8ea', '#22384a'),
      top: 'HAPPY RETIREMENT',
      main: 'Whatever\no’clock',
      sub: 'is now',
      fonts: ['fraunces-900', 'dm-sans-700'],
      ground: '#22577a',
      ink: '#22384a',
      accent: '#a83f22',
      size: 105,
    },
  ],
]);

/**
 * Ink and ground trade places between the two rows: dark on light for the first, light on dark for
 * the second. Change one of them and the other has to be checked with it.
 */
export const withHouses = standing([
  [
    'Open House Card',
    ['real estate', 'invitation', 'open house'],
    {
      picture: () => house(700, '#fff3dc', '#b8433a', '#2a6f73', '#ffd166'),
      top: 'SUNDAY, ONE TO FOUR',
      main: 'Open House',
      sub: '24 Park Lane',
      fonts: ['dm-serif-display', 'dm-sans-700'],
      ground: '#a8d5d0',
      ink: '#17424a',
      accent: '#17424a',
    },
  ],
  [
    'Housewarming Invitation House',
    ['housewarming', 'invitation'],
    {
      picture: () => house(680, '#4a5a8a', '#f0a04b', '#f7d9a8', '#ffe08a'),
      top: 'HOUSEWARMING',
      main: 'We have keys!',
      sub: 'Friday at seven, mind the boxes',
      fonts: ['caprasimo', 'nunito-700'],
      ground: '#1e2748',
      ink: '#fff4dc',
      accent: '#f0a04b',
    },
  ],
]);

/**
 * The whole menu is one sub string, with \n between the dishes, so its line count decides how much
 * height the text takes.
 */
export const underAwnings = hanging([
  [
    'Grand Opening Awning',
    ['open', 'shop', 'bakery'],
    {
      picture: () => awning(1000, 330, ['#c8423f', '#fff8ec']),
      top: 'OUR NEW BAKERY',
      main: 'Grand\nOpening',
      sub: 'Friday, from seven\nwarm rolls for all',
      fonts: ['lobster', 'montserrat-600'],
      ground: '#f6e2c6',
      ink: '#6b2420',
      accent: '#8f2f2a',
      size: 260,
    },
  ],
  [
    'Café Menu Awning',
    ['food', 'coffee', 'menu'],
    {
      // The second awning colour is also the ground, so that part of the awning blends into the
      // card.
      picture: () => awning(1000, 270, ['#2f6f63', '#fdf6e6']),
      main: 'Menu',
      sub: 'Soup of the day 6\nCheese toast 7\nApple cake 4\nCoffee, refilled 3',
      fonts: ['abril-fatface', 'lora-700'],
      ground: '#fdf6e6',
      ink: '#24463f',
      accent: '#2f6f63',
      size: 220,
    },
  ],
]);

/**
 * The only row here with a frame and a picture as small as 440, which leaves room for a sub of
 * three lines.
 */
export const withPlates = free([
  [
    'Dinner Menu Plate',
    ['food', 'menu', 'wedding'],
    {
      picture: () => plate(440, '#d7c7a5', '#b9a77f'),
      top: 'MENU',
      main: 'Dinner is served',
      sub: 'Tomato soup\nTrout with lemon\nPlum tart',
      fonts: ['playfair-italic', 'cormorant-500'],
      ground: '#f2ece0',
      ink: '#3b3a2e',
      accent: '#7a6a3e',
      isFramed: true,
    },
  ],
]);

/** A price that fills a disc. */
const price = (words: string, fill: string, ink: string) =>
  over(
    circle(720, { fill }),
    vstack(
      [
        text(words, 'anton', { fit: 560, color: ink }),
        text('OFF', 'anton', { size: 150, track: 80, color: ink }),
      ],
      { gap: 40 },
    ),
  );

/**
 * The price disc is a const, so it has to be set up before any of these picture functions runs.
 * That's why it stands above the table.
 */
export const withPrices = free([
  [
    'Sale Sun',
    ['sale', 'summer'],
    {
      // The figure is fitted to 560 on a disc of 720. At that width it stays inside the circle up
      // to about 226 above or below the centre, since 360² - 280² = 51200 and its root is 226.
      // 'OFF' has a fixed size, so only the figure changes with its length: '5%' would be drawn
      // larger than '50%'.
      picture: () => price('50%', '#ffd23f', '#c1272d'),
      main: 'SALE',
      sub: 'this weekend, every shelf',
      fonts: ['anton', 'dm-sans-700'],
      ground: '#d9343a',
      ink: '#ffffff',
      accent: '#ffd23f',
      size: 300,
    },
  ],
  [
    'Black Friday Sale Card',
    ['sale', 'black friday'],
    {
      // The figure has the same '#141414' as the ground, which makes it look cut out of the orange
      // disc. Change both together.
      picture: () => price('40%', '#ff5a36', '#141414'),
      main: 'BLACK\nFRIDAY',
      sub: 'doors open at seven',
      fonts: ['anton', 'dm-sans-700'],
      ground: '#141414',
      ink: '#ffffff',
      accent: '#ff5a36',
      size: 210,
    },
  ],
  [
    'Gift Card Sale',
    ['free', 'shop', 'sale'],
    {
      picture: () => hstack([present(420, '#f4978e', '#8f2d56')]),
      top: 'FOR SOMEBODY NICE',
      main: 'Gift card',
      sub: 'worth $50 at our shop',
      fonts: ['dm-serif-display', 'jost-600'],
      ground: '#fce8e0',
      ink: '#6d2142',
      accent: '#8f2d56',
      size: 220,
      isFramed: true,
    },
  ],
]);

/**
 * As with the clock, the ink has to stand out from the board's '#fffaf0', not from the green
 * ground. The room of 690 stays below the 800 of the inner outline, so the words keep clear of the
 * line.
 */
export const onBoards = within([
  [
    'Welcome Board',
    ['welcome', 'wedding', 'sign'],
    {
      // The outer radius of 430 is half of 860, which makes the ends fully round. The outline is
      // 60 smaller each way, so it sits 30 inside, and its radius is 30 less as well. That keeps
      // the two curves parallel.
      picture: () =>
        over(
          rect(860, 1240, { fill: '#fffaf0', radius: 430 }),
          rect(800, 1180, { fill: null, radius: 400, stroke: { color: '#b98a4a', width: 5 } }),
        ),
      top: 'SO GLAD YOU CAME',
      main: 'Welcome',
      sub: 'find a seat, not a side',
      fonts: ['great-vibes', 'tenor-sans'],
      ground: '#b9c7b0',
      ink: '#3b4f3c',
      accent: '#7d5a26',
      size: 250,
      room: 690,
    },
  ],
]);
