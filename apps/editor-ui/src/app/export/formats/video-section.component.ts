import { Component, computed, input } from '@angular/core';
import { ModelValue } from '../../ui/model-value.ts';
import type { ExportChoices } from '../export-choices.ts';
import { ExportTick } from '../export-tick.component.ts';

/** What a video can be asked for. */
@Component({
  selector: 'pellu-video-section',
  imports: [ExportTick, ModelValue],
  template: `
    @let choice = choices().video;
    <label class="field">
      <span>Size</span>
      <select #side [pelluValue]="choice.shortSide()" (change)="choice.shortSide.set(+side.value)">
        @for (level of choice.levels(); track level.shortSide) {
          <option [value]="level.shortSide">{{ level.label }}</option>
        }
      </select>
    </label>
    <p>An MP4 file of <strong>{{ choice.seconds() }} s</strong>.</p>
    @if (motion()?.music; as music) {
      <pellu-export-tick [(on)]="choice.silent">Turn off audio</pellu-export-tick>
      @if (!choice.silent()) {
        <pellu-export-tick [(on)]="choice.wholeSong" [disabled]="held() === 0" [note]="songNote()">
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

  protected readonly motion = computed(() => this.choices().subject.size().motion);
  protected readonly held = computed(() => this.motion()?.heldForSong ?? 0);
  protected readonly songNote = computed(() =>
    this.held() === 0
      ? 'The song ends before the pages do.'
      : `The last page stays ${this.held()} s longer, until the song ends.`,
  );
}
