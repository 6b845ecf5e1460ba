import { expect, test, vi } from 'vitest';
import { testHost } from '../host/test-host.ts';
import { exportHandlers } from './exports.ts';
import { stopExport, whileExporting } from './running-export.ts';

test('an export outlasts its window, and tells the person itself when it fails', async () => {
  const host = await testHost();
  const { desktop } = host;
  const ended = vi.fn<() => void>();
  desktop.onLastClosed(ended);
  const { promise, reject } = Promise.withResolvers<never>();
  const writing = whileExporting(host, () => promise);
  desktop.windows[0]!.close();
  desktop.dialogs.ask = async ({ detail }) => {
    expect([detail, ended.mock.calls.length]).toEqual(['The disk is full.', 0]);
    return 0;
  };
  reject(new Error('The disk is full.'));
  await expect(writing).rejects.toThrow('The disk is full.');
  expect.assertions(3);
  expect(ended).toHaveBeenCalledOnce();
});

test('one video is written at a time, and asking for a second leaves the first its way to stop', async () => {
  const host = await testHost();
  const { id } = host.vault.createDesign({ name: 'Film', width: 100, height: 100 });
  const write = () => exportHandlers(host)['export:file'](id, { format: 'video' });
  const { promise: chosen, resolve: choose } = Promise.withResolvers<null>();
  host.desktop.dialogAnswers.push(chosen);
  const first = write();
  await expect(write()).rejects.toThrow('A video is already being exported.');
  choose(null);
  expect(await first).toBeNull();

  const stopped = await whileExporting(host, async ({ signal }) => {
    await whileExporting(host, async () => {});
    stopExport(host);
    signal.throwIfAborted();
    return 'written';
  });
  expect(stopped).toBeNull();
});
