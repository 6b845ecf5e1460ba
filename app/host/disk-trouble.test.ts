import fs from 'node:fs';
import { expect, onTestFinished, test, vi } from 'vitest';
import { tellDiskTrouble } from './disk-trouble.ts';
import { testHost } from './test-host.ts';

const failure = (facts: object) => Object.assign(new Error('as the system says it'), facts);
const library = '/home/robin/library';

test.each([
  [{ code: 'ENOSPC', syscall: 'write' }, /disk is full/],
  [{ code: 'ERR_SQLITE_ERROR', errcode: 13 }, /disk is full/],
  [{ code: 'ERR_SQLITE_ERROR', errcode: 4874 }, /disk is full/],
  [{ code: 'ERR_SQLITE_ERROR', errcode: 1032 }, /can’t be written/],
  [{ code: 'ERR_SQLITE_ERROR', errcode: 5 }, /Another program.* Try again/],
  [{ code: 'ERR_SQLITE_ERROR', errcode: 26 }, /damaged.* try again/],
  [{ code: 'EROFS', path: `${library}/designs` }, /can’t be written/],
  [{ code: 'ENOTDIR', path: `${library}/designs` }, /Rename that file/],
  [{ code: 'EMFILE', path: '/home/robin/photo.png' }, /Close some programs/],
  [{ code: 'EACCES', path: '/home/robin/photo.png' }, /as the system says it/],
  [{ code: 'ERR_SQLITE_ERROR', errcode: 1 }, /as the system says it/],
])('%o', (facts, words) => {
  expect((tellDiskTrouble(failure(facts), library) as Error).message).toMatch(words);
});

test('a change that the disk refuses says so in words', async () => {
  const host = await testHost();
  const { id } = host.vault.createDesign({ name: 'Card', width: 10, height: 10 });
  const document = host.vault.get(id)!.document;
  host.vault.updateDocument = () => {
    throw failure({ code: 'ENOSPC' });
  };
  await expect(host.desktop.call('vault:save', id, document)).rejects.toThrow(/disk is full/);
  const write = vi.spyOn(fs, 'writeFileSync').mockImplementation(() => {
    throw failure({ code: 'ENOSPC' });
  });
  onTestFinished(() => write.mockRestore());
  const refusal = { error: { message: expect.stringContaining('disk is full') } };
  expect(await host.desktop.call('collections:create', 'Cards')).toMatchObject(refusal);
});
