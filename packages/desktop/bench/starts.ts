import type { ChildProcess } from 'node:child_process';
import fs from 'node:fs';
import { setTimeout as sleep } from 'node:timers/promises';

export interface Started {
  process: ChildProcess;
  /** From the start until its window answered. */
  milliseconds: number;
}

export async function end({ process: one }: Started): Promise<void> {
  const exit = new Promise((resolve) => one.once('exit', resolve));
  one.kill('SIGTERM');
  await exit;
}

/** Memory of a run in MB, with everything that it started; what several processes share is counted once. */
export function memoryOf({ process: { pid: root } }: Started): number {
  const parents = new Map<number, number>();
  for (const id of fs.readdirSync('/proc').map(Number).filter(Boolean)) {
    try {
      parents.set(id, Number(/\) \S (\d+)/.exec(fs.readFileSync(`/proc/${id}/stat`, 'utf8'))![1]));
    } catch {
      // it has ended
    }
  }
  const belongs = (id: number | undefined): boolean =>
    id === root || (id !== undefined && belongs(parents.get(id)));
  const share = (id: number): number =>
    Number(/^Pss: +(\d+)/m.exec(fs.readFileSync(`/proc/${id}/smaps_rollup`, 'utf8'))![1]) / 1024;
  return [...parents.keys()].filter(belongs).reduce((sum, id) => sum + share(id), 0);
}

export const median = (values: number[]): number => values.toSorted((a, b) => a - b)[values.length >> 1]!;
export const show = (what: string, value: number, unit: string): void =>
  console.log(`${what.padEnd(58)} ${value.toFixed(value < 10 ? 2 : 0).padStart(6)} ${unit}`);

/** One of the two that are compared. */
export interface Contender<Run extends Started> {
  name: string;
  start(): Promise<Run>;
  /** What else is done with those that have come to rest. */
  atRest?(run: Run): Promise<void>;
}

/** Starts both in turn, and shows how much longer the application takes than the bare browser, and what it needs more. */
export async function compareStarts<Run extends Started>(
  rounds: number,
  bare: Contender<Run>,
  ours: Contender<Run>,
): Promise<void> {
  const both = [bare, ours].map((contender) => ({
    contender,
    times: [] as number[],
    memory: [] as number[],
  }));
  for (let round = 0; round <= rounds; round++)
    for (const { contender, times, memory } of both) {
      const run = await contender.start();
      if (round > 0) times.push(run.milliseconds); // the first start makes the profile
      if (round > 0 && round <= 3) {
        await sleep(4000);
        memory.push(memoryOf(run));
        await contender.atRest?.(run);
      }
      await end(run);
    }
  const figures = [
    ['answers after', 'times', 'ms', 250],
    ['needs at rest', 'memory', 'MB', 60],
  ] as const;
  for (const [what, figure, unit, goal] of figures) {
    for (const one of both) show(`${one.contender.name} ${what}`, median(one[figure]), unit);
    const [less, more] = both.map((one) => median(one[figure]));
    show(`difference (goal: ${goal} at most)`, more! - less!, unit);
  }
}
