/*
 * Draws a card of fixed size from a name and two details, and exports three filled-in samples of
 * it. The draw function takes its colours from the chosen paper, builds the foot first, then
 * places name and foot by coordinates on a bordered rectangle. The size never follows the words,
 * so long text gets no extra room.
 */
import { type Block, ends, line, rect, rule, scatter, text, vstack } from '../../dsl/index.ts';
import { look } from '../../group.ts';
import { BARE, LINE, NIGHT, type Paper, SHEET } from './colours.ts';

interface Card {
  name: string;
  left: string;
  right: string;
  fonts: [name: string, small: string];
  paper?: Paper;
}

const WIDTH = 1000;
const HEIGHT = 580;
const EDGE = 84;

/** A business card: the name above, and at the foot a thin line with one detail at each end. */
function draw({ name, left, right, fonts: [face, small], paper = BARE }: Card): Block {
  const { ground = '#ffffff', ink, soft } = paper;
  const room = WIDTH - 2 * EDGE;
  // Both details share one style, so they are made in one pass; the order left, right decides
  // which end each takes.
  const [start, end] = [left, right].map((word) => text(word, small, { size: 50, color: soft }));
  const details = ends(start!, end!, room);
  // The foot is built before it is placed, because its height sets its position: at a height of
  // 100 it starts at 580 - 84 - 100 = 396. NIGHT is matched by identity, so a copy with equal
  // colours would get LINE here.
  const foot = vstack([rule(room, 3, paper === NIGHT ? soft : LINE), details], { gap: 40 });
  // On NIGHT the border takes the ground colour and disappears into the card; on other papers it
  // is LINE, which keeps a white card visible on white.
  return scatter(rect(WIDTH, HEIGHT, { fill: ground, stroke: line(paper === NIGHT ? ground : LINE, 3) }), [
    [text(name, face, { size: 116, align: 'left', color: ink }), EDGE, EDGE],
    [foot, EDGE, HEIGHT - EDGE - foot.height],
  ]);
}

export const card = look(draw, [
  [
    'Card Name',
    ['business', 'contact', 'business card'],
    {
      name: 'Ruth Ekholm',
      left: 'Architect',
      right: 'Houses that breathe',
      fonts: ['montserrat-600', 'montserrat-400'],
    },
  ],
  [
    'Card Serif',
    ['business', 'contact', 'business card'],
    {
      name: 'Henry Vale',
      left: 'Bookbinder',
      right: 'by hand, since 1988',
      fonts: ['bodoni-500', 'lora-italic'],
      paper: SHEET,
    },
  ],
  [
    'Card Slim',
    ['music', 'contact', 'business card'],
    {
      name: 'Iris Okafor',
      left: 'Cello',
      right: 'lessons & concerts',
      fonts: ['raleway-300', 'raleway-300'],
      paper: NIGHT,
    },
  ],
]);
