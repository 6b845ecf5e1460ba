import { createHash } from 'node:crypto';
import fs from 'node:fs';
import type { ServerResponse } from 'node:http';
import os from 'node:os';
import path from 'node:path';
import type { InstallProgress } from '@vantelle/host-bridge';
import { create } from 'tar';
import { expect, onTestFinished, test } from 'vitest';
import { serveHere } from '../../testing/local-server.ts';
import { fetchChecked } from '../fetch-checked.ts';
import { ProgramInstaller } from './program-installer.ts';

const TRIPLE = 'here';
const PROGRAM = '#!/bin/sh\n';

function tempFolder(): string {
  const folder = fs.mkdtempSync(path.join(os.tmpdir(), 'install-test-'));
  onTestFinished(() => fs.rmSync(folder, { recursive: true }));
  return folder;
}

/** A small package of the form that the program is published in. */
async function makePackage(files = ['bin/codex', 'codex-path/rg', 'other/notes']): Promise<Buffer> {
  const folder = tempFolder();
  for (const name of files) {
    const file = path.join(folder, 'package/vendor', TRIPLE, name);
    fs.mkdirSync(path.dirname(file), { recursive: true });
    fs.writeFileSync(file, PROGRAM);
  }
  fs.writeFileSync(path.join(folder, 'package/package.json'), '{}');
  await create({ gzip: true, cwd: folder, file: path.join(folder, 'made.tgz') }, ['package']);
  return fs.readFileSync(path.join(folder, 'made.tgz'));
}

async function serve(answer: (response: ServerResponse) => void) {
  const asked: string[] = [];
  const { base, close } = await serveHere((request, response) => {
    asked.push(request.url!);
    answer(response);
  });
  onTestFinished(close);
  return { address: `${base}/`, asked };
}

const buildOf = (published: Buffer) => ({
  triple: TRIPLE,
  bytes: published.length,
  integrity: `sha512-${createHash('sha512').update(published).digest('base64')}`,
});

/** An installer for a computer of our own, and the packages that it finds. */
async function prepare(published: Buffer, served = published) {
  const { address, asked } = await serve((response) => response.end(served));
  const root = path.join(tempFolder(), 'programs');
  const place = { platform: 'linux-x64', builds: { 'linux-x64': buildOf(published) }, packages: address };
  return { installer: new ProgramInstaller(root, place), root, asked };
}

test('the program and its companions are installed, once, and nothing else is left', async () => {
  const { installer, root, asked } = await prepare(await makePackage());
  fs.mkdirSync(path.join(root, '.codex-0.171.0-99999999-1.part'), { recursive: true });
  const reports: InstallProgress[] = [];
  const [program, same] = await Promise.all([
    installer.install((progress) => reports.push(progress)),
    installer.install(() => {}),
  ]);
  expect(await installer.install(() => {})).toBe(program);
  expect([same, installer.installed()]).toEqual([program, program]);
  expect(asked).toEqual(['/codex-0.172.0-linux-x64.tgz']);
  expect(fs.readFileSync(program, 'utf8')).toBe(PROGRAM);
  fs.accessSync(program, fs.constants.X_OK);
  expect(fs.readdirSync(root)).toEqual(['0.172.0']);
  expect(fs.readdirSync(path.resolve(program, '../..'))).toEqual(['bin', 'codex-path']);
  expect(reports.map(({ phase }) => phase)).toEqual(['download', 'unpack']);
});

test.each([
  ['another file', (published: Buffer) => Buffer.from(published).fill(0, 9), 'its checksum does not match'],
  ['a much larger file', (published: Buffer) => Buffer.alloc(published.length * 2), 'bigger than Codex'],
])('%s in its place is neither unpacked nor kept', async (_, change, message) => {
  const published = await makePackage();
  const { installer, root } = await prepare(published, change(published));
  await expect(installer.install(() => {})).rejects.toThrow(message);
  expect(fs.readdirSync(root)).toEqual([]);
});

test('a package without the program leaves an earlier installation alone', async () => {
  const { installer, root } = await prepare(await makePackage(['codex-path/rg']));
  fs.mkdirSync(path.join(root, '0.172.0'), { recursive: true });
  await expect(installer.install(() => {})).rejects.toThrow('its program is missing');
  expect(fs.readdirSync(root)).toEqual(['0.172.0']);
});

test('a download that falls silent or is refused fails', async () => {
  const file = path.join(tempFolder(), 'package');
  const build = { ...buildOf(Buffer.from('all')), name: 'Codex' };
  const silent = await serve((response) => response.write('a'));
  await expect(fetchChecked(silent.address, file, build, () => {}, 50)).rejects.toThrow('stopped coming');
  const gone = await serve((response) => response.writeHead(404).end());
  await expect(fetchChecked(gone.address, file, build, () => {})).rejects.toThrow('(HTTP 404)');
});
