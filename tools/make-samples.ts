// Packages of a library's newest designs, to hand to testers: npx node tools/make-samples.ts [library] [folder]
// Without a library, that of `vault-test` is taken; the packages go to the folder "samples". Designs tagged "test-data" stay.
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

const [library = path.join(import.meta.dirname, '../app/bench-out/vault'), given = 'samples'] =
  process.argv.slice(2);
const folder = path.resolve(given);
if (!fs.existsSync(path.join(library, 'vault.db'))) {
  console.error(`${library} holds no library. Name the folder of one, then a new folder for the samples.`);
  process.exit(1);
}

/** A file that isn't there yet: designs may have the same name. */
function newFile(name: string, isLarge: boolean): string {
  const base = path.join(isLarge ? 'large' : '', name.replace(/[^A-Za-z0-9_.-]+/g, '_').slice(0, 50));
  let file = `${base}.pellu`;
  for (let more = 2; fs.existsSync(path.join(folder, file)); more++) file = `${base}-${more}.pellu`;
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
  fs.mkdirSync(path.dirname(path.join(folder, file)), { recursive: true });
  fs.writeFileSync(path.join(folder, file), bytes);
  const kilobytes = String(Math.round(bytes.length / 1024)).padStart(6);
  const assets = String(report.assets).padStart(2);
  const state = report.selfContained ? 'self-contained' : 'INCOMPLETE';
  console.log(`  ${file.padEnd(46)}${kilobytes}KB · ${assets} assets · ${state}`);
  return { bytes: bytes.length, isWhole: report.selfContained };
}

function writeSamples(): void {
  emptySamplesFolder(folder);
  const vault = Vault.open(path.resolve(library));
  const designs = vault.list({ limit: MOST }).filter(({ id }) => !vault.tagsOf(id).includes('test-data'));
  const samples = designs.flatMap((design) => writeSample(vault, design) ?? []);
  vault.close();
  const megabytes = samples.reduce((sum, { bytes }) => sum + bytes, 0) / MEGABYTE;
  const incomplete = samples.filter(({ isWhole }) => !isWhole).length;
  console.log(`\n${folder}`);
  console.log(`${megabytes.toFixed(1)}MB total${incomplete ? `, ${incomplete} incomplete` : ''}`);
}

try {
  writeSamples();
} catch (failure) {
  console.error((failure as Error).message);
  process.exitCode = 1;
}
