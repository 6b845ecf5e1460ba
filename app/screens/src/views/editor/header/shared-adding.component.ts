import { Component, inject, signal } from '@angular/core';
import { ipcMessage } from '@vantelle/host-bridge';
import { WindowState } from '../../../services/window/window-state.ts';
import { OpenPage } from '../page/open-page.ts';
import { FrameDrops } from '../page/frames/frame-drops.ts';
import { NewElements } from '../page/new-elements.ts';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';
import { Icon } from '../../../controls/icons/icon.component.ts';

/** What people add first to a design that somebody shared with them. */
@Component({
  selector: 'pellu-shared-adding',
  imports: [Icon],
  template: `
    <button type="button" class="button quiet" (click)="newElements.addText()">
      <pellu-icon name="text" />
      Text
    </button>
    @if (choose) {
      <button type="button" class="button quiet" [disabled]="adding()" (click)="addImage()">
        <pellu-icon name="image" />
        {{ adding() ? 'Adding…' : 'Picture' }}
      </button>
    }
  `,
  styles: `
    :host {
      display: flex;
      flex: none;
    }
  `,
})
export class SharedAdding {
  protected readonly page = inject(OpenPage);
  readonly #frameDrops = inject(FrameDrops);
  protected readonly newElements = inject(NewElements);
  protected readonly choose = inject(PLATFORM_BRIDGE).addImage;
  protected readonly adding = signal(false);
  readonly #state = inject(WindowState);

  protected async addImage(): Promise<void> {
    const id = this.page.store.document()?.id;
    if (!id) return;
    this.adding.set(true);
    try {
      const picture = await this.choose!(id);
      if (picture) await this.#frameDrops.placePicture(picture.url, picture.name, picture.mime);
      this.#state.say(picture ? `Added ${picture.name}` : '');
    } catch (failure) {
      this.#state.say(`Could not add the picture: ${ipcMessage(failure)}`, 'error');
    } finally {
      this.adding.set(false);
    }
  }
}
