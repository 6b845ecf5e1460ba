// How many elements with random looks an EPS and an SVG file show as their picture does: npx node app/bench/vector-looks.ts [pages] [first page]
import fs from 'node:fs';
import path from 'node:path';
import type { ElementRecord } from '@vantelle/design-format';
import { exportDesignEps } from '../src/exports/export-eps.ts';
import { exportDesignImages } from '../src/exports/export-images.ts';
import { exportDesignSvg } from '../src/exports/export-svg.ts';
import { startExportDesktop } from '../testing/desktop.ts';
import { differenceBetween } from '../testing/pdf-programs.ts';
import { VECTOR_PROGRAMS } from '../testing/vector-programs.ts';
import { randomBackdrop, type Backdrop } from './backdrops.ts';
import type { Values } from './dice.ts';
import { CELLS, differing, makePhoto, sheet, SHEET, TOLERATED } from './looks-sheet.ts';
import { FONT_URLS, randomElement, type Cell } from './random-looks.ts';

const [pages, first] = [Number(process.argv[2] ?? 10), Number(process.argv[3] ?? 0)];
const { desktop, library, end } = await startExportDesktop(path.resolve(import.meta.dirname, '../assets'));
await makePhoto(library);

const OWN_FONTS = Object.keys(FONT_URLS);

/** Looks that an EPS can't hold: nothing in it is see-through. */
const FAINT = { opacity: 1, shadow: undefined, globalCompositeOperation: 'source-over' };

interface Gradient {
  type: string;
  coords: { x1: number; x2: number };
  colorStops: { color: string }[];
}

/** A gradient that doesn't fade. Programs draw its centre in different ways when that lies outside of its circle. */
function centred(paint: unknown): unknown {
  const { type, coords, colorStops } = (paint ?? {}) as Partial<Gradient>;
  if (!coords || !colorStops) return paint;
  const stops = colorStops.map((stop) => ({ ...stop, color: stop.color.replace(/,0\)$/, ',1)') }));
  const middle = type === 'radial' ? { ...coords, x2: coords.x1 } : coords;
  return { ...(paint as object), coords: middle, colorStops: stops };
}

/** The same element without looks that some format can't show, and so its parts. */
function solid(element: ElementRecord): ElementRecord {
  const { glow: _glow, shadowLayers: _shadows, ...styles } = (element.qtvStyles ?? {}) as Values;
  const family = OWN_FONTS.includes(String(element.fontFamily)) ? {} : { fontFamily: OWN_FONTS[0] };
  return {
    ...element,
    ...(element.objects && { objects: element.objects.map(solid) }),
    ...FAINT,
    fill: centred(element.fill),
    stroke: centred(element.stroke),
    ...(element.fontFamily ? family : {}),
    qtvStyles: { ...styles, ...('gradientOpacity' in styles && { gradientOpacity: 1 }) },
  };
}

/** An element that every format can show; each second one is stretched, and keeps the width of its outline. */
function solidElement(seed: number, cell: Cell): ElementRecord {
  const element = solid(randomElement(seed, cell));
  const stretched = seed % 2 && {
    scaleX: 1.3 * Number(element.scaleX ?? 1),
    scaleY: 0.8 * Number(element.scaleY ?? 1),
    strokeUniform: true,
  };
  return { ...element, ...stretched };
}

function solidBackdrop(page: number): Backdrop {
  const { picture, behind = [] } = randomBackdrop(page, SHEET);
  const family = { fontFamily: OWN_FONTS[0] };
  return {
    picture: picture && { ...picture, ...FAINT },
    behind: behind.map((element) => ({ ...element, ...FAINT, ...(element.fontFamily ? family : {}) })),
  };
}

const misses: Record<string, number> = Object.fromEntries(
  Object.keys(VECTOR_PROGRAMS).map((name) => [name, 0]),
);

async function comparePage(index: number): Promise<void> {
  const elements = CELLS.map((cell, at) => solidElement(index * CELLS.length + at, cell));
  const [doc, baseName] = [sheet(elements, solidBackdrop(index)), `looks-${index}`];
  const base = path.join(library, baseName);
  await exportDesignEps(desktop, { doc, outFile: `${base}.eps` });
  await exportDesignSvg(desktop, {
    doc,
    outFile: `${base}.svg`,
    vaultRoot: library,
    outlineFonts: OWN_FONTS,
  });
  const request = { doc, outDir: library, baseName, format: 'png', dpi: 300 } as const;
  const [picture] = (await exportDesignImages(desktop, request)).files;
  for (const [name, draw] of Object.entries(VECTOR_PROGRAMS)) {
    const drawn = `${base}-${name.replaceAll(' ', '-')}.png`;
    await draw(base, drawn);
    const difference = await differenceBetween(picture!, drawn);
    CELLS.forEach((cell, at) => {
      const count = differing(difference, cell);
      if (count <= TOLERATED) return;
      misses[name]!++;
      console.log(`${name}, page ${index}, element ${at}: ${count} ${JSON.stringify(elements[at])}`);
    });
  }
  if (process.env.PELLU_PDF_KEEP) fs.cpSync(library, process.env.PELLU_PDF_KEEP, { recursive: true });
}

for (let index = first; index < first + pages; index++) await comparePage(index);
const all = pages * CELLS.length;
for (const [name, missed] of Object.entries(misses))
  console.log(`${name}: ${all - missed} of ${all} elements look like their pictures`);
await end();
