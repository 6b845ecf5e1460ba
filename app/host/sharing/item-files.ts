import { SHARE_CLIPS, SHARE_FONTS, SHARE_SOUNDS } from '@vantelle/design-format/share/share-files';
import type { Vault } from '@vantelle/vault';
import { extensionOf } from '@vantelle/design-format/files/file-types';
import { openFile, type ShareFile } from './carried-files.ts';
import { cannotShare } from './share-error.ts';

/** What a link can carry of each kind of stored file. */
const KINDS = { clip: SHARE_CLIPS, sprite: ['png', 'jpg'], font: SHARE_FONTS, sound: SHARE_SOUNDS };

/** The files of a link with chosen items, each under a name that tells nothing of this computer. */
export class ItemFiles {
  readonly #vault: Vault;
  readonly #copies = new Map<string, { name: string; from: string }>();
  readonly #made: ShareFile[] = [];

  constructor(vault: Vault) {
    this.#vault = vault;
  }

  /** Takes a file that was made for the link. */
  add(name: string, bytes: Uint8Array): string {
    this.#made.push({ name, content: new Blob([new Uint8Array(bytes)]) });
    return name;
  }

  /** Takes a stored file along, once, however often it is named. */
  copy(reference: string, kind: keyof typeof KINDS): string {
    const known = this.#copies.get(reference);
    if (known) return known.name;
    const from = this.#vault.resolve(reference);
    if (from === null) throw cannotShare(`A ${kind} file is missing from your library.`);
    const extension = extensionOf(reference);
    if (!KINDS[kind].includes(extension))
      throw cannotShare(`A ${kind} is a .${extension} file, which a share cannot carry.`);
    const name = `${kind}-${this.#copies.size + 1}.${extension}`;
    this.#copies.set(reference, { name, from });
    return name;
  }

  /** All files, ready to be sent; stored ones are read while they are sent. */
  async open(): Promise<ShareFile[]> {
    const copies = [...this.#copies.values()].map(({ name, from }) => openFile(name, from));
    return [...this.#made, ...(await Promise.all(copies))];
  }
}
