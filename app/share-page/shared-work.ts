import {
  isManagedFont,
  isRecord,
  list,
  type DesignDocument,
  type ResolvedDocument,
  type UnknownRecord,
} from '@vantelle/design-format';
import {
  readShareDesignPackage,
  shareDesignFiles,
  type SharedDesign,
} from '@vantelle/design-format/share/share-design';
import { ShareDesignError } from '@vantelle/design-format/share/share-files';
import { ShareFormatError } from '@vantelle/design-format/share/share-values';
import type { FileRequest, LibraryFont, ShowsDesign } from '@vantelle/host-bridge';
import { DesignFiles, type Needs } from './design-files.ts';
import { JoinedChanges } from './joined-changes.ts';
import { KeptChanges, type KeptDesign } from './kept-changes.ts';
import { FROM_OTHER_TAB, KeptVersions } from './kept-versions.ts';
import { lostParts } from './lost-parts.ts';
import { PageFiles } from './page-files.ts';
import { shownDesign, storedDesign } from './shown-design.ts';

/** Where the page asks the person something. */
export interface Asks {
  /** Whether to go on with what they have made of an earlier version, rather than with the new one. */
  keepsOldChanges(): Promise<boolean>;
  /** Whether what they have done here stays, where they have changed the same in another tab. */
  keepsThisTab(): Promise<boolean>;
  /** Whether they take the design home without these parts, which can't be drawn. */
  takesWithout(lost: readonly string[]): Promise<boolean>;
}

/** Where the page has the design from, as it was before this person changed it. */
export interface DesignSource {
  /** Names it among all that this browser keeps. */
  id: string;
  /** Says that it holds nothing that can be shown. */
  unreadable: string;
  /** The document of a share, which is a stranger's. */
  fetchPackage(): Promise<unknown>;
  /** Null for a file that is gone. */
  fetchFile(revision: number, name: string): Promise<BlobPart | null>;
  /** Where a file of this version shows from until it has come. Without this, the design shows only when all have. */
  addressOf?(revision: number, name: string): string;
}

const NOT_KEPT = 'This browser keeps no changes. Download the design before you close the page.';
const FILES_NOT_KEPT =
  'This browser has no room for all of your pictures. Download the design before you close the page.';

const TOO_OLD = 'This browser is too old to show the design. Open the page in a newer one.';

/** How soon to look again whether nobody is at work in the editor. */
const PATIENCE_MS = 300;

/** A design that came from elsewhere and what this person makes of it, which stays in their browser. */
export class SharedWork {
  readonly files = new PageFiles((name, file) => this.#keepFile(name, file));
  /** Earlier states of what the person has made, to which they can go back. */
  readonly versions: KeptVersions;
  readonly #source: DesignSource;
  readonly #asks: Asks;
  readonly #kept: KeptChanges;
  readonly #changes: JoinedChanges;
  readonly #coming: DesignFiles;
  #shared: SharedDesign | null = null;
  /** Why the last changes hold only as long as the page is open; empty when this browser has taken them. */
  notKept = '';
  /** The design that shows, as the editor had it last. */
  #now: KeptDesign = { revision: 0, fonts: [], text: '' };
  /** What reads and writes the stored design goes one after the other. */
  #turn: Promise<unknown> = Promise.resolve();
  #editor?: ShowsDesign;
  #waiting?: ReturnType<typeof setTimeout>;

  constructor(source: DesignSource, asks: Asks) {
    this.#source = source;
    this.#asks = asks;
    this.#kept = new KeptChanges(source.id);
    this.versions = new KeptVersions(source.id);
    this.#changes = new JoinedChanges(
      this.#kept,
      () => asks.keepsThisTab(),
      (design) => this.versions.add(FROM_OTHER_TAB, design),
    );
    this.#coming = new DesignFiles(source, this.files, (name, file) => this.#keepFile(name, file));
  }

  get id(): string {
    return this.#source.id;
  }

