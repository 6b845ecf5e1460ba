import { Component, computed, input } from '@angular/core';
import { ModelValue } from '../../../controls/fields/model-value.ts';
import type { ExportChoices } from '../export-choices.ts';
import { ExportTick } from '../export-tick.component.ts';
import { videoLevels, videoSeconds } from '../video-sizes.ts';

/** What a video can be asked for. */
@Component({
  selector: 'pellu-video-section',
  imports: [ExportTick, ModelValue],
  template: `
    @let options = choices().options;
    <label class="field">
      <span>Size</span>
      <select #side [pelluValue]="options.shortSide()!" (change)="options.shortSide.set(+side.value)">
        @for (level of levels(); track level.shortSide) {
          <option [value]="level.shortSide">{{ level.label }}</option>
        }
      </select>
    </label>
    <p>An MP4 file of <strong>{{ seconds() }} s</strong>.</p>
    @if (motion()?.music; as music) {
      <pellu-export-tick [on]="!options.audio()" (onChange)="options.audio.set(!$event)">
        Turn off audio
      </pellu-export-tick>
      @if (options.audio()) {
        <pellu-export-tick [(on)]="options.wholeSong" [disabled]="held() === 0" [note]="songNote()">
          Play the whole song
        </pellu-export-tick>
      }
      <p class="muted">Soundtrack: {{ music }}</p>
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-2);
    }
  `,
})
export class VideoSection {
  readonly choices = input.required<ExportChoices>();

  readonly #size = computed(() => this.choices().subject.size());
  protected readonly levels = computed(() => videoLevels(this.#size()));
  protected readonly motion = computed(() => this.#size().motion);
  protected readonly seconds = computed(() => videoSeconds(this.motion(), this.choices().waitsForSong()));
  protected readonly held = computed(() => this.motion()?.heldForSong ?? 0);
  protected readonly songNote = computed(() =>
    this.held() === 0
      ? 'The song ends before the pages do.'
      : `The last page stays ${this.held()} s longer, until the song ends.`,
  );
}
