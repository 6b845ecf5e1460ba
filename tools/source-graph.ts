import fs from 'node:fs';
import path from 'node:path';

/** Imports, templates, styles and workers alike: a source names each of them by its path or package. */
const NAMED = /['"`]((?:\.\.?\/|@vantelle\/)[^'"`\n]+)['"`]/g;
const TYPES_ONLY = /^(import|export) type [^;]*;/gm;
/** Single names that are taken from another file, to be used here or only handed on. */
const TAKEN = /^(import|export) \{([^}]*)\} from '((?:\.|@vantelle\/)[^']+)';/gm;
const ALL_HANDED_ON = /^export \* from '([^']+)';/gm;
const DECLARED = /^export (?:abstract |async )*(?:const|let|function\*?|class) ([\w$]+)/gm;

interface Source {
  declared: Set<string>;
  /** Names that come from elsewhere, each with its own file and its name there. */
  handedOn: Map<string, [file: string, name: string]>;
  allHandedOn: string[];
  uses: [file: string, name: string][];
  /** Files that are used as a whole. */
  named: string[];
}

/** The file behind a name, as the packages' own `exports` say it. */
function fileOf(name: string, source: string): string {
  const [, folder, module = 'index'] = /^@vantelle\/([^/]+)\/?(.+)?$/.exec(name) ?? [];
  if (!folder) return path.posix.join(path.posix.dirname(source), name);
  return `packages/${folder}/${module.startsWith('testing/') ? '' : 'src/'}${module}.ts`;
}

/** `a, type B, c as d` without the types, each as the other file calls it and as this one does. */
const namesIn = (list: string): [there: string, here: string][] =>
  list
    .split(',')
    .map((one) => one.trim())
    .filter((one) => one && !one.startsWith('type '))
    .map((one) => one.split(' as '))
    .map(([there, here = there]) => [there!, here!]);

function read(source: string, root: string): Source {
  const text = fs.readFileSync(path.join(root, source), 'utf8').replace(TYPES_ONLY, '');
  const taken = [...text.matchAll(TAKEN)].flatMap(([, how, list, from]) =>
    namesIn(list!).map(([there, here]) => ({ how, here, origin: [fileOf(from!, source), there] as const })),
  );
  return {
    declared: new Set([...text.matchAll(DECLARED)].map(([, name]) => name!)),
    handedOn: new Map(
      taken.filter(({ how }) => how === 'export').map(({ here, origin }) => [here, [...origin]]),
    ),
    allHandedOn: [...text.matchAll(ALL_HANDED_ON)].map(([, from]) => fileOf(from!, source)),
    uses: taken.filter(({ how }) => how === 'import').map(({ origin }) => [...origin]),
    named: [...text.replace(TAKEN, '').matchAll(NAMED)].map(([, name]) => fileOf(name!, source)),
  };
}

/** The changed files and all that use them, directly or through others. Paths are relative to `root`. */
export function touchedBy(changed: string[], sources: string[], root: string): string[] {
  const known = new Map(sources.map((source) => [source, read(source, root)]));

  /** Where a name is declared, however many files hand it on; undefined where no file says so. */
  const homeOf = (name: string, file: string): string | undefined => {
    const there = known.get(file);
    if (!there || there.declared.has(name)) return there && file;
    const origin = there.handedOn.get(name);
    if (origin) return homeOf(origin[1], origin[0]);
    for (const other of there.allHandedOn) {
      const home = homeOf(name, other);
      if (home) return home;
    }
    return undefined;
  };

  const users = new Map<string, Set<string>>();
  /** Who takes a name from a file that only hands it on: touched when that file itself has changed. */
  const through = new Map<string, Set<string>>();
  const note = (list: Map<string, Set<string>>, file: string, user: string): unknown =>
    list.set(file, (list.get(file) ?? new Set()).add(user));
  for (const [source, { uses, handedOn, named }] of known) {
    for (const file of [...named, ...[...handedOn.values()].map(([from]) => from)]) note(users, file, source);
    for (const [file, name] of uses) {
      const home = homeOf(name, file) ?? file;
      note(users, home, source);
      if (home !== file) note(through, file, source);
    }
  }

  const touched = new Set([...changed, ...changed.flatMap((file) => [...(through.get(file) ?? [])])]);
  for (const file of touched) users.get(file)?.forEach((user) => touched.add(user));
  return [...touched].filter((file) => fs.existsSync(path.join(root, file)));
}
