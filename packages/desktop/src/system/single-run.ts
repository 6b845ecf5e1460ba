// One application works on a library at a time: a second start hands its link to the first and ends.
import fs from 'node:fs';
import net from 'node:net';
import path from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';
import { DatabaseSync } from 'node:sqlite';

const PATIENCE = 10_000;

export interface SingleRun {
  /** Takes nothing from later starts any more: they wait for the release. */
  retire(): void;
  /** Lets the next start be the first again. */
  release(): void;
}

/**
 * Answers the lock `name` when this is the first run; `hear` then gets what later starts hand over. Answers undefined
 * once the first run has taken `message`, and "busy" when that neither answers nor ends.
 */
export async function becomeOnlyRun(
  folder: string,
  name: string,
  message: string,
  hear: (message: string) => void,
): Promise<SingleRun | 'busy' | undefined> {
  const address = addressOf(folder, name);
  const patience = performance.now() + PATIENCE;
  do {
    const unlock = lock(path.join(folder, `${name}.lock`));
    if (unlock) {
      const server = await listen(address, hear);
      return { retire: () => void server.close(), release: unlock };
    }
    if (await handOver(address, message)) return undefined;
    await sleep(50); // the first run is just starting or ending
  } while (performance.now() < patience);
  return 'busy';
}

function addressOf(folder: string, name: string): string {
  if (process.platform === 'win32') return `\\\\.\\pipe\\${path.join(folder, name).replaceAll('\\', '/')}`;
  // The address of a socket holds some hundred characters; on Linux every folder has a short name, too.
  return path.join(process.platform === 'linux' ? `/proc/self/fd/${fs.openSync(folder, 'r')}` : folder, name);
}

/** The system frees the lock with its process, however that ends. */
function lock(file: string): (() => void) | undefined {
  const database = new DatabaseSync(file);
  try {
    // A journal on the disk has no room where that is full.
    database.exec('pragma journal_mode = memory; begin exclusive');
    return () => database.close();
  } catch {
    database.close();
    return undefined;
  }
}

function listen(address: string, hear: (message: string) => void): Promise<net.Server> {
  if (process.platform !== 'win32') fs.rmSync(address, { force: true }); // left by a run that was killed
  const server = net.createServer({ allowHalfOpen: true }, (socket) => {
    const parts: Buffer[] = [];
    socket.on('error', () => {});
    socket.on('data', (part) => parts.push(part));
    socket.on('end', () => {
      socket.end('taken');
      hear(Buffer.concat(parts).toString());
    });
  });
  return new Promise((resolve, reject) => {
    server.once('error', reject);
    server.listen(address, () => {
      server.unref();
      resolve(server);
    });
  });
}

const handOver = (address: string, message: string): Promise<boolean> =>
  new Promise((resolve) => {
    const socket = net.connect(address, () => socket.end(message));
    socket.setTimeout(2000, () => socket.destroy());
    socket.on('data', () => resolve(true));
    socket.on('error', () => resolve(false));
    socket.on('close', () => resolve(false));
  });
