import fs from 'node:fs';
import path from 'node:path';
import { expect, it } from 'vitest';
import { openVault, temporaryFolder } from '../test-library.ts';
import { writeFileWhole } from './json-files.ts';

it('leaves no part of a file that could not be written', () => {
  const folder = temporaryFolder();
  const taken = path.join(folder, 'taken');
  fs.mkdirSync(path.join(taken, 'inside'), { recursive: true });
  expect(() => writeFileWhole(taken, 'text')).toThrow();
  expect(fs.readdirSync(folder)).toEqual(['taken']);
});

it('clears the parts that an ended run left in the library, and no others', () => {
  const root = temporaryFolder();
  fs.mkdirSync(path.join(root, 'collections'));
  const parts = ['profile.json.999999999.tmp', `collections/a.json.${process.pid}.tmp`];
  const kept = [`collections/a.json.${process.ppid}.tmp`, 'notes.tmp'];
  for (const file of [...parts, ...kept]) fs.writeFileSync(path.join(root, file), '');
  openVault(root);
  expect([...parts, ...kept].filter((file) => fs.existsSync(path.join(root, file)))).toEqual(kept);
});
