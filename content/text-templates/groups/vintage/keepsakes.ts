/*
 * Draws tickets, stamps, telegrams and cinema signs from plain data, and hands each drawing
 * function to look with its examples. Blocks carry their own width and height, and the functions
 * lean on that: they build the words first, measure them, and size or place the other parts from
 * the result. Where parts are scattered, their coordinates count from the top left corner of the
 * block beneath, so that block's size and the numbers belong together. Tilting comes last, after
 * everything has been placed upright.
 */
import {
  type Block,
  circle,
  diamond,
  framed,
  gap,
  grad,
  hstack,
  line,
  over,
  rect,
  rule,
  scatter,
  text,
  turn,
  vstack,
} from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { BOTTLE, BRICK, CREAM, INK, MUSTARD, NAVY, PAPER, PLUM, TEAL } from './colours.ts';

/**
 * Ground has no default here, as it fills both the ticket and its stub; ink falls back to INK.
 */
interface Ticket {
  top: string;
  main: string;
  foot: string;
  stub: string;
  fonts: [main: string, small: string];
  ground: string;
  ink?: string;
}

/** A ticket with a stub that can be torn off. */
function drawTicket({ top, main, foot, stub, fonts: [face, small], ground, ink = INK }: Ticket): Block {
  const words = vstack(
    [
      text(top, small, { size: 54, track: 100, color: ink }),
      text(main, face, { fit: 620, maxSize: 210, color: ink }),
      text(foot, small, { size: 54, track: 60, color: ink }),
    ],
    { gap: 40 },
  );
  // Measured from the finished words and shared by both parts, so the ticket and its stub come out
  // equally tall however high the main word turns out.
  const height = words.height + 170;
  // Stacks a filled card, an outline 44 smaller both ways, which leaves 22 around it, and the
  // content on top. The outline has a null fill so that the ground shows through.
  const part = (content: Block, width: number) =>
    over(
      over(
        rect(width, height, { fill: ground, radius: 26 }),
        rect(width - 44, height - 44, { fill: null, radius: 14, stroke: line(ink, 5) }),
      ),
      content,
    );
  // The stub's text is turned on its side, so its length has to fit the height instead of the
  // width of 200. With words 300 high, height is 470, the outline 426 and the text at most 330,
  // leaving 48 at both ends. The gap of 6 is the tear between the parts, for 1006 across.
  return hstack(
    [
      part(words, 800),
      part(turn(text(stub, small, { fit: height - 140, maxSize: 70, track: 80, color: ink }), -90), 200),
    ],
    { gap: 6 },
  );
}

export const ticket = look(drawTicket, [
  [
    'Admit One',
    ['party', 'invitation'],
    {
      top: 'THE ORPHEUM',
      main: 'ADMIT ONE',
      foot: 'BALCONY, ROW C',
      stub: 'NO. 0417',
      fonts: ['rye', 'special-elite'],
      ground: '#e8b54c',
    },
  ],
  [
    'Birthday Ticket',
    ['birthday', 'kids'],
    {
      top: 'GOOD FOR ONE',
      main: 'Birthday',
      foot: 'CAKE INCLUDED',
      stub: 'AGE SEVEN',
      fonts: ['lobster', 'oswald-400'],
      ground: TEAL,
      ink: PAPER,
    },
  ],
  [
    'Raffle Ticket',
    ['fundraiser', 'school', 'party'],
    {
      top: 'SUMMER FAIR',
      main: 'RAFFLE',
      foot: 'FIRST PRIZE: A HAM',
      stub: '20 CENTS',
      fonts: ['bevan', 'barlow-condensed-600'],
      ground: '#f0c3b4',
      ink: '#7b2318',
    },
  ],
  [
    'Night Train',
    ['travel'],
    {
      top: 'SLEEPING CAR',
      main: 'Night Train',
      foot: 'NORTH TO THE SEA',
      stub: 'BERTH 12',
      fonts: ['playfair-900', 'courier-prime'],
      ground: NAVY,
      ink: CREAM,
    },
  ],
]);

interface Stamp {
  place: string;
  main: string;
  value: string;
  fonts: [main: string, small: string];
  /**
   * The two ends of the gradient behind the words.
   */
  colors: [string, string];
  /**
   * Defaults to the light PAPER instead of INK, because the words stand on the coloured picture.
   */
  ink?: string;
}

