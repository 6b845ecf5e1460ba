import { computed, inject, signal } from '@angular/core';
import { compareNames } from '@vantelle/design-format/words/fold-text';
import { ipcMessage, type FileKind, type LibraryAsset } from '@vantelle/host-bridge';
import { finder } from '../../shared/files/index.ts';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';

export interface AssetOrder {
  value: string;
  label: string;
  compare(one: LibraryAsset, other: LibraryAsset): number;
}

const isFont = ({ kind }: LibraryAsset): number => Number(kind === 'font');

/** The host lists what is least used first. Many fonts came with the application: they follow the person's files. */
export const ASSET_ORDERS: readonly AssetOrder[] = [
  { value: 'unused', label: 'Unused first', compare: (a, b) => isFont(a) - isFont(b) },
  { value: 'used', label: 'Most used first', compare: (a, b) => b.designs.length - a.designs.length },
  { value: 'size', label: 'Largest first', compare: (a, b) => b.bytes - a.bytes },
  { value: 'name', label: 'Name', compare: (a, b) => compareNames(a.name ?? '￿', b.name ?? '￿') },
];

const KINDS: readonly { key: FileKind | 'all'; label: string }[] = [
  { key: 'all', label: 'All' },
  { key: 'image', label: 'Pictures' },
  { key: 'font', label: 'Fonts' },
  { key: 'video', label: 'Clips' },
  { key: 'audio', label: 'Sounds' },
];

/** Every stored file of the library, as the Assets screen shows it. Make it where services can be injected. */
export class AssetList {
  readonly #read = inject(PLATFORM_BRIDGE).listAssets;
  readonly #assets = signal<readonly LibraryAsset[]>([]);
  readonly #unusedCount = signal(0);
  readonly #loading = signal(true);
  /** Counts the reads: what an older one answers is dropped. */
  #reads = 0;

  readonly query = signal('');
  readonly kind = signal<FileKind | 'all'>('all');
  readonly order = signal('unused');
  readonly unusedOnly = signal(false);
  readonly error = signal('');
  readonly assets = this.#assets.asReadonly();
  readonly loading = this.#loading.asReadonly();
  /** How many files nothing uses. */
  readonly unusedCount = this.#unusedCount.asReadonly();

  readonly kinds = computed(() =>
    KINDS.map(({ key, label }) => ({ key, label, count: this.#assets().filter(isOfKind(key)).length })),
  );
  readonly #finder = computed(() => finder(this.#assets()));
  readonly #sorted = computed(() => {
    const { compare } = ASSET_ORDERS.find(({ value }) => value === this.order())!;
    const chosen = this.#assets().filter(isOfKind(this.kind()));
    return chosen.toSorted(compare);
  });
  readonly shown = computed(() => this.#sorted().filter(this.#finder()(this.query())));

  readonly narrowed = computed(() => this.kind() !== 'all' || this.unusedOnly() || this.order() !== 'unused');
  readonly summary = computed(() => {
    const kind = this.kind() !== 'all' && KINDS.find(({ key }) => key === this.kind())?.label;
    const order =
      this.order() !== 'unused' && ASSET_ORDERS.find(({ value }) => value === this.order())?.label;
    return [kind, this.unusedOnly() && 'Unused only', order].filter(Boolean).join(' · ');
  });

  constructor() {
    void this.load();
  }

  async load(): Promise<void> {
    const read = this.#read;
    if (!read) return this.#loading.set(false);
    const number = ++this.#reads;
    this.error.set('');
    try {
      const assets = await read(this.unusedOnly());
      if (number !== this.#reads) return;
      this.#assets.set(assets);
      this.#unusedCount.set(assets.filter(({ usedBy }) => !usedBy).length);
    } catch (failure) {
      if (number === this.#reads) this.error.set(ipcMessage(failure));
    }
    if (number === this.#reads) this.#loading.set(false);
  }

  showUnused(only: boolean): void {
    if (only === this.unusedOnly()) return;
    this.unusedOnly.set(only);
    void this.load();
  }

  showEverything(): void {
    this.kind.set('all');
    this.order.set('unused');
    this.showUnused(false);
  }
}

const isOfKind =
  (key: FileKind | 'all') =>
  ({ kind }: LibraryAsset): boolean =>
    key === 'all' || kind === key;
