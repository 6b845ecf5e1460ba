import { createHash } from 'node:crypto';
import fs from 'node:fs';
import path from 'node:path';
import { expect, it } from 'vitest';
import { libraryFileIfAny } from './library-file.ts';
import { openVault, temporaryFolder } from './test-library.ts';

const OWN = 'assets/ab/own.json';
const stored = (content: string): string =>
  `assets/ab/${createHash('sha256').update(content).digest('hex')}.jpg`;

it.each([
  ['a plain file', OWN, true],
  ['a folder', 'assets/ab', false],
  ['nothing', 'assets/none', false],
  ['a file beside the library', '../elsewhere/photo', false],
  ['a link within the library', 'designs/one/license.json', true, `../../${OWN}`],
  ['a link that leads out of it', 'designs/one/license.json', false, '../../../elsewhere/photo'],
  ['a link right in its folder that leads out of it', 'profile.json', false, '../elsewhere/photo'],
  [
    'a stored file that a link replaces with the same content',
    stored('photo'),
    true,
    '../../../elsewhere/photo',
  ],
  ['a stored file that a link replaces with another', stored('other'), false, '../../../elsewhere/photo'],
  ['a stored file that a link replaces with a record', stored('other'), false, 'own.json'],
])('%s counts as a file of the library or not', (_what, place, counts, link?: string) => {
  const root = path.join(temporaryFolder(), 'library');
  for (const folder of ['../elsewhere', 'assets/ab', 'designs/one'])
    fs.mkdirSync(path.join(root, folder), { recursive: true });
  fs.writeFileSync(path.join(root, '../elsewhere/photo'), 'photo');
  fs.writeFileSync(path.join(root, OWN), 'own');
  if (link) fs.symlinkSync(link, path.join(root, place));
  expect(libraryFileIfAny(root, place)).toBe(counts ? path.join(root, place) : null);
});

it('follows a link to a folder of the library on another disk, but none further in', () => {
  const root = temporaryFolder();
  const disk = temporaryFolder();
  fs.mkdirSync(path.join(disk, 'one'));
  fs.writeFileSync(path.join(disk, 'one/license.json'), 'terms');
  fs.symlinkSync(disk, path.join(root, 'designs'));
  fs.mkdirSync(path.join(root, 'thumbnails'));
  fs.symlinkSync(path.join(disk, 'one'), path.join(root, 'thumbnails/one'));
  expect(libraryFileIfAny(root, 'designs/one/license.json')).not.toBeNull();
  expect(libraryFileIfAny(root, 'thumbnails/one/license.json')).toBeNull();
});

it('keeps no spare room in a file to which a link leads', () => {
  const root = temporaryFolder();
  const letter = path.join(temporaryFolder(), 'letter.txt');
  fs.writeFileSync(letter, 'Dear');
  fs.symlinkSync(letter, path.join(root, '.spare'));
  openVault(root);
  expect(fs.readFileSync(letter, 'utf8')).toBe('Dear');
});
