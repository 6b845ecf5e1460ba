/*
 * Checks from outside, through the channels, which files a page can reach: none that it merely
 * names, and in the file manager only exported ones. Each test has its own host, whose desktop is
 * told beforehand how to answer and records what it opened.
 */
import fs from 'node:fs';
import path from 'node:path';
import { expect, test } from 'vitest';
import type { PackageExport } from '@vantelle/host-bridge';
import { testHost } from '../test-host.ts';

test('a page reads no file that the person has not chosen', async () => {
  const { desktop, vault, folder } = await testHost();
  const secret = path.join(folder, 'secret.png');
  fs.writeFileSync(secret, 'private');
  desktop.strangeFiles.push(secret);
  const { id } = vault.createDesign({ width: 5, height: 5 });
  const asks: [channel: string, ...args: unknown[]][] = [
    ['design:import', [secret]],
    ['fonts:add', [secret]],
    ...['image:add', 'video:add', 'shape:add', 'audio:add'].map((channel): [string, ...unknown[]] => [
      channel,
      id,
      { multiple: true, paths: [secret] },
    ]),
  ];
  // Matching these words matters: the file holds no real picture, so another error could otherwise
  // pass for the refusal.
  for (const ask of asks) await expect(desktop.call(...ask), ask[0]).rejects.toThrow('chosen again');
  expect(vault.listAssets()).toEqual([]);
});

test('only exported files are shown in the file manager', async () => {
  const { desktop, vault, folder } = await testHost();
  const program = path.join(folder, 'program.sh');
  fs.writeFileSync(program, '');
  // This path runs through a file as if it were a folder, so nothing can exist there.
  await expect(desktop.call('dialog:reveal', path.join(program, 'x'))).rejects.toThrow('exported');
  desktop.dialogAnswers.push(path.join(folder, 'card.pellu'));
  const { id } = vault.createDesign({ width: 5, height: 5 });
  const { path: file } = await desktop.call<PackageExport>('design:export', id);
  await desktop.call('dialog:reveal', file);
  // The exact list also shows that the refused call opened nothing.
  expect(desktop.opened).toEqual([file]);
});
