// The rules of ARCHITECTURE.md on who may import whom, for resolved paths: they hold however deep a file lies.

/** What each part of the project may import beside itself; `node` stands for Node's own modules. */
export const MAY_IMPORT: Readonly<Record<string, readonly string[]>> = {
  'packages/design-format/src': [],
  'packages/package-io/src': ['packages/design-format', 'node'],
  'packages/vault/src': ['packages/design-format', 'packages/package-io', 'node'],
  'packages/canvas-engine/src': ['packages/design-format'],
  'packages/artwork/src': ['packages/design-format', 'packages/canvas-engine'],
  'packages/host-bridge/src': ['packages/design-format'],
  'packages/desktop/src': ['node'],
  'app/src/renderer': [
    'packages/design-format',
    'packages/artwork',
    'packages/canvas-engine',
    'packages/host-bridge',
  ],
  'app/src/share-page': [
    'packages/design-format',
    'packages/host-bridge',
    'app/src/renderer',
    'app/src/exports/stamp-dpi.ts',
    'app/src/exports/film',
  ],
  'app/src/exports/film': ['packages/design-format', 'packages/host-bridge', 'app/src/renderer'],
  'apps/editor-ui/src': [
    'packages/design-format',
    'packages/artwork',
    'packages/canvas-engine',
    'packages/host-bridge',
  ],
};

const SCREENS = 'apps/editor-ui/src/app/';
/** What every feature of the screens may use. They import each other, and no feature. */
const CORE = [`${SCREENS}state/`, `${SCREENS}ui/`];
/** The window stands before these are loaded. */
const LATE = ['packages/artwork/', 'packages/canvas-engine/', `${SCREENS}state/bridge/`];
/** The screens that the window shows at first. */
const FIRST = `${SCREENS}app.component.ts`;

/** One import as it stands in a file. */
export interface Import {
  from: string;
  /** The imported file, or a package that isn't ours. */
  to: string;
  /** Types are gone when the program runs. */
  isType: boolean;
  /** `import()` loads its file only when it runs. */
  isLater: boolean;
  names: readonly string[];
}

const isWithin = (file: string, folder: string): boolean => file.startsWith(`${folder.replace(/\/$/, '')}/`);
const isTest = (file: string): boolean => /\.(test|fixture)\.ts$/.test(file);

/** A part of the project imports only what its row names. */
export function checkParts({ from, to }: Import): string | null {
  const part = Object.keys(MAY_IMPORT).find((folder) => isWithin(from, folder));
  if (!part || isTest(from)) return null;
  const own = part.replace(/\/src$/, '');
  const allowed = [own, ...MAY_IMPORT[part]!];
  const target = to.startsWith('node:') ? 'node' : to;
  const isOurs = target === 'node' || /^(packages|app|apps)\//.test(target);
  if (!isOurs || allowed.some((folder) => target === folder || isWithin(target, folder))) return null;
  const names = MAY_IMPORT[part]!.join(', ') || 'nothing';
  return `${part} may import ${names}. Take what else it needs as an argument, or put it where both may reach it.`;
}

/** The nearest folder round the imported file, apart from those round the importing one, that has an index of its own. */
function closedFolder({ from, to }: Import, files: ReadonlySet<string>): string | null {
  const parts = to.split('/').slice(0, -1);
  for (let depth = 1; depth <= parts.length; depth += 1) {
    const folder = parts.slice(0, depth).join('/');
    if (isWithin(from, folder) || !isWithin(folder, SCREENS)) continue;
    if (files.has(`${folder}/index.ts`)) return folder;
  }
  return null;
}

/** A folder of the screens with an `index.ts` is closed: the others use what that offers. */
export function checkFolders(found: Import, files: ReadonlySet<string>): string | null {
  const { from, to } = found;
  if (!isWithin(from, SCREENS) || !isWithin(to, SCREENS) || isTest(to)) return null;
  if (!from.slice(SCREENS.length).includes('/')) return null;
  if (CORE.some((folder) => from.startsWith(folder)) && !isTest(from))
    return CORE.some((folder) => to.startsWith(folder))
      ? null
      : 'state/ and ui/ are the core: they import no feature. Let the feature register itself.';
  const folder = closedFolder(found, files);
  return folder && to !== `${folder}/index.ts` ? `Import this from ${folder}/index.ts.` : null;
}

/**
 * The ways by which what the window shows at first would load the editor with it. `isDeferred` tells of imports that a
 * template puts into a `@defer` block.
 */
export function checkFirstScreens(
  imports: readonly Import[],
  isDeferred: (found: Import) => boolean,
): { found: Import; message: string }[] {
  const seen = new Set([FIRST]);
  const problems: { found: Import; message: string }[] = [];
  for (const file of seen) {
    for (const found of imports) {
      if (found.from !== file || found.isType || found.isLater || isDeferred(found)) continue;
      if (LATE.some((folder) => found.to.startsWith(folder)))
        problems.push({
          found,
          message: 'The window shows this before the editor is loaded: use LazyEditor, @defer or import().',
        });
      else if (found.to.startsWith(SCREENS)) seen.add(found.to);
    }
  }
  return problems;
}
