/*
 * Draws speech bubbles in six manners: said, oval, thought, cloud, shouted and whispered. Apart
 * from the shout, they get their words from wordsOf, measure them and derive the outline from that
 * size, so a longer text makes a larger bubble. Tails and puffs are then placed by fractions of
 * the outline and put behind it. The whisper is said with fixed looks, and the chat module builds
 * its question and answer from said too, so a change there shows in all three.
 */
import {
  backdrop,
  balanced,
  type Block,
  burstShape,
  circle,
  ellipse,
  line,
  lozenge,
  over,
  rect,
  scatter,
  text,
  turn,
} from '../../dsl/index.ts';
import { look } from '../../group.ts';
import {
  BLUE,
  BLUSH,
  INK,
  LEMON,
  LILAC,
  MINT,
  NAVY,
  ORANGE,
  PINK,
  PURPLE,
  RED,
  SKY,
  TEAL,
  WHITE,
  YELLOW,
} from './colours.ts';

/**
 * One record serves all the manners, and each reads only what it needs. Defaults for edge and side
 * are set in the draw functions, since they differ: a plain bubble has no edge unless one is
 * given, while a thought falls back to INK.
 */
interface Bubble {
  main: string;
  font: string;
  ground: string;
  ink?: string;
  /** Of the edge. */
  edge?: string;
  /** Where the tail is, 0 to 1. */
  side?: number;
}

const SIZE = 110;

/**
 * Wraps at 720, so that is about the widest the words get before the outlines add their own room.
 */
const wordsOf = ({ main, font, ink = INK }: Bubble): Block =>
  balanced(main, font, { size: SIZE, wrap: 720, lineHeight: 1.05, color: ink });

/** Said aloud: a round box with a tail. */
export function said({ edge, side = 0.22, ...bubble }: Bubble): Block {
  const words = wordsOf(bubble);
  const width = words.width + 130;
  const height = words.height + 120;
  // Without an edge the spread adds nothing, so there is no stroke at all. The tail takes the same
  // looks, which keeps its line and fill equal to those of the box.
  const looks = { fill: bubble.ground, radius: 60, ...(edge && { stroke: line(edge, 10) }) };
  const tail = lozenge(110, { ...looks, radius: 8 });
  // Taking off 55, half the size of the tail, makes side the place of its middle. On a box of 530
  // by 220 with a side of 0.22 the tail starts at 61.6 and 154, so it reaches 44 below the bottom.
  const body = backdrop(rect(width, height, looks), [[tail, side * width - 55, height - 66]]);
  // The body's own ground hides the inner half of the tail.
  const cover = rect(width - 10, height - 10, { fill: bubble.ground, radius: 55 });
  // The cover is listed before the words, or it would hide them. Its 5 on each side and its radius
  // of 55 follow the box's corner of 60, and 65 and 60 are half of the room added above, which
  // centres the words.
  return scatter(body, [
    [cover, 5, 5],
    [words, 65, 60],
  ]);
}

export const bubble = look(said, [
  ['Oh Hello', ['welcome'], { main: 'Oh, hello!', font: 'caveat-700', ground: LEMON, edge: INK }],
  [
    'Happy Birthday Bubble',
    ['birthday'],
    { main: 'Happy birthday, you!', font: 'baloo-800', ground: BLUSH, ink: '#a01d4c' },
  ],
  [
    'Thank You Bubble',
    ['thank you'],
    { main: 'Thank you so much', font: 'fredoka-600', ground: MINT, ink: '#14603a', side: 0.78 },
  ],
  [
    'Is It Friday',
    ['funny', 'business'],
    { main: 'Is it Friday yet?', font: 'poppins-800', ground: BLUE, ink: WHITE },
  ],
  [
    'More Cake',
    ['food', 'funny'],
    { main: 'Did someone say cake?', font: 'titan-one', ground: YELLOW, side: 0.78 },
  ],
  [
    'Merry Christmas Bubble',
    ['christmas'],
    { main: 'Ho, ho, hello!', font: 'lobster', ground: '#b3241f', ink: WHITE },
  ],
  [
    'Congrats Bubble',
    ['congratulations', 'graduation'],
    { main: 'You did it!', font: 'permanent-marker', ground: SKY, edge: NAVY },
  ],
]);

/** An oval with a tail. */
function drawOval({ side = 0.3, ...bubble }: Bubble): Block {
  const words = wordsOf(bubble);
  // An oval narrows towards its ends, so the padded box is stretched to keep the corners of the
  // words inside. Words of 400 by 100 get an oval of 637 by 246.5.
  const width = (words.width + 90) * 1.3;
  const height = (words.height + 70) * 1.45;
  const body = over(ellipse(width, height, { fill: bubble.ground }), words);
  // The tail is tucked in by 92, deeper than the 66 of the box, because the lower edge of an oval
  // has already risen where the tail sits. The nearer side comes to 0 or 1, the more it rises.
  return backdrop(body, [[lozenge(110, { fill: bubble.ground }), side * width - 55, height - 92]]);
}

