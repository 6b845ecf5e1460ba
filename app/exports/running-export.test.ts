import { expect, test } from 'vitest';
import { testHost } from '../host/test-host.ts';
import { exportHandlers } from './exports.ts';
import { stopExport, whileExporting } from './running-export.ts';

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
