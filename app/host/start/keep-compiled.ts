import fs from 'node:fs';
import { enableCompileCache } from 'node:module';
import path from 'node:path';

/**
 * Lets the next start take up what this one compiles of the host's code, which is half of what it waits for. What another
 * build of the application has left goes.
 */
export function keepCompiled(userData: string, program: string): void {
  const folder = path.join(userData, 'compiled');
  const { mtimeMs, size } = fs.statSync(program);
  const own = path.join(folder, `${Math.round(mtimeMs)}-${size}`);
  try {
    if (!fs.existsSync(own)) fs.rmSync(folder, { recursive: true, force: true });
  } catch {
    // Somebody else holds it: it only takes room.
  }
  enableCompileCache(own);
}
