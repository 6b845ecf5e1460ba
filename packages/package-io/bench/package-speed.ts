// node packages/package-io/bench/package-speed.ts
// What a package of 50 pages and 20 pictures costs, as a ratio to hashing its files and writing them to the disk.
import { createHash } from 'node:crypto';
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { zipSync } from 'fflate';
import { nameAssetsByContent } from '../src/content-names.ts';
import { exportPackage } from '../src/export-package.ts';
import type { DesignPackage } from '../src/package-record.ts';
import { readPackage } from '../src/read-package.ts';
import { sampleDocument, samplePackage } from '../src/sample-package.ts';
import { writePackage } from '../src/write-package.ts';

const ROUNDS = 15;
const MEGABYTE = 1e6;

/** Bytes as in a JPEG file: without any order, but with a 0 after each 255. */
function photoBytes(length: number, seed: number): Uint8Array {
  let state = seed;
  let previous = 0;
  return Uint8Array.from({ length }, () => {
    state = (Math.imul(state, 1_103_515_245) + 12_345) >>> 0;
    previous = previous === 255 ? 0 : (state >>> 16) & 255;
    return previous;
  });
}

function buildPackage(): DesignPackage {
  const pictures = Array.from({ length: 20 }, (_, index): [string, Uint8Array] => {
    const bytes = photoBytes(1.6 * MEGABYTE, index + 1);
    return [`assets/images/${createHash('sha256').update(bytes).digest('hex')}.jpg`, bytes];
  });
  const pages = Array.from({ length: 50 }, (_, page) =>
    Array.from({ length: 40 }, (__, index) => ({
      type: index % 4 === 0 ? 'image' : 'textbox',
      id: `${page}-${index}`,
      left: (page * 37 + index * 101) % 700,
      top: (page * 53 + index * 71) % 1000,
      angle: index % 7,
      ...(index % 4 === 0
        ? { src: pictures[(page + index) % 20]![0] }
        : { text: `Line ${index} of page ${page}`, fontFamily: 'Poppins', fontSize: 24, fill: '#224466' }),
    })),
  );
  return samplePackage(sampleDocument(pages), pictures);
}

/** The median time of each task, the tasks taking turns so that a busy moment of the machine meets them all. */
async function medians(
  tasks: Record<string, () => unknown>,
): Promise<[what: string, milliseconds: number][]> {
  const times = Object.entries(tasks).map(([what, run]) => ({ what, run, taken: [] as number[] }));
  for (let round = 0; round < ROUNDS; round++) {
    for (const { run, taken } of times) {
      const start = performance.now();
      await run();
      taken.push(performance.now() - start);
    }
  }
  return times.map(({ what, taken }) => [what, taken.toSorted((a, b) => a - b)[ROUNDS >> 1]!]);
}

const folder = mkdtempSync(path.join(tmpdir(), 'package-speed-'));
const pkg = buildPackage();
const ownFile = writePackage(pkg);
const entries = {
  'manifest.json': JSON.stringify(pkg.manifest),
  'document.json': JSON.stringify(pkg.document),
};
const texts = Object.entries(entries).map(([name, text]) => [name, new TextEncoder().encode(text)] as const);
/** The same package from a program that packs every picture, though it gains nothing. */
const foreignFile = zipSync(Object.fromEntries([...texts, ...pkg.assets]), { level: 6 });

const store = (files: Iterable<readonly [string, Uint8Array]>): void => {
  for (const [name, bytes] of files)
    writeFileSync(path.join(folder, path.basename(name)), bytes, { flush: true });
};
const plain = (): void => {
  for (const [, bytes] of pkg.assets) createHash('sha256').update(bytes).digest('hex');
  store([...texts, ...pkg.assets]);
};
const importFile = async (file: Uint8Array): Promise<void> => {
  const { document, assets } = await nameAssetsByContent(await readPackage(file));
  store([texts[0]!, ['document.json', new TextEncoder().encode(JSON.stringify(document))], ...assets]);
};

const rows = await medians({
  'hash and write the files plainly': plain,
  'import a package of ours': () => importFile(ownFile),
  'import one that was packed elsewhere': () => importFile(foreignFile),
  'read a package of ours': () => readPackage(ownFile),
  'export a package': () => exportPackage(pkg),
});
rmSync(folder, { recursive: true });
const [[, limit]] = rows as [[string, number]];
console.log(`${(ownFile.length / MEGABYTE).toFixed(1)} MB, median of ${ROUNDS} rounds`);
for (const [what, time] of rows) {
  console.log(`${what.padEnd(40)}${time.toFixed(1).padStart(8)} ms${(time / limit).toFixed(2).padStart(8)}`);
}
