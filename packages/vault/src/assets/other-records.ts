import fs from 'node:fs';
import path from 'node:path';
import { isRecord, text } from '@vantelle/design-format';
import { inSlices } from '../in-slices.ts';
import type { Library } from '../library.ts';
import { libraryFile } from '../library-file.ts';
import { namesIn, type Naming } from './naming.ts';

/** Folders whose files have ways of their own to be known. */
const KNOWN = new Set(['designs', 'assets', 'thumbnails']);

const PLACES: Readonly<Record<string, string>> = {
  'my-text-templates': 'My templates',
  'my-elements': 'My Elements',
};

/** What the library keeps beside designs and names stored files: templates, products, listings, and whatever is to come. */
export async function otherRecords(library: Library): Promise<Naming[]> {
  const found: Naming[] = [];
  await inSlices(recordFiles(library), (file) => {
    const content = fs.readFileSync(libraryFile(library.root, file), 'utf8');
    const names = namesIn(content);
    if (names.size > 0) found.push({ id: path.parse(file).name, name: nameOf(file, content), names });
  });
  return found;
}

function recordFiles(library: Library): string[] {
  const folders = fs
    .readdirSync(library.root, { withFileTypes: true })
    .filter((entry) => !entry.isFile() && !entry.name.startsWith('.') && !KNOWN.has(entry.name))
    // Some people keep a folder on another disk, with a link in its place.
    .filter(({ name }) => fs.statSync(library.absolute(name), { throwIfNoEntry: false })?.isDirectory());
  const files = folders.flatMap(({ name }) =>
    fs.readdirSync(library.absolute(name), { recursive: true, withFileTypes: true }),
  );
  return files
    .filter((entry) => entry.isFile() && entry.name.endsWith('.json'))
    .map(({ parentPath, name }) => path.relative(library.root, path.join(parentPath, name)));
}

function nameOf(file: string, content: string): string {
  const folder = file.split(path.sep)[0]!;
  try {
    const record: unknown = JSON.parse(content);
    const name = isRecord(record) && (text(record.name) || text(record.title));
    return name ? `${name} (${PLACES[folder] ?? folder})` : file;
  } catch {
    return file;
  }
}
