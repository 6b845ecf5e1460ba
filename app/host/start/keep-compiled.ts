import fs from 'node:fs';
import { enableCompileCache } from 'node:module';
import path from 'node:path';

/** What one build keeps goes by the time and the size of its program. */
const KEPT = /^\d{13}-\d+$/;

/**
 * Lets the next start take up what this one compiles of the host's code, which is half of what it waits for. What other
 * builds of the application have left goes, and nothing else that may lie there.
 */
export function keepCompiled(userData: string, program: string): void {
  const folder = path.join(userData, 'compiled');
  const { mtimeMs, size } = fs.statSync(program);
  const own = `${Math.round(mtimeMs)}-${size}`;
  try {
    // A link leads to what isn't ours.
    const isOwn = fs.lstatSync(folder).isDirectory();
    const left = !isOwn ? [] : fs.readdirSync(folder).filter((name) => KEPT.test(name) && name !== own);
    for (const name of left) fs.rmSync(path.join(folder, name), { recursive: true, force: true });
  } catch {
    // The first start, or somebody else holds them: they only take room.
  }
  enableCompileCache(path.join(folder, own));
}
