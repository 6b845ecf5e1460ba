import { spawn } from 'node:child_process';
import path from 'node:path';

/** The built application. */
export const BUILT = path.join(import.meta.dirname, '..', 'app', 'dist', 'main.js');

/** Starts it, on a virtual display where there is none, and answers its exit code. */
export function startBuilt(args: string[], services?: NodeJS.ProcessEnv): Promise<number> {
  const command = [process.execPath, BUILT, ...args];
  const needsDisplay = process.platform === 'linux' && !process.env.DISPLAY && !process.env.WAYLAND_DISPLAY;
  const screen = ['xvfb-run', '--auto-servernum', '--server-args=-screen 0 1600x1000x24'];
  const [program, ...rest] = [...(needsDisplay ? screen : []), ...command] as [string, ...string[]];
  return new Promise((resolve, reject) => {
    spawn(program, rest, { stdio: 'inherit', env: { ...process.env, ...services } })
      .on('error', reject)
      .on('exit', (code) => resolve(code ?? 1));
  });
}
