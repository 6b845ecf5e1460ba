/*
 * Draws a board hung from a post, an arrow on a stake, a market stall, a house and a sheet with
 * strips to tear off. The common path is to stack the words, size a board or wall from their
 * measured height, and then place the remaining pieces by coordinates relative to it. scatter adds
 * pieces to a block and backdrop puts them behind one; both accept places outside the block, such
 * as negative ones. Many of these numbers depend on each other, so a new width or height often
 * means new offsets as well.
 */
import {
  type Block,
  circle,
  ellipse,
  hstack,
  lozenge,
  over,
  type Placed,
  rect,
  scatter,
  text,
  turn,
  vstack,
  backdrop,
} from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { INK, NAVY, RED, WHITE, YELLOW } from './parts.ts';

interface Board {
  top: string;
  main: string;
  sub: string;
  fonts: [main: string, small: string];
  ground: string;
  ink?: string;
  accent?: string;
}

/** A board on a post in the front garden, with a small one below it. */
function drawYardSign({
  top,
  main,
  sub,
  rider,
  fonts: [face, small],
  ground,
  ink = WHITE,
  accent = YELLOW,
}: Board & { rider: string }): Block {
  const width = 660;
  const words = vstack(
    [
      text(top, small, { fit: 560, maxSize: 56, track: 60, color: accent }),
      text(main, face, { fit: 540, maxSize: 230, lineHeight: 0.95, color: ink }),
      text(sub, small, { size: 56, color: ink }),
    ],
    { gap: 44 },
  );
  const board = over(rect(width, words.height + 130, { fill: ground, radius: 8 }), words);
  // The small board turns the colours round, with the ground as ink on a plate of the accent. The
  // accent has to stand out from the ground here as well as in the top line.
  const below = over(
    rect(width, 124, { fill: accent, radius: 8 }),
    text(rider, small, { size: 62, track: 40, color: ground }),
  );
  const both = vstack([board, below], { gap: 18 });
  const wood = { fill: '#8a6a4a', radius: 6 };
  // Placed twice. The right one starts at 660 - 118 = 542 and is 8 wide, which leaves 110 to the
  // edge, as on the left.
  const chain = rect(8, 50, { fill: INK });
  // The arm spans -86 to -50 above the board, and the chains, 50 long from -50, bridge the rest
  // down to its top edge at 0. The post starts higher, at -130, and ends 120 below the small
  // board, since both.height + 250 - 130 = both.height + 120.
  return scatter(both, [
    [rect(36, both.height + 250, wood), -84, -130],
    [rect(width + 150, 36, wood), -110, -86],
    [chain, 110, -50],
    [chain, width - 118, -50],
  ]);
}

export const yardSign = look(drawYardSign, [
  [
    'Home For Sale',
    ['real estate', 'home'],
    {
      top: 'FAMILY HOME',
      main: 'For Sale',
      sub: 'four beds, one swing',
      rider: 'CALL 555 0142',
      fonts: ['playfair-900', 'lato-700'],
      ground: NAVY,
      accent: '#f0c98a',
    },
  ],
  [
    'Open House Post',
    ['real estate', 'welcome'],
    {
      top: 'COME ON IN',
      main: 'OPEN\nHOUSE',
      sub: 'shoes on or off',
      rider: 'SUNDAY 1 – 4',
      fonts: ['league-spartan-800', 'jost-600'],
      ground: '#b8352a',
      accent: '#ffe2b8',
    },
  ],
  [
    'Just Listed Post',
    ['real estate', 'new'],
    {
      top: 'NEW THIS WEEK',
      main: 'Just\nListed',
      sub: 'the one with the porch',
      rider: '3 BED · 2 BATH',
      fonts: ['dm-serif-display', 'dm-sans-700'],
      ground: '#234a3d',
      accent: '#d9e8a8',
    },
  ],
  [
    'Sold Post',
    ['real estate', 'congratulations'],
    {
      top: 'THANK YOU, ALL',
      main: 'SOLD',
      sub: 'in nine days',
      rider: 'YOURS NEXT?',
      fonts: ['abril-fatface', 'montserrat-600'],
      ground: '#f4efe4',
      ink: '#b8352a',
      accent: '#1f4a5c',
    },
  ],
]);

interface Arrow {
  main: string;
  sub: string;
  fonts: [main: string, small: string];
  ground: string;
  ink?: string;
  way?: 'left' | 'right';
}

