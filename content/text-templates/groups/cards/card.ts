import { type Block, drawing, line, over, type Placed, rect, text, vstack } from '../../dsl/index.ts';
import { look, type Row, type TemplateOptions } from '../../group.ts';
import { centredAt, inBox } from '../../drawings/around.ts';

/** A card of 5 by 7 inches. */
export const WIDTH = 1000;
export const HEIGHT = 1400;

/** What is cut by the card's edge begins so far beyond it: farther than any bleed. */
export const RUN_OFF = 60;

/** Between words, picture and the card's edge. */
const ROOM = 96;

export interface Card {
  /** Drawn when the card is. */
  picture: () => Block;
  top?: string;
  main: string;
  sub?: string;
  fonts: [main: string, small: string];
  ground: string;
  ink: string;
  accent: string;
  /** The largest that the main words may be. */
  size?: number;
  /** How wide the words may be; within a picture they have less room. */
  room?: number;
  /** A line round the card. */
  isFramed?: true;
}

const wordsOf = ({
  top,
  main,
  sub,
  fonts: [face, small],
  ink,
  accent,
  size = 210,
  room = 780,
}: Card): Block =>
  vstack(
    [
      top && text(top, small, { fit: room * 0.9, maxSize: 54, track: 160, color: accent }),
      text(main, face, { fit: room, maxSize: size, lineHeight: 0.96, color: ink }),
      sub && text(sub, small, { fit: room * 0.94, maxSize: 62, lineHeight: 1.16, color: ink }),
    ],
    { gap: top ? [50, 58] : 58 },
  );

/** The card's picture, whose shapes move as one. */
const pictureOf = (card: Card): Block => drawing(card.picture());

function sheet({ ground, accent, isFramed }: Card, parts: readonly Placed[]): Block {
  const border = rect(WIDTH - 80, HEIGHT - 80, { fill: null, stroke: line(accent, 5) });
  const frame: Placed[] = isFramed ? [[border, 40, 40]] : [];
  return inBox(WIDTH, HEIGHT, [[rect(WIDTH, HEIGHT, { fill: ground }), 0, 0], ...frame, ...parts]);
}

/** The picture hangs from the upper edge, and the words have the rest. */
function drawHanging(card: Card): Block {
  const picture = pictureOf(card);
  const middle = (picture.height + HEIGHT) / 2 - ROOM / 4;
  return sheet(card, [
    [picture, (WIDTH - picture.width) / 2, 0],
    centredAt(wordsOf(card), WIDTH / 2, middle),
  ]);
}

/** The picture stands on the lower edge. */
function drawStanding(card: Card): Block {
  const picture = pictureOf(card);
  const top = HEIGHT - picture.height;
  return sheet(card, [
    [picture, (WIDTH - picture.width) / 2, top],
    centredAt(wordsOf(card), WIDTH / 2, top / 2 + ROOM / 4),
  ]);
}

/** The picture stands free above the words. */
const drawFree = (card: Card): Block =>
  sheet(card, [centredAt(vstack([pictureOf(card), wordsOf(card)], { gap: ROOM }), WIDTH / 2, HEIGHT / 2)]);

/** The words stand within the picture. */
const drawWithin = (card: Card): Block =>
  sheet(card, [centredAt(over(pictureOf(card), wordsOf({ room: 560, ...card })), WIDTH / 2, HEIGHT / 2)]);

const PAGE: TemplateOptions = { fills: true };

const cards =
  (draw: (card: Card) => Block) =>
  (rows: readonly Row<Card>[]): ReturnType<typeof look> =>
    look(
      draw,
      rows.map(([name, tags, card]): Row<Card> => [name, tags, card, PAGE]),
    );

export const hanging = cards(drawHanging);
export const standing = cards(drawStanding);
export const free = cards(drawFree);
export const within = cards(drawWithin);
