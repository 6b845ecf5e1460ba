import { randomBytes } from 'node:crypto';
import path from 'node:path';
import {
  KEPT_BYTES,
  KEPT_ID,
  keptName,
  keptProblem,
  readKept,
  type CopiedTemplate,
  type KeptElements,
  type KeptEntry,
  type KeptKind,
} from '@vantelle/design-format/templates/kept-elements';
import { RecordFolder } from './json-files.ts';

const FOLDERS: Readonly<Record<KeptKind, string>> = { template: 'my-text-templates', element: 'my-elements' };

/** Something new to keep. */
type NewEntry = (KeptElements | CopiedTemplate) & Pick<KeptEntry, 'name' | 'thumbnail'>;

/** What a person keeps for other pages, one file each beside the library. */
export class KeptStore {
  readonly #records: RecordFolder<KeptEntry>;
  readonly #kind: KeptKind;
  #last = 0;

  constructor(root: string, kind: KeptKind) {
    this.#kind = kind;
    this.#records = new RecordFolder(path.join(root, FOLDERS[kind]), KEPT_ID, (value) =>
      readKept(value, kind),
    );
  }

  /** Everything, newest first. */
  list(): KeptEntry[] {
    return this.#records
      .all()
      .filter(({ file, record }) => file === `${record.id}.json`)
      .map(({ record }) => record)
      .sort((one, other) => other.createdAt - one.createdAt);
  }

  get(id: string): KeptEntry | null {
    return this.#records.get(id);
  }

  /** Keeps elements of a page; refuses what can't be kept, with a sentence for the person. */
  save(given: KeptElements & Pick<KeptEntry, 'name' | 'thumbnail'>): KeptEntry {
    const problem = keptProblem({ ...given }, this.#kind);
    if (problem) throw new Error(problem);
    const { objects, size, page, thumbnail } = given;
    return this.add({ name: keptName(given.name) || `My ${this.#kind}`, thumbnail, objects, size, page });
  }

  add(given: NewEntry): KeptEntry {
    // Two that are kept in one moment still have an order.
    this.#last = Math.max(Date.now(), this.#last + 1);
    const entry = { ...given, id: randomBytes(12).toString('hex'), createdAt: this.#last };
    if (Buffer.byteLength(JSON.stringify(entry)) > KEPT_BYTES)
      throw new Error(
        `That selection is too big to keep as ${this.#kind === 'element' ? 'an element' : 'a template'}.`,
      );
    return this.#records.write(entry);
  }

  /** An empty name changes nothing. */
  rename(id: string, name: string): KeptEntry | null {
    const entry = this.get(id);
    return entry && this.#records.write({ ...entry, name: keptName(name) || entry.name });
  }

  /** Makes a second one, which is the person's own also when the first is a copy of a library template. */
  duplicate(id: string): KeptEntry | null {
    const entry = this.get(id);
    return (
      entry &&
      this.add({
        ...entry,
        ...('template' in entry && { from: undefined }),
        name: keptName(`${entry.name} copy`),
      })
    );
  }

  remove(id: string): void {
    if (!KEPT_ID.test(id)) throw new Error(`That is not one of your ${this.#kind}s.`);
    this.#records.remove(id);
  }
}
