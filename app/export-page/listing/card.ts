/*
 * Lays out and paints a card of words on a square of `SIDE` units. `arrange` tries layouts and
 * word sizes through `place`, which only measures, and `drawCard` then paints the first result
 * that fits. Measuring and painting repeat the same spacing factors, so a change to one must be
 * made in the other, or words leave their box or sit off its middle.
 */
import type { CardRow, CardWords } from '@vantelle/selling/listing/photo-words';
import {
  fit,
  fontOf,
  sheet,
  SIDE,
  STRONG_WORDS,
  TITLES,
  type Box,
  type Brush,
  type Picture,
} from './brush.ts';
import { fitsAcross, linesOf, lineWidth, titleIn, writeLine } from './lines.ts';
import type { Tint } from './tint.ts';

const MARGIN = 150;
/**
 * 2000 less two margins of 150 leaves 1700.
 */
const INSIDE = SIDE - 2 * MARGIN;

/** Sizes of words, largest first. Etsy lists photos 170 px wide, where those from 96 on are just read. */
const SIZES = [136, 130, 124, 118, 112, 106, 100, 96, 90, 84, 78];

interface Layout {
  words: Box;
  picture: Box | null;
}

/**
 * The words end at 1150 and the picture begins at 1220, which leaves a gap of 70 and a picture box
 * 630 wide.
 */
const BESIDE: Layout = {
  words: { x: MARGIN, y: MARGIN, width: 1000, height: INSIDE },
  picture: { x: 1220, y: MARGIN, width: SIDE - 1220 - MARGIN, height: INSIDE },
};
const ALONE: Layout = { words: { x: MARGIN, y: MARGIN, width: INSIDE, height: INSIDE }, picture: null };

/** What stands round a row's words. */
const ROUND: Readonly<Record<CardWords['style'], { left: number; right: number; between: number }>> = {
  list: { left: 0.62, right: 0, between: 0.46 },
  steps: { left: 1.6, right: 0, between: 0.5 },
  labels: { left: 0.5, right: 0.5, between: 0.95 },
};
/**
 * Height of a line, as a multiple of the word size, like the factors in `ROUND`.
 */
const LINE = 1.2;

interface Placed {
  layout: Layout;
  title: ReturnType<typeof titleIn>;
  size: number;
  rows: ReturnType<typeof linesOf>[];
  height: number;
}

/**
 * Null means that this size fails, either because a word is wider than the column or because
 * everything together is too high.
 */
function place(brush: Brush, words: CardWords, layout: Layout, size: number): Placed | null {
  const { width, height } = layout.words;
  const { left, right, between } = ROUND[words.style];
  // The note joins as a last row in strong words, so that its width and height are counted too.
  const rows: CardRow[] = [...words.rows, ...(words.note ? [{ strong: words.note, text: '' }] : [])];
  // Steps at size 100 in the column of 1000 leave 1000 - 160 = 840 for words.
  const inner = width - (left + right) * size;
  if (!rows.every((row) => fitsAcross(brush, row, size, inner))) return null;
  const title = titleIn(brush, TITLES, words.title, width, { largest: 236, lines: layout.picture ? 2 : 1 });
  const lines = rows.map((row) => linesOf(brush, row, size, inner));
  const count = lines.reduce((sum, row) => sum + row.length, 0);
  // A title line at 236 takes 250; four list rows of one line at size 100 take 70 + 480 + 184 =
  // 734. That makes 984 of the 1700 there are. The space after the last row counts as well.
  const taken = title.lines.length * title.size * 1.06 + size * (0.7 + count * LINE + lines.length * between);
  return taken <= height ? { layout, title, size, rows: lines, height: taken } : null;
}

/** The largest words that fit beside the design, else on the whole card; the last rows go when not even that has room. */
function arrange(brush: Brush, words: CardWords): Placed {
  // The layout matters more than the size: 78 beside the design is taken before 136 on the whole
  // card.
  for (const layout of [BESIDE, ALONE])
    for (const size of SIZES) {
      const placed = place(brush, words, layout, size);
      if (placed) return placed;
    }
  // With a row less, the search begins again at the largest size beside the design.
  return arrange(brush, { ...words, rows: words.rows.slice(0, -1) });
}

function mark(
  brush: Brush,
  style: CardWords['style'],
  index: number,
  size: number,
  tint: Tint,
  at: Box,
): void {
  brush.fillStyle = style === 'labels' ? '#fff' : tint.accent;
  brush.beginPath();
  // The label reaches 0.32 of the size above and below its lines, 0.64 in all, which stays within
  // the 0.95 between rows.
  if (style === 'labels')
    brush.roundRect(at.x, at.y - size * 0.32, at.width, at.height + size * 0.64, size * 0.7);
  else if (style === 'list') brush.arc(at.x + size * 0.16, at.y + size * 0.6, size * 0.13, 0, 7);
  else brush.arc(at.x + size * 0.6, at.y + size * 0.6, size * 0.6, 0, 7);
  brush.fill();
  if (style !== 'steps') return;
  Object.assign(brush, { fillStyle: '#fff', textAlign: 'center', font: fontOf(STRONG_WORDS, size * 0.78) });
  brush.fillText(String(index + 1), at.x + size * 0.6, at.y + size * 0.88);
}

/** A card that says in words what buyers get, beside the design. */
export function drawCard(brush: Brush, picture: Picture, words: CardWords, tint: Tint): void {
  const { layout, title, size, rows, height } = arrange(brush, words);
  const { x, width, ...box } = layout.words;
  if (layout.picture) sheet(brush, picture, fit(picture, layout.picture));
  let y = box.y + (box.height - height) / 2;
  Object.assign(brush, { fillStyle: tint.ink, textAlign: 'left', font: fontOf(TITLES, title.size) });
  // `y` moves to the foot of the line first; the letters stand a fifth of their size above it.
  for (const line of title.lines) brush.fillText(line, x, (y += title.size * 1.06) - title.size * 0.2);
  y += size * 0.7;
  const { left, between } = ROUND[words.style];
  for (const [index, lines] of rows.entries()) {
    const isNote = index === words.rows.length;
    const high = lines.length * size * LINE;
    // The added size is the room left and right of a label's words, half on each side.
    const wide = Math.min(width, Math.max(...lines.map((line) => lineWidth(brush, line, size))) + size);
    // The mark comes before the words, since a label's white ground would cover them. It also
    // changes the fill, which is why the colour is set after it.
    if (!isNote) mark(brush, words.style, index, size, tint, { x, y, width: wide, height: high });
    brush.fillStyle = isNote ? tint.accent : tint.ink;
    for (const [row, line] of lines.entries())
      writeLine(brush, line, size, isNote ? x : x + left * size, y + (row + 0.5) * size * LINE);
    y += high + between * size;
  }
}
