import { expect, test } from 'vitest';
import {
  checkFirstScreens,
  checkFolders,
  checkParts,
  checkRings,
  checkRooms,
  type Import,
} from './import-rules.ts';

const SCREENS = 'app/screens/src/';
const imports = (from: string, to: string, more: Partial<Import> = {}): Import => ({
  from,
  to,
  isType: false,
  isLater: false,
  names: [],
  ...more,
});
const files = new Set([`${SCREENS}views/editor/index.ts`, `${SCREENS}views/editor/inspector/fonts/index.ts`]);
const screen = (from: string, to: string): string | null => {
  const found = imports(SCREENS + from, SCREENS + to);
  return checkRooms(found) ?? checkFolders(found, files);
};

test('each part of the project imports what its row names, at any depth', () => {
  expect(checkParts(imports('packages/vault/src/a/b.ts', 'packages/package-io/'))).toBeNull();
  expect(checkParts(imports('packages/canvas-engine/src/a/b.ts', 'node:fs'))).toContain('design-format');
  expect(checkParts(imports('app/screens/src/a/b.ts', 'packages/vault/'))).toContain('host-bridge');
  expect(checkParts(imports('app/host/a.ts', 'app/exports/b.ts'))).toBeNull();
  expect(checkParts(imports('app/exports/b.ts', 'app/host/a.ts', { isType: true }))).toContain('app/base');
  expect(checkParts(imports('app/exports/film/b.ts', 'app/base/a.ts'))).toContain('app/export-page');
});

test.each([
  ['views/home/home.ts', 'views/editor/index.ts', null],
  ['views/home/deep/home.ts', 'views/editor/header/header.ts', 'views/editor/index.ts'],
  [
    'views/editor/text/text.ts',
    'views/editor/inspector/fonts/list.ts',
    'views/editor/inspector/fonts/index.ts',
  ],
  ['views/editor/inspector/text/text.ts', 'views/editor/inspector/row.ts', null],
  ['views/home/home.ts', 'services/host/deep/store.ts', null],
  ['views/home/home.ts', 'views/editor/page/page.ts', null],
  ['views/editor/page/page.ts', 'views/editor/header/header.ts', 'stands above views/editor/page'],
  ['controls/icons/icon.ts', 'views/editor/index.ts', 'stands above controls/icons'],
  ['somewhere/icon.ts', 'controls/icons/icon.ts', 'row in ROOMS'],
  ['controls/icons/icon.test.ts', 'views/editor/editor.fixture.ts', null],
])('%s imports %s', (from, to, answer) => {
  if (answer === null) expect(screen(from, to)).toBeNull();
  else expect(screen(from, to)).toContain(answer);
});

test('what the window shows at first reaches the canvas on no way that loads it at once', () => {
  const first = `${SCREENS}window/app.component.ts`;
  const home = `${SCREENS}views/home/home.ts`;
  const late = `${SCREENS}views/editor/page/open-page.ts`;
  const problems = (more: Partial<Import>) =>
    checkFirstScreens([imports(first, home), imports(home, late, more)], () => false).length;
  expect([problems({}), problems({ isLater: true }), problems({ isType: true })]).toEqual([1, 0, 0]);
});

test('files of several folders don’t lead back to each other, by types or later loads either', () => {
  type Pair = [from: string, to: string, more?: Partial<Import>];
  const rings = (...pairs: Pair[]): string[] =>
    checkRings(pairs.map(([from, to, more]) => imports(SCREENS + from, SCREENS + to, more))).map(
      ({ found }) => found.from.slice(SCREENS.length),
    );
  const way: Pair[] = [
    ['list.ts', 'side/panel.ts', { isLater: true }],
    ['side/panel.ts', 'open.ts'],
  ];
  expect(rings(...way, ['open.ts', 'list.ts', { isType: true }])).toEqual(['list.ts']);
  // A shorter ring within the folder doesn't hide the longer one.
  expect(rings(['open.ts', 'list.ts'], ['list.ts', 'open.ts'], ...way)).toEqual(['list.ts']);
  expect(rings(...way, ['open.ts', 'dialog.ts'], ['dialog.ts', 'open.ts'])).toEqual([]);
});
