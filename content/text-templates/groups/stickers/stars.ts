/*
 * Draws stickers on a burst-shaped ground, one upright as a seal and one tilted as a price offer.
 * Both take the same settings and share wordsOf for the text. burstShape is given a size and the
 * ground colour but no stroke or shadow, so asSticker adds these to the finished shape before over
 * lays the words on it. The shapes have fixed sizes, which is why the main text is fitted to a
 * width.
 */
import { type Block, burstShape, over, text, turn, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { BLUE, GREEN, INK, PINK, RED, WHITE, YELLOW } from './colours.ts';
import { asSticker } from './edge.ts';

interface Burst {
  main: string;
  /**
   * Required here, so wordsOf can build the small line without checking for it.
   */
  sub: string;
  fonts: [main: string, small: string];
  ground: string;
  /**
   * White when left out, so entries on a light ground such as YELLOW set a dark ink.
   */
  ink?: string;
}

/**
 * Only the main text is fitted to the width. The small line keeps size 56 whatever its length, so
 * a long sub can grow wider than the main text and has to be judged against the burst.
 */
const wordsOf = ({ main, sub, fonts: [face, small], ink = WHITE }: Burst, width: number): Block =>
  vstack(
    [
      text(main, face, { fit: width, maxSize: 230, color: ink }),
      text(sub, small, { size: 56, track: 40, color: ink }),
    ],
    {
      gap: 28,
    },
  );

/** A scalloped seal. */
const drawSeal = (sticker: Burst): Block =>
  over(asSticker(burstShape(700, sticker.ground, 22, 0.9)), wordsOf(sticker, 440));

export const seal = look(drawSeal, [
  [
    'Best Seller',
    ['shop', 'quality'],
    { main: 'BEST', sub: 'SELLER', fonts: ['archivo-black', 'archivo-black'], ground: RED },
  ],
  [
    'Limited Edition',
    ['shop', 'new'],
    { main: 'No. 1', sub: 'OF VERY FEW', fonts: ['playfair-900', 'montserrat-600'], ground: INK },
  ],
  [
    'Local Honey',
    ['food', 'label'],
    {
      main: 'Honey',
      sub: 'FROM OUR STREET',
      fonts: ['lobster', 'league-spartan-800'],
      ground: '#f2b632',
      ink: '#4a2a0c',
    },
  ],
  [
    'Kids Approved',
    ['kids', 'quality'],
    { main: 'Yummy!', sub: 'TESTED BY KIDS', fonts: ['titan-one', 'nunito-700'], ground: BLUE },
  ],
]);

/** A price that jumps off the shelf. */
const drawOffer = (sticker: Burst): Block =>
  turn(over(asSticker(burstShape(740, sticker.ground, 14, 0.82)), wordsOf(sticker, 420)), 8);

/**
 * The offer is larger than the seal, 740 against 700, yet its words get 420 instead of 440, so
 * more of the burst stays free around them. A main text can be a word or a price, since it is
 * passed on as a plain string.
 */
export const offer = look(drawOffer, [
  [
    'Half Price Sticker',
    ['sale', 'price'],
    { main: '−50%', sub: 'ALL WEEK', fonts: ['montserrat-900', 'montserrat-900'], ground: RED },
  ],
  [
    'Two For One Sticker',
    ['price', 'sale'],
    { main: '2 for 1', sub: 'MIX & MATCH', fonts: ['lilita-one', 'poppins-800'], ground: YELLOW, ink: INK },
  ],
  [
    'Wow Price',
    ['sale', 'shop'],
    { main: 'WOW!', sub: 'ONLY $ 5', fonts: ['bowlby-one', 'baloo-800'], ground: PINK },
  ],
  [
    'New Flavour',
    ['new', 'food'],
    { main: 'NEW', sub: 'NOW SALTIER', fonts: ['luckiest-guy', 'fredoka-600'], ground: GREEN },
  ],
  [
    'Fifty Off Sticker',
    ['sale', 'price'],
    { main: '50%', sub: 'OFF TODAY', fonts: ['bangers', 'barlow-condensed-600'], ground: '#2b6be0' },
  ],
  [
    'Black Friday Sticker',
    ['sale', 'black friday'],
    {
      main: 'Black',
      sub: 'FRIDAY DEALS',
      fonts: ['russo-one', 'jost-600'],
      ground: '#1f2128',
      ink: '#ffd23f',
    },
  ],
  [
    'Cyber Monday Sticker',
    ['cyber monday', 'sale'],
    { main: '−35%', sub: 'CYBER MONDAY', fonts: ['archivo-black', 'jost-600'], ground: '#2d1bd1' },
  ],
  [
    'Yard Sale Price',
    ['yard sale', 'price'],
    {
      main: '$1.50',
      sub: 'YARD SALE',
      fonts: ['rammetto-one', 'nunito-700'],
      ground: '#ffb62e',
      ink: '#3a2410',
    },
  ],
]);
