import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { isVideoDesign, kindOf } from '@vantelle/design-format';
import type { ListedDesign } from '@vantelle/vault';
import type { HostContext } from '../base/context.ts';
import { APP_FOLDER } from '../base/paths.ts';
import { coverDocument } from '../host/designs/covers.ts';
import { passProfileSheet, pause, until } from './editor-window.ts';
import { discardChanges } from './library-design.ts';
import { exportMp4, exportPdf, exportPng } from './sample-exports.ts';

const MAX_DESIGNS = 100;
const MEBIBYTE = 1024 * 1024;

interface Measured {
  objects: number;
  openMs: number;
  redrawMs: number;
  dragMs?: number;
  dragWorstMs?: number;
  biggest?: string;
  heapMB?: number;
}

/** Runs in the editor's page: opens a design by its card as a person does, then times the canvas. Null without a card. */
async function measureDesign(name: string): Promise<Measured | null> {
  const wait = (milliseconds: number): Promise<void> =>
    new Promise((resolve) => setTimeout(resolve, milliseconds));
  const median = (times: number[]): number => times.toSorted((a, b) => a - b)[Math.floor(times.length / 2)]!;
  const tenths = (time: number): number => Math.round(time * 10) / 10;
  const time = (work: () => void): number => {
    const start = performance.now();
    work();
    return performance.now() - start;
  };

  // Only the cards near the window exist.
  const cards = (): HTMLElement[] => [...document.querySelectorAll<HTMLElement>('pellu-library .grid li')];
  const isNamed = (card: HTMLElement): boolean => card.querySelector('.name')?.textContent?.trim() === name;
  document.querySelector('pellu-library .grid')?.scrollIntoView();
  await wait(100);
  let end: string | undefined;
  while (!cards().some(isNamed) && cards().at(-1)?.dataset['index'] !== end) {
    end = cards().at(-1)!.dataset['index'];
    cards().at(-1)!.scrollIntoView();
    await wait(100);
  }
  const card = cards().find(isNamed)?.querySelector<HTMLElement>('button.main');
  if (!card) return null;
  const clicked = performance.now();
  card.click();
  let last = -1;
  for (let steady = 0, poll = 0; steady < 4 && poll < 300; poll++) {
    await wait(100);
    const count = window.quorrinCanvas?.getObjects().length ?? -1;
    steady = count > 0 && count === last ? steady + 1 : 0;
    last = count;
  }
  const openMs = Math.round(performance.now() - clicked - 400);

  const canvas = window.quorrinCanvas;
  if (!canvas) return { objects: 0, openMs, redrawMs: 0 };
  const objects = canvas.getObjects();
  const redrawMs = tenths(median(Array.from({ length: 10 }, () => time(() => canvas.renderAll()))));
  if (!objects.length) return { objects: 0, openMs, redrawMs };

  const free = objects.filter(({ selectable }) => selectable);
  const area = (object: (typeof objects)[number]): number =>
    object.getScaledWidth() * object.getScaledHeight();
  const biggest = (free.length ? free : objects).reduce((best, each) =>
    area(each) > area(best) ? each : best,
  );
  canvas.setActiveObject(biggest);
  const start = biggest.left;
  const frames = Array.from({ length: 30 }, (_, frame) =>
    time(() => {
      biggest.set({ left: start + frame });
      biggest.setCoords();
      canvas.fire('object:moving', { e: new MouseEvent('mousemove'), target: biggest } as never);
      canvas.renderAll();
    }),
  );
  biggest.set({ left: start });
  biggest.setCoords();
  canvas.discardActiveObject();
  canvas.renderAll();
  const { memory } = performance as { memory?: { usedJSHeapSize: number } };
  return {
    objects: objects.length,
    openMs,
    redrawMs,
    dragMs: tenths(median(frames)),
    dragWorstMs: tenths(Math.max(...frames)),
    biggest: biggest.type,
    heapMB: Math.round((memory?.usedJSHeapSize ?? 0) / 1_048_576),
  };
}

/** Milliseconds, or the words of the failure. */
async function timed(work: () => Promise<unknown>): Promise<number | string> {
  const start = performance.now();
  try {
    await work();
    return Math.round(performance.now() - start);
  } catch (failure) {
    return `error: ${(failure as Error).message}`;
  }
}

async function measureExports(
  host: HostContext,
  id: string,
  folder: string,
): Promise<Record<string, unknown>> {
  const document = coverDocument(host, id);
  if (!document) return {};
  if (kindOf(document) === 'video' || isVideoDesign(document))
    return { videoMs: await timed(() => exportMp4(host, document, path.join(folder, 'perf.mp4'))) };
  return {
    pngMs: await timed(() => exportPng(host, document, folder, 'perf')),
    pdfMs: await timed(() => exportPdf(host, document, path.join(folder, 'perf.pdf'))),
  };
}

type Row = Record<string, unknown>;

/** Null for a design that the library doesn't show. */
async function measureRow(host: HostContext, design: ListedDesign, folder: string): Promise<Row | null> {
  const { id, name, page_count } = design;
  const window = host.mainWindow!;
  await until(() => window.evaluate(`!!document.querySelector('pellu-library .grid li')`), 'The library');
  const measured = await window.evaluate<Measured | null>(`(${measureDesign})(${JSON.stringify(name)})`);
  if (!measured) return null;
  const exports = await measureExports(host, id, folder);
  const mainRssMB = Math.round(process.memoryUsage.rss() / MEBIBYTE);
  await window.evaluate(`document.querySelector('pellu-editor-header .back')?.click()`);
  await pause(1200);
  return { name: name.slice(0, 34), pages: page_count, ...measured, ...exports, mainRssMB };
}

/** An installed copy can't write beside itself. */
function writeTable({ desktop }: HostContext, rows: Row[], folder: string): void {
  const out = desktop.packaged ? folder : path.join(APP_FOLDER, '..', 'bench-out');
  fs.mkdirSync(out, { recursive: true });
  fs.writeFileSync(path.join(out, 'perf.json'), JSON.stringify(rows, null, 2));
}

/** Times are numbers, or the words of what went wrong. */
const hasError = (row: Row): boolean =>
  Object.entries(row).some(([key, value]) => key.endsWith('Ms') && typeof value !== 'number');

/** Opens each design of the library in the window, times it, and writes the table; answers whether all could be timed. */
export async function perfRun(host: HostContext): Promise<boolean> {
  const folder = path.join(os.tmpdir(), 'pellu-perf');
  fs.mkdirSync(folder, { recursive: true });
  discardChanges(host);
  await passProfileSheet(host.mainWindow!, 'Perf');
  const designs = host.vault.list({ limit: MAX_DESIGNS }).filter(({ made_with }) => !made_with);
  const rows: Row[] = [];
  for (const design of designs) {
    const row = await measureRow(host, design, folder);
    console.log(row ? `  ${JSON.stringify(row)}` : `  skip ${design.name}`);
    if (row) rows.push(row);
  }
  writeTable(host, rows, folder);
  console.log('PERF DONE');
  return rows.length === designs.length && !rows.some(hasError);
}
