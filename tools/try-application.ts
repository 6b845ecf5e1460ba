// npm run smoke, npm run perf: starts the built application with sample designs in a library of its own, on a virtual display
// where there is none. npm run selftest lets it make designs of its own.
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { openEtsyPeer } from '../app/testing/etsy-peer.ts';
import { openSharePeer } from '../app/testing/share-peer.ts';
import { WebShopPeer } from '../app/testing/web-shop-peer.ts';
import { writeSamplePackages } from './sample-packages.ts';
import { BUILT, startBuilt } from './start-built.ts';

const [mode, ...more] = process.argv.slice(2);
const folder = fs.mkdtempSync(path.join(os.tmpdir(), 'vantelle-try-'));

/** Takes the samples through the library and the exports, and times them where that is asked for. */
async function trySamples(): Promise<number> {
  const files = await writeSamplePackages(path.join(folder, 'samples'));
  const library = `--vault=${path.join(folder, 'library')}`;
  const code = await startBuilt(['--smoke', library, ...files.map((file) => `--import=${file}`), ...more]);
  return code === 0 && mode === '--perf' ? startBuilt(['--perf', library]) : code;
}

/** Lets the application go its roads, beside services on this computer. */
async function trySelf(): Promise<number> {
  const [invitation] = await writeSamplePackages(path.join(folder, 'samples'));
  const content = fs.readFileSync(invitation!);
  const shop = await new WebShopPeer([{ title: 'Garden Invitation', content }]).open();
  const shares = await openSharePeer({ folder: path.join(folder, 'shares'), build: path.dirname(BUILT) });
  const etsy = await openEtsyPeer();
  try {
    const services = {
      PELLU_SHARE_API: shares.base,
      PELLU_QUORRIN_API: shop.base,
      PELLU_ETSY_API: etsy.base,
    };
    return await startBuilt(['--selftest', ...more], services);
  } finally {
    shop.close();
    shares.close();
    etsy.close();
  }
}

process.exitCode = await (mode === '--selftest' ? trySelf() : trySamples());
fs.rmSync(folder, { recursive: true, force: true });