/** A stamp with its scalloped edge. */
function drawStamp({ place, main, value, fonts: [face, small], colors, ink = PAPER }: Stamp): Block {
  // Both sides must be whole multiples of TOOTH. Array.from drops a fraction of a length, so a
  // side of 700 would give nine teeth ending at 640, short of the corner.
  const ACROSS = 640;
  const UPRIGHT = 800;
  const TOOTH = 80;
  // Has the colour of the sheet, so circles and sheet merge into one scalloped outline; change
  // both colours together. The same block is placed again and again.
  const tooth = circle(46, { fill: '#efe5cf' });
  // Gives the near edge of the teeth along a side. Taking off 23, half of 46, centres them on 0,
  // 80, 160 and so on. A length of 640 gives nine values, from -23 to 617.
  const along = (length: number) =>
    Array.from({ length: length / TOOTH + 1 }, (_, index) => index * TOOTH - 23);
  // The top and bottom rows include the corners, so the columns drop their first and last tooth to
  // avoid doubling them. That makes 18 teeth in the rows and 18 in the columns.
  const teeth = [
    ...along(ACROSS).flatMap((x): [Block, number, number][] => [
      [tooth, x, -23],
      [tooth, x, UPRIGHT - 23],
    ]),
    ...along(UPRIGHT)
      .slice(1, -1)
      .flatMap((y): [Block, number, number][] => [
        [tooth, -23, y],
        [tooth, ACROSS - 23, y],
      ]),
  ];
  // Leaves a margin of 45 around the picture. The teeth reach 23 into the sheet, so 22 of plain
  // border remains.
  const picture = rect(ACROSS - 90, UPRIGHT - 90, { gradient: grad(270, ...colors) });
  const words = vstack(
    [
      text(place, small, { size: 54, track: 100, color: ink }),
      text(main, face, { fit: 440, maxSize: 190, color: ink, lineHeight: 0.95 }),
      rule(180, 5, ink),
      text(value, small, { size: 96, color: ink }),
    ],
    { gap: [70, 70, 60] },
  );
  // The teeth are placed while the sheet is still upright, with its corner at 0, 0. Turning
  // earlier would change the block's size and put them off its edges.
  return turn(scatter(over(over(rect(ACROSS, UPRIGHT, { fill: '#efe5cf' }), picture), words), teeth), 4);
}

export const stamp = look(drawStamp, [
  [
    'Love Letter Stamp',
    ['love', 'mail'],
    {
      place: 'BY HAND',
      main: 'Love\nletter',
      value: '5 c',
      fonts: ['lobster', 'josefin-sans-300'],
      colors: ['#b8414a', '#7a2440'],
    },
  ],
  [
    'North Pole Stamp',
    ['christmas', 'mail'],
    {
      place: 'NORTH POLE',
      main: 'Sleigh\nMail',
      value: '24',
      fonts: ['abril-fatface', 'oswald-400'],
      colors: ['#1f5a48', '#16343a'],
    },
  ],
  [
    'Island Stamp',
    ['travel', 'summer'],
    {
      place: 'WISH YOU',
      main: 'Were\nhere',
      value: '10 c',
      fonts: ['kaushan-script', 'bebas-neue'],
      colors: ['#cf6a2a', '#a83a34'],
    },
  ],
]);

/**
 * Fonts are fixed in drawTelegram, so an entry gives just words and, if wanted, an accent for the
 * heading and its rule.
 */
interface Telegram {
  to: string;
  words: string;
  from: string;
  accent?: string;
}

/** A message, typed at the post office. */
function drawTelegram({ to, words, from, accent = BRICK }: Telegram): Block {
  // The default size is for the message; the lines to and from pass a smaller 50.
  const typed = (content: string, size = 58) =>
    text(content, 'special-elite', { size, align: 'left', lineHeight: 1.35, color: INK });
  const head = text('TELEGRAM', 'oswald-700', { size: 104, track: 220, color: accent });
  const body = vstack([typed(to, 50), typed(words), typed(from, 50)], { gap: 54, align: 'left' });
  // The rule takes the wider of heading and body, so it spans the whole sheet in either case: a
  // heading of 700 over a body of 620 gives 700. Both must therefore exist before the stack is
  // built.
  return turn(
    framed(
      vstack([head, rule(Math.max(head.width, body.width), 6, accent), body], {
        gap: [28, 46],
        align: 'left',
      }),
      [60, 64],
      {
        fill: '#f4e4b8',
        shadow: { color: '#00000040', angle: 60, distance: 6, blur: 14 },
      },
    ),
    -2,
  );
}

export const telegram = look(drawTelegram, [
  [
    'Telegram Birthday',
    ['birthday', 'mail'],
    {
      to: 'TO THE BIRTHDAY GIRL',
      words: 'MANY HAPPY RETURNS STOP\nCAKE ON ITS WAY STOP\nSAVE ME A PIECE',
      from: 'YOUR BROTHER',
    },
  ],
  [
    'Telegram Save The Date',
    ['wedding', 'invitation'],
    {
      to: 'TO ALL OUR FRIENDS',
      words: 'GETTING MARRIED STOP\nSIXTH OF JUNE STOP\nPLEASE DON’T STOP US',
      from: 'LENA AND JACK',
      accent: NAVY,
    },
  ],
]);