/** A board on a stake that points the way. */
function drawArrow({ main, sub, fonts: [face, small], ground, ink = WHITE, way = 'right' }: Arrow): Block {
  const words = vstack(
    [
      text(main, face, { fit: 560, maxSize: 210, lineHeight: 0.95, color: ink }),
      text(sub, small, { fit: 540, maxSize: 78, color: ink }),
    ],
    { gap: 36 },
  );
  const width = words.width + 120;
  const height = words.height + 120;
  const isRight = way === 'right';
  // As high as the board and centred on its side edge, so half of it sticks out as a point height
  // / 2 long. The shared fill makes board and point one shape.
  const tip = lozenge(height, { fill: ground });
  // The words move 26 towards the tip, because the point makes the whole shape longer on that
  // side. The stake is 46 wide, so width / 2 - 23 centres it; it starts 40 down behind the board
  // and shows for 240 below it.
  const board = backdrop(over(rect(width, height, { fill: ground }), words, { dx: isRight ? 26 : -26 }), [
    [rect(46, height + 200, { fill: '#a98458' }), width / 2 - 23, 40],
    [tip, (isRight ? width : 0) - height / 2, 0],
  ]);
  // Left and right boards tilt by the same angle in opposite directions, so they mirror each
  // other.
  return turn(board, isRight ? -3 : 3);
}

export const arrowBoard = look(drawArrow, [
  [
    'Yard Sale Arrow',
    ['yard sale', 'sign'],
    { main: 'YARD\nSALE', sub: 'Sat, 8 till noon', fonts: ['bowlby-one', 'fredoka-600'], ground: '#e5472d' },
  ],
  [
    'Garage Sale Arrow',
    ['yard sale', 'home'],
    {
      main: 'Garage\nSale',
      sub: 'the car is not for sale',
      fonts: ['lilita-one', 'patrick-hand'],
      ground: YELLOW,
      ink: INK,
      way: 'left',
    },
  ],
  [
    'Open House Arrow',
    ['real estate', 'sign'],
    { main: 'OPEN\nHOUSE', sub: 'today until five', fonts: ['oswald-700', 'lato-700'], ground: '#1d4f7c' },
  ],
  [
    'Bake Sale Arrow',
    ['bake sale', 'school'],
    {
      main: 'Bake\nSale',
      sub: 'follow the crumbs',
      fonts: ['chango', 'baloo-800'],
      ground: '#d94f86',
      way: 'left',
    },
  ],
  [
    'Barn Sale Arrow',
    ['yard sale', 'shop'],
    {
      main: 'Barn\nSale',
      sub: 'lamps & a canoe',
      fonts: ['rye', 'special-elite'],
      ground: '#2f6650',
      ink: '#fff1d0',
    },
  ],
]);

/** A stall with its striped roof. */
function drawStall({
  top,
  main,
  sub,
  fonts: [face, small],
  ground,
  ink = INK,
  accent = RED,
  second,
}: Board & { second: string }): Block {
  // Eight stripes of 100 make a roof of 800 that starts at -40 and so hangs 40 over both sides of
  // the 720 wall. The ledge at the foot repeats 800 and -40 as plain numbers, which must follow if
  // these change.
  const STRIPES = 8;
  const ACROSS = 100;
  const DROP = 130;
  const words = vstack(
    [
      text(top, small, { size: 58, track: 40, color: accent }),
      text(main, face, { fit: 580, maxSize: 230, lineHeight: 0.95, color: ink }),
      text(sub, small, { size: 58, color: ink }),
    ],
    { gap: 40 },
  );
  // Leaves 220 above the words and 80 below. The round ends of the stripes reach down to 130 + 50
  // = 180, so the words begin 40 beneath them.
  const height = words.height + 300;
  // Centred by hand, because scatter places by the corner: words 580 wide start at (720 - 580) / 2
  // = 70.
  const wall = scatter(rect(720, height, { fill: ground }), [[words, (720 - words.width) / 2, 220]]);
  const stripes = Array.from({ length: STRIPES }, (_, index): Placed[] => {
    const fill = index % 2 ? second : accent;
    const x = index * ACROSS - 40;
    // The circle's middle lies on the lower edge of the stripe, so its lower half hangs out as a
    // scallop and the upper half merges with the stripe's own fill.
    return [
      [circle(ACROSS, { fill }), x, DROP - ACROSS / 2],
      [rect(ACROSS, DROP, { fill }), x, 0],
    ];
  });
  return scatter(wall, [...stripes.flat(), [rect(800, 34, { fill: ink, radius: 6 }), -40, height]]);
}

