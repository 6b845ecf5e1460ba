// How often lines of one colour cross in files for cutting machines: npx node app/bench/cut-lines.ts [pages] [first page]
import fs from 'node:fs';
import path from 'node:path';
import { findChromium } from '@vantelle/desktop/find-chromium';
import type { ElementRecord } from '@vantelle/design-format';
import { chromium } from 'playwright';
import { exportCutFile } from '../exports/drawings/export-cricut.ts';
import { startExportDesktop } from '../testing/desktop.ts';
import { Dice } from './dice.ts';
import { makePhoto, sheet, SHEET } from './looks-sheet.ts';
import { FONT_URLS } from './random-looks.ts';

const pages = Number(process.argv[2] ?? 8);
const first = Number(process.argv[3] ?? 0);
const THINGS = 14;
const COLOURS = ['#000000', '#c1121f', '#2a9d8f'];

/** Words and shapes in so many colours, near enough to lie on each other. */
function crowd(seed: number, colours: number): ElementRecord[] {
  const dice = new Dice(seed * 7919 + 13);
  return Array.from({ length: THINGS }, (): ElementRecord => {
    const common = {
      originX: 'center',
      originY: 'center',
      left: SHEET.width * dice.between(0.3, 0.7),
      top: SHEET.height * dice.between(0.3, 0.7),
      angle: dice.between(-30, 30),
      fill: dice.one(COLOURS.slice(0, colours)),
      strokeWidth: 0,
    };
    const family = dice.one(Object.keys(FONT_URLS));
    return dice.one<ElementRecord>([
      { ...common, type: 'textbox', text: 'Familie', fontFamily: family, fontSize: 130, width: 600 },
      { ...common, type: 'circle', radius: 60 },
      { ...common, type: 'rect', width: 200, height: 50 },
      { ...common, type: 'triangle', width: 120, height: 110 },
    ]);
  });
}

/** Runs in a page that shows a cut file: how many pairs of its outlines of one colour cross. */
function crossings(): number {
  type Dot = [x: number, y: number];
  const outlines = [...document.querySelectorAll<SVGGeometryElement>('path, rect, circle, polygon')].flatMap(
    (shape) => {
      const matrix = shape.getCTM()!;
      const colour = getComputedStyle(shape).fill;
      const data = shape.getAttribute('d')?.match(/M[^M]+/g) ?? [''];
      return data.map((part) => {
        if (part) shape.setAttribute('d', part);
        const length = shape.getTotalLength();
        const dots = Array.from({ length: 200 }, (_, at): Dot => {
          const { x, y } = shape.getPointAtLength((length * at) / 199).matrixTransform(matrix);
          return [x, y];
        });
        return { colour, dots };
      });
    },
  );
  const side = ([ax, ay]: Dot, [bx, by]: Dot, [x, y]: Dot): number =>
    (bx - ax) * (y - ay) - (by - ay) * (x - ax);
  /** Lines that share an edge only touch: each has to reach clearly past the other. */
  const cross = (a: Dot, b: Dot, c: Dot, d: Dot): boolean => {
    const least = 0.5 * Math.hypot(b[0] - a[0], b[1] - a[1]);
    const other = 0.5 * Math.hypot(d[0] - c[0], d[1] - c[1]);
    const [one, two, three, four] = [side(a, b, c), side(a, b, d), side(c, d, a), side(c, d, b)];
    return (
      one * two < 0 &&
      three * four < 0 &&
      Math.min(Math.abs(one), Math.abs(two)) > least &&
      Math.min(Math.abs(three), Math.abs(four)) > other
    );
  };
  let count = 0;
  outlines.forEach((one, at) => {
    for (const other of outlines.slice(at + 1)) {
      if (one.colour !== other.colour) continue;
      const isCrossed = one.dots.some(
        (dot, from) =>
          from > 0 &&
          other.dots.some((next, to) => to > 0 && cross(one.dots[from - 1]!, dot, other.dots[to - 1]!, next)),
      );
      if (isCrossed) count++;
    }
  });
  return count;
}

const { desktop, library, end } = await startExportDesktop(
  path.resolve(import.meta.dirname, '../../content/assets'),
);
await makePhoto(library);
const browser = await chromium.launch({ executablePath: findChromium() });
const page = await browser.newPage();
for (const colours of [1, 2, 3]) {
  let count = 0;
  for (let index = first; index < first + pages; index++) {
    const doc = sheet(crowd(index, colours), {});
    const outFile = path.join(library, 'cut.svg');
    await exportCutFile(desktop, { doc, outFile, vaultRoot: library });
    await page.setContent(fs.readFileSync(outFile, 'utf8'));
    const found = await page.evaluate(crossings);
    if (found) console.log(`${colours} colours, page ${index}: ${found} pairs of outlines cross`);
    count += found;
  }
  console.log(`${pages} pages with ${THINGS} things in ${colours} colours: ${count} pairs of outlines cross`);
}
await browser.close();
await end();
