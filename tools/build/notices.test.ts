/*
 * Runs `noticesOf` on throwaway package folders, whose files decide which texts it asks for.
 * Holders and licence texts are the build's real ones, so changing those can break these tests.
 */
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { noticesOf } from './notices.ts';

function packageWith(record: object, files: Record<string, string> = {}): string {
  const folder = fs.mkdtempSync(path.join(os.tmpdir(), 'notices-'));
  // Vitest accepts this hook only while a test runs, so call the helper inside one.
  onTestFinished(() => fs.rmSync(folder, { recursive: true }));
  const all = { 'package.json': JSON.stringify({ version: '1.2.3', ...record }), ...files };
  for (const [name, text] of Object.entries(all)) fs.writeFileSync(path.join(folder, name), text);
  return folder;
}

test('a package without a licence’s text ends the build, unless its rights and that text are known', () => {
  expect(() => noticesOf([packageWith({ name: 'new', license: 'MIT' })])).toThrow(
    'new 1.2.3 (MIT) brings no',
  );
  // `dfa` has a known holder, so here it is the missing licence text that throws.
  expect(() => noticesOf([packageWith({ name: 'dfa', license: 'EUPL-1.2' })])).toThrow(
    '(EUPL-1.2) brings no',
  );
  const known = noticesOf([packageWith({ name: 'dfa', license: 'MIT' })]);
  expect(known).toMatch(/Devon Govett[^]*The text of MIT\n\nPermission is hereby granted/);
});

test('what asks for its source to be named has it, in its version, with the texts that it builds on', () => {
  const repository = { url: 'git+https://example.com/pictures.git' };
  const notice = noticesOf([
    packageWith({ name: 'pictures', license: 'LGPL-3.0-or-later', repository }, { LICENSE: 'Ours' }),
  ]);
  // The address has lost its `git+` and `.git`.
  expect(notice).toContain('Its source: https://example.com/pictures, version 1.2.3\n\nOurs');
  // Despite its own LICENSE, an LGPL package adds the known texts: `LGPL-3.0-or-later` becomes
  // `LGPL-3.0`, which brings `GPL-3.0`, sorted first.
  expect(notice).toMatch(/The text of GPL-3\.0[^]*The text of LGPL-3\.0/);
});
