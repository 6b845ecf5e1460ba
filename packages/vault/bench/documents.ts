// Saving a design of 50 pages, importing it as a package with 20 pictures, and storing a long clip.
import { createHash } from 'node:crypto';
import fs from 'node:fs';
import path from 'node:path';
import { monitorEventLoopDelay } from 'node:perf_hooks';
import type { DesignPackage } from '@vantelle/package-io';
import { newManifest } from '../src/designs/create-design.ts';
import { Vault } from '../src/vault.ts';
import { inFolder, inTurn, reportRatio, reportTime } from './measure.ts';
import { largeDocument, photo } from './workload.ts';

const PICTURES = 20;
const PICTURE_BYTES = 500_000;
const CLIP_BYTES = 500_000_000;
const sha256 = (bytes: Uint8Array): string => createHash('sha256').update(bytes).digest('hex');

/** A package whose pictures no library holds yet. */
function newPackage(round: number): DesignPackage {
  const assets = new Map(
    Array.from({ length: PICTURES }, (_, index) => {
      const bytes = photo(PICTURE_BYTES, round * PICTURES + index);
      return [`assets/images/${sha256(bytes)}.jpg`, bytes] as const;
    }),
  );
  const document = largeDocument(50, [...assets.keys()]);
  const manifest = newManifest(`pellu_${round}`, document, new Date().toISOString());
  return { manifest, document, assets, thumbnails: new Map() };
}

await inFolder(async (folder) => {
  const vault = Vault.open(path.join(folder, 'library'));
  const rounds = 12;
  const packages = Array.from({ length: rounds + 1 }, (_, round) => newPackage(round));
  const { document } = packages[0]!;
  const { id } = vault.createDesign({ width: 1500, height: 2100 });
  const pagesText = Buffer.from(JSON.stringify(document.pages));
  const saving = await inTurn(
    {
      limit: () =>
        fs.writeFileSync(path.join(folder, 'document.json'), JSON.stringify(document), { flush: true }),
      ours: () => vault.updateDocument(id, document),
      sent: () =>
        vault.updateDocument(id, { ...document, pages: JSON.parse(pagesText.toString()) }, pagesText),
    },
    30,
  );
  reportRatio('saving a document of 50 pages, against writing its text and waiting for the disk', saving, 2);
  const sent = { limit: saving.limit, ours: saving.sent };
  reportRatio('the same when a window has sent its text, reading it included', sent, 1.5);

  /** Hashes and writes what a package holds, the plainest way. */
  const writePlain = (pkg: DesignPackage, flush: boolean): void => {
    for (const bytes of pkg.assets.values())
      fs.writeFileSync(path.join(folder, sha256(bytes)), bytes, { flush });
    fs.writeFileSync(path.join(folder, pkg.manifest.id), JSON.stringify(pkg.document), { flush });
  };
  const next = { unflushed: 0, limit: 0, ours: 0 };
  const importing = await inTurn(
    {
      unflushed: () => writePlain(packages[next.unflushed++]!, false),
      limit: () => writePlain(packages[next.limit++]!, true),
      ours: () => vault.importPackage(packages[next.ours++]!),
    },
    rounds,
  );
  reportRatio(
    'importing 50 pages with 20 pictures, against hashing and writing the same bytes to the disk',
    importing,
    2,
  );
  console.log(`  (hashing and writing without waiting for the disk: ${importing.unflushed.toFixed(0)} ms)`);
  const clip = path.join(folder, 'clip.mp4');
  fs.writeFileSync(clip, photo(CLIP_BYTES, 1), { flush: true });
  const pauses = monitorEventLoopDelay({ resolution: 5 });
  pauses.enable();
  await vault.addAsset(id, { path: clip }, { ext: 'mp4' });
  pauses.disable();
  reportTime('the longest that a clip of 500 MB keeps everything else waiting', pauses.max / 1e6, 100);
  vault.close();
});
