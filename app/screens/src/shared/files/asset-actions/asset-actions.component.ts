import { Component, computed, inject, input, output, signal } from '@angular/core';
import { ipcMessage } from '@vantelle/host-bridge';
import { OpenWorks } from '../../../services/open-work/open-works.ts';
import { EditorPrefs } from '../../../services/preferences/editor-prefs.ts';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';
import { MenuBox, menuStart, type MenuStart } from '../../../controls/floating/menu-box.component.ts';
import { DesignUse } from '../design-use.ts';
import { FILE_WORDS, type FileWord } from '../file-words.ts';
import type { AssetAction, AssetChange, AssetEntry } from './asset-entry.ts';
import { factsOf, hashesIn, namesOf } from './asset-words.ts';
import { DeleteSheet, type Deletion } from './delete-sheet.component.ts';
import { RenameSheet } from './rename-sheet.component.ts';
import { TagSheet, type Tagging } from './tag-sheet.component.ts';

/** The menu of a stored file, with its sheets. Each list of files has one, and opens it for the file that is asked about. */
@Component({
  selector: 'pellu-asset-actions',
  imports: [DeleteSheet, MenuBox, RenameSheet, TagSheet],
  templateUrl: './asset-actions.component.html',
  styleUrl: './asset-actions.component.css',
})
export class AssetActions {
  readonly kind = input<FileWord>('picture');
  readonly favourites = input(true);
  /** Offers only these; without it, everything but `removeHere`. */
  readonly only = input<readonly AssetAction[] | null>(null);
  /** Asks before every deletion, not only before that of a file in use. */
  readonly askFirst = input(false);
  readonly nameRequired = input(false);
  /** Begins with what is known of the file. */
  readonly info = input(false);
  readonly replaceLabel = input<string | null>(null);
  readonly removeHereLabel = input('Take it out of here');
  readonly changed = output<AssetChange>();
  readonly failed = output<string>();
  /** The hash of a file that is gone. */
  readonly removed = output<string>();
  readonly replace = output<AssetEntry>();
  readonly removeHere = output<AssetEntry>();

  readonly #platform = inject(PLATFORM_BRIDGE);
  readonly #prefs = inject(EditorPrefs);
  readonly #works = inject(OpenWorks);
  readonly #use = inject(DesignUse);
  readonly #asset = signal<AssetEntry | null>(null);
  protected readonly start = signal<MenuStart | null>(null);
  protected readonly renaming = signal(false);
  protected readonly tagging = signal<Tagging | null>(null);
  protected readonly deleting = signal<Deletion | null>(null);
  protected readonly canTag = Boolean(this.#platform.setAssetTags);
  protected readonly canSave = Boolean(this.#platform.savePicture);
  protected readonly facts = factsOf;
  protected readonly word = computed(() => FILE_WORDS[this.kind()]);

  /** The menu is open, for `asset`. */
  readonly open = computed(() => this.start() !== null);
  /** The file that the menu was last opened for. */
  readonly asset = this.#asset.asReadonly();

  /** Opens the menu for a file, where the event happened. */
  openFor(entry: AssetEntry, event: Event): void {
    this.#asset.set(entry);
    this.start.set(menuStart(event));
  }

  /** Asks for tags for files that were just added, by their addresses. */
  tagNew(addresses: readonly string[]): void {
    const hashes = hashesIn(addresses);
    if (hashes.length && this.canTag) this.tagging.set({ hashes, fresh: true, tags: [] });
  }

  protected offers(action: AssetAction): boolean {
    return this.only()?.includes(action) ?? action !== 'removeHere';
  }

  /** The library hears only when a design is saved that it uses a file. */
  protected usedWords({ designs, hash }: AssetEntry): string {
    if (designs.length) return `Used in ${namesOf(designs)}`;
    return this.#use.now().hashes.has(hash) ? 'Used in the open design' : 'Not used in any design yet';
  }

  protected starred({ hash }: AssetEntry): boolean {
    return this.#prefs.isFavourite(this.kind(), hash);
  }

  protected star({ hash }: AssetEntry): void {
    this.#prefs.toggleFavourite(this.kind(), hash);
  }

  /** The list may not know the file's tags, and saving replaces them. */
  protected askTags({ hash }: AssetEntry): Promise<void> {
    return this.#try('Could not read the tags', async () => {
      const labels = await this.#platform.assetNames?.([hash]);
      this.tagging.set({ hashes: [hash], fresh: false, tags: labels?.[hash]?.tags ?? [] });
    });
  }

  protected saveTags(tags: string[]): Promise<void> | void {
    const { hashes, fresh } = this.tagging()!;
    this.tagging.set(null);
    if (fresh && !tags.length) return;
    return this.#try('Could not save the tags', async () => {
      for (const hash of hashes) await this.#platform.setAssetTags?.(hash, tags, { add: fresh });
      this.#tell(tags.length ? `Tagged: ${tags.join(', ')}` : 'Tags cleared');
    });
  }

  protected reallyRename(name: string): Promise<void> {
    this.renaming.set(false);
    return this.#try('Could not rename', async () => {
      const isRenamed = await this.#platform.renamePicture?.(this.asset()!.hash, name);
      if (!isRenamed) throw new Error(`That ${this.word().one} is no longer in the library.`);
      this.#tell(name ? `Renamed to ${name}` : 'Name cleared');
    });
  }

  protected saveToComputer({ hash, ext, name }: AssetEntry): Promise<void> {
    return this.#try('Could not save', async () => {
      const saved = await this.#platform.savePicture?.(hash, ext, name ?? '');
      if (saved) this.#tell(`Saved to ${saved.path}`, false);
    });
  }

  protected askDelete({ hash, notInLibrary }: AssetEntry): Promise<void> | void {
    if (notInLibrary && !this.askFirst()) return this.removed.emit(hash);
    if (notInLibrary) return this.deleting.set({ usedBy: [], outOnly: true });
    return this.#try('Could not delete', async () => {
      await this.#works.holdFiles();
      const answer = await this.#platform.removePicture?.(hash, { check: this.askFirst() });
      if (answer?.removed) this.#tellRemoved(hash, 'Deleted.');
      else if (answer?.usedBy.length || this.askFirst())
        this.deleting.set({ usedBy: answer?.usedBy ?? [], outOnly: false });
      else this.#tell(`That ${this.word().one} could not be removed.`);
    });
  }

  protected reallyDelete({ hash }: AssetEntry): Promise<void> | void {
    const { usedBy, outOnly } = this.deleting()!;
    this.deleting.set(null);
    if (outOnly) return this.removed.emit(hash);
    return this.#try('Could not delete', async () => {
      const isUsed = usedBy.length > 0;
      const answer = await this.#platform.removePicture?.(hash, { force: isUsed });
      if (!answer?.removed) return this.#tell(`That ${this.word().one} could not be removed.`);
      const warning = 'Removed. The designs that used it will say so when you open them.';
      this.#tellRemoved(hash, isUsed ? warning : 'Deleted.');
    });
  }

  #tellRemoved(hash: string, note: string): void {
    this.removed.emit(hash);
    this.#tell(note);
  }

  #tell(note: string, reload = true): void {
    this.changed.emit({ note, reload });
  }

  async #try(failed: string, work: () => Promise<void>): Promise<void> {
    try {
      await work();
    } catch (failure) {
      this.failed.emit(`${failed}: ${ipcMessage(failure)}`);
    }
  }
}