export const stall = look(drawStall, [
  [
    'Bake Sale Stall',
    ['bake sale', 'school'],
    {
      top: 'SATURDAY AT TEN',
      main: 'Bake Sale',
      sub: 'for the new school bus',
      fonts: ['lobster', 'nunito-700'],
      ground: '#fff0d9',
      ink: '#5a2c1a',
      accent: '#d43d4f',
      second: '#f6b04a',
    },
  ],
  [
    'Cupcake Stall',
    ['bake sale', 'kids'],
    {
      top: 'CLASS 3B PRESENTS',
      main: 'Cupcakes\nfor a cause',
      sub: 'one dollar, two smiles',
      fonts: ['titan-one', 'quicksand-500'],
      ground: '#e3f3f1',
      ink: '#174f55',
      accent: '#158078',
      second: '#ffc94d',
    },
  ],
  [
    'Yard Sale Stall',
    ['yard sale', 'family'],
    {
      top: 'THREE FAMILIES, ONE',
      main: 'GARAGE\nSALE',
      sub: 'everything under $20',
      fonts: ['alfa-slab-one', 'barlow-condensed-600'],
      ground: '#fbe9a9',
      ink: '#1d3a5c',
      accent: '#1f5fbf',
      second: '#f0563f',
    },
  ],
  [
    'Lemonade Fundraiser',
    ['fundraiser', 'summer'],
    {
      top: 'SCHOOL FUNDRAISER',
      main: 'Lemonade',
      sub: 'every cup buys a book',
      fonts: ['pacifico', 'fredoka-600'],
      ground: '#fffbe0',
      ink: '#2d5a27',
      accent: '#2f8a3c',
      second: '#ffd52e',
    },
  ],
]);

interface House extends Board {
  roof: string;
}

/** Words inside a house. */
function drawHouse({
  top,
  main,
  sub,
  fonts: [face, small],
  ground,
  roof,
  ink = WHITE,
  accent = ink,
}: House): Block {
  const width = 760;
  const words = vstack(
    [
      text(top, small, { size: 56, track: 60, color: accent }),
      text(main, face, { fit: 620, maxSize: 230, lineHeight: 0.95, color: ink }),
      text(sub, small, { size: 56, color: ink }),
    ],
    { gap: 40 },
  );
  // The roof is a whole diamond whose lower half reaches 380 down behind the wall. The wall may
  // not be lower than width / 2, or the diamond's bottom point would show beneath it. Words 200
  // high ask for 330 and get 380; words 300 high get 430.
  const wall = over(rect(width, Math.max(width / 2, words.height + 130), { fill: ground }), words);
  // Ring and bars take the wall's colour, which sets the window off against the roof.
  const window = over(circle(150, { fill: ground }), circle(118, { fill: '#ffdf8c' }));
  const bars = over(rect(118, 10, { fill: ground }), rect(10, 118, { fill: ground }));
  // The chimney comes before the roof so that the roof covers its foot, which at -290 + 210 = -80
  // lies lower than the slope.
  const house = backdrop(wall, [
    [rect(84, 210, { fill: roof }), width * 0.72, -290],
    [lozenge(width, { fill: roof }), 0, -width / 2],
  ]);
  // The house now includes its roof, so y counts from the peak, width / 2 above the wall. At 380 -
  // 205 = 175 the window starts 205 above the wall and, being 150 high, ends 55 above it.
  return scatter(house, [[over(window, bars), width / 2 - 75, width / 2 - 205]]);
}

