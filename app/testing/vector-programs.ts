import { execFile } from 'node:child_process';
import fs from 'node:fs/promises';
import { pathToFileURL } from 'node:url';
import { promisify } from 'node:util';
import { findChromium } from '@vantelle/desktop/find-chromium';
import { chromium } from 'playwright';

const run = promisify(execFile);
const GHOSTSCRIPT = ['-q', '-dBATCH', '-dNOPAUSE', '-dSAFER', '-dEPSCrop', '-dTextAlphaBits=4'];

/** Dots to the inch, in files and on a browser's screen. */
const PRINT = 300;
const SCREEN = 96;

/** Draws an SVG that says its size in inches as a browser shows the file. */
async function drawInBrowser(base: string, picture: string, dpi = PRINT): Promise<void> {
  const svg = await fs.readFile(`${base}.svg`, 'utf8');
  const [, ...inches] = /width="([\d.]+)in" height="([\d.]+)in"/.exec(svg)!;
  const [width, height] = inches.map((side) => Math.round(Number(side) * SCREEN)) as [number, number];
  const browser = await chromium.launch({ executablePath: findChromium() });
  try {
    const page = await browser.newPage({
      viewport: { width, height },
      deviceScaleFactor: dpi / SCREEN,
    });
    await page.goto(pathToFileURL(`${base}.svg`).href);
    await page.screenshot({ path: picture });
  } finally {
    await browser.close();
  }
}

type Draw = (base: string, picture: string, dpi?: number) => Promise<unknown>;

/** Programs that show EPS and SVG files, by name; each draws `<base>.eps` or `<base>.svg` into a picture. */
export const VECTOR_PROGRAMS: Readonly<Record<string, Draw>> = {
  'EPS in Ghostscript': (base, picture, dpi = PRINT) =>
    run('gs', [
      ...GHOSTSCRIPT,
      `-r${dpi}`,
      '-dGraphicsAlphaBits=4',
      '-sDEVICE=png16m',
      `-sOutputFile=${picture}`,
      `${base}.eps`,
    ]),
  'SVG in Inkscape': (base, picture, dpi = PRINT) =>
    run('inkscape', [`${base}.svg`, `--export-dpi=${dpi}`, `--export-filename=${picture}`]),
  'SVG in Chromium': drawInBrowser,
};
