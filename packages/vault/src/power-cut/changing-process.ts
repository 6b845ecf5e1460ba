// Changes a library without end, telling each change before it begins and once it is made. It ends by being killed: from
// outside, or by itself at one of the steps that change the disk, since the moments between these are short.
import fs from 'node:fs';
import { DatabaseSync } from 'node:sqlite';
import { Vault } from '../vault.ts';
import { make, nextChange } from './changes.ts';
import { statesOf } from './check-library.ts';

const [root, first, lastStep] = process.argv.slice(2) as [string, string, string];
let steps = 0;

/** Counts the calls of a method as steps, of which the last one is never taken. */
function countSteps<Name extends string>(owner: Record<Name, unknown>, name: Name): void {
  const method = owner[name] as (...values: unknown[]) => unknown;
  owner[name] = function (this: unknown, ...values: unknown[]) {
    if (++steps === Number(lastStep)) process.kill(process.pid, 'SIGKILL');
    return method.apply(this, values);
  };
}

const vault = Vault.open(root);
const states = statesOf(vault);
for (const name of ['writeFileSync', 'renameSync', 'rmSync', 'mkdirSync'] as const) countSteps(fs, name);
countSteps(fs.promises, 'writeFile');
countSteps(DatabaseSync.prototype, 'exec');
for (let count = Number(first); ; count++) {
  const change = nextChange(states, count);
  fs.writeSync(1, `${JSON.stringify(change)}\n`);
  await make(vault, change);
  fs.writeSync(1, 'made\n');
  states.set(change.id, change.next);
  if (Math.random() < 0.1) await vault.removeUnused((await vault.unusedFiles()).map(({ hash }) => hash));
}
