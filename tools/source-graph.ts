import fs from 'node:fs';
import path from 'node:path';

/** Imports, templates, styles and workers alike: a source names each of them by its path or package. */
const NAMED = /['"`]((?:\.\.?\/|@vantelle\/)[^'"`\n]+)['"`]/g;
const TYPES_ONLY = /^(import|export) type [^;]*;/gm;

/** The file behind a name, as the packages' own `exports` say it. */
function fileOf(name: string, source: string): string {
  const [, folder, module = 'index'] = /^@vantelle\/([^/]+)\/?(.+)?$/.exec(name) ?? [];
  if (!folder) return path.posix.join(path.posix.dirname(source), name);
  return `packages/${folder}/${module.startsWith('testing/') ? '' : 'src/'}${module}.ts`;
}

/** The changed files and all that use them, directly or through others. Paths are relative to `root`. */
export function touchedBy(changed: string[], sources: string[], root: string): string[] {
  const users = new Map<string, string[]>();
  for (const source of sources) {
    const text = fs.readFileSync(path.join(root, source), 'utf8').replace(TYPES_ONLY, '');
    for (const [, name] of text.matchAll(NAMED)) {
      const file = fileOf(name!, source);
      users.set(file, [...(users.get(file) ?? []), source]);
    }
  }
  const touched = new Set(changed);
  for (const file of touched) users.get(file)?.forEach((user) => touched.add(user));
  return [...touched].filter((file) => fs.existsSync(path.join(root, file)));
}
