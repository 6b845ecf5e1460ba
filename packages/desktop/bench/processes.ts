import type { ChildProcess } from 'node:child_process';
import fs from 'node:fs';

export interface Started {
  process: ChildProcess;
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
