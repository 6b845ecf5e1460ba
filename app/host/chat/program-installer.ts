import fs from 'node:fs';
import path from 'node:path';
import type { ChatDownload, InstallProgress } from '@vantelle/host-bridge';
import { isRunning } from '@vantelle/vault/database/is-running';
import { BUILDS, VERSION, type Build } from './builds.table.ts';
import { fetchChecked } from '../fetch-checked.ts';

/** The package and what comes out of it lie on the disk at the same time. */
const ROOM_BYTES = 600_000_000;
const PACKAGES = 'https://registry.npmjs.org/@openai/codex/-/';

/** What a test sets in place of this computer and of the public packages. */
export interface InstallPlace {
  platform: string;
  builds: Record<string, Build>;
  packages: string;
}

const HERE: InstallPlace = {
  platform: `${process.platform}-${process.arch}`,
  builds: BUILDS,
  packages: PACKAGES,
};

/** The assistant's program as the application installs it, in a folder of its own. */
export class ProgramInstaller {
  readonly #root: string;
  readonly #place: InstallPlace;
  #running: Promise<string> | null = null;

  constructor(root: string, place = HERE) {
    this.#root = path.resolve(root);
    this.#place = place;
  }

  /** The download for this computer; null when there is none. */
  download(): ChatDownload | null {
    const build = this.#build();
    return build ? { version: VERSION, mb: Math.round(build.bytes / 1_000_000) } : null;
  }

  /** The installed program, or null. */
  installed(): string | null {
    const build = this.#build();
    const program = build && path.join(this.#root, VERSION, this.#programIn(build));
    return program && fs.statSync(program, { throwIfNoEntry: false })?.isFile() ? program : null;
  }

  /** Downloads the program unless it is there, and answers where it is. Whoever asks meanwhile shares the outcome. */
  install(report: (progress: InstallProgress) => void): Promise<string> {
    this.#running ??= this.#install(report).finally(() => (this.#running = null));
    return this.#running;
  }

  async #install(report: (progress: InstallProgress) => void): Promise<string> {
    const build = this.#build();
    if (!build) throw new Error(`There is no Codex for this computer (${this.#place.platform}).`);
    const there = this.installed();
    if (there) return there;
    fs.mkdirSync(this.#root, { recursive: true });
    this.#clear();
    this.#askForRoom();
    const beside = path.join(this.#root, `.codex-${VERSION}-${process.pid}-${Date.now()}`);
    try {
      const name = `codex-${VERSION}-${this.#place.platform}.tgz`;
      const published = { ...build, name: 'Codex' };
      await fetchChecked(this.#place.packages + name, `${beside}.tgz`, published, report);
      await this.#unpack(`${beside}.tgz`, `${beside}.part`, build);
    } finally {
      fs.rmSync(`${beside}.tgz`, { force: true });
      fs.rmSync(`${beside}.part`, { recursive: true, force: true });
    }
    return path.join(this.#root, VERSION, this.#programIn(build));
  }

  /** Removes what a run left that ended in the middle of this. */
  #clear(): void {
    for (const name of fs.readdirSync(this.#root)) {
      const owner = /^\.codex-[\d.]+-(\d+)-/.exec(name)?.[1];
      if (owner && !isRunning(Number(owner)))
        fs.rmSync(path.join(this.#root, name), { recursive: true, force: true });
    }
  }

  #askForRoom(): void {
    const { bavail, bsize } = fs.statfsSync(this.#root);
    if (bavail * bsize < ROOM_BYTES)
      throw new Error('There is not enough room on the disk: Codex needs 600 MB free to be set up.');
  }

  /** Only the program and its companions come out, and they take their place together. */
  async #unpack(archive: string, folder: string, build: Build): Promise<void> {
    const { extract } = await import('tar');
    const own = `package/vendor/${build.triple}`;
    fs.mkdirSync(folder);
    const isWanted = (name: string): boolean =>
      name.startsWith(`${own}/bin/`) || name.startsWith(`${own}/codex-path/`);
    await extract({ file: archive, cwd: folder, strict: true, filter: isWanted });
    const program = path.join(folder, this.#programIn(build));
    if (!fs.statSync(program, { throwIfNoEntry: false })?.isFile())
      throw new Error('Codex was downloaded but its program is missing.');
    fs.chmodSync(program, 0o755);
    const place = path.join(this.#root, VERSION);
    fs.rmSync(place, { recursive: true, force: true });
    fs.renameSync(folder, place);
  }

  #build = (): Build | undefined => this.#place.builds[this.#place.platform];

  #programIn({ triple }: Build): string {
    const name = this.#place.platform.startsWith('win32') ? 'codex.exe' : 'codex';
    return path.join('package', 'vendor', triple, 'bin', name);
  }
}
