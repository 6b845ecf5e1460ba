import { Component, inject, signal } from '@angular/core';
import { textureSvg, type TextureItem } from '@vantelle/artwork/textures/catalogue';
import { svgUrl } from '@vantelle/design-format';
import { OpenPage } from '../../page/open-page.ts';
import { PageBackgrounds } from '../../page/sheet/background.ts';
import { DesignStore } from '../../../../services/open-work/design-store.ts';
import { PLATFORM_BRIDGE } from '../../../../services/host/platform.ts';
import { Textures } from '../../../../shared/textures/index.ts';

/** Of the picture behind the page, in pixels. */
const LONG_SIDE = 2400;

/** Textures and whole backgrounds; a press puts one behind the open page. */
@Component({
  selector: 'pellu-textures-panel',
  imports: [Textures],
  template: `
    <pellu-textures [busy]="busy()" (pick)="apply($event)" />
    @if (error()) {
      <p class="trouble" role="alert">{{ error() }}</p>
    }
  `,
})
export class TexturesPanel {
  readonly #store = inject(DesignStore);
  readonly #platform = inject(PLATFORM_BRIDGE);
  readonly #page = inject(OpenPage);
  readonly #pageBackgrounds = inject(PageBackgrounds);
  /** The id of the item that is being put behind the page. */
  protected readonly busy = signal<string | null>(null);
  protected readonly error = signal('');

  /** Draws the item in the page's shape, keeps it with the design and lays it behind everything. */
  protected async apply(item: TextureItem): Promise<void> {
    const document = this.#store.document();
    if (!document || this.busy()) return;
    this.busy.set(item.id);
    this.error.set('');
    try {
      const width = document.width || 1000;
      const height = document.height || 1000;
      const scale = Math.min(1, LONG_SIDE / Math.max(width, height));
      const [across, upright] = [width, height].map((side) => Math.max(1, Math.round(side * scale)));
      const svg = textureSvg(item.id, across!, upright!);
      if (!svg) return;
      const { blend, opacity } = item;
      const isDrawn = await this.#page
        .whenHere(this.#keep(document.id, item, svg), (url) =>
          this.#pageBackgrounds.setBackgroundImage(url, 'fill', { blend, opacity }),
        )
        .catch(() => false);
      if (isDrawn === false) this.error.set('That background could not be drawn.');
    } finally {
      this.busy.set(null);
    }
  }

  /** The picture's address in the design; where it can't be kept, it is its own address. */
  async #keep(design: string | undefined, { groupName, name }: TextureItem, svg: string): Promise<string> {
    const { addAssetBytes } = this.#platform;
    if (!design || !addAssetBytes) return svgUrl(svg);
    const bytes = new TextEncoder().encode(svg);
    return addAssetBytes(design, bytes, 'svg', `${groupName} – ${name}`, { purpose: 'texture' }).then(
      ({ url }) => url,
      () => svgUrl(svg),
    );
  }
}
