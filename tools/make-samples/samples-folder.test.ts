import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { emptySamplesFolder } from './samples-folder.ts';

test('samples take the place of earlier ones, and of nothing else', () => {
  const root = fs.mkdtempSync(path.join(os.tmpdir(), 'samples-test-'));
  onTestFinished(() => fs.rmSync(root, { recursive: true }));
  const [library, samples] = ['library', 'samples'].map((name) => path.join(root, name)) as [string, string];
  fs.mkdirSync(library);
  fs.writeFileSync(path.join(library, 'vault.db'), 'designs');
  expect(() => emptySamplesFolder(library)).toThrow('holds other files');
  expect(fs.readdirSync(library)).toEqual(['vault.db']);
  emptySamplesFolder(samples);
  fs.writeFileSync(path.join(samples, 'old.pellu'), '');
  emptySamplesFolder(samples);
  expect(fs.existsSync(path.join(samples, 'old.pellu'))).toBe(false);
});
