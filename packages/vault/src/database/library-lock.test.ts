import { spawn } from 'node:child_process';
import { once } from 'node:events';
import fs from 'node:fs';
import path from 'node:path';
import { expect, it } from 'vitest';
import { openVault, temporaryFolder } from '../test-library.ts';
import { Vault } from '../vault.ts';

it('is open in one application at a time, until that ends in whatever way', async () => {
  const root = temporaryFolder();
  const opening = `import { Vault } from ${JSON.stringify(path.join(import.meta.dirname, '../vault.ts'))};
    const vault = Vault.open(${JSON.stringify(root)}); console.log('open'); setInterval(() => vault, 1000);`;
  const other = spawn(process.execPath, ['--input-type=module', '-e', opening]);
  await once(other.stdout, 'data');
  expect(() => Vault.open(root)).toThrow('is open in another Vantelle');
  other.kill('SIGKILL');
  await once(other, 'exit');
  expect(openVault(root).list()).toEqual([]);
});

it.skipIf(process.platform === 'win32')('is for its owner only', () => {
  const root = temporaryFolder();
  fs.chmodSync(root, 0o755);
  openVault(root);
  expect(fs.statSync(root).mode & 0o777).toBe(0o700);
});
