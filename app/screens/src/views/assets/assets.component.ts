import { Component, computed, effect, inject, signal, TemplateRef, viewChild } from '@angular/core';
import { ipcMessage, type FileKind, type LibraryAsset } from '@vantelle/host-bridge';
import { AssetActions, Listening, NearOnly, type AssetChange } from '../../shared/files/index.ts';
import { OpenWorks } from '../../services/open-work/open-works.ts';
import { HomeFind } from '../../services/window/home-find.ts';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';
import { counted } from '../../controls/words-and-numbers/counted.ts';
import type { GridShape } from '../../controls/lists/grid-stretch.ts';
import { Icon } from '../../controls/icons/icon.component.ts';
import { lasting } from '../../controls/timing/lasting.ts';
import { megabytes } from '../../controls/words-and-numbers/megabytes.ts';
import { PageHead } from '../../controls/panels/page-head.component.ts';
import { AssetCard } from './asset-card.component.ts';
import { ASSET_ORDERS, AssetList } from './asset-list.ts';

const WORDS = { image: 'picture', video: 'clip', audio: 'track', font: 'font' } as const;
const CARD = { width: 156, gap: 20, words: 60 };

/** Cards with a picture of four to three, and three lines below it. */
function cards(width: number): GridShape {
  const { gap, words } = CARD;
  const columns = Math.max(1, Math.floor((width + gap) / (CARD.width + gap)));
  const column = (width - gap * (columns - 1)) / columns;
  return { columns, gap, height: Math.max(1, column) * 0.75 + words };
}

/** Every file in the library, where it is used, and the way to be rid of what nothing uses. */
@Component({
  selector: 'pellu-assets',
  imports: [AssetActions, AssetCard, Icon, NearOnly, PageHead],
  providers: [Listening],
  templateUrl: './assets.component.html',
  styleUrl: './assets.component.css',
})
export class Assets {
  readonly #platform = inject(PLATFORM_BRIDGE);
  readonly #works = inject(OpenWorks);
  protected readonly listening = inject(Listening);
  protected readonly list = new AssetList();
  protected readonly orders = ASSET_ORDERS;
  protected readonly cards = cards;
  protected readonly note = signal('');
  protected readonly busy = signal(false);
  protected readonly waiting = lasting(this.list.loading);
  protected readonly skeletons = Array(12);
  protected readonly menuKind = signal<FileKind>('image');
  protected readonly word = computed(() => WORDS[this.menuKind()]);
  protected readonly heading = computed(() => (this.list.unusedOnly() ? 'Unused files' : 'Every file'));
  protected readonly unused = computed(() => counted(this.list.unusedCount(), 'unused file'));
  protected readonly summary = computed(() => {
    const files = this.list.assets();
    const bytes = files.reduce((sum, file) => sum + file.bytes, 0);
    const which = this.list.unusedOnly()
      ? 'Files that no design uses'
      : 'Every picture, font, clip and sound in your library';
    return `${which}: ${counted(files.length, 'file')}, ${megabytes(bytes)}`;
  });
  private readonly menu = viewChild.required(AssetActions);
  private readonly options = viewChild.required<TemplateRef<unknown>>('options');
  private readonly sorts = viewChild.required<TemplateRef<unknown>>('sorts');

  constructor() {
    const find = inject(HomeFind);
    const { query, narrowed: active, summary } = this.list;
    effect((onCleanup) => {
      const release = find.offer({
        placeholder: 'Search files by name, tag or design',
        label: 'Search files',
        query,
        active,
        summary,
        options: this.options(),
        sorts: this.sorts(),
        find: (text) => query.set(text),
        clear: () => this.list.showEverything(),
      });
      onCleanup(release);
    });
  }

  protected openMenu(asset: LibraryAsset, event: Event): void {
    this.menuKind.set(asset.kind);
    this.menu().openFor({ ...asset, missing: asset.url === null }, event);
  }

  protected afterChange({ note, reload }: AssetChange): void {
    this.note.set(note);
    if (reload) void this.list.load();
  }

  /** Deletes every file that nothing uses, after the host's question. */
  protected async reclaim(): Promise<void> {
    this.busy.set(true);
    try {
      await this.#works.holdFiles();
      const answer = await this.#platform.reclaimAssets?.();
      if (answer?.deleted)
        this.note.set(`Deleted ${counted(answer.deleted, 'file')}: ${megabytes(answer.bytesFreed)} freed.`);
      await this.list.load();
    } catch (failure) {
      this.note.set(`Could not reclaim the files: ${ipcMessage(failure)}`);
    }
    this.busy.set(false);
  }
}
