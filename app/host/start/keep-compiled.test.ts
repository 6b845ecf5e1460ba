/*
 * Runs `keepCompiled` on a temporary settings folder that is removed when the test ends.
 */
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { keepCompiled } from './keep-compiled.ts';

test('a start clears away what other builds have compiled, and leaves all else', () => {
  const settings = fs.mkdtempSync(path.join(os.tmpdir(), 'settings-'));
  onTestFinished(() => fs.rmSync(settings, { recursive: true }));
  const folder = path.join(settings, 'compiled');
  // The first name has the form of a build's folder, thirteen digits, a hyphen and digits; the
  // second doesn't, so it must survive.
  for (const name of ['1700000000000-4096', 'my files'])
    fs.mkdirSync(path.join(folder, name, 'deep'), { recursive: true });
  keepCompiled(settings, import.meta.filename);
  expect(fs.readdirSync(folder).includes('1700000000000-4096')).toBe(false);
  expect(fs.existsSync(path.join(folder, 'my files', 'deep'))).toBe(true);
});
