// A card with 35 MB of photos becomes a link: how long that takes beside hashing and copying the same files, and how long
// a window waits for the host meanwhile. The service runs in a thread of its own.
import { createHash, randomBytes } from 'node:crypto';
import { readFile, writeFile } from 'node:fs/promises';
import path from 'node:path';
import { isMainThread, parentPort, Worker, workerData } from 'node:worker_threads';
import { fakeDesktop } from '@vantelle/desktop/fake';
import type { CreatedShare } from '@vantelle/host-bridge';
import { Vault } from '@vantelle/vault';
import { inFolder, inTurn, reportRatio, reportTime } from '../../packages/vault/bench/measure.ts';
import type { HostContext } from '../base/context.ts';
import { Log } from '../base/log.ts';
import { shareHandlers } from '../host/sharing/sharing.ts';
import { openSharePeer } from '../testing/share-peer.ts';

/**
 * Times the making of a link in turns with reading, hashing and writing the same photos, and then
 * watches how long the event loop stands still while one more link is made. The module runs twice:
 * on the main thread it measures, and in the worker that `startPeer` makes from it, it opens the
 * service and posts the address. The work of the service therefore does not hold up the thread
 * whose waits are measured.
 */
const PHOTOS = 10;
const PHOTO_BYTES = 3.5 * 1024 * 1024;
const ROUNDS = 9;
/** How a photo begins that has a camera's notes in it. */
const PHOTO_START = [0xff, 0xd8, 0xff, 0xe1, 0x40, 0];

/** How long somebody who asks every few milliseconds has to wait at most. */
async function longestWait(work: () => Promise<unknown>): Promise<number> {
  const EVERY = 5;
  let longest = 0;
  let last = performance.now();
  // A late tick shows that the thread was busy: 42 ms since the last one count as a wait of 37.
  const asking = setInterval(() => {
    const now = performance.now();
    longest = Math.max(longest, now - last - EVERY);
    last = now;
  }, EVERY);
  await work();
  // Work that blocks right up to its end gives the timer no chance to fire, so the last gap is
  // taken here.
  longest = Math.max(longest, performance.now() - last - EVERY);
  clearInterval(asking);
  return longest;
}

async function startPeer(folder: string): Promise<Worker> {
  const peer = new Worker(import.meta.filename, { workerData: folder });
  // The address arrives only when the service is open, so nobody can make a link too early.
  process.env.PELLU_SHARE_API = await new Promise<string>((resolve) => peer.once('message', resolve));
  return peer;
}

async function makeCard(vault: Vault): Promise<{ id: string; photos: string[] }> {
  const { id, document } = vault.createDesign({ name: 'Card', width: 1500, height: 2100 });
  const refs: string[] = [];
  for (let index = 0; index < PHOTOS; index++) {
    // Random bytes make the photos differ from each other, so that ten files have to be handled
    // and not one. The size is a whole number, 3,670,016 bytes.
    const photo = randomBytes(PHOTO_BYTES);
    photo.set(PHOTO_START);
    refs.push((await vault.addAsset(id, photo, { ext: 'jpg' })).ref);
  }
  const elements = refs.map((src) => ({ type: 'image', src }));
  vault.updateDocument(id, { ...document, pages: [{ ...document.pages[0]!, elements }] });
  return { id, photos: refs.map((ref) => vault.resolve(ref)!) };
}

async function measure(folder: string): Promise<void> {
  const peer = await startPeer(path.join(folder, 'service'));
  const vault = Vault.open(path.join(folder, 'library'));
  const desktop = fakeDesktop({ userData: folder, downloads: folder });
  const log = new Log(path.join(folder, 'log'));
  // Holds four fields only. The cast hides that from the type checker, so a handler that reads
  // another one gets undefined here.
  const host = { vault, desktop, version: '0', log } as unknown as HostContext;
  const handlers = shareHandlers(host, { get: () => null });
  const { id, photos } = await makeCard(vault);
  const share = async (): Promise<void> => {
    const wanted = { source: { kind: 'design', id }, selection: { schema: 'v4' } };
    const made = (await handlers['share:create'](wanted)) as CreatedShare;
    // Without this, a share that fails quickly would be timed as a fast link.
    if (!made.code) throw new Error(JSON.stringify(made));
  };
  const copy = async (): Promise<void> => {
    for (const [index, photo] of photos.entries()) {
      const bytes = await readFile(photo);
      createHash('sha256').update(bytes).digest('hex');
      await writeFile(path.join(folder, `copy ${index}`), bytes);
    }
  };
  const { ours, limit } = await inTurn({ ours: share, limit: copy }, ROUNDS);
  reportRatio('a link to a card with 35 MB of photos', { ours, limit }, 1.5);
  reportTime('the longest that a window waits meanwhile', await longestWait(share), 50);
  vault.close();
  // A worker that still runs would keep the process from ending.
  await peer.terminate();
}

if (isMainThread) await inFolder(measure);
else parentPort!.postMessage((await openSharePeer({ folder: workerData as string })).base);
