import fs from 'node:fs';
import path from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';

const PATIENCE = 3000;

/**
 * A profile serves one browser at a time. After a host was killed, its browser needs a moment to notice and end; one
 * that hangs is ended here.
 */
export async function waitForProfile(profile: string): Promise<void> {
  const patience = performance.now() + PATIENCE;
  for (let owner = ownerOf(profile); owner; owner = ownerOf(profile)) {
    if (performance.now() > patience) process.kill(owner, 'SIGKILL');
    await sleep(20);
  }
}

/** The process that the browser has noted as a link to "<computer>-<process>", when it still runs. */
function ownerOf(profile: string): number | undefined {
  try {
    const id = Number(fs.readlinkSync(path.join(profile, 'SingletonLock')).split('-').at(-1));
    process.kill(id, 0);
    // Numbers of processes are used again.
    const isOther = process.platform === 'linux' && !fs.readFileSync(`/proc/${id}/cmdline`).includes(profile);
    return isOther ? undefined : id;
  } catch {
    return undefined;
  }
}
