import { createHash } from 'node:crypto';
import fs from 'node:fs';
import path from 'node:path';
import type { UpdateState } from '@vantelle/host-bridge';
import { expect, onTestFinished, test, vi } from 'vitest';
import { serveHere } from '../../testing/local-server.ts';
import { testHost } from '../test-host.ts';
import { feedAddress, isNewer, type System } from './update-feed.ts';
import { onReplaced } from './on-replaced.ts';
import { Updater } from './updater.ts';
import { updateHandlers } from './updates.ts';

const SETUP = Buffer.from('the new version');
const NAME = 'Vantelle Setup 0.2.0.exe';
const RELEASE = {
  version: '0.2.0',
  file: NAME,
  bytes: SETUP.length,
  integrity: `sha512-${createHash('sha512').update(SETUP).digest('base64')}`,
};

/** A feed with one release, and a copy of the application that looks there. */
async function copyWithFeed(release: object | null = RELEASE, system: System = 'win32') {
  const files: Record<string, string | Buffer> = { [`/${encodeURIComponent(NAME)}`]: SETUP };
  if (release) files['/latest.yml'] = files['/latest-linux.yml'] = JSON.stringify(release);
  const { base: feed, close } = await serveHere(({ url }, response) => {
    const file = files[url!];
    response.writeHead(file ? 200 : 404).end(file);
  });
  onTestFinished(close);
  const host = await testHost();
  const runSetup = vi.fn<(file: string, thenStart: boolean) => void>();
  const updates = updateHandlers(host, { feed, system, runSetup, startAgain() {} });
  const state = () => updates['update:state']() as UpdateState;
  return { host, feed, files, runSetup, updates, state };
}

test('a new version is downloaded when asked for, and installed once the last window has closed', async () => {
  const { host, runSetup, updates, state } = await copyWithFeed();
  expect(await updates['update:check']()).toMatchObject({ status: 'available', version: '0.2.0' });
  expect(updates['update:install']()).toBe(false);
  expect(await updates['update:start']()).toMatchObject({ status: 'downloading' });
  await vi.waitFor(() => expect(state()).toMatchObject({ status: 'ready', progress: 100 }));
  expect(updates['update:install']()).toBe(true);
  expect(runSetup).not.toHaveBeenCalled();
  expect(host.desktop.events.at(-1)).toEqual({ event: 'update:state', value: state() });
  host.mainWindow!.close();
  expect(runSetup).toHaveBeenCalledExactlyOnceWith(path.join(host.folder, 'updates', NAME), true);
  expect(fs.readFileSync(runSetup.mock.calls[0]![0])).toEqual(SETUP);
});

test('a download that is not what was published is neither kept nor run, and can be tried again', async () => {
  const { host, files, runSetup, updates, state } = await copyWithFeed();
  const address = `/${encodeURIComponent(NAME)}`;
  files[address] = Buffer.from(SETUP).fill(0, 3);
  await updates['update:check']();
  await updates['update:start']();
  await vi.waitFor(() => expect(state()).toMatchObject({ status: 'failed', error: 'Could not download' }));
  expect(fs.readdirSync(path.join(host.folder, 'updates'))).toEqual([]);
  files[address] = SETUP;
  await updates['update:start']();
  await vi.waitFor(() => expect(state().status).toBe('ready'));
  expect(runSetup).not.toHaveBeenCalled();
});

test('where no setup can replace the program, the browser downloads the new version', async () => {
  const { host, feed, updates } = await copyWithFeed(RELEASE, 'linux');
  await updates['update:check']();
  expect(await updates['update:start']()).toMatchObject({ status: 'available', canInstall: false });
  expect(host.desktop.opened).toEqual([`${feed}/Vantelle%20Setup%200.2.0.exe`]);
});

test.each([
  ['the running version', { ...RELEASE, version: '0.0.0' }, undefined],
  ['nothing', null, true],
  ['a file in another folder', { ...RELEASE, file: '../setup.exe' }, true],
  ['a file without a checksum', { ...RELEASE, integrity: '' }, true],
])('a feed that offers %s leaves the application as it is', async (_, release, checkFailed) => {
  const { updates, state } = await copyWithFeed(release);
  expect((await updates['update:check']()).checkFailed).toBe(checkFailed);
  expect(state().status).toBe('idle');
});

test('a copy from the sources never looks, and has nothing to set', async () => {
  const { desktop } = await testHost();
  const idle = { status: 'idle', current: '0.0.0', hasFeed: false };
  expect(await desktop.call('update:check')).toEqual(idle);
  expect(await desktop.call('update:auto-get')).toBeNull();
});

test('the look at start can be switched off, also where its file is damaged', async () => {
  const { host, updates } = await copyWithFeed();
  const file = path.join(host.folder, 'update-settings.json');
  expect(updates['update:auto-set'](false)).toBe(false);
  expect(fs.readFileSync(file, 'utf8')).toBe('{"autoCheck":false}\n');
  fs.writeFileSync(file, '{');
  expect(updates['update:auto-get']()).toBe(true);
});

test.each([
  ['https://example.com/updates//', 'https://example.com/updates'],
  ['http://127.0.0.1:80/a', 'http://127.0.0.1/a'],
  ['http://example.com/updates', null],
  ['https://me:word@example.com', null],
  ['', null],
])('as the address of a feed, %s is %s', (named, address) => expect(feedAddress(named)).toBe(address));

test('versions are compared by their numbers', () => {
  expect(isNewer('0.10.0', '0.9.1')).toBe(true);
  expect(isNewer('1.2.3', '1.2.3')).toBe(false);
  expect(isNewer('0.9.9', '1.0.0')).toBe(false);
});

test('a version that was installed beside the open window is told, and the window closes into it', async () => {
  const host = await testHost();
  const startAgain = vi.fn<() => void>();
  const updater = new Updater(host, { feed: null, system: 'linux', runSetup() {}, startAgain });
  const file = path.join(host.folder, 'package.json');
  fs.writeFileSync(file, '{"version":"0.1.0"}');
  const replaced = new Promise<string>((resolve) => {
    onReplaced(resolve, file);
  });
  fs.writeFileSync(`${file}.new`, '{"version":"0.2.0"}');
  fs.renameSync(`${file}.new`, file);
  await updater.wasReplaced(await replaced);
  expect(updater.state).toMatchObject({ status: 'ready', version: '0.2.0' });
  expect(updater.install()).toBe(true);
  host.mainWindow!.close();
  expect(startAgain).toHaveBeenCalledOnce();
});
