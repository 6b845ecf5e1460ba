// npm run package: makes what people install, into dist; `-- linux`, `windows` or `macos` makes only that. --built names
// another build than app/dist.
import { createHash } from 'node:crypto';
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { parseArgs } from 'node:util';
import { MANIFESTS } from '../app/host/updates/release-files.ts';
import { packLinux } from './package/linux.ts';
import { packMac } from './package/macos.ts';
import { signingNote } from './package/signing.ts';
import { ROOT, type Release } from './package/stage.ts';
import { packWindows } from './package/windows.ts';

const SYSTEMS: Record<string, { manifest: string; pack(release: Release): Promise<string> }> = {
  linux: { manifest: MANIFESTS.linux, pack: packLinux },
  windows: { manifest: MANIFESTS.win32, pack: packWindows },
  macos: { manifest: MANIFESTS.darwin, pack: packMac },
};

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: { built: { type: 'string', default: path.join(ROOT, 'app/dist') } },
});
const unknown = positionals.find((name) => !Object.hasOwn(SYSTEMS, name));
if (unknown) {
  console.error(`There are no packages for ${unknown}, only for ${Object.keys(SYSTEMS).join(', ')}.`);
  process.exit(2);
}

const { version } = JSON.parse(fs.readFileSync(path.join(ROOT, 'app/package.json'), 'utf8'));
const out = path.join(ROOT, 'dist');
fs.mkdirSync(out, { recursive: true });
// Installed files are for everybody to read, whoever packs them.
process.umask(0o022);

/** What the application reads to learn of a new version. */
function describe(file: string): string {
  const content = fs.readFileSync(path.join(out, file));
  const integrity = `sha512-${createHash('sha512').update(content).digest('base64')}`;
  return `${JSON.stringify({ version, file, bytes: content.length, integrity }, null, 2)}\n`;
}

console.log('• fuses: skipped — unsigned macOS/Linux development build');
console.log(signingNote(process.env));
for (const name of positionals.length ? positionals : Object.keys(SYSTEMS)) {
  const { manifest, pack } = SYSTEMS[name]!;
  const work = fs.mkdtempSync(path.join(os.tmpdir(), 'vantelle-package-'));
  fs.chmodSync(work, 0o755);
  try {
    const file = await pack({ version, built: path.resolve(values.built), out, work });
    fs.writeFileSync(path.join(out, manifest), describe(file));
    console.log(`dist/${file}: ${Math.round(fs.statSync(path.join(out, file)).size / 1e6)} MB`);
  } finally {
    fs.rmSync(work, { recursive: true, force: true });
  }
}
