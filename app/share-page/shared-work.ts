import { isManagedFont, type DesignDocument, type ResolvedDocument } from '@vantelle/design-format';
import {
  readShareDesignPackage,
  shareDesignFiles,
  type SharedDesign,
} from '@vantelle/design-format/share/share-design';
import { ShareDesignError } from '@vantelle/design-format/share/share-files';
import { ShareFormatError } from '@vantelle/design-format/share/share-values';
import type { LibraryFont } from '@vantelle/host-bridge';
import { KeptChanges, type KeptDesign } from './kept-changes.ts';
import { PageFiles } from './page-files.ts';
import { fetchFile, fetchPackage } from './service.ts';
import { shownDesign, storedDesign } from './shown-design.ts';

/** Where the page asks the person something. */
export interface Asks {
  /** Whether to go on with what they have made of an earlier version, rather than with the new one. */
  keepsOldChanges(): Promise<boolean>;
}

const TOO_OLD = 'This browser is too old to show the design. Open the link in a newer one.';
const UNREADABLE = 'This link holds nothing that can be shown here. Ask whoever sent it for a new one.';

/** The design behind a link and what this person makes of it, which stays in their browser. */
export class SharedWork {
  readonly files = new PageFiles();
  readonly #shareId: string;
  readonly #kept: KeptChanges;
  #shared: SharedDesign | null = null;
  /** False when this browser didn't take the last changes: they hold as long as the page is open. */
  isKept = true;
  /** What the design that shows was begun from. */
  #from: Omit<KeptDesign, 'text'> = { revision: 0, fonts: [] };

  constructor(shareId: string) {
    this.#shareId = shareId;
    this.#kept = new KeptChanges(shareId);
  }

  /** The link's own facts; null until it is open. */
  get shared(): SharedDesign | null {
    return this.#shared;
  }

  /** The fonts of the design that shows, for people to choose from. */
  fonts(): LibraryFont[] {
    return this.#from.fonts.flatMap(({ id: family, label, file }) => {
      const url = this.files.addressOf(file);
      return url && isManagedFont(family) ? [{ family, name: label ?? family, url }] : [];
    });
  }

  /** The design as this person left it, or as it was shared. */
  async open(asks: Asks): Promise<ResolvedDocument> {
    const [given, kept] = await Promise.all([fetchPackage(this.#shareId), this.#kept.read()]);
    const shared = (this.#shared = readPackage(given));
    if (!kept) return this.original();
    if (kept.revision === shared.revision) return this.#openKept(kept);
    // Whatever they decide, they aren't asked once more.
    if (!(await asks.keepsOldChanges())) {
      await this.#kept.clear();
      return this.original();
    }
    const decided = { ...kept, revision: shared.revision };
    await this.#kept.write(decided, await this.#kept.files());
    return this.#openKept(decided);
  }

  /** Whether another tab has changed the design since this one has shown it or kept its own changes. */
  hasNews(): Promise<boolean> {
    return this.#kept.hasNews();
  }

  /** The design as it was shared. What is kept from now on is made of that. */
  async original(): Promise<ResolvedDocument> {
    const shared = this.#shared!;
    await this.#fetchFiles(shared);
    this.#from = shared;
    return this.#shown(structuredClone(shared.design));
  }

  /** Keeps the design in this browser, from its text as the editor has it; `isKept` tells whether that went well. */
  async keep(text: string): Promise<void> {
    const stored = storedDesign(text, this.files);
    const files = new Map([...stored.names].map((name) => [name, this.files.fileOf(name)!]));
    const { revision, fonts } = this.#from;
    const writing = this.#kept.write({ revision, fonts, text: stored.text }, files);
    this.isKept = await writing.then(
      () => true,
      () => false,
    );
  }

  async #openKept(kept: KeptDesign): Promise<ResolvedDocument> {
    this.#from = kept;
    for (const [name, file] of await this.#kept.files()) this.files.add(name, file);
    return this.#shown(JSON.parse(kept.text) as DesignDocument);
  }

  async #fetchFiles(shared: SharedDesign): Promise<void> {
    const names = [...shareDesignFiles(shared)];
    await Promise.all(
      names.map(async (name) => this.files.add(name, await fetchFile(this.#shareId, shared.revision, name))),
    );
  }

  #shown(design: DesignDocument): ResolvedDocument {
    const named = { ...design, name: this.#shared!.title };
    return shownDesign(this.#shareId, named, this.#from.fonts, this.files);
  }
}

/** A package is a stranger's: only what the format knows comes through. */
function readPackage(given: unknown): SharedDesign {
  try {
    return readShareDesignPackage(given);
  } catch (cause) {
    // Whatever else fails is something that the browser lacks.
    const isUnreadable = cause instanceof ShareDesignError || cause instanceof ShareFormatError;
    throw new Error(isUnreadable ? UNREADABLE : TOO_OLD, { cause });
  }
}
