/*
 * Lists ready-made cards for shops, meals and sales as data: a name, a list of keywords and one
 * object of wording, fonts, colours and a picture. The arrays go to hanging, free or within from
 * card.ts, and the results are exported. The picture is a function, so writing out an entry draws
 * nothing by itself; a card is changed by editing its values.
 */
import { circle, hstack, over, rect, text, vstack } from '../../dsl/index.ts';
import { free, hanging, within } from './card.ts';
import { present } from '../../drawings/party.ts';
import { awning, plate } from '../../drawings/things.ts';

export const underAwnings = hanging([
  [
    'Grand Opening Awning',
    ['open', 'shop', 'bakery'],
    {
      picture: () => awning(1090, 330, ['#c8423f', '#fff8ec']),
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
      // The two awning colours are also this card's accent and ground, so the pale one matches the
      // paper behind it. Change them together.
      picture: () => awning(1090, 270, ['#2f6f63', '#fdf6e6']),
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

export const withPrices = free([
  [
    'Sale Sun',
    ['sale', 'summer'],
    {
      // The figure is fitted to 560 on a disc 720 across, which leaves 80 on either side; a longer
      // figure comes out smaller, not wider.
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
      // The figure takes the ground colour, #141414, so it looks cut out of the disc, whose own
      // colour is the accent.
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
    ['gift card', 'free', 'shop', 'sale'],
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

export const onBoards = within([
  [
    'Welcome Board',
    ['welcome', 'wedding', 'sign'],
    {
      // Both radii are half the width, 430 of 860 and 400 of 800, so the ends are full half
      // circles. The inner outline is 60 smaller both ways, a margin of 30 all round. Room, 690
      // here, stays below that inner width.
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
