// npx node tools/release-plan.ts: what to upload from dist to the update feed, and in which order.
import fs from 'node:fs';
import path from 'node:path';
import { MANIFESTS } from '../app/host/updates/release-files.ts';

/** The folder of the storage behind the feed, and the path of the feed's address. */
const STORAGE = 'vantelle';
const FEED_PATH = 'cdn/updates';

const TYPES: Readonly<Record<string, string>> = {
  '.yml': 'text/yaml',
  '.zip': 'application/zip',
  '.exe': 'application/vnd.microsoft.portable-executable',
  '.deb': 'application/vnd.debian.binary-package',
};

export interface Upload {
  file: string;
  /** Its name in the storage. */
  key: string;
  type: string;
}

/** Whatever a manifest names is there before it; a manifest without its file here stops the release. */
export function planUploads(
  manifests: Readonly<Record<string, { file: string }>>,
  files: string[],
): Upload[] {
  const named = Object.values(manifests).map(({ file }) => file);
  const missing = named.find((file) => !files.includes(file));
  if (missing) throw new Error(`${missing} is missing. Make it with npm run package.`);
  return [...named, ...Object.keys(manifests)].map((file) => ({
    file,
    key: `${STORAGE}/${FEED_PATH}/${file}`,
    type: TYPES[path.extname(file)]!,
  }));
}

if (import.meta.main) {
  const dist = path.join(import.meta.dirname, '../dist');
  const files = fs.existsSync(dist) ? fs.readdirSync(dist) : [];
  const manifests = Object.values(MANIFESTS).filter((name) => files.includes(name));
  if (!manifests.length) {
    console.error('There is nothing to release. Make the packages with npm run package.');
    process.exit(1);
  }
  const read = (name: string) => JSON.parse(fs.readFileSync(path.join(dist, name), 'utf8'));
  const uploads = planUploads(Object.fromEntries(manifests.map((name) => [name, read(name)])), files);
  console.log('Upload, in this order:');
  for (const { file, key, type } of uploads) console.log(`  ${file} → ${key} (${type})`);
  console.log('Then clear these from the cache:');
  for (const name of manifests) console.log(`  /${FEED_PATH}/${name}`);
}
