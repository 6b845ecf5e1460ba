// All that a seller needs to list a design of ten pages by hand: the files for buyers, eight photos and the saved folder.
// npx node app/bench/etsy-package.ts
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { setTimeout } from 'node:timers/promises';
import { fakeDesktop } from '@vantelle/desktop/fake';
import { Vault } from '@vantelle/vault';
import { median, millisecondsOf, reportTime } from '../../packages/vault/bench/measure.ts';
import type { HostContext } from '../base/context.ts';
import { etsyServices } from '../host/etsy/etsy-services.ts';
import { etsyHandlers } from '../host/etsy/etsy.ts';
import { startExportDesktop } from '../testing/desktop.ts';
import { cards, makePhotos } from './workload.ts';

/**
 * Times the four calls to the Etsy handlers that turn a design of ten pages into a package, in
 * this process and without a window for the form. Each of six rounds makes a new design in one
 * shared vault, opens it and runs the calls in order. The first round is reported by itself and
 * the other five by their median.
 */
const MOCKUPS = ['card', 'pdf', 'bundle'];

const {
  desktop: real,
  library,
  end,
} = await startExportDesktop(path.resolve(import.meta.dirname, '../../content/assets'));
await makePhotos(library);
const vault = Vault.open(library);
const chosen = path.join(library, 'for the shop');
fs.mkdirSync(chosen);
/**
 * Pages really open and draw; the rest of the desktop is fake, so the folder dialog can answer at
 * once with the chosen folder.
 */
const desktop = Object.assign(fakeDesktop(), { openPage: real.openPage });
desktop.dialogs.openFolder = async () => chosen;
const host = { desktop, vault, log: { write: console.error } } as unknown as HostContext;
const handlers = etsyHandlers(etsyServices(host));

/** Runs one call after the other, as the form does; each one's time by its name. */
async function makePackage(id: string): Promise<Record<string, number>> {
  const steps: Record<string, () => unknown> = {
    'the files for buyers': () => handlers['etsy:package:prepare'](id, {}),
    'five cards': () => handlers['etsy:images:prepare'](id, null),
    'three templates': () => handlers['etsy:mockups:make'](id, MOCKUPS),
    'the folder': () => handlers['etsy:package:save'](id, {}),
  };
  const times: Record<string, number> = {};
  for (const [name, step] of Object.entries(steps)) {
    let answer: unknown;
    // The timer returns milliseconds, so the answer leaves through the outer variable. A failure
    // that comes back as an object starting with "error" is thrown, or a quick failure would count
    // as a quick step.
    times[name] = await millisecondsOf(async () => (answer = await step()));
    if (JSON.stringify(answer).startsWith('{"error"')) throw new Error(JSON.stringify(answer));
  }
  return times;
}

const rounds: Record<string, number>[] = [];
for (let round = 0; round < 6; round++) {
  const { id, document } = vault.createDesign({ name: `Cards ${round}`, width: 1500, height: 2100 });
  // The id and name come last so that they win over those of the cards.
  vault.updateDocument(id, { ...document, ...cards(10), id, name: `Cards ${round}` });
  await handlers['etsy:open'](id);
  // Nobody gets from the first step to the files any sooner.
  if (round === 0) await setTimeout(4000);
  rounds.push(await makePackage(id));
}
const sum = (times: Record<string, number>): number =>
  Object.values(times).reduce((all, one) => all + one, 0);
const [first, ...further] = rounds;
console.log(`Load of the machine: ${os.loadavg()[0]!.toFixed(1)} on ${os.availableParallelism()} cores`);
for (const name of Object.keys(first!))
  console.log(`  ${name}: ${median(further.map((times) => times[name]!)).toFixed(0)} ms`);
reportTime('the first package after the start', sum(first!), 5000);
// Each round is summed before the median, so this can differ from the sum of the lines above:
// steps of 1+9, 2+2 and 9+1 have medians 2 and 2, but their sums have the median 10.
reportTime('every further one', median(further.map(sum)), 5000);
vault.close();
await end();