  /** The design's own facts; null until it is open. */
  get shared(): SharedDesign | null {
    return this.#shared;
  }

  /** The fonts of the design that shows, for people to choose from. */
  fonts(): LibraryFont[] {
    return this.#now.fonts.flatMap(({ id: family, label, file }) => {
      const url = this.files.addressOf(file);
      return url && isManagedFont(family) ? [{ family, name: label ?? family, url }] : [];
    });
  }

  /** The design as this person left it, or as it came. */
  async open(): Promise<ResolvedDocument> {
    const [given, kept] = await Promise.all([this.#source.fetchPackage(), this.#readKept()]);
    const shared = (this.#shared = readPackage(given, this.#source));
    if (!kept?.text) return this.#begin();
    if (kept.revision === shared.revision) return this.#openKept(kept);
    // Whatever they decide, they aren't asked once more.
    if (!(await this.#asks.keepsOldChanges())) return this.#beginAnew();
    const latest = (await this.#kept.read()) ?? kept;
    const decided = { ...latest, revision: shared.revision };
    await this.#kept.write(decided);
    return this.#openKept(decided);
  }

  /** The design as it came. What the person has made of it stays among its versions. */
  async #beginAnew(): Promise<ResolvedDocument> {
    await this.versions.setAside(this.#shared!.revision);
    await this.#kept.read();
    this.#kept.tellOthers();
    return this.#begin();
  }

  /** Whether this browser keeps something that the person has made of it, also when it can't be opened. */
  async holdsChanges(): Promise<boolean> {
    return Boolean((await this.#kept.read())?.text);
  }

  async #readKept(): Promise<KeptDesign | null> {
    await this.#changes.storeLeft().catch(() => {}); // this browser keeps nothing for pages
    return this.#kept.read();
  }

  /** The design as it came, to begin again: as it is stored now it stays among its versions. */
  async original(): Promise<ResolvedDocument> {
    // What this browser doesn't take can't be a version either; undo has it.
    if (!this.notKept) await this.versions.add('Before beginning again');
    return this.#asItCame();
  }

  /** What is kept from now on is made of that. */
  async #asItCame(): Promise<ResolvedDocument> {
    const { revision, fonts, design } = this.#shared!;
    this.#now = { revision, fonts, text: JSON.stringify(namedElements(structuredClone(design))) };
    await this.#coming.fetch(this.#needs());
    return this.latest();
  }

  /** The design as the editor had it last. */
  latest(): ResolvedDocument {
    const design = { ...(JSON.parse(this.#now.text) as DesignDocument), name: this.#shared!.title };
    return shownDesign(this.#source.id, design, this.#now.fonts, this.files);
  }

  /** The same with every file that it needs, to be taken home; null when the person doesn't want it without what is lost. */
  async whole(request: FileRequest, signal: AbortSignal): Promise<ResolvedDocument | null> {
    await this.#coming.whole(this.#needs());
    signal.throwIfAborted();
    const design = this.latest();
    const lost = await lostParts(design, request);
    return lost.length === 0 || (await this.#asks.takesWithout(lost)) ? design : null;
  }

  /** Goes back to something that the person had made; what they have now takes its place among the versions. */
  async openEarlier(version: string): Promise<ResolvedDocument> {
    await this.versions.restore(version, true);
    return this.reopened();
  }

  /** The design as it is stored now, after something else than the editor has changed it. */
  reopened(): Promise<ResolvedDocument> {
    return this.#inTurn(async () => {
      const kept = await this.#kept.read();
      this.#kept.tellOthers();
      return kept?.text ? this.#openKept(kept) : this.#begin();
    });
  }

  /**
   * Keeps the design in this browser, from its text as the editor has it; `notKept` tells whether that went well. Words come
   * first, so that a picture without room takes nothing else away. What other tabs have changed meanwhile stays, too.
   */
  keep(text: string): Promise<void> {
    return this.#inTurn(async () => {
      this.#now = { ...this.#now, text: storedDesign(text) };
      this.notKept = await this.#changes
        .store(this.#now)
        .then(() => this.#kept.keepFiles(this.#now, this.files.all()))
        .then(
          (isWhole) => (isWhole ? '' : FILES_NOT_KEPT),
          () => NOT_KEPT,
        );
      this.#lookLater();
    });
  }

  /** Shows in the editor what other tabs make of the design, as soon as nobody is at work there. */
  follow(editor: ShowsDesign): void {
    this.#editor = editor;
    const look = (): void => this.#look();
    this.#kept.onNews(look);
    addEventListener('pagehide', () => {
      const design = editor.unsaved();
      const text = design && storedDesign(JSON.stringify(design));
      if (text) this.#changes.leave({ ...this.#now, text });
    });
    addEventListener('pageshow', ({ persisted }) => {
      if (persisted) this.#kept.forgetLeft();
    });
    // A tab that the browser had put to sleep has heard nothing.
    addEventListener('focus', look);
    document.addEventListener('visibilitychange', look);
  }

  #look(): void {
    this.#inTurn(() => this.#catchUp()).catch(() => {}); // the next news or change is another chance
  }

  async #catchUp(): Promise<void> {
    // What this browser hasn't taken shows nowhere else.
    if (this.notKept) return;
    await this.#changes.look();
    const news = this.#changes.news();
    if (!news) return;
    const files = await this.#kept.files();
    if (!this.#editor!.isFree()) return this.#lookLater();
    // In another tab they went on with a newer version, which this page has never seen.
    if (news.revision !== this.#shared!.revision) return location.reload();
    this.#take(news, files);
    this.#editor!.show(this.latest());
  }

  #lookLater(): void {
    clearTimeout(this.#waiting);
    if (!this.#editor || !this.#changes.news()) return;
    this.#waiting = setTimeout(() => this.#look(), PATIENCE_MS);
  }

  #inTurn<Result>(work: () => Promise<Result>): Promise<Result> {
    const mine = this.#turn.then(work);
    this.#turn = mine.catch(() => {});
    return mine;
  }

  async #begin(): Promise<ResolvedDocument> {
    const design = await this.#asItCame();
    this.#changes.begin(this.#now);
    return design;
  }

  async #openKept(kept: KeptDesign): Promise<ResolvedDocument> {
    this.#take(kept, await this.#kept.files());
    // They may have left before all had come.
    await this.#coming.fetch(this.#needs());
    return this.latest();
  }

  #keepFile(name: string, file: Blob): void {
    this.#kept.addFile(name, file).catch(() => {}); // the next change tells
  }

  #needs(): Needs {
    const design = JSON.parse(this.#now.text) as DesignDocument;
    return { ...this.#now, design, shared: shareDesignFiles(this.#shared!) };
  }

  #take(kept: KeptDesign, files: ReadonlyMap<string, Blob>): void {
    for (const [name, file] of files) this.files.add(name, file);
    this.#now = kept;
    this.#changes.begin(kept);
  }
}

/** Elements without an id get the same one in every tab, in the design itself. */
function namedElements(design: DesignDocument): DesignDocument {
  const name = (elements: unknown, place: string): void => {
    for (const [index, element] of list(elements).entries()) {
      if (!isRecord(element)) continue;
      const own: UnknownRecord = element;
      own.id ??= `${place}-${index}`;
      name(own.objects, String(own.id));
    }
  };
  for (const [index, { elements }] of design.pages.entries()) name(elements, `page${index}`);
  return design;
}

/** A package is a stranger's: only what the format knows comes through. */
function readPackage(given: unknown, { unreadable }: DesignSource): SharedDesign {
  try {
    return readShareDesignPackage(given);
  } catch (cause) {
    // Whatever else fails is something that the browser lacks.
    const isUnreadable = cause instanceof ShareDesignError || cause instanceof ShareFormatError;
    throw new Error(isUnreadable ? unreadable : TOO_OLD, { cause });
  }
}
