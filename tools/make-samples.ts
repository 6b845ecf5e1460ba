// Packages of a library's newest designs, to hand to testers: npx node tools/make-samples.ts <library> <new folder>
import fs from 'node:fs';
import path from 'node:path';
import { exportPackage } from '@vantelle/package-io';
import { Vault, type ListedDesign } from '@vantelle/vault';
import { shopFonts } from '../app/exports/design-package.ts';
import { emptySamplesFolder } from './make-samples/samples-folder.ts';

const MOST = 100;
const MEGABYTE = 1024 * 1024;
/** Larger packages lie apart, so that the others can be kept with the sources. */
const LARGE = 20 * MEGABYTE;

const [library, folder] = process.argv.slice(2).map((argument) => path.resolve(argument));
if (!library || !folder || !fs.existsSync(path.join(library, 'vault.db'))) {
  console.error('Name the folder of a library, then a new folder for the samples.');
  process.exit(1);
}

/** A file that isn't there yet: designs may have the same name. */
function newFile(name: string, isLarge: boolean): string {
  const base = path.join(isLarge ? 'large' : '', name.replace(/[^A-Za-z0-9_.-]+/g, '_').slice(0, 50));
  let file = `${base}.pellu`;
  for (let more = 2; fs.existsSync(path.join(folder!, file)); more++) file = `${base}-${more}.pellu`;
  return file;
}

/** Writes one sample and tells of it; answers how many bytes it has, and whether it lacks anything. */
function writeSample(vault: Vault, { id, name }: ListedDesign): { bytes: number; isWhole: boolean } | null {
  const pkg = vault.readPackageFor(id);
  if (!pkg) return null;
  const omitFonts = shopFonts(vault, pkg).map(({ family }) => family);
  const notes = 'Sample package for internal testing.';
  const { bytes, report } = exportPackage(pkg, { omitFonts, resale: 'unspecified', notes });
  const file = newFile(name || id, bytes.length > LARGE);
  fs.mkdirSync(path.dirname(path.join(folder!, file)), { recursive: true });
  fs.writeFileSync(path.join(folder!, file), bytes);
  const size = `${Math.round(bytes.length / 1024)} KB`;
  const state = report.selfContained ? 'self-contained' : `INCOMPLETE: ${report.missing.join(', ')}`;
  console.log(`  ${file.padEnd(46)} ${size.padStart(9)} · ${report.assets} files · ${state}`);
  return { bytes: bytes.length, isWhole: report.selfContained };
}

function writeSamples(): void {
  emptySamplesFolder(folder!);
  const vault = Vault.open(library!);
  const samples = vault.list({ limit: MOST }).flatMap((design) => writeSample(vault, design) ?? []);
  vault.close();
  const megabytes = samples.reduce((sum, { bytes }) => sum + bytes, 0) / MEGABYTE;
  const incomplete = samples.filter(({ isWhole }) => !isWhole).length;
  console.log(`${folder}: ${samples.length} packages, ${megabytes.toFixed(1)} MB, ${incomplete} incomplete`);
}

try {
  writeSamples();
} catch (failure) {
  console.error((failure as Error).message);
  process.exitCode = 1;
}
