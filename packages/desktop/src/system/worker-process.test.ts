/*
 * Sends one message through a real child process and back, then kills it.
 */
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { expect, test } from 'vitest';
import { startWorker } from './worker-process.ts';

test('a worker process takes its argument, answers with bytes and tells its end', async () => {
  const folder = fs.mkdtempSync(path.join(os.tmpdir(), 'worker-test-'));
  const script = path.join(folder, 'worker.mjs');
  fs.writeFileSync(
    script,
    `process.on('message', ({ bytes }) => process.send({ model: process.argv[2], sum: bytes[0] + bytes[1], bytes }));`,
  );
  const worker = startWorker(script, 'model.onnx');
  const answer = new Promise((resolve) => worker.onMessage(resolve));
  const bytes = new Uint8Array([2, 3]);
  worker.post({ bytes });
  // The bytes return as a `Uint8Array` because the channel uses advanced serialization; JSON would
  // make a plain object of them.
  expect(await answer).toEqual({ model: 'model.onnx', sum: 5, bytes });
  const end = new Promise((resolve) => worker.onExit(resolve));
  worker.kill();
  // A process killed by a signal has no exit code, so the signal's name arrives.
  expect(await end).toBe('SIGKILL');
  fs.rmSync(folder, { recursive: true });
});
