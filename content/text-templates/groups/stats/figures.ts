/*
 * Draws single figures and what they mean: one large number, a number in a ring, three side by
 * side, and a number on a disc with a sentence. The large, ring and disc looks take the same
 * record and differ only in layout and in what the colour is used for. Their numbers are fitted to
 * the room they have, with a maximum size for short ones. The labels have fixed sizes, and the
 * longer ones are wrapped by balanced.
 */
import { balanced, type Block, circle, hstack, line, over, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import {
  BLUE,
  type Figure,
  type Fonts,
  GREEN,
  GREY,
  INK,
  LIGHT,
  ORANGE,
  PINK,
  PURPLE,
  RED,
  TEAL,
  WHITE,
} from './parts.ts';

interface Big {
  /**
   * Any short text, with its signs and separators already in it, such as '1,240' or '9/10'.
   * Nothing is calculated from it.
   */
  number: string;
  label: string;
  fonts: Fonts;
  /**
   * Colours the number itself in the large look, the thin inner ring in the ring look and the disc
   * in the badge.
   */
  color: string;
}

/** One figure, as large as it can be. */
const drawBig = ({ number, label, fonts: [face, small], color }: Big): Block =>
  vstack(
    [
      text(number, face, { fit: 620, maxSize: 420, color }),
      balanced(label, small, { size: 58, wrap: 640, lineHeight: 1.15, color: INK }),
    ],
    { gap: 46 },
  );

/**
 * A lone '0' would have to become huge to fill 620, so the maximum of 420 decides its size, while
 * a longer number such as '1,240' is held back by the width.
 */
export const big = look(drawBig, [
  [
    'Big Four Hours',
    ['number', 'wellness'],
    {
      number: '4 hrs',
      label: 'a week we spend looking for our keys',
      fonts: ['archivo-black', 'work-sans-500'],
      color: BLUE,
    },
  ],
  [
    'Big Trees',
    ['number', 'garden'],
    {
      number: '1,240',
      label: 'trees planted by our customers',
      fonts: ['dm-serif-display', 'lato'],
      color: GREEN,
    },
  ],
  [
    'Big Zero',
    ['number', 'quality'],
    { number: '0', label: 'waste, since last March', fonts: ['league-spartan-800', 'jost-300'], color: TEAL },
  ],
  [
    'Big Countdown',
    ['number', 'christmas'],
    { number: '24', label: 'sleeps until Christmas', fonts: ['abril-fatface', 'quicksand-500'], color: RED },
  ],
  [
    'Big Sale Figure',
    ['sale', 'price'],
    { number: '−60%', label: 'on everything that glitters', fonts: ['anton', 'oswald-400'], color: PINK },
  ],
]);

/** A figure in a ring. */
function drawRing({ number, label, fonts: [face, small], color }: Big): Block {
  // Both circles have no fill, so only their lines show: a broad pale one and, 60 further in on
  // each side, a thin coloured one. They are complete rings, and the number does not change how
  // much of them is drawn.
  const rings = over(
    circle(660, { fill: null, stroke: line(LIGHT, 50) }),
    circle(540, { fill: null, stroke: line(color, 16) }),
  );
  // The number is kept to 350, well inside the inner ring of 540. The label has one size and no
  // wrapping, so it has to be short enough to fit there as well.
  const words = [
    text(number, face, { fit: 350, maxSize: 230, color: INK }),
    text(label, small, { size: 54, color: GREY }),
  ];
  // The rings go first and the words on top, number and label together as one block, so that the
  // pair is centred and not the number alone.
  return over(rings, vstack(words, { gap: 34 }));
}

export const ring = look(drawRing, [
  [
    'Ring Done',
    ['number', 'business'],
    { number: '86%', label: 'nearly there', fonts: ['poppins-800', 'poppins-500'], color: GREEN },
  ],
  [
    'Ring Steps',
    ['sport', 'number'],
    { number: '9,412', label: 'steps today', fonts: ['dm-sans-700', 'dm-sans-400'], color: ORANGE },
  ],
  [
    'Ring Battery',
    ['wellness', 'funny'],
    { number: '12%', label: 'energy left', fonts: ['montserrat-900', 'montserrat-600'], color: RED },
  ],
  [
    'Ring Pages',
    ['school', 'number'],
    { number: '312', label: 'pages read', fonts: ['playfair-900', 'lora'], color: PURPLE },
  ],
]);

/** Three figures in a row. */
const drawTrio = ({
  figures,
  fonts: [face, small],
  colors,
}: {
  /**
   * The type asks for exactly three pairs, though the drawing itself just goes through the list.
   */
  figures: [Figure, Figure, Figure];
  fonts: Fonts;
  /**
   * One for each figure, by position. They are not repeated when they run out, unlike the colours
   * of the charts, so three are needed even when all are the same.
   */
  colors: string[];
}): Block =>
  hstack(
    figures.map(([figure, label], index) =>
      vstack(
        [
          text(figure, face, { size: 150, color: colors[index]! }),
          text(label, small, { size: 54, color: INK }),
        ],
        { gap: 38 },
      ),
    ),
    { gap: 80, align: 'top' },
  );

export const trio = look(drawTrio, [
  [
    'Trio Bakery',
    ['bakery', 'number'],
    {
      figures: [
        ['3', 'bakers'],
        ['40', 'loaves'],
        ['5', 'o’clock'],
      ],
      fonts: ['caprasimo', 'nunito-700'],
      colors: [ORANGE, RED, '#7a4a24'],
    },
  ],
  [
    'Trio Shop',
    ['shop', 'number'],
    {
      figures: [
        ['12', 'years'],
        ['2', 'owners'],
        ['1', 'cat'],
      ],
      fonts: ['bowlby-one', 'dm-sans-400'],
      colors: [BLUE, TEAL, PINK],
    },
  ],
  [
    'Trio Wedding',
    ['wedding', 'number'],
    {
      figures: [
        ['2', 'families'],
        ['90', 'guests'],
        ['1', 'big yes'],
      ],
      fonts: ['bodoni-500', 'josefin-sans-300'],
      colors: ['#8a6a3b', '#8a6a3b', '#8a6a3b'],
    },
  ],
]);

/** A figure on a disc and its sentence. */
function drawBadge({ number, label, fonts: [face, small], color }: Big): Block {
  // The number gets 190 of the disc's 300, which leaves a margin on both sides. A single digit
  // stops at 150, and '9/10' is made smaller until it fits.
  const disc = over(
    circle(300, { fill: color }),
    text(number, face, { fit: 190, maxSize: 150, color: WHITE }),
  );
  // The sentence wraps at 480 and is set to the left, so its lines start at the same distance from
  // the disc.
  return hstack(
    [disc, balanced(label, small, { size: 70, wrap: 480, align: 'left', lineHeight: 1.15, color: INK })],
    { gap: 50 },
  );
}

export const badge = look(drawBadge, [
  [
    'Badge Nine In Ten',
    ['quality', 'number'],
    {
      number: '9/10',
      label: 'dogs prefer our delivery van',
      fonts: ['poppins-800', 'poppins-500'],
      color: ORANGE,
    },
  ],
  [
    'Badge Thirty Days',
    ['shop', 'number'],
    { number: '30', label: 'days to change your mind', fonts: ['montserrat-900', 'lato'], color: TEAL },
  ],
  [
    'Badge Seven',
    ['wellness', 'number'],
    { number: '7', label: 'glasses of water, tea counts', fonts: ['righteous', 'jost-600'], color: BLUE },
  ],
]);
