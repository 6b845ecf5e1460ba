import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import type { HostContext } from '../base/context.ts';
import { EDITOR_HTML } from '../base/paths.ts';
import { passProfileSheet } from './editor-window.ts';
import { answerDialogs, pressing } from './given-answers.ts';
import { Hand } from './hand.ts';
import { ROADS, type RoadRow } from './roads/roads.table.ts';

const SECOND = 1000;
/** How long a page may take to be there again. */
const AFRESH = 30;
/** How long one may take to answer that isn't broken. */
const ANSWER = 5;

/** Ends the wait for work that hangs, whatever it waits for itself. */
async function limited(work: Promise<void>, seconds: number): Promise<void> {
  const late = Promise.withResolvers<never>();
  const words = `It did not finish in ${seconds} seconds.`;
  const timer = setTimeout(() => late.reject(new Error(words)), seconds * SECOND);
  await Promise.race([work, late.promise]).finally(() => clearTimeout(timer));
}

/** Says what stood in the window when a road ended early, as far as it still answers. */
async function tellWhatShows({ mainWindow }: HostContext): Promise<void> {
  const words = `document.body.innerText.replace(/\\s+/g, ' ').slice(0, 800)`;
  console.log(`  The window shows: ${await mainWindow!.evaluate<string>(words)}`);
}

/** Whatever the page was at, and whatever it has unsaved, ends; what the road still wants of it fails. */
async function startAfresh({ mainWindow }: HostContext): Promise<void> {
  console.log('  The page is crashed on purpose, for the next road to begin afresh.');
  // One that runs in circles listens to nothing else.
  await mainWindow!.protocol('Runtime.terminateExecution');
  await mainWindow!.protocol('Page.crash').catch(() => {}); // it can't answer any more
  await mainWindow!.load(EDITOR_HTML);
}

/** Goes one road from end to end and tells what held; answers whether all of it did. */
async function goRoad(host: HostContext, { name, load, seconds }: RoadRow): Promise<boolean> {
  const folder = fs.mkdtempSync(path.join(os.tmpdir(), 'vantelle-road-'));
  const held: boolean[] = [];
  const check = (label: string, ok: boolean, detail = ''): void => {
    held.push(ok);
    console.log(`  ${ok ? 'PASS' : 'FAIL'}  ${name}: ${label}${detail && ` — ${detail}`}`);
  };
  const choices = answerDialogs(host.desktop, folder);
  try {
    const road = await load();
    await limited(road({ host, folder, choices, check, hand: new Hand(host.mainWindow!) }), seconds);
    if (!held.length) check('nothing was checked', false);
  } catch (failure) {
    check('the road ended early', false, (failure as Error).message);
    await limited(tellWhatShows(host), ANSWER).catch(() => {});
    await limited(startAfresh(host), AFRESH);
  } finally {
    fs.rmSync(folder, { recursive: true, force: true });
  }
  return held.every(Boolean);
}

/** Takes the window along every road, or along those that switches name. */
export async function selfTest(host: HostContext): Promise<boolean> {
  // No service for photos is asked with the key of whoever develops here.
  delete process.env.PIXABAY_API_KEY;
  await passProfileSheet(host.mainWindow!, 'Self-test');
  host.questions.askInApp = pressing(/^Replace$/, host.questions.askInApp);
  const named = ROADS.filter(({ only }) => only && process.argv.includes(only));
  console.log('\n=== SELF TEST ===');
  let ok = true;
  for (const road of named.length ? named : ROADS) ok = (await goRoad(host, road)) && ok;
  console.log(`  network requests blocked: ${host.desktop.blockedRequests}`);
  console.log(`RESULT: ${ok ? 'PASS' : 'FAIL'}`);
  return ok;
}
