// Reads every import of the project and holds it against the rules in import-rules.ts.
import { globSync, readFileSync } from 'node:fs';
import path from 'node:path';
import {
  checkFirstScreens,
  checkFolders,
  checkParts,
  checkRings,
  checkRooms,
  type Import,
} from './import-rules.ts';

const SOURCES = [
  'packages/*/src/**/*.ts',
  'app/{host,exports,base,bridge,harness,export-page,share-page}/**/*.ts',
  'app/screens/src/**/*.ts',
];
const STATEMENT = /^(?:import|export)\s(?:(type\s)?([^'";]*?)\sfrom\s+)?'([^']+)'/gm;
const LATER = /\bimport\('([^']+)'\)/g;

const OURS = new Map(
  globSync('{packages/*,app,app/screens}/package.json').map((file) => [
    (JSON.parse(readFileSync(file, 'utf8')) as { name: string }).name,
    path.posix.dirname(file.replaceAll('\\', '/')),
  ]),
);

/** The file behind an import, or the folder of one of our packages, or the name as it stands. */
function resolve(from: string, name: string): string {
  if (name.startsWith('.')) return path.posix.join(path.posix.dirname(from), name);
  const [scope, own] = name.split('/');
  const folder = OURS.get(`${scope}/${own}`);
  return folder ? `${folder}/` : name;
}

const namesIn = (list: string): string[] => list.match(/[\w$]+/g) ?? [];

const onlyTypes = (names: string): boolean =>
  names.startsWith('{') &&
  names
    .replace(/[{}\s]+$/g, '')
    .split(',')
    .every((name) => /^[{\s]*(type\s|$)/.test(name));

function importsOf(from: string, text: string): Import[] {
  const now = [...text.matchAll(STATEMENT)].map(([, type, names = '', to]) => ({
    from,
    to: resolve(from, to!),
    isLater: false,
    names: namesIn(names),
    isType: Boolean(type) || onlyTypes(names),
  }));
  const later = [...text.matchAll(LATER)].map(([, to]) => ({
    from,
    to: resolve(from, to!),
    isLater: true,
    isType: false,
    names: [],
  }));
  return [...now, ...later];
}

/** Whether the import is a component that stands in a `@defer` block only: Angular loads that when the block is shown. */
function isDeferred({ from, names }: Import, text: string): boolean {
  const template = text.includes('templateUrl') ? readFileSync(from.replace(/\.ts$/, '.html'), 'utf8') : text;
  const deferred = (template.match(/@defer[^{]*\{[^}]*\}/g) ?? []).join();
  return names.some((name) => deferred.includes(`<pellu-${name.replace(/\B[A-Z]/g, '-$&').toLowerCase()} `));
}

/** Tells of each import that breaks a rule; true when none does. */
export function importsAreAllowed(): boolean {
  const texts = new Map(
    globSync(SOURCES).map((file) => [file.replaceAll('\\', '/'), readFileSync(file, 'utf8')] as const),
  );
  const files = new Set(texts.keys());
  const imports = [...texts].flatMap(([file, text]) => importsOf(file, text));
  const problems = [
    ...imports.flatMap((found) => {
      const message =
        checkParts(found) ?? checkRooms(found) ?? (found.isLater ? null : checkFolders(found, files));
      return message ? [{ found, message }] : [];
    }),
    ...checkRings(imports),
    ...checkFirstScreens(imports, (found) => isDeferred(found, texts.get(found.from)!)),
  ];
  for (const { found, message } of problems) console.error(`${found.from} imports ${found.to}: ${message}`);
  return problems.length === 0;
}
