import { fork } from 'node:child_process';
import type { WorkerProcess } from '../types.ts';

/** A Node process of its own. Its script hears messages with `process.on('message')` and answers with `process.send`. */
export function startWorker(script: string, argument: string): WorkerProcess {
  const child = fork(script, [argument], { serialization: 'advanced', execArgv: [] });
  const ended = Promise.withResolvers<number | string>();
  child.once('exit', (code, signal) => ended.resolve(code ?? signal ?? 1));
  // One in the middle of its work would go on until that is done.
  const end = (): void => void child.kill('SIGKILL');
  process.once('exit', end);
  void ended.promise.then(() => process.off('exit', end));
  child.once('error', (error) => ended.resolve(error.message));
  return {
    post: (message) => void child.send(message as object, () => {}), // a process that has gone tells so by its exit
    onMessage: (listener) => void child.on('message', (message) => listener(message)),
    onExit: (listener) => void ended.promise.then(listener),
    kill: end,
  };
}
