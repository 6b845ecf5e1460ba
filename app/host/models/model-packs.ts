/*
 * Keeps added models on disk, one folder per pack, and says which are there. An install downloads
 * a pack's files into memory, converts them, writes the model and then a `pack.json` with the
 * version. Whether a pack is installed is read back from those two files at each question; memory
 * holds just the installs under way, so that a second caller joins the first and a removal is
 * refused meanwhile.
 */
import fs from 'node:fs';
import path from 'node:path';
import { record } from '@vantelle/design-format';
import type { ModelPack } from '@vantelle/host-bridge';
import { download } from './download.ts';
import { convert } from './graph/convert.ts';
import type { WeightGroup } from './graph/constants.ts';
import { PACKS, type Pack } from './packs.table.ts';

type Outcome = { ok: true } | { error: string };

/** Models that people add: downloaded as their makers publish them, turned into our form on this computer. */
export class ModelPacks {
  /**
   * An id is in here from the call of `install` until its outcome is settled, failures included.
   */
  readonly #installing = new Map<string, Promise<Outcome>>();

  readonly #folder: string;
  readonly #packs: readonly Pack[];

  constructor(folder: string, packs = PACKS) {
    this.#folder = folder;
    this.#packs = packs;
  }

  list = (): ModelPack[] =>
    this.#packs.map(({ id, name, what, licence, files }) => ({
      id,
      name,
      what,
      licence,
      bytes: files.reduce((sum, { bytes }) => sum + bytes, 0),
      installed: this.installed(id),
      installing: this.#installing.has(id),
    }));

  installed = (id: string): boolean => this.modelFile(id) !== null;

  /** The model's file, or null when the pack isn't there. */
  modelFile(id: string): string | null {
    // An id from outside is compared with the table and never becomes part of a path itself; the
    // folder is named after the pack that was found.
    const pack = this.#find(id);
    if (!pack) return null;
    const file = path.join(this.#folderOf(pack), pack.model);
    try {
      const text = fs.readFileSync(path.join(this.#folderOf(pack), 'pack.json'), 'utf8');
      const { version } = record(JSON.parse(text));
      // A record of another version counts as not installed, and so does an empty model. A missing
      // file or broken JSON throws and ends in the same null.
      return version === pack.version && fs.statSync(file).size > 0 ? file : null;
    } catch {
      return null;
    }
  }

  /** Whoever asks while the pack is being installed hears how that ends. */
  install(id: string): Promise<Outcome> {
    const pack = this.#find(id);
    if (!pack) return Promise.resolve({ error: 'unknown pack' });
    const running = this.#installing.get(id);
    if (running) return running;
    // Failures become an `error` outcome, so the shared promise doesn't reject. `finally` comes
    // last in the chain: whoever awaits the outcome finds the id already gone from the map.
    const installing = this.#install(pack)
      .then(
        (): Outcome => ({ ok: true }),
        (failure: Error): Outcome => ({ error: failure.message }),
      )
      .finally(() => this.#installing.delete(id));
    // This comes before the `finally` above even if the install fails at once, because promise
    // callbacks wait until the running code is done. Otherwise the id would stay in the map for
    // good.
    this.#installing.set(id, installing);
    return installing;
  }

  remove(id: string): Outcome {
    const pack = this.#find(id);
    if (!pack) return { error: 'unknown pack' };
    // Without this the folder could vanish between the writing of the model and that of its
    // record.
    if (this.#installing.has(id)) return { error: 'still installing' };
    fs.rmSync(this.#folderOf(pack), { recursive: true, force: true });
    return { ok: true };
  }

  #find = (id: string): Pack | undefined => this.#packs.find((pack) => pack.id === id);
  #folderOf = ({ id }: Pack): string => path.join(this.#folder, id);

  /** Nothing is written before everything has come and could be read; the record comes last. */
  async #install(pack: Pack): Promise<void> {
    const files: Record<string, Buffer> = {};
    // One after the other, in the order of the table; the first failure ends the install with
    // nothing on disk.
    for (const file of pack.files) files[file.name] = await download(pack.base, file);
    const model = convert({
      pb: files['tensorflowjs_model.pb']!,
      manifest: JSON.parse(files['weights_manifest.json']!.toString('utf8')) as WeightGroup[],
      shards: files,
      outputName: pack.outputName,
    });
    const folder = this.#folderOf(pack);
    const file = path.join(folder, pack.model);
    fs.mkdirSync(folder, { recursive: true });
    // The rename puts the model in place whole. If writing breaks off, a `.part` file is left,
    // which `modelFile` doesn't look at.
    fs.writeFileSync(`${file}.part`, model);
    fs.renameSync(`${file}.part`, file);
    const installed = { id: pack.id, version: pack.version, installedAt: new Date().toISOString() };
    fs.writeFileSync(path.join(folder, 'pack.json'), JSON.stringify(installed));
  }
}
