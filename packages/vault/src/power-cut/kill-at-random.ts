import assert from 'node:assert/strict';
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import path from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';
import { Vault } from '../vault.ts';
import type { Change } from './changes.ts';
import { assertNothingLeftBehind, statesOf } from './check-library.ts';

const CHANGING_PROCESS = path.join(import.meta.dirname, 'changing-process.ts');

/**
 * Kills a process that changes the library at random moments, and makes sure each time that every design is as it was or
 * as it became. Gives the number of kills that came in the middle of each kind of change.
 */
export async function killAtRandom(root: string, kills: number): Promise<Record<string, number>> {
  const interrupted: Record<string, number> = {};
  const states = new Map<string, unknown>();
  for (let kill = 0; kill < kills; kill++) {
    const changes = await changesUntilKilled(root, kill * 1000);
    const underWay = changes.at(-1)?.isMade === false ? changes.pop() : undefined;
    for (const { id, next } of changes) states.set(id, next);
    if (underWay) interrupted[underWay.kind] = (interrupted[underWay.kind] ?? 0) + 1;
    const vault = Vault.open(root);
    try {
      const found = statesOf(vault);
      for (const id of new Set([...states.keys(), ...found.keys()])) {
        const possible = [states.get(id) ?? null, ...(underWay?.id === id ? [underWay.next] : [])];
        const now = found.get(id) ?? null;
        assert.ok(
          possible.some((state) => JSON.stringify(state) === JSON.stringify(now)),
          `${id} is ${JSON.stringify(now)}, neither of ${JSON.stringify(possible)}`,
        );
        states.set(id, now);
      }
      assertNothingLeftBehind(vault);
    } finally {
      vault.close();
    }
  }
  return interrupted;
}

async function changesUntilKilled(root: string, first: number): Promise<(Change & { isMade: boolean })[]> {
  const lastStep = Math.random() < 0.5 ? Math.ceil(Math.random() * 150) : 0;
  const values = [CHANGING_PROCESS, root, String(first), String(lastStep)];
  const changing = spawn(process.execPath, values, { stdio: ['ignore', 'pipe', 'inherit'] });
  let told = '';
  changing.stdout.setEncoding('utf8').on('data', (text: string) => (told += text));
  const ended = once(changing, 'close');
  if (lastStep === 0) {
    await Promise.race([once(changing.stdout, 'data'), ended]);
    await wait(Math.random() * 60);
    changing.kill('SIGKILL');
  }
  await ended;
  assert.equal(changing.signalCode, 'SIGKILL', 'the process was at work until it was killed');
  const changes: (Change & { isMade: boolean })[] = [];
  for (const line of told.split('\n').filter(Boolean)) {
    if (line === 'made') changes.at(-1)!.isMade = true;
    else changes.push({ ...(JSON.parse(line) as Change), isMade: false });
  }
  return changes;
}
