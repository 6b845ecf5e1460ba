/*
 * Draws two cards for guests: a reserved card standing on a table, and a wifi card with the
 * network and its password. Both stack their texts and let framed put a coloured ground around
 * them. The tent then adds its fold and cloth from the measured card, while the wifi card opens
 * with a pattern of dots computed in waves.
 */
import {
  type Block,
  circle,
  framed,
  line,
  type Placed,
  rect,
  scatter,
  text,
  vstack,
} from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { INK, WHITE } from './parts.ts';

interface Tent {
  top: string;
  main: string;
  sub: string;
  fonts: [main: string, small: string];
  ground: string;
  ink?: string;
  /**
   * Falls back to the ink, so drawTent has to unpack ink before it.
   */
  accent?: string;
  cloth?: string;
}

/** A folded card that stands on a table. */
function drawTent({
  top,
  main,
  sub,
  fonts: [face, small],
  ground,
  ink = INK,
  accent = ink,
  cloth = '#c9b79c',
}: Tent): Block {
  const words = vstack(
    [
      text(top, small, { size: 54, track: 120, color: accent }),
      text(main, face, { fit: 580, maxSize: 210, color: ink }),
      text(sub, small, { size: 58, track: 20, color: accent }),
    ],
    { gap: 46 },
  );
  const double = { inset: 24, stroke: line(accent, 3) };
  const card = framed(words, [92, 76], { fill: ground, double });
  const across = card.width;
  const high = card.height;
  // Pieces are placed from the card's top left corner. The strip, 12 high at -12, ends where the
  // card begins; the cloth starts at the lower edge and, 120 wider at -60, reaches 60 past both
  // sides.
  return scatter(card, [
    [rect(across, 12, { fill: accent }), 0, -12],
    [rect(across + 120, 40, { fill: cloth, radius: 20 }), -60, high],
  ]);
}

export const tent = look(drawTent, [
  [
    'Reserved Table Card',
    ['reserved', 'food'],
    {
      top: 'THIS TABLE IS',
      main: 'Reserved',
      sub: 'Parker, half past seven',
      fonts: ['great-vibes', 'cormorant-500'],
      ground: '#fbf7ee',
      ink: '#2c3a33',
      accent: '#8c6a2f',
    },
  ],
  [
    'Reserved Family Card',
    ['reserved', 'wedding'],
    {
      top: 'THE FRONT ROW IS',
      main: 'Reserved',
      sub: 'for the bride’s family',
      fonts: ['parisienne', 'lato'],
      ground: '#f5e6e4',
      ink: '#7c3348',
      accent: '#8f4f5c',
      cloth: '#d9b3b0',
    },
  ],
  [
    'Reserved Bistro Card',
    ['reserved', 'drinks'],
    {
      top: 'SORRY, TAKEN',
      main: 'RÉSERVÉ',
      sub: 'the bar is lovely, too',
      fonts: ['bodoni-500', 'tenor-sans'],
      ground: '#1d2a26',
      ink: '#f3ead3',
      accent: '#d8b775',
      cloth: '#7d2e2a',
    },
  ],
]);

interface Wifi {
  head: string;
  network: string;
  password: string;
  fonts: [head: string, small: string];
  ground: string;
  ink?: string;
  accent?: string;
}

/** Waves of dots that spread from one point. */
function waves(color: string): Block {
  const DOT = 26;
  const HALF = Math.PI / 4;
  const dots = [80, 145, 210].flatMap((radius, wave): Placed[] => {
    // Counts of 4, 7 and 10 keep the spacing nearly even as the arcs grow: about 42, 38 and 37
    // along the arc from dot to dot.
    const count = 4 + wave * 3;
    return Array.from({ length: count }, (_, index) => {
      // Runs from -45 to 45 degrees with a dot at both ends, hence the division by count - 1. Four
      // dots stand at -45, -15, 15 and 45.
      const angle = -HALF + (2 * HALF * index) / (count - 1);
      // Zero degrees points straight up from the centre at 180, 230, so sine moves a dot sideways
      // and cosine lifts it. Half a dot comes off both because a piece is placed by its corner.
      return [
        circle(DOT, { fill: color }),
        180 + radius * Math.sin(angle) - DOT / 2,
        230 - radius * Math.cos(angle) - DOT / 2,
      ];
    });
  });
  // The unfilled rect gives the pattern a fixed size for stacking. The large dot shares the centre
  // of the arcs, 154 + 26 = 180 and 204 + 26 = 230, and ends at the lower edge, 256.
  return scatter(rect(360, 256, { fill: null }), [...dots, [circle(52, { fill: color }), 154, 204]]);
}

/** How guests get onto the network. */
function drawWifi({
  head,
  network,
  password,
  fonts: [face, small],
  ground,
  ink = WHITE,
  accent = ink,
}: Wifi): Block {
  const field = (label: string, value: string) =>
    vstack([text(label, small, { size: 50, color: accent }), text(value, small, { size: 68, color: ink })], {
      gap: 24,
    });
  const words = [
    waves(accent),
    text(head, face, { fit: 540, maxSize: 170, color: ink }),
    field('network', network),
    field('password', password),
  ];
  // The gaps belong to the neighbours in words, in order: 44 under the waves, 56 under the head,
  // 50 between the fields. Adding or removing a block means changing this list too.
  return framed(vstack(words, { gap: [44, 56, 50] }), [76, 90], { fill: ground, radius: 48 });
}

export const wifi = look(drawWifi, [
  [
    'Wifi Guest Card',
    ['wifi', 'home'],
    {
      head: 'Free Wifi',
      network: 'The Guest Room',
      password: 'stayforbreakfast',
      fonts: ['fredoka-600', 'nunito-700'],
      ground: '#1f4fa3',
      accent: '#ffd86b',
    },
  ],
  [
    'Wifi Cafe Card',
    ['wifi', 'coffee'],
    {
      head: 'Wifi',
      network: 'Corner Cafe',
      password: 'flatwhite2go',
      fonts: ['lobster', 'courier-prime'],
      ground: '#f4e6d0',
      ink: '#4a2a18',
      accent: '#a3502b',
    },
  ],
  [
    'Wifi Holiday Home',
    ['wifi', 'travel'],
    {
      head: 'Get online',
      network: 'Sea View Cottage',
      password: 'sandinmyshoes',
      fonts: ['dm-serif-display', 'jost-600'],
      ground: '#d7ebe8',
      ink: '#13454a',
      accent: '#13737a',
    },
  ],
]);
