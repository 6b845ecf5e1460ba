/*
 * Ties a picture to the text or shape that it shows through, starting from either one, and undoes
 * that tie. Each action reads the id of the selected element and calls Masks. Actions that can
 * fail late run inside one wrapper that puts the failure into the error signal, and filling with a
 * new picture also holds a busy flag while it waits.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { ipcMessage } from '@vantelle/host-bridge';
import { PickImage, type PickedPicture } from '../../../../../shared/files/index.ts';
import { OpenPage } from '../../../page/open-page.ts';
import { PLATFORM_BRIDGE } from '../../../../../services/host/platform.ts';
import { Masks } from '../../../page/groups/masks.ts';
import { DesignStore } from '../../../../../services/open-work/design-store.ts';
import { CommandList } from '../../../../../controls/floating/command-list.component.ts';
import { ModelValue } from '../../../../../controls/fields/model-value.ts';

/** Shows a picture through a text or a shape: from the side of either. */
@Component({
  selector: 'pellu-mask',
  imports: [CommandList, ModelValue],
  templateUrl: './mask-panel.component.html',
  styleUrl: '../panel.css',
  styles: `
    .buttons {
      display: grid;
      gap: var(--space-2);
    }
    strong {
      font-weight: 600;
    }
  `,
})
export class MaskPanel {
  protected readonly page = inject(OpenPage);
  readonly #platform = inject(PLATFORM_BRIDGE);
  readonly #masks = inject(Masks);
  readonly #store = inject(DesignStore);
  readonly #pick = inject(PickImage);
  /**
   * Looked up once, when the panel is created, so the bridge must have addImage by then for the
   * file button to be offered.
   */
  readonly #addFile = this.#platform.addImage;
  protected readonly canChoose = this.#pick.available;
  protected readonly canAddFile = Boolean(this.#addFile);
  protected readonly busy = signal(false);
  protected readonly error = signal<string | null>(null);
  protected readonly mask = computed(() => this.page.selection()?.mask);
  /**
   * Whatever is not text counts as a shape, even when nothing is selected.
   */
  protected readonly kind = computed(() => (this.page.selection()?.qtvType === 'text' ? 'text' : 'shape'));
  readonly #id = computed(() => this.page.selection()?.id ?? '');

  /**
   * The selected element is the mask here, and the argument names the picture.
   */
  protected fill(pictureId: string): void {
    void this.#try(() => this.#masks.maskImage(this.#id(), pictureId));
  }

  /**
   * The other way round: the selected element is the picture, and the argument names the mask.
   */
  protected clipTo(maskId: string): void {
    void this.#try(() => this.#masks.maskImage(maskId, this.#id()));
  }

  protected release(): void {
    void this.#try(() => this.#masks.releaseMask(this.#id()));
  }

  protected invert(on: boolean): void {
    this.#masks.setMaskInverted(this.#id(), on);
  }

  protected fillFromLibrary(): Promise<void> {
    return this.#fillWith(() => this.#pick.choose());
  }

  /**
   * Ends in null, and so changes nothing, when no design is open, the host has no addImage or no
   * picture comes back.
   */
  protected fillFromFile(): Promise<void> {
    const design = this.#store.document()?.id;
    return this.#fillWith(async () => (design && (await this.#addFile?.(design))) || null);
  }

  /** The picture goes into the element that was chosen at the click, also when another one is by then. */
  async #fillWith(choose: () => Promise<PickedPicture | null>): Promise<void> {
    // Read before the first wait; reading it after the choice would fill whatever is selected by
    // then.
    const mask = this.#id();
    if (this.busy()) return;
    this.busy.set(true);
    await this.#try(async () => {
      const picked = await this.page.whenHere(choose(), (picture) => picture);
      if (picked) await this.#masks.fillMask(mask, picked);
    });
    // Runs after a failure too, since the wrapper catches what the task throws instead of passing
    // it on.
    this.busy.set(false);
  }

  /**
   * Clears the old message first, so an error stays only until the next attempt.
   */
  async #try(task: () => unknown): Promise<void> {
    this.error.set(null);
    try {
      await task();
    } catch (failure) {
      this.error.set(ipcMessage(failure));
    }
  }
}
