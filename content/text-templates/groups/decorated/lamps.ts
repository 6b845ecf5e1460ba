/*
 * Draws a greeting card with a row of lit clay lamps between the main line and the small one.
 * Entries give the wording, colours and lamp widths; drawLamps makes a lamp for each width, stacks
 * the row with the words and puts a framed ground behind them. Unlike the other looks in this
 * folder, it has no default colours, so an entry must name them all.
 */
import {
  type Block,
  ellipse,
  framed,
  grad,
  hstack,
  line,
  rect,
  scatter,
  shield,
  text,
  vstack,
} from '../../dsl/index.ts';
import { look } from '../../group.ts';

interface Lamps {
  top: string;
  main: string;
  sub: string;
  fonts: [main: string, small: string];
  ground: string;
  ink: string;
  accent: string;
  clay: string;
  /** How large each lamp is. */
  row: readonly number[];
}

/** A small clay lamp, lit. */
function lamp(across: number, clay: string, rim: string): Block {
  const bowl = shield(across, across * 0.5, { fill: clay });
  // The shadow has no distance, so it spreads evenly and works as a glow.
  const flame = ellipse(across * 0.22, across * 0.46, {
    gradient: grad(270, '#fff6c9', '#ffc53d', '#f2711c'),
    shadow: { color: '#ffb52e', angle: 0, distance: 0, blur: 26 },
  });
  // Parts scale with the width. For a lamp of 100 the rim is 108 wide and starts at -4, an equal
  // overhang of 4 on both sides. The flame, 22 wide at 39, is centred on 50; it starts at -47 and
  // is 46 tall, ending just above the rim.
  return scatter(bowl, [
    [rect(across * 1.08, across * 0.1, { fill: rim, radius: across * 0.05 }), -across * 0.04, 0],
    [flame, across * 0.39, -across * 0.47],
  ]);
}

/** A greeting over a row of lamps. */
function drawLamps({ top, main, sub, fonts: [face, small], ground, ink, accent, clay, row }: Lamps): Block {
  const lamps = row.map((across) => lamp(across, clay, accent));
  const words = [
    text(top, small, { size: 54, track: 120, color: accent }),
    text(main, face, { fit: 640, maxSize: 230, lineHeight: 0.95, color: ink }),
    hstack(lamps, { gap: 26, align: 'bottom' }),
    text(sub, small, { size: 54, color: accent }),
  ];
  // Three gaps for four items, in order; a further line of words needs a further gap.
  return framed(vstack(words, { gap: [40, 56, 48] }), [90, 90], {
    fill: ground,
    radius: 40,
    double: { inset: 24, radius: 24, stroke: line(accent, 4) },
  });
}

export const lamps = look(drawLamps, [
  [
    'Lamps Happy Diwali',
    ['diwali', 'family'],
    {
      top: 'HAPPY',
      main: 'Diwali',
      sub: 'light in every window',
      fonts: ['lobster', 'jost-600'],
      ground: '#4a1248',
      ink: '#ffe7a8',
      accent: '#f2b23e',
      clay: '#c4502c',
      row: [90, 120, 160, 120, 90],
    },
  ],
  [
    'Lamps Diwali Party',
    ['diwali', 'invitation'],
    {
      top: 'YOU ARE INVITED',
      main: 'Diwali\nat ours',
      sub: 'sweets first, then sparklers',
      fonts: ['abril-fatface', 'quicksand-500'],
      ground: '#0f4a52',
      ink: '#fff4d8',
      accent: '#ffc04d',
      clay: '#d9622f',
      row: [130, 130, 130],
    },
  ],
  [
    'Lamps Shubh Diwali',
    ['diwali', 'mail'],
    {
      top: 'WITH LOVE',
      main: 'Shubh Diwali',
      sub: 'from our home to yours',
      fonts: ['dancing-script', 'nunito-700'],
      ground: '#fff1d6',
      ink: '#a3245a',
      accent: '#b8561a',
      clay: '#a3245a',
      row: [120, 170, 120],
    },
  ],
]);
