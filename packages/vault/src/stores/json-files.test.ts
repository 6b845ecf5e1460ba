import fs from 'node:fs';
import path from 'node:path';
import { expect, it, vi } from 'vitest';
import { openVault, temporaryFolder } from '../test-library.ts';
import { RecordFolder, writeFileWhole } from './json-files.ts';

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

it('reads a record again as soon as its file is another, and lets nobody change what it keeps', () => {
  const folder = temporaryFolder();
  const read = vi.fn((value: unknown) => value as { id: string; tags: string[] });
  const records = new RecordFolder(folder, /^[a-z]+$/, read, { inMemory: true });
  for (const tag of ['a', 'b', 'c']) {
    records.write({ id: 'one', tags: [tag] });
    expect(records.get('one')).toEqual({ id: 'one', tags: [tag] });
    expect(records.all()[0]!.record.tags).toEqual([tag]);
  }
  expect(read).toHaveBeenCalledTimes(3);
  expect(() => records.get('one')!.tags.push('d')).toThrow(TypeError);
  writeFileWhole(path.join(folder, 'one.json'), '{"id":"one","tags":["from elsewhere"]}');
  expect(records.get('one')!.tags).toEqual(['from elsewhere']);
  records.remove('one');
  expect(records.get('one')).toBeNull();
});

it('leaves a record of a newer version as it is', () => {
  const folder = temporaryFolder();
  const records = new RecordFolder(folder, /^[a-z]+$/, () => ({ id: 'one', schema: 2 }));
  const read = [1, 2, 3].map((schema) => {
    writeFileWhole(path.join(folder, 'one.json'), JSON.stringify({ id: 'one', schema, maker: 'new' }));
    return records.get('one') !== null;
  });
  expect(read).toEqual([true, true, false]);
  expect(records.damaged()).toEqual(['one.json']);
});
