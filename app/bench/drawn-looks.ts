/** Line art, tables, and texts with shapes, as the editor puts them on a page. */
import { COMBOS, LINE_ART, type ComboPart } from '@vantelle/artwork';
import { dashesOf } from '../screens/src/views/editor/page/paint/border-dashes.ts';
import { bodyHeight, lineArtPath } from '../screens/src/views/editor/page/elements/line-art.ts';
import {
  fitTemplate,
  templateToObjects,
  type Placement,
} from '../../packages/design-format/src/templates/text-template.ts';
import type { Dice, Values } from './dice.ts';

/** Path data with capital letters as commands, with one unit this large and the origin there. */
export const commands = (
  d: string,
  { scale, left, top }: Placement = { scale: 1, left: 0, top: 0 },
): unknown[][] =>
  [...d.matchAll(/([A-Z])([^A-Z]*)/g)].map(([, letter, text]) => {
    // A minus sign starts a new number even without a space, so "10-5" gives 10 and -5; an
    // exponent such as 1e-5 would be split in two.
    const numbers = (text!.match(/-?[\d.]+/g) ?? []).map(Number);
    const moved = (value: number, down: boolean): number => (down ? top : left) + scale * value;
    if (letter === 'A') {
      // An arc's radii are only scaled, and its turn and two flags stay as they are; only the end
      // point also moves by left and top.
      const [rx, ry, turn, large, sweep, x, y] = numbers as [
        number,
        number,
        number,
        number,
        number,
        number,
        number,
      ];
      return ['A', scale * rx, scale * ry, turn, large, sweep, moved(x, false), moved(y, true)];
    }
    // H holds x alone and V holds y alone, while the others alternate x and y: with scale 2, left
    // 5 and top 10, V72 becomes 154 and L3 4 becomes 11 18.
    return [
      letter,
      ...numbers.map((value, at) => moved(value, letter === 'V' || (letter !== 'H' && at % 2 === 1))),
    ];
  });

function lineArt(dice: Dice): Values {
  const { body, start, end, dash } = dice.one(LINE_ART);
  // Drawn once, because the outline, the stroke and the dashes must all be for the same width.
  const strokeWidth = dice.between(2, 6);
  const width = body === 'loop' ? 60 : 110;
  const size = { width, height: bodyHeight(body, width) };
  return {
    type: 'path',
    path: commands(lineArtPath({ body, start, end }, size, { width: strokeWidth, style: dash })),
    fill: null,
    stroke: dice.colour(),
    strokeWidth,
    strokeDashArray: dashesOf(dash, strokeWidth),
    strokeLineCap: 'round',
    strokeLineJoin: 'round',
    qtvElementType: 'shape',
    qtvStyles: { lineArt: { body, start, end, w: width, h: size.height } },
  };
}

/**
 * The inner lines sit at thirds of the 120 by 72 box, 40 and 24 apart, to agree with the columns
 * and rows in qtvTable.
 */
const table = (dice: Dice): Values => ({
  type: 'path',
  path: commands('M0 0H120V72H0ZM0 24H120M0 48H120M40 0V72M80 0V72'),
  strokeLineJoin: 'miter',
  fill: null,
  stroke: dice.colour(),
  strokeWidth: 2,
  qtvTable: { rows: 3, cols: 3 },
  qtvElementType: 'shape',
});

/** The room for a combo in its cell. */
const BOX = { width: 150, height: 110 };

const FAMILY = `qtvFont${'1'.repeat(24)}`;

function partOf(part: ComboPart, place: Placement): Values {
  // A part without path data is text: one element goes in, so the first object is taken, and the
  // part's own align wins over the centred default.
  if (!('d' in part))
    return {
      ...templateToObjects(
        { elements: [{ align: 'center', ...part }] },
        { ...place, newId: () => 'c'.repeat(24), family: () => FAMILY },
      )[0]!,
      ...(part.bold && { fontWeight: 'bold' }),
    };
  const { d, fill = null, stroke, round } = part;
  // The path's points are already scaled, so the stroke width must be scaled here as well.
  return {
    type: 'path',
    path: commands(d, place),
    fill,
    stroke: stroke?.color ?? null,
    strokeWidth: (stroke?.width ?? 0) * place.scale,
    strokeLineJoin: 'round',
    strokeLineCap: round ? 'round' : 'butt',
  };
}

export const DRAWN_KINDS: Readonly<Record<string, (dice: Dice) => Values>> = {
  lineArt,
  table,
  combo(dice) {
    const { size, parts } = dice.one(COMBOS);
    const { scale } = fitTemplate(size, BOX, 1);
    const width = scale * size.width;
    const height = scale * size.height;
    // Members count from the group's centre, so a scaled width of 150 starts at -75.
    const place = { scale, left: -width / 2, top: -height / 2 };
    return { type: 'group', width, height, objects: parts.map((part) => partOf(part, place)) };
  },
};
