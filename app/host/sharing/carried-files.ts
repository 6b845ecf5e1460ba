import { createHash } from 'node:crypto';
import { openAsBlob } from 'node:fs';
import path from 'node:path';
import { isInline, isRemote } from '@vantelle/design-format';
import { blobWithoutNotes } from '@vantelle/design-format/notes/without-notes';
import {
  INLINE_PICTURE,
  SHARE_CLIPS,
  SHARE_FONTS,
  SHARE_PICTURES,
  SHARE_SOUNDS,
} from '@vantelle/design-format/share/share-files';
import type { Vault } from '@vantelle/vault';
import { extensionOf } from '@vantelle/design-format/files/file-types';

/** What a browser can do with each kind of file. A picture may be a clip, too. */
const KINDS = {
  picture: { extensions: [...SHARE_PICTURES, ...SHARE_CLIPS], use: 'show' },
  clip: { extensions: SHARE_CLIPS, use: 'show' },
  sound: { extensions: SHARE_SOUNDS, use: 'play' },
  font: { extensions: SHARE_FONTS, use: 'use' },
} as const;

export type CarriedKind = keyof typeof KINDS;

/** A file of a link. Its content is read while it is sent, so that large ones never lie in memory. */
export interface ShareFile {
  name: string;
  content: Blob;
}

interface Found {
  hash: string;
  extension: string;
  /** A stored file's place, or the content itself. */
  from: string | Uint8Array<ArrayBuffer>;
}

/** The files of a design on their way into a link, each under a name that tells nothing of this computer. */
export class CarriedFiles {
  /** What keeps the design from being shared, in sentences. */
  readonly problems = new Set<string>();
  readonly #vault: Vault;
  readonly #from = new Map<string, Found['from']>();
  /** References to files that are gone, with what people call them, if anything. */
  readonly #lost = new Map<string, string>();

  constructor(vault: Vault) {
    this.#vault = vault;
  }

  /** The name of a file within the link; empty when it can't go along. */
  take(reference: string, kind: CarriedKind, called = ''): string {
    if (reference === '') return '';
    const found = isInline(reference) ? readInline(reference) : this.#find(reference);
    if (!found) {
      this.#lost.set(reference, called || (isRemote(reference) ? reference.slice(0, 80) : ''));
      return '';
    }
    const extension = found.extension === 'jpeg' ? 'jpg' : found.extension;
    const { extensions, use } = KINDS[kind];
    if (!extensions.some((known) => known === extension)) {
      this.problems.add(
        `A ${kind} in this design is a .${extension || 'unknown'} file, which a browser cannot ${use}. Replace it in Vantelle, then share again.`,
      );
      return '';
    }
    const name = `${kind === 'font' ? 'f' : 'a'}-${found.hash.slice(0, 24)}.${extension}`;
    this.#from.set(name, found.from);
    return name;
  }

  /** The library names a file by its content, so that needs no reading here. */
  #find(reference: string): Found | null {
    const file = this.#vault.resolve(reference);
    if (file === null) return null;
    return { hash: path.parse(file).name, extension: extensionOf(reference), from: file };
  }

  /** What was left out because it is gone, as a sentence; null when nothing was. */
  get lostNote(): string | null {
    const count = this.#lost.size;
    if (count === 0) return null;
    const names = [...this.#lost.values()].filter(Boolean);
    const told = names.length ? `: ${names.slice(0, 3).join(', ')}${count > 3 ? '…' : ''}` : '';
    const files = count === 1 ? '1 file is' : `${count} files are`;
    return `${files} no longer in your library and ${count === 1 ? 'was' : 'were'} left out${told}.`;
  }

  /** The files of these names, ready to be sent. */
  open(names: readonly string[]): Promise<ShareFile[]> {
    return Promise.all(names.map((name) => openFile(name, this.#from.get(name)!)));
  }
}

/** A stored file, or content that lies in memory, ready to be sent. */
export async function openFile(name: string, from: Found['from']): Promise<ShareFile> {
  const content = typeof from === 'string' ? await openAsBlob(from) : new Blob([from]);
  return { name, content: await blobWithoutNotes(content) };
}

function readInline(address: string): Found {
  const type = INLINE_PICTURE.exec(address)?.[1]?.toLowerCase() ?? '';
  const bytes = Buffer.from(address.slice(address.indexOf(',') + 1), 'base64');
  return { hash: createHash('sha256').update(bytes).digest('hex'), extension: type, from: bytes };
}
