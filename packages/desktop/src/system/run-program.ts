import { execFile, spawn, type ChildProcess } from 'node:child_process';
import os from 'node:os';

export interface ProgramResult {
  /** The exit code, above 128 when the program crashed or was ended; undefined when it isn't installed. */
  code: number | undefined;
  output: string;
  errors: string;
}

/** The helper programs that run now. A dialog that outlived the application would wait for an answer that nobody takes. */
const running = new Set<ChildProcess>();
process.on('exit', () => {
  for (const child of running) child.kill();
});

/** Runs a helper program to its end. Its arguments are never read by a shell. */
export function runProgram(
  program: string,
  args: string[],
  environment: Record<string, string> = {},
): Promise<ProgramResult> {
  return new Promise((resolve, reject) => {
    const options = { env: { ...process.env, ...environment }, maxBuffer: 64 * 1024 * 1024 };
    const child = execFile(program, args, options, (error, output, errors) => {
      running.delete(child);
      const code = error?.signal ? 128 + os.constants.signals[error.signal] : error ? error.code : 0;
      if (code === 'ENOENT') resolve({ code: undefined, output: '', errors: '' });
      else if (typeof code === 'number') resolve({ code, output, errors });
      else reject(error as Error);
    });
    running.add(child);
  });
}

const SOON = 2000;

/**
 * Starts a program that the person goes on using after this one has ended. It settles when the program has ended or
 * has run for a while without failing.
 */
export function openProgram(program: string, args: string[]): Promise<ProgramResult> {
  return new Promise((resolve) => {
    const child = spawn(program, args, { detached: true, stdio: ['ignore', 'ignore', 'pipe'] });
    let errors = '';
    const end = (code: number | undefined): void => {
      clearTimeout(timer);
      child.stderr.destroy();
      child.unref();
      resolve({ code, output: '', errors });
    };
    const timer = setTimeout(() => end(0), SOON);
    child.stderr.on('data', (text) => (errors += text));
    child.on('error', () => end(undefined));
    child.on('exit', (code) => end(code ?? 1));
  });
}
