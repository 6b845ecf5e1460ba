import { Component, computed, inject } from '@angular/core';
import { DesignStore } from '../../../../services/open-work/design-store.ts';
import { MediaLibrary } from '../../page/incoming/media-library.ts';
import { Icon } from '../../../../controls/icons/icon.component.ts';
import { Section } from '../../../../controls/panels/section.component.ts';

/** The sound under all pages; only designs that are played have it. */
@Component({
  selector: 'pellu-page-sound',
  imports: [Icon, Section],
  template: `
    @if (isVideo()) {
      <pellu-section key="page-sound" title="Soundtrack" [summary]="media.music()?.name ?? ''">
        @if (media.music(); as music) {
          <div class="head">
            <strong [title]="music.name || 'Soundtrack'">{{ music.name || 'Soundtrack' }}</strong>
            <span>{{ media.musicLength() }}</span>
          </div>
          <div class="answers">
            @if (media.canAddMusic) {
              <button
                type="button"
                class="button small"
                [disabled]="media.busy()"
                (click)="media.chooseMusic()"
              >
                Change
              </button>
            }
            <button type="button" class="button small" (click)="media.removeMusic()">Remove</button>
          </div>
        } @else {
          <button
            type="button"
            class="button"
            [disabled]="media.busy() || !media.canAddMusic"
            (click)="media.chooseMusic()"
          >
            <pellu-icon name="audio" />
            {{ media.busy() ? 'Adding…' : 'Add sound' }}
          </button>
        }
        @if (media.error(); as words) {
          <p class="trouble" role="alert">{{ words }}</p>
        }
      </pellu-section>
    }
  `,
  host: { '[hidden]': '!isVideo()' },
  styleUrl: './page-section.css',
  styles: `
    :host([hidden]) {
      display: none;
    }
    strong {
      min-width: 0;
      overflow: hidden;
      font-weight: 500;
      text-overflow: ellipsis;
      white-space: nowrap;
    }
    .head span {
      color: var(--muted);
      font-variant-numeric: tabular-nums;
    }
  `,
})
export class PageSound {
  readonly #store = inject(DesignStore);
  protected readonly media = inject(MediaLibrary);
  protected readonly isVideo = computed(() => this.#store.isVideo());
}