interface Deco {
  top: string;
  main: string;
  foot: string;
  fonts: [main: string, small: string];
  ground?: string;
  ink?: string;
}

/** Rays over a name, as on a cinema of the twenties. */
function drawDeco({ top, main, foot, fonts: [face, small], ground = INK, ink = MUSTARD }: Deco): Block {
  // Degrees from straight up, negative to the left. The five multiples of 30 become long, thick
  // rays and the six between them short, thin ones. The remainder is also 0 or not 0 for negative
  // angles, so both halves match.
  const RAYS = [-75, -60, -45, -30, -15, 0, 15, 30, 45, 60, 75];
  const rays = RAYS.map((degrees): [Block, number, number] => {
    const ray = turn(rect(degrees % 30 ? 5 : 9, degrees % 30 ? 130 : 180, { fill: ink }), degrees);
    const angle = (degrees * Math.PI) / 180;
    // Distance from the fan's centre to the middle of a ray. It keeps the inner ends on one
    // circle: 245 - 90 and 220 - 65 both give 155. Changing a ray's length means changing this by
    // half as much.
    const far = degrees % 30 ? 220 : 245;
    // Sine moves right and cosine up, from a centre at 330, 330. At 60 degrees the middle lies
    // near 542, 207. Half of the turned ray's own size comes off, since a place names the top left
    // corner.
    return [ray, 330 + far * Math.sin(angle) - ray.width / 2, 330 - far * Math.cos(angle) - ray.height / 2];
  });
  // Five bars and four gaps make it 192 wide. Its tallest bar ends 146 above the rays' centre,
  // inside their inner circle of 155, so a taller bar would run into them.
  const tower = hstack(
    [46, 84, 126, 84, 46].map((height) => rect(32, height, { fill: ink })),
    { gap: 8, align: 'bottom' },
  );
  // The empty block sets the room the fan takes in the stack. The tower stands on its bottom edge
  // at 310, which is 20 above the rays' centre. The width of 660 matches the fit of the main word
  // below.
  const fan = scatter(gap(660, 310), [...rays, [tower, 330 - tower.width / 2, 310 - tower.height]]);
  const words = vstack(
    [
      fan,
      text(top, small, { size: 54, track: 220, color: ink }),
      text(main, face, { fit: 660, maxSize: 230, color: ink }),
      hstack([rule(160, 5, ink), diamond(30, ink), rule(160, 5, ink)], { gap: 20 }),
      text(foot, small, { size: 52, track: 160, color: ink }),
    ],
    { gap: [44, 40, 46, 38] },
  );
  return framed(words, [80, 90], {
    fill: ground,
    stroke: line(ink, 8),
    double: { inset: 24, stroke: line(ink, 3) },
  });
}

/**
 * Deco Gala leaves out ground and ink and shows the default MUSTARD on INK.
 */
export const deco = look(drawDeco, [
  [
    'Deco Gala',
    ['party', 'invitation'],
    { top: 'THE WINTER', main: 'GALA', foot: 'BLACK TIE, RED SHOES', fonts: ['italiana', 'tenor-sans'] },
  ],
  [
    'Deco New Year',
    ['new year', 'party'],
    {
      top: 'HAPPY',
      main: 'NEW YEAR',
      foot: 'GLASSES UP AT TWELVE',
      fonts: ['monoton', 'josefin-sans-300'],
      ground: '#14273d',
      ink: '#ecc873',
    },
  ],
  [
    'Deco Cinema',
    ['art', 'sign'],
    {
      top: 'THE',
      main: 'Majestic',
      foot: 'TWO FILMS, ONE TICKET',
      fonts: ['righteous', 'league-spartan-800'],
      ground: PLUM,
      ink: '#f1c9a0',
    },
  ],
  [
    'Deco Cocktails',
    ['drinks', 'new'],
    {
      top: 'FIVE O’CLOCK',
      main: 'Cocktails',
      foot: 'SOMEWHERE IT IS',
      fonts: ['cinzel-decorative-700', 'oswald-400'],
      ground: BOTTLE,
      ink: '#e6d08f',
    },
  ],
  [
    'Deco Birthday',
    ['birthday', 'invitation'],
    {
      top: 'A HAPPY',
      main: 'Birthday',
      foot: 'THE BAND KNOWS ONE SONG',
      fonts: ['abril-fatface', 'bebas-neue'],
      ground: '#3a1f33',
      ink: '#f0bf8a',
    },
  ],
]);
