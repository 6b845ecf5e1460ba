/*
 * Fills five looks with cards for school, family, work and home, using all four layouts of
 * card.ts. The layout decides what the picture's size does: standing and hanging give the words
 * the height that is left, free stacks picture and words and centres the pair, and within lays the
 * words over the picture. A picture moved to another layout may therefore need another size for
 * its main words.
 */
import { hungHigher } from '../../drawings/around.ts';
import { free, hanging, RUN_OFF, standing, within } from './card.ts';
import { cup, house, idleClock, pencils, plasters, tie } from '../../drawings/things.ts';

/**
 * Two cards pair these six colours with six lengths. The third passes three colours for six
 * lengths, so the two lists need not match.
 */
const CRAYONS = ['#e63946', '#f4a261', '#ffd23f', '#2a9d8f', '#457b9d', '#7b5ea7'];

export const withPencils = standing([
  [
    'Back To School Pencils',
    ['school'],
    {
      // If the longest pencil sets the height of the block, 760 puts its top at 640 and the words
      // are centred at 640 / 2 + 24 = 344. Lengthening that one pencil would then move the words,
      // while the shorter ones would not.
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
      // The lengths mirror each other about the middle, so a change to one side needs the same
      // change on the other to keep the rise and fall even.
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
  [
    'First Day Of School Pencils',
    ['school', 'kids'],
    {
      picture: () => pencils(900, [620, 500, 560, 460, 600, 700], ['#ffffff', '#ffd23f', '#ff8fa3']),
      main: 'First day\nof school',
      sub: 'back to school, back to friends',
      fonts: ['lilita-one', 'nunito-700'],
      ground: '#3a6ea5',
      ink: '#ffffff',
      accent: '#ffd23f',
      size: 210,
    },
  ],
]);

export const withTies = hanging([
  [
    'Father’s Day Tie',
    ['father’s day', 'family'],
    {
      // drawHanging puts the top of the picture exactly on the card's edge. A tie cut by that edge
      // has to begin beyond it, so hungHigher is given the 60 of RUN_OFF; without this the tie's
      // upper end could show within the bleed.
      picture: () => hungHigher(tie(900, '#1f3f66', '#e0a63a', '#ffffff'), RUN_OFF),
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
      picture: () => hungHigher(tie(820, '#e2483d', '#ffd9a0', '#ffffff'), RUN_OFF),
      main: 'We’re hiring',
      sub: 'tie not required\njobs@example.com',
      fonts: ['archivo-black', 'dm-sans-700'],
      ground: '#ffc94a',
      ink: '#1f2430',
      accent: '#1f2430',
    },
  ],
]);

export const withCups = free([
  [
    'Mother’s Day Breakfast',
    ['mother’s day', 'invitation', 'coffee'],
    {
      // Picture and words share one centred stack with 96 between them. If the cup is 520 high and
      // the words 400, the stack is 1016 high and starts at 700 - 508 = 192, so larger words also
      // push the cup up.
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
  [
    'Coffee Date',
    ['coffee', 'love', 'invitation'],
    {
      picture: () => cup(540, '#8a4f2d', '#d1495b'),
      main: 'Coffee?',
      sub: 'my treat, your choice of cake',
      fonts: ['caprasimo', 'dm-sans-700'],
      ground: '#f3dfc4',
      ink: '#4a2715',
      accent: '#8a4f2d',
      size: 230,
    },
  ],
]);

export const withClocks = within([
  [
    'Happy Retirement Clock',
    ['retirement', 'funny'],
    {
      // The words lie on the clock, so ink has to show against the picture and not against the
      // ground, which is nearly as dark. They get a width of 560 unless the card sets room. Leave
      // room out when it is not needed: an explicit undefined would replace the 560 and bring back
      // the general 780.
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

export const withHouses = standing([
  [
    'Open House Card',
    ['real estate', 'invitation', 'open house'],
    {
      // drawStanding centres the block, so a house 700 wide would keep 150 on each side.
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
