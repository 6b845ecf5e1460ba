import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';

export function median(times: number[], share = 0.5): number {
  const sorted = times.toSorted((one, other) => one - other);
  return sorted[Math.floor(sorted.length * share)] ?? Number.NaN;
}

export async function millisecondsOf(work: () => unknown): Promise<number> {
  const start = performance.now();
  await work();
  return performance.now() - start;
}

/** Milliseconds of each work, measured in turn so that whatever else the machine does falls on all alike. */
export async function inTurn<Name extends string>(
  works: Record<Name, () => unknown>,
  rounds: number,
): Promise<Record<Name, number>> {
  const names = Object.keys(works) as Name[];
  const times = new Map(names.map((name) => [name, [] as number[]]));
  for (const name of names) await works[name]();
  for (let round = 0; round < rounds; round++) {
    for (const name of names) times.get(name)!.push(await millisecondsOf(works[name]));
  }
  return Object.fromEntries(names.map((name) => [name, median(times.get(name)!)])) as Record<Name, number>;
}

const shown = (milliseconds: number): string => `${milliseconds.toFixed(milliseconds < 10 ? 2 : 0)} ms`;

/** Prints a figure as a share of what the limit measured in the same run allows. */
export function reportRatio(
  name: string,
  { limit, ours }: { limit: number; ours: number },
  allowed: number,
): void {
  const ratio = ours / limit;
  const verdict = ratio <= allowed ? 'met' : 'MISSED';
  console.log(
    `${name}: ${ratio.toFixed(2)} of at most ${allowed} times the limit, ${verdict} (${shown(ours)}; limit ${shown(limit)})`,
  );
}

/** Prints a time against a fixed one. */
export function reportTime(name: string, milliseconds: number, allowed: number): void {
  const verdict = milliseconds <= allowed ? 'met' : 'MISSED';
  console.log(`${name}: ${shown(milliseconds)} of at most ${allowed} ms, ${verdict}`);
}

/** Runs the work in a new folder on a real disk, which goes afterwards. */
export async function inFolder(work: (folder: string) => Promise<void>): Promise<void> {
  const folder = fs.mkdtempSync(path.join(process.env.BENCH_FOLDER ?? os.tmpdir(), 'vantelle-bench-'));
  try {
    await work(folder);
  } finally {
    fs.rmSync(folder, { recursive: true, force: true });
  }
}
