import { computed, inject, Injectable, signal } from '@angular/core';
import { isManagedFont, parseFontStack } from '@vantelle/design-format';
import { ipcMessage, type LibraryFont } from '@vantelle/host-bridge';
import type { FabricText } from '@vantelle/canvas-engine/scene';
import { CanvasBridge } from '../../../state/bridge/canvas-bridge.ts';
import { DesignStore } from '../../../state/design-store.ts';
import { FontRegistry } from '../../../state/font-registry.ts';
import { PLATFORM_BRIDGE } from '../../../state/platform.ts';
import type { FontCategory } from './font-categories.table.ts';
import { fontRows } from './font-sections.ts';

/** The fonts that texts can take: those of the library, and those of the open design. */
@Injectable({ providedIn: 'root' })
export class LibraryFonts {
  readonly #platform = inject(PLATFORM_BRIDGE);
  readonly #bridge = inject(CanvasBridge);
  readonly #store = inject(DesignStore);
  readonly #registry = inject(FontRegistry);
  readonly #library = signal<readonly LibraryFont[] | null>(null);

  readonly canAdd = this.#platform.addFonts !== undefined;
  readonly isRead = computed(() => this.#library() !== null);
  /** What the last action did, or what went wrong. */
  readonly note = signal('');
  readonly adding = signal(false);
  /** The kind of fonts with which the list opens next, after a font of it was chosen elsewhere. */
  readonly nextKind = signal<FontCategory | null>(null);

  /** The library's fonts that the design uses; those of the page on the board are counted when a step is recorded. */
  readonly inDesign = computed(() => {
    this.#bridge.historyStep();
    const texts = this.#bridge.pageElements().filter(this.#bridge.isText) as FabricText[];
    const onPage = texts.flatMap(({ fontFamily }) => parseFontStack(fontFamily)).filter(isManagedFont);
    return [...new Set([...Object.keys(this.#store.document()?.fonts ?? {}), ...onPage])];
  });
  readonly rows = computed(() => {
    const urls = Object.fromEntries(
      this.inDesign().map((family) => [family, this.#registry.urlOf(family) ?? '']),
    );
    return fontRows({ families: this.inDesign(), urls }, this.#library() ?? [], (family) =>
      this.#registry.label(family),
    );
  });

  async refresh(): Promise<void> {
    try {
      const fonts = (await this.#platform.listFonts?.()) ?? [];
      this.#registry.setLibrary(fonts);
      this.#library.set(fonts);
    } catch (failure) {
      this.#library.update((fonts) => fonts ?? []);
      this.note.set(`Could not read the font library: ${ipcMessage(failure)}`);
    }
  }

  /** Lets the person choose font files; answers the family of a single new font. */
  async add(): Promise<string | null> {
    if (this.adding()) return null;
    this.adding.set(true);
    this.note.set('');
    try {
      const added = (await this.#platform.addFonts!()) ?? [];
      if (added.length) await this.refresh();
      if (added.length > 1) this.note.set(`Added ${added.length} fonts.`);
      return added.length === 1 ? added[0]!.family : null;
    } catch (failure) {
      this.note.set(`Could not add fonts: ${ipcMessage(failure)}`);
      return null;
    } finally {
      this.adding.set(false);
    }
  }
}
