// node packages/package-io/bench/package-memory.ts
// The memory that reading and writing a package take beside the package itself, as a ratio to its largest file.
import { spawnSync } from 'node:child_process';
import { randomFillSync } from 'node:crypto';
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { nameAssetsByContent } from '../src/content-names.ts';
import type { DesignPackage } from '../src/package-record.ts';
import { readPackage } from '../src/read-package.ts';
import { sampleDocument, samplePackage } from '../src/sample-package.ts';
import { writePackage } from '../src/write-package.ts';

const MEBIBYTE = 1024 * 1024;
const CLIP_BYTES = 100 * MEBIBYTE;

function buildPackage(): DesignPackage {
  const clips = Array.from({ length: 4 }, (_, index): [string, Uint8Array] => [
    `assets/images/${index}.mp4`,
    randomFillSync(new Uint8Array(CLIP_BYTES)),
  ]);
  return samplePackage(sampleDocument([[]]), clips);
}

const sizeOf = (pkg: DesignPackage): number =>
  [...pkg.assets.values()].reduce((sum, { length }) => sum + length, 0);

/** Each step runs in a process of its own and tells the bytes of the package that it must hold. */
const steps: Record<string, (file: string) => Promise<number>> = {
  async write() {
    const pkg = buildPackage();
    return sizeOf(pkg) + writePackage(pkg).length;
  },
  async read(file) {
    const bytes = readFileSync(file);
    return bytes.length + sizeOf(await nameAssetsByContent(await readPackage(bytes)));
  },
};

const [, program, step, file] = process.argv as [string, string, string?, string?];
if (step) {
  const before = process.memoryUsage().rss;
  const held = await steps[step]!(file!);
  const peak = process.resourceUsage().maxRSS * 1024;
  console.log(
    `${step.padEnd(8)}${((peak - before - held) / CLIP_BYTES).toFixed(2).padStart(6)} of the largest file`,
  );
} else {
  const folder = mkdtempSync(path.join(tmpdir(), 'package-memory-'));
  const written = path.join(folder, 'clips.pellu');
  writeFileSync(written, writePackage(buildPackage()));
  for (const name of Object.keys(steps)) {
    spawnSync(process.execPath, [program, name, written], { stdio: 'inherit' });
  }
  rmSync(folder, { recursive: true });
}
