import { Component, computed, inject, resource } from '@angular/core';
import { OpenPage } from '../../../page/open-page.ts';
import { PLATFORM_BRIDGE } from '../../../../../services/host/platform.ts';
import { PagePictures } from '../../../page/pictures/pictures.ts';
import { ModelLooks } from '../../../page/pictures/model-looks.ts';
import { NO_REMOVER } from '../../../../../services/media/no-remover.ts';
import { PictureCopy } from '../picture-copy.ts';
import { BackgroundRemoval } from './background-removal.ts';

/** Hides what lies behind the subject of a picture, and brings it back. */
@Component({
  selector: 'pellu-background-panel',
  template: `
    @if (chosen(); as chosen) {
      <div class="figures">
        @for (figure of figures(); track figure.name) {
          <figure>
            <img alt="" [src]="figure.address" />
            <figcaption>{{ figure.name }}</figcaption>
          </figure>
        }
      </div>
      @if (chosen.cutout) {
        <p class="hint">The background is hidden, not deleted: Restore brings it back.</p>
        <button type="button" class="button" (click)="modelLooks.restoreBackground()">
          Restore background
        </button>
      } @else {
        <button
          type="button"
          class="button"
          [disabled]="removal.isRunning(chosen.id) || missing()"
          (click)="removal.remove()"
        >
          {{ removal.isRunning(chosen.id) ? 'Removing background…' : 'Remove background' }}
        </button>
        <p class="hint">
          {{ missing() ? notInstalled : 'Done on this computer: the picture is not sent anywhere.' }}
        </p>
      }
      @if (removal.failureOf(chosen.id); as failure) {
        <p class="trouble" role="alert">{{ failure }}</p>
      }
    }
  `,
  styleUrl: '../../shared/panel.css',
  styles: `
    .figures {
      display: flex;
      gap: var(--space-2);
    }
    figure {
      flex: 1;
      min-width: 0;
      margin: 0;
      text-align: center;
    }
    img {
      max-width: 100%;
      max-height: 140px;
      border-radius: var(--radius);
      background: repeating-conic-gradient(var(--pressed) 0 25%, var(--raised) 0 50%) 0 0 / 14px 14px;
    }
    figcaption {
      color: var(--muted);
      font-size: 12px;
    }
    .button {
      width: 100%;
    }
  `,
})
export class BackgroundPanel {
  protected readonly page = inject(OpenPage);
  readonly #platform = inject(PLATFORM_BRIDGE);
  readonly #pagePictures = inject(PagePictures);
  protected readonly modelLooks = inject(ModelLooks);
  protected readonly copy = inject(PictureCopy);
  protected readonly removal = inject(BackgroundRemoval);
  protected readonly chosen = this.page.selection;
  protected readonly notInstalled = NO_REMOVER;
  readonly #model = resource({ loader: async () => this.#platform.backgroundModel?.() });
  protected readonly missing = computed(
    () => this.#model.hasValue() && this.#model.value()?.installed === false,
  );
  protected readonly figures = computed(() => {
    const chosen = this.chosen();
    const before = { name: chosen?.cutout ? 'Before' : '', address: this.copy.address() };
    return chosen?.cutout ? [before, { name: 'After', address: this.#pagePictures.pictureNow() }] : [before];
  });
}
