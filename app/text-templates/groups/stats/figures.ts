import {
  balanced,
  type Block,
  circle,
  grad,
  hstack,
  line,
  over,
  rect,
  rule,
  text,
  vrule,
  vstack,
} from '../../dsl/index.ts';
import { look } from '../../group.ts';
import {
  BLUE,
  type Figure,
  type Fonts,
  GREEN,
  GREY,
  INK,
  LIGHT,
  NAVY,
  ORANGE,
  PINK,
  PURPLE,
  RED,
  SOFT,
  TEAL,
  WHITE,
} from './parts.ts';

interface Big {
  number: string;
  label: string;
  fonts: Fonts;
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
  const rings = over(
    circle(660, { fill: null, stroke: line(LIGHT, 50) }),
    circle(540, { fill: null, stroke: line(color, 16) }),
  );
  const words = [
    text(number, face, { fit: 350, maxSize: 230, color: INK }),
    text(label, small, { size: 54, color: GREY }),
  ];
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

/** Before and after, side by side. */
function drawCompare({
  figures,
  fonts: [face, small],
  color,
}: {
  figures: [Figure, Figure];
  fonts: Fonts;
  color: string;
}): Block {
  const columns = figures.map(([figure, label], index) =>
    vstack(
      [
        text(figure, face, { size: 170, color: index ? color : GREY }),
        text(label, small, { size: 74, color: GREY }),
      ],
      { gap: 36 },
    ),
  );
  return hstack([columns[0], vrule(columns[0]!.height * 1.15, 6, LIGHT), columns[1]], { gap: 70 });
}

export const compare = look(drawCompare, [
  [
    'Before After',
    ['number', 'business'],
    {
      figures: [
        ['3', 'last year'],
        ['12', 'this year'],
      ],
      fonts: ['archivo-black', 'inter-400'],
      color: GREEN,
    },
  ],
  [
    'Plan And Truth',
    ['funny', 'number'],
    {
      figures: [
        ['1', 'biscuit planned'],
        ['9', 'eaten'],
      ],
      fonts: ['baloo-800', 'patrick-hand'],
      color: PINK,
    },
  ],
  [
    'Then And Now',
    ['birthday', 'number'],
    {
      figures: [
        ['1987', 'then'],
        ['2027', 'now'],
      ],
      fonts: ['abril-fatface', 'lora-italic'],
      color: NAVY,
    },
  ],
  [
    'Price Drop',
    ['price', 'sale'],
    {
      figures: [
        ['$60', 'yesterday'],
        ['$39', 'today'],
      ],
      fonts: ['russo-one', 'barlow-condensed-600'],
      color: RED,
    },
  ],
]);

/** Three figures in a row. */
const drawTrio = ({
  figures,
  fonts: [face, small],
  colors,
}: {
  figures: [Figure, Figure, Figure];
  fonts: Fonts;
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
    'Trio Match',
    ['sport', 'number'],
    {
      figures: [
        ['4', 'goals'],
        ['2', 'cards'],
        ['0', 'excuses'],
      ],
      fonts: ['bebas-neue', 'barlow-condensed-600'],
      colors: [GREEN, '#b8860b', RED],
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

/** A card of a dashboard. */
function drawKpi({
  label,
  number,
  change,
  isUp = true,
  fonts: [face, small],
}: {
  label: string;
  number: string;
  change: string;
  isUp?: boolean;
  fonts: Fonts;
}): Block {
  const body = vstack(
    [
      text(label, small, { size: 52, color: GREY }),
      text(number, face, { size: 170, color: INK }),
      text(`${isUp ? '↑' : '↓'} ${change}`, 'inter-700', { size: 54, color: isUp ? GREEN : RED }),
    ],
    { gap: 40, align: 'left' },
  );
  return over(
    rect(Math.max(640, body.width + 130), body.height + 130, { fill: WHITE, radius: 30, shadow: SOFT }),
    body,
  );
}

export const kpi = look(drawKpi, [
  [
    'Card Orders',
    ['business', 'number', 'shop'],
    { label: 'Orders today', number: '148', change: '12% more', fonts: ['dm-sans-700', 'dm-sans-400'] },
  ],
  [
    'Card Visitors',
    ['business', 'social'],
    {
      label: 'Visitors',
      number: '2.4k',
      change: 'best Monday yet',
      fonts: ['work-sans-500', 'work-sans-500'],
    },
  ],
  [
    'Card Meetings',
    ['business', 'funny'],
    { label: 'Meetings', number: '3', change: 'two fewer', isUp: false, fonts: ['jost-600', 'jost-300'] },
  ],
  [
    'Card Hours Slept',
    ['wellness', 'baby'],
    {
      label: 'Hours slept',
      number: '4.5',
      change: 'the baby disagrees',
      isUp: false,
      fonts: ['quicksand-500', 'quicksand-500'],
    },
  ],
]);

/** A figure on a disc and its sentence. */
function drawBadge({ number, label, fonts: [face, small], color }: Big): Block {
  const disc = over(
    circle(300, { fill: color }),
    text(number, face, { fit: 190, maxSize: 150, color: WHITE }),
  );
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
    'Badge Two Minutes',
    ['food', 'number'],
    {
      number: '2 min',
      label: 'from oven to empty plate',
      fonts: ['lilita-one', 'quicksand-500'],
      color: RED,
    },
  ],
  [
    'Badge Seven',
    ['wellness', 'number'],
    { number: '7', label: 'glasses of water, tea counts', fonts: ['righteous', 'jost-600'], color: BLUE },
  ],
]);

/** A year drawn as an outline, and what happened. */
const drawMilestone = ({ number, label, fonts: [face, small], color }: Big): Block =>
  vstack(
    [
      text(number, face, { fit: 620, color: WHITE, stroke: line(color, 16) }),
      balanced(label, small, { size: 60, wrap: 640, lineHeight: 1.2, color: INK }),
    ],
    { gap: 50 },
  );

export const milestone = look(drawMilestone, [
  [
    'Milestone First Shop',
    ['about', 'business'],
    {
      number: '1998',
      label: 'One room, one kettle, no customers',
      fonts: ['archivo-black', 'lora'],
      color: NAVY,
    },
  ],
  [
    'Milestone Graduation',
    ['graduation', 'number'],
    {
      number: '2027',
      label: 'The year we threw our hats',
      fonts: ['alfa-slab-one', 'roboto-slab-700'],
      color: PURPLE,
    },
  ],
  [
    'Milestone Member',
    ['thank you', 'social'],
    {
      number: '10,000',
      label: 'of you. We counted twice.',
      fonts: ['bowlby-one', 'nunito-700'],
      color: PINK,
    },
  ],
]);

/** A figure whose colour runs upwards. */
const drawGrowth = ({
  number,
  label,
  fonts: [face, small],
  colors,
}: {
  number: string;
  label: string;
  fonts: Fonts;
  colors: string[];
}): Block =>
  vstack(
    [
      text(number, face, { fit: 600, maxSize: 360, gradient: grad(270, ...colors) }),
      rule(120, 8, colors.at(-1)!),
      text(label, small, { size: 60, color: INK }),
    ],
    { gap: 44 },
  );

export const growth = look(drawGrowth, [
  [
    'Growth Triple',
    ['business', 'number'],
    {
      number: '×3',
      label: 'in a single summer',
      fonts: ['league-spartan-800', 'jost-300'],
      colors: ['#18a06a', '#0f6d86'],
    },
  ],
  [
    'Growth Followers',
    ['social', 'number'],
    {
      number: '+50%',
      label: 'more people say hello',
      fonts: ['montserrat-900', 'montserrat-600'],
      colors: ['#e0396f', '#6b3fd4'],
    },
  ],
  [
    'Growth Beans',
    ['garden', 'number'],
    {
      number: '2.1 m',
      label: 'beans, still climbing',
      fonts: ['fredoka-600', 'nunito-700'],
      colors: ['#5fa01a', '#1f6b3a'],
    },
  ],
]);
