import os from 'node:os';
import { expect, onTestFinished, test, vi } from 'vitest';
import { ProgramLink } from './program-link.ts';

test('what the program says of errors is heard in whole lines, however it comes', async () => {
  const pieces = `process.stderr.write('Bearer ab', () => setImmediate(() => process.stderr.write('cd\\nnext\\n')))`;
  const start = { program: process.execPath, args: ['-e', pieces], folder: os.tmpdir(), environment: {} };
  const log = vi.fn<(line: string) => void>();
  const link = new ProgramLink(start, { log, onNotice() {}, onExit() {}, answer: () => null });
  onTestFinished(link.end);
  await vi.waitFor(() => expect(log.mock.calls).toEqual([['Bearer abcd'], ['next']]), 10_000);
});
