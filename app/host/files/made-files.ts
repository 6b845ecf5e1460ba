import fs from 'node:fs';
import path from 'node:path';

/** How long files usually stay that can be made or fetched again. */
export const MONTH_MS = 30 * 24 * 60 * 60 * 1000;

/** Removes the files of a folder that nobody has made or asked for anew in this time; one in use goes another time. */
export function removeOlderThan(folder: string, milliseconds: number): void {
  try {
    for (const name of fs.readdirSync(folder)) {
      const file = path.join(folder, name);
      if (Date.now() - fs.statSync(file).mtimeMs > milliseconds) fs.rmSync(file);
    }
  } catch {
    // The next time takes them.
  }
}

/** A folder of files that can be made again at any time. Each is made once, however many pages ask for it. */
export class MadeFiles {
  readonly #folder: string;
  readonly #coming = new Map<string, Promise<string | null>>();

  constructor(folder: string) {
    this.#folder = folder;
  }

  /** The file of a name, which `make` fills when it isn't there; null when that fails. */
  get(name: string, make: () => Promise<Uint8Array>): Promise<string | null> {
    const coming =
      this.#coming.get(name) ??
      this.#find(path.join(this.#folder, name), make)
        .catch(() => null)
        .finally(() => this.#coming.delete(name));
    this.#coming.set(name, coming);
    return coming;
  }

  async #find(file: string, make: () => Promise<Uint8Array>): Promise<string> {
    // Nobody waits for the disk to hold them, so that a power cut may leave one empty.
    if (fs.statSync(file, { throwIfNoEntry: false })?.size) return file;
    const bytes = await make();
    const beside = `${file}.${process.pid}.tmp`;
    await fs.promises.mkdir(this.#folder, { recursive: true });
    try {
      await fs.promises.writeFile(beside, bytes);
      await fs.promises.rename(beside, file);
    } catch (failure) {
      await fs.promises.rm(beside, { force: true });
      throw failure;
    }
    return file;
  }
}
