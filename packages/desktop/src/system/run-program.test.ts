/*
 * Starts real Node processes as helpers: one shows how death by a signal becomes a result, the
 * other that a helper doesn't outlive its starter.
 */
import { spawn } from 'node:child_process';
import path from 'node:path';
import { expect, test, vi } from 'vitest';
import { runProgram } from './run-program.ts';

test('a helper program that crashes has failed, and says what it said before', async () => {
  // The kill waits for the write's callback, so the words are out before the process dies.
  const crash =
    "process.stderr.write('words', () => process.kill(process.pid, 'SIGKILL')); setTimeout(() => {}, 60_000)";
  // SIGKILL is signal 9, so the code is 128 + 9 = 137.
  expect(await runProgram(process.execPath, ['-e', crash])).toEqual({
    code: 137,
    output: '',
    errors: 'words',
  });
});

test('a helper program that still runs ends with the application', async () => {
  // The application ends as soon as its helper is there, and tells its number.
  const application = `
    const { runProgram } = await import(process.argv[1]);
    const server = (await import('node:net')).createServer((socket) =>
      socket.on('data', (number) => process.stdout.write(number, () => process.exit())),
    );
    server.listen(0, '127.0.0.1', () => {
      const helper = "require('node:net').connect(" + server.address().port + ", '127.0.0.1').on('error', () => {})" +
        ".write(String(process.pid)); setTimeout(() => {}, 60_000)";
      void runProgram(process.execPath, ['-e', helper]);
    });
  `;
  const module = path.join(import.meta.dirname, 'run-program.ts');
  const child = spawn(process.execPath, ['--input-type=module', '-e', application, module]);
  let helper = '';
  child.stdout.on('data', (text) => (helper += text));
  // Unlike `exit`, `close` comes after the output has ended, so the number is whole.
  await new Promise((resolve) => child.on('close', resolve));
  expect(Number(helper)).toBeGreaterThan(0);
  // Signal 0 only asks whether the process exists. The helper may take a moment to die, so this
  // repeats for up to 5 seconds.
  await vi.waitFor(() => expect(() => process.kill(Number(helper), 0)).toThrow('ESRCH'), 5000);
});
