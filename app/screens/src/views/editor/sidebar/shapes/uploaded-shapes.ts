import { inject, Injectable, signal } from '@angular/core';
import type { LibraryShape } from '@vantelle/host-bridge';
import { OpenPage } from '../../page/open-page.ts';
import { NewElements } from '../../page/new-elements.ts';
import { DesignStore } from '../../../../services/open-work/design-store.ts';
import { PLATFORM_BRIDGE } from '../../../../services/host/platform.ts';

/** The SVG drawings that the person brought into the library. On a page they are shapes that can be edited. */
@Injectable({ providedIn: 'root' })
export class UploadedShapes {
  readonly #platform = inject(PLATFORM_BRIDGE);
  readonly #store = inject(DesignStore);
  readonly #page = inject(OpenPage);
  readonly #newElements = inject(NewElements);
  readonly #all = signal<readonly LibraryShape[]>([]);
  #reads = 0;

  readonly canUpload = Boolean(this.#platform.addShapes);
  /** Newest first. */
  readonly all = this.#all.asReadonly();

  /** Reads the library's list; of several reads the last one counts. */
  async read(): Promise<void> {
    const number = ++this.#reads;
    const shapes = (await this.#platform.listShapes?.()) ?? [];
    if (number === this.#reads) this.#all.set(shapes);
  }

  find(hash: string): LibraryShape | undefined {
    return this.#all().find((shape) => shape.hash === hash);
  }

  /** The address of a drawing for the open design, which the library then knows to use it. */
  async take({ hash, url }: LibraryShape): Promise<string> {
    const id = this.#store.document()?.id;
    const linked = id ? await this.#platform.usePicture?.(id, hash) : null;
    // It counts as used from now on.
    if (linked) void this.read().catch(() => {});
    return linked?.url ?? url;
  }

  /** Lets the person choose files for the library; null when they cancel. */
  async upload() {
    const id = this.#store.document()?.id;
    const added = id ? await this.#platform.addShapes?.(id) : null;
    if (added) await this.read();
    return added ?? null;
  }

  /** Puts files that were chosen before on the page, as pictures. */
  async addAsImages(paths: readonly string[]) {
    const id = this.#store.document()?.id;
    const adding = id ? this.#platform.addImages?.(id, { paths: [...paths] }) : undefined;
    if (!adding) return null;
    await this.#page.whenHere(adding, async (added) => {
      for (const { url, name, mime } of added?.files ?? []) await this.#newElements.addImage(url, name, mime);
    });
    return adding;
  }
}