export const house = look(drawHouse, [
  [
    'Housewarming House',
    ['housewarming', 'invitation'],
    {
      top: 'COME TO OUR',
      main: 'Housewarming',
      sub: 'boxes make fine chairs',
      fonts: ['pacifico', 'quicksand-500'],
      ground: '#24505c',
      roof: '#e0673c',
      accent: '#ffd9a0',
    },
  ],
  [
    'Welcome Home House',
    ['welcome home', 'family'],
    {
      top: 'THE DOOR IS OPEN',
      main: 'Welcome\nhome',
      sub: 'we kept you some cake',
      fonts: ['fraunces-900', 'dm-sans-700'],
      ground: '#f6ecd8',
      roof: '#a9402e',
      ink: '#3a2a20',
      accent: '#a9402e',
    },
  ],
  [
    'New Keys House',
    ['housewarming', 'congratulations'],
    {
      top: 'CONGRATULATIONS',
      main: 'New home,\nnew keys',
      sub: 'same lovely people',
      fonts: ['caprasimo', 'nunito-700'],
      ground: '#f3c9b8',
      roof: '#6b3550',
      ink: '#57233f',
    },
  ],
  [
    'Just Listed House',
    ['real estate', 'new'],
    {
      top: 'JUST LISTED',
      main: '14 Elm Road',
      sub: 'sun until eight in June',
      fonts: ['prata', 'jost-600'],
      ground: '#1e2c3a',
      roof: '#c29a5b',
      accent: '#e5c48d',
    },
  ],
]);

interface Lost {
  head: string;
  name: string;
  body: string;
  strip: string;
  fonts: [main: string, small: string];
  color: string;
}

/** The print of a paw. */
const paw = (fill: string): Block =>
  scatter(ellipse(120, 100, { fill }), [
    [turn(ellipse(48, 68, { fill }), -24), -46, -44],
    [turn(ellipse(48, 68, { fill }), -8), 4, -84],
    [turn(ellipse(48, 68, { fill }), 8), 60, -84],
    [turn(ellipse(48, 68, { fill }), 24), 102, -44],
  ]);

/** A sheet for a lamp post, with numbers to tear off; somebody has taken one. */
function drawTearOff({ head, name, body, strip, fonts: [face, small], color }: Lost): Block {
  const WIDTH = 780;
  const STRIPS = 6;
  // The length of a strip. Its text is turned on its side, so the text's width is fitted to this
  // less 50, which is 240, and not to the strip's breadth.
  const LONG = 290;
  // An index from zero, so the fifth strip is the one that is gone.
  const TAKEN = 4;
  const title = text(head, face, { fit: 660, maxSize: 190, color: WHITE });
  const band = over(rect(WIDTH, title.height + 90, { fill: color }), title);
  const words = vstack(
    [
      hstack([paw(color), text(name, face, { fit: 400, maxSize: 150, color: INK })], { gap: 44 }),
      text(body, small, { fit: 680, maxSize: 62, lineHeight: 1.15, color: INK }),
    ],
    { gap: 46 },
  );
  const sheet = over(rect(WIDTH, words.height + 120, { fill: '#fdedc6' }), words);
  const across = WIDTH / STRIPS;
  // The taken strip yields an empty list, which flat drops, and the others keep their index, so
  // its place stays open. Each slot is 780 / 6 = 130 wide and holds a strip of 124 moved in by 3,
  // which leaves 6 between neighbours.
  const strips = Array.from({ length: STRIPS }, (_, index): Placed[] =>
    index === TAKEN
      ? []
      : [
          [
            over(
              rect(across - 6, LONG, { fill: '#fdedc6' }),
              turn(text(strip, small, { fit: LONG - 50, maxSize: 64, color: INK }), -90),
            ),
            index * across + 3,
            band.height + sheet.height + 4,
          ],
        ],
  );
  // The strips were placed 4 below the summed heights of band and sheet, so these two have to meet
  // without a gap.
  return scatter(vstack([band, sheet]), strips.flat());
}

export const tearOff = look(drawTearOff, [
  [
    'Lost Dog Flyer',
    ['lost pet', 'pets'],
    {
      head: 'LOST DOG',
      name: 'Biscuit',
      body: 'Small, brown, one white sock.\nLast seen at the duck pond.',
      strip: '555 0142',
      fonts: ['archivo-black', 'dm-sans-700'],
      color: '#d3352b',
    },
  ],
  [
    'Lost Dog Reward',
    ['lost pet', 'pets'],
    {
      head: 'LOST DOG',
      name: 'Captain',
      body: 'Grey beard, red collar.\nShy: please just call.',
      strip: '555 0177',
      fonts: ['alfa-slab-one', 'roboto-slab-700'],
      color: '#1c4f8a',
    },
  ],
  [
    'Found Dog Flyer',
    ['lost pet', 'pets'],
    {
      head: 'FOUND DOG',
      name: 'Yours?',
      body: 'Young, black, very polite.\nSafe at 9 Mill Lane.',
      strip: '555 0119',
      fonts: ['lilita-one', 'nunito-700'],
      color: '#23784c',
    },
  ],
]);
