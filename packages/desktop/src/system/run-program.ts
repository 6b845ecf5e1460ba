import { execFile, spawn } from 'node:child_process';

export interface ProgramResult {
  /** The exit code, or undefined when the program isn't installed. */
  code: number | undefined;
  output: string;
  errors: string;
}

/** Runs a helper program to its end. Its arguments are never read by a shell. */
export function runProgram(
  program: string,
  args: string[],
  environment: Record<string, string> = {},
): Promise<ProgramResult> {
  return new Promise((resolve, reject) => {
    const options = { env: { ...process.env, ...environment }, maxBuffer: 64 * 1024 * 1024 };
    execFile(program, args, options, (error, output, errors) => {
      const code = error ? error.code : 0;
      if (code === 'ENOENT') resolve({ code: undefined, output: '', errors: '' });
      else if (typeof code === 'number') resolve({ code, output, errors });
      else reject(error as Error);
    });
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
