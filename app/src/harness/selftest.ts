import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import type { HostContext } from '../host/context.ts';
import { EDITOR_HTML } from '../host/paths.ts';
import { passProfileSheet } from './editor-window.ts';
import { Hand } from './hand.ts';
import { ROADS, type RoadRow } from './roads/roads.table.ts';

const SECONDS = 1000;

/** Ends a road that hangs, whatever it waits for. */
async function limited(work: Promise<void>, seconds: number): Promise<void> {
  const late = Promise.withResolvers<never>();
  const timer = setTimeout(
    () => late.reject(new Error(`It did not finish in ${seconds} seconds.`)),
    seconds * SECONDS,
  );
  await Promise.race([work, late.promise]).finally(() => clearTimeout(timer));
}

/** A page that is stuck can't be loaded afresh, so it is ended first; what the road still wants of it fails. */
async function startAfresh({ mainWindow }: HostContext): Promise<void> {
  await mainWindow!.protocol('Page.crash').catch(() => {});
  await mainWindow!.load(EDITOR_HTML);
}

/** One road from end to end; answers its lines, the last of them the failure that ended it. */
async function runRoad(host: HostContext, { name, load, seconds }: RoadRow): Promise<string[]> {
  const folder = fs.mkdtempSync(path.join(os.tmpdir(), 'vantelle-road-'));
  const lines: string[] = [];
  const check = (label: string, ok: boolean, detail = ''): void =>
    void lines.push(`${ok ? 'PASS' : 'FAIL'}  ${name}: ${label}${detail && ` — ${detail}`}`);
  for (const answer of Object.keys(host.answers) as (keyof typeof host.answers)[])
    delete host.answers[answer];
  Object.assign(host.answers, { forcedExportDir: folder });
  try {
    const road = await load();
    await limited(road({ host, folder, check, hand: new Hand(host.mainWindow!) }), seconds);
    if (!lines.length) check('nothing was checked', false);
  } catch (failure) {
    check('the road ended early', false, (failure as Error).message);
    await startAfresh(host);
  } finally {
    fs.rmSync(folder, { recursive: true, force: true });
  }
  return lines;
}

/** Takes the window from end to end along every road, or along the one that a switch names. */
export async function selfTest(host: HostContext): Promise<boolean> {
  await passProfileSheet(host.mainWindow!, 'Self-test');
  const only = ROADS.filter(({ only }) => only && process.argv.includes(only));
  const lines: string[] = [];
  for (const road of only.length ? only : ROADS) lines.push(...(await runRoad(host, road)));
  const ok = lines.every((line) => line.startsWith('PASS'));
  console.log(['', '=== SELF TEST ===', ...lines.map((line) => `  ${line}`)].join('\n'));
  console.log(`  network requests blocked: ${host.desktop.blockedRequests}`);
  console.log(`RESULT: ${ok ? 'PASS' : 'FAIL'}`);
  return ok;
}
