import fs from 'node:fs';
import path from 'node:path';
import type { ElementRecord, ResolvedDocument } from '@vantelle/design-format';
import sharp from 'sharp';
import { CLEARLY, type Difference } from '../testing/pdf-programs.ts';
import type { Backdrop } from './backdrops.ts';
import { Dice } from './dice.ts';
import { PHOTO, storedPlace } from './photo.ts';
import { FONT_URLS, type Cell } from './random-looks.ts';

const ACROSS = 8;
const DOWN = 5;
/** A hundred units are an inch. */
const CELL = { width: 200, height: 170 };
export const SHEET = { width: ACROSS * CELL.width, height: DOWN * CELL.height };
/** Pixels of a cell with edges that programs soften in other ways. */
export const TOLERATED = 0.002 * CELL.width * CELL.height;

/** Where the elements of a sheet stand, one in each cell. */
export const CELLS: readonly Cell[] = Array.from({ length: ACROSS * DOWN }, (_, index) => ({
  ...CELL,
  left: (index % ACROSS) * CELL.width,
  top: Math.floor(index / ACROSS) * CELL.height,
}));

/** Makes the photo of the random elements. */
export async function makePhoto(library: string): Promise<void> {
  const { width, height } = PHOTO;
  fs.mkdirSync(path.join(library, 'assets'), { recursive: true });
  // The same colours in every run, or two runs couldn't be compared.
  const dice = new Dice(1);
  const spots = { width: 12, height: 8, channels: 3 } as const;
  const values = Uint8Array.from({ length: 12 * 8 * 3 }, () => 255 * dice.next());
  const colours = sharp(values, { raw: spots });
  await sharp(await colours.png().toBuffer())
    .resize(width, height)
    .jpeg()
    .toFile(path.join(library, storedPlace('photo.jpg')));
}

/** A page with these elements, and what lies behind them. */
export function sheet(
  elements: ElementRecord[],
  { picture = null, behind = [] }: Backdrop,
): ResolvedDocument {
  const size = SHEET;
  const print = { width: size.width / 100, height: size.height / 100, unit: 'in' };
  const page = {
    page_num: 1,
    background: '#f1ede4',
    backgroundImage: picture,
    elements: [...behind, ...elements],
  };
  const design = { id: 'looks', name: 'Looks', ...size, print, fontUrls: FONT_URLS, pages: [page] };
  return design as unknown as ResolvedDocument;
}

/** The pixels of a cell that are clearly another colour. */
export function differing({ apart, width: row }: Difference, cell: Cell): number {
  let count = 0;
  for (let y = cell.top; y < cell.top + cell.height; y++)
    for (let x = cell.left; x < cell.left + cell.width; x++) if (apart[y * row + x]! > CLEARLY) count++;
  return count;
}
