import { areasOf, sizesOf } from '../areas.ts';
import { boxBlur, calmed } from '../blur.ts';
import { sweepCrumbs } from './crumbs.ts';
import { distance, labChannels, type Lab } from './lab.ts';
import { mainColours, type ColourWishes } from './main-colours.ts';
import { piecesOf, type Piece } from './pieces.ts';
import { channels, longSide, type Channel, type Grid, type PixelBuffer } from '../pixels.ts';
import { shrunk } from './shrink.ts';

/** The longer side at which areas are found: every size of a photo gets the same ones. */
export const SIDE = 600;
/** How often pixels look at what those around them chose. */
const ROUNDS = 3;
/** Areas of fewer pixels are details. */
const SMALL = 160;
/** How much the neighbours' choice counts. */
const VOTE = 6;

export interface SheetWishes extends ColourWishes {
  /** How large and round the areas are, from 1. */
  calm: number;
}

/** A picture taken apart into areas of few colours; their levels go from dark to light. */
export interface Sheets extends Grid {
  /** For each level, how much each pixel belongs to it. */
  shares: Channel[];
  levels: Uint8Array;
  pieces: Piece[];
  pieceAt: Int32Array;
}

export function sheetsOf(picture: PixelBuffer, wishes: SheetWishes): Sheets {
  const small = shrunk(picture, SIDE);
  const { width, height } = small;
  const unit = longSide(small) / SIDE;
  const round = unit * wishes.calm;
  const own = channels(small);
  const soft = calmed(calmed(own, width, height, 2 * unit), width, height, 2 * unit);
  const lab = labChannels(soft);
  const colours = mainColours(lab, wishes);
  const chosen = chosenLevels(lab, colours, small, round);
  // What was swept together may be a crumb still.
  for (let time = 0; time < 2; time++) sweepCrumbs(chosen, width, lab, colours, 45 * round * round);
  const blurred = (levels: Uint8Array, radius: number): Channel[] =>
    colours.map((_, level) => rounded(sheetOf(levels, level), small, radius));
  // What was rounded off is cut anew, so that each border is one clean line.
  const cut = strongestOf(blurred(chosen, Math.max(1, 3 * round)));
  keepSmall(cut, chosen, width, SMALL * round * round);
  const shares = blurred(cut, Math.max(1, round));
  const levels = strongestOf(shares);
  return { width, height, shares, levels, ...piecesOf(own, levels, width, colours.length) };
}

/** Blurred twice, which makes round corners of square ones. */
export const rounded = (values: Channel, { width, height }: Grid, radius: number): Channel =>
  boxBlur(boxBlur(values, width, height, radius), width, height, radius);

function sheetOf(levels: Uint8Array, level: number): Channel {
  const sheet = new Float32Array(levels.length);
  for (let pixel = 0; pixel < sheet.length; pixel++) if (levels[pixel] === level) sheet[pixel] = 1;
  return sheet;
}

/** Takes areas smaller than this as they were before: rounded off, an eye would close. */
function keepSmall(levels: Uint8Array, before: Uint8Array, width: number, most: number): void {
  const areas = areasOf(before, width);
  const sizes = sizesOf(areas);
  for (let pixel = 0; pixel < levels.length; pixel++)
    if (sizes[areas.of[pixel]!]! < most) levels[pixel] = before[pixel]!;
}

/** For each pixel, the level with the highest share. */
function strongestOf(shares: readonly Channel[]): Uint8Array {
  const strongest = new Uint8Array(shares[0]!.length);
  const most = shares[0]!.slice();
  shares.forEach((share, level) => {
    for (let pixel = 0; pixel < most.length; pixel++)
      if (share[pixel]! > most[pixel]!) {
        most[pixel] = share[pixel]!;
        strongest[pixel] = level;
      }
  });
  return strongest;
}

/** Every pixel chooses by its colour, and by what those around it chose. */
function chosenLevels(
  lab: readonly Channel[],
  colours: readonly Lab[],
  { width, height }: PixelBuffer,
  round: number,
): Uint8Array {
  const care = careFor(lab[0]!, width, height, round);
  let levels = chooseLevels(lab, colours, care);
  for (let time = 0; time < ROUNDS; time++) {
    const before = levels;
    levels = chooseLevels(lab, colours, care, (level) =>
      boxBlur(sheetOf(before, level), width, height, Math.max(1, 2 * round)),
    );
  }
  return levels;
}

/** How much a pixel's own colour counts: less where a lot goes on, for among a thousand leaves no single one matters. */
function careFor(light: Channel, width: number, height: number, round: number): Channel {
  const steps = new Float32Array(light.length);
  for (let pixel = 0; pixel < light.length - width; pixel++) {
    const right = light[pixel + 1]!;
    const below = light[pixel + width]!;
    steps[pixel] = Math.min(0.1, Math.abs(light[pixel]! - right) + Math.abs(light[pixel]! - below));
  }
  return boxBlur(steps, width, height, 22 * round).map((unrest) => 220 / (1 + 30 * unrest));
}

function chooseLevels(
  [lights, reds, yellows]: readonly Channel[],
  colours: readonly Lab[],
  care: Channel,
  votesFor?: (level: number) => Channel,
): Uint8Array {
  const levels = new Uint8Array(care.length);
  const least = new Float32Array(care.length).fill(Infinity);
  colours.forEach((colour, level) => {
    const votes = votesFor?.(level);
    for (let pixel = 0; pixel < least.length; pixel++) {
      const gap = distance(colour, lights![pixel]!, reds![pixel]!, yellows![pixel]!);
      const cost = care[pixel]! * gap - (votes ? VOTE * votes[pixel]! : 0);
      if (cost >= least[pixel]!) continue;
      least[pixel] = cost;
      levels[pixel] = level;
    }
  });
  return levels;
}