export const oval = look(drawOval, [
  ['Bonjour Bubble', ['welcome', 'travel'], { main: 'Bonjour!', font: 'pacifico', ground: SKY, ink: NAVY }],
  ['Say Cheese', ['party', 'funny'], { main: 'Say cheese!', font: 'lilita-one', ground: '#ffd45c' }],
  [
    'You Rock',
    ['congratulations'],
    { main: 'You rock', font: 'righteous', ground: PURPLE, ink: WHITE, side: 0.7 },
  ],
  [
    'Good Luck',
    ['school', 'motivation'],
    { main: 'Good luck!', font: 'satisfy', ground: '#1f7a56', ink: WHITE },
  ],
]);

/** Thought, not said. */
function drawThought(bubble: Bubble): Block {
  const words = wordsOf(bubble);
  const width = (words.width + 90) * 1.28;
  const height = (words.height + 70) * 1.5;
  const looks = { fill: bubble.ground, stroke: line(bubble.edge ?? INK, 8) };
  // The two rounds lead down and to the left, the larger from 6 to 70 below the oval and the
  // smaller from 74 on. Changing the size of the first means moving the second.
  return scatter(over(ellipse(width, height, looks), words), [
    [circle(64, looks), 0.2 * width, height + 6],
    [circle(38, looks), 0.12 * width, height + 74],
  ]);
}

export const thought = look(drawThought, [
  ['Is It Lunch', ['food', 'business'], { main: 'Is it lunch?', font: 'patrick-hand', ground: WHITE }],
  [
    'Did I Lock',
    ['home', 'funny'],
    { main: 'Did I lock the door?', font: 'shadows-into-light', ground: '#fffbe8' },
  ],
  ['Miss You', ['love'], { main: 'I miss you', font: 'dancing-script', ground: BLUSH, edge: PINK }],
]);

/** Soft as a cloud. */
function drawCloud(bubble: Bubble): Block {
  const words = wordsOf(bubble);
  const width = words.width + 70;
  const height = words.height + 60;
  const across = 0.9 * height;
  // At least three puffs, which also keeps count - 1 below from being zero. A cloud of 600 by 200
  // has puffs 180 across, and 600 / 126 rounds to 5.
  const count = Math.max(3, Math.round(width / (0.7 * across)));
  const puff = circle(across, { fill: bubble.ground });
  // Spreads the puffs evenly from the left edge to the right one. In the same cloud they start at
  // 0, 105, 210, 315 and 420, and the last ends at 600. They overlap, so no gaps show between
  // them.
  const rows = Array.from({ length: count }, (_, index) => ((width - across) * index) / (count - 1));
  // The upper and lower rows each stand out by 0.42 of a puff, the two at the sides by 0.45. All
  // share the fill of the box, so they melt into one shape.
  return backdrop(over(rect(width, height, { fill: bubble.ground }), words), [
    ...rows.flatMap((x): [Block, number, number][] => [
      [puff, x, -0.42 * across],
      [puff, x, height - 0.58 * across],
    ]),
    [puff, -0.45 * across, (height - across) / 2],
    [puff, width - 0.55 * across, (height - across) / 2],
  ]);
}

export const cloud = look(drawCloud, [
  [
    'Sweet Dreams Cloud',
    ['baby', 'kids'],
    { main: 'Sweet dreams', font: 'lilita-one', ground: SKY, ink: NAVY },
  ],
  [
    'Cloud Nine',
    ['love', 'wedding'],
    { main: 'On cloud nine', font: 'sacramento', ground: BLUSH, ink: '#8c2449' },
  ],
  [
    'Head In Clouds',
    ['art', 'quote'],
    { main: 'Back in a minute', font: 'quicksand-500', ground: LILAC, ink: '#3f2a86' },
  ],
]);

/** Shouted. */
function drawShout({ edge = INK, ...bubble }: Bubble): Block {
  // Fitted and not set in SIZE: a short shout grows up to 250, a longer one shrinks to the room
  // inside the burst.
  const words = text(bubble.main, bubble.font, {
    fit: 500,
    maxSize: 250,
    lineHeight: 0.95,
    color: bubble.ink ?? INK,
  });
  const burst = burstShape(900, bubble.ground, 14, 0.78);
  // The burst comes without an edge, so its first element is copied and given one. This counts on
  // the outline being that first element, as the new list holds nothing else.
  const [star] = burst.elements;
  return over({ ...burst, elements: [{ ...star!, stroke: line(edge, 12) }] }, turn(words, -6));
}

export const shout = look(drawShout, [
  ['Shout Wow', ['congratulations', 'funny'], { main: 'WOW!', font: 'bangers', ground: YELLOW }],
  ['Shout Sale', ['sale', 'shop'], { main: 'SALE!', font: 'luckiest-guy', ground: RED, ink: WHITE }],
  ['Shout Dinner', ['food', 'family'], { main: 'DINNER!', font: 'bowlby-one', ground: ORANGE }],
  ['Shout Goal', ['sport'], { main: 'GOOOAL', font: 'russo-one', ground: '#7be38f' }],
  ['Shout New', ['new', 'shop'], { main: 'NEW!', font: 'anton', ground: '#ff8fbf' }],
]);

/** Whispered: thin edge, small voice. */
function drawWhisper({ edge = TEAL, ...bubble }: Bubble): Block {
  // The fixed values come after the spread and so win over those of the look. One colour serves as
  // ink and edge.
  return said({ ...bubble, ground: WHITE, ink: edge, edge, side: 0.75 });
}

export const whisper = look(drawWhisper, [
  ['Over Here', ['sign', 'social'], { main: 'Over here', font: 'josefin-sans-300', ground: WHITE }],
]);
