/*
 * Writes a handful of tiny sources into a temporary folder and checks which of them `touchedBy`
 * names after one file has changed. The files have to be on the disk, because `touchedBy` reads
 * their text and leaves out of its answer what no longer exists. The folder goes when the tests
 * are done.
 */
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { afterAll, expect, test } from 'vitest';
import { touchedBy } from './source-graph.ts';

const root = fs.mkdtempSync(path.join(os.tmpdir(), 'source-graph-'));
afterAll(() => fs.rmSync(root, { recursive: true }));

/**
 * `tidy.ts` takes only `clear` through the index, so a change of `store.ts` must not reach it,
 * though both pass through the same file. `host.ts` spreads its import over several lines, and
 * `late.ts` imports while it runs.
 */
const SOURCES = {
  'packages/vault/src/index.ts': "export { store } from './store.ts';\nexport * from './clear.ts';",
  'packages/vault/src/clear.ts': 'export function clear() {}',
  'packages/vault/src/store.ts': 'export const store = 1;',
  'packages/vault/src/store.test.ts': "import { store } from './store.ts';",
  'app/host/host.ts': "import {\n  store,\n} from '@vantelle/vault';",
  'app/host/late.ts': "export const late = () => import('./host.ts');",
  'app/host/late.test.ts': "import { late } from './late.ts';",
  'app/host/types.test.ts': "import type { Store } from '@vantelle/vault';\nimport { x } from './x.ts';",
  'app/host/tidy.ts': "import { clear as empty, type Store } from '@vantelle/vault';",
  'apps/ui/card.ts': "const about = { templateUrl: './card.html' };",
  'apps/ui/card.html': '<p></p>',
};
for (const [file, text] of Object.entries(SOURCES)) {
  fs.mkdirSync(path.join(root, path.dirname(file)), { recursive: true });
  fs.writeFileSync(path.join(root, file), text);
}

test.each([
  [
    'packages/vault/src/store.ts',
    ['app/host/host.ts', 'app/host/late.test.ts', 'app/host/late.ts'],
    ['packages/vault/src/index.ts', 'packages/vault/src/store.test.ts', 'packages/vault/src/store.ts'],
  ],
  [
    'packages/vault/src/clear.ts',
    ['app/host/tidy.ts'],
    ['packages/vault/src/clear.ts', 'packages/vault/src/index.ts'],
  ],
  [
    'packages/vault/src/index.ts',
    ['app/host/host.ts', 'app/host/late.test.ts', 'app/host/late.ts', 'app/host/tidy.ts'],
    ['packages/vault/src/index.ts'],
  ],
  ['apps/ui/card.html', ['apps/ui/card.html', 'apps/ui/card.ts'], []],
  ['app/host/x.ts', ['app/host/types.test.ts'], []], // it was deleted
])('a change of %s touches what uses it', (changed, first, more) => {
  // Sorting puts app before packages, so each row lists its files in that order, sorted within
  // both lists.
  expect(touchedBy([changed], Object.keys(SOURCES), root).toSorted()).toEqual([...first, ...more]);
});
