import { Component, computed, inject } from '@angular/core';
import { Slider } from '../../../../controls/fields/slider.component.ts';
import { ClipEditing } from '../clip-editing.ts';

/** How loud a clip is. */
@Component({
  selector: 'pellu-video-sound-section',
  imports: [Slider],
  template: `
    @if (clip(); as clip) {
      <pellu-slider
        label="Volume"
        unit="%"
        [min]="0"
        [max]="200"
        [value]="percent(clip.volume)"
        (preview)="editing.preview({ volume: $event / 100 })"
        (commit)="editing.commit({ volume: $event / 100 })"
      />
    }
    @if (editing.as('audio'); as sound) {
      <label>
        <input
          type="checkbox"
          data-field="loop"
          [checked]="!!sound.loop"
          (change)="editing.set({ loop: sound.loop ? undefined : true })"
        />
        Loop to fill the clip
      </label>
    }
  `,
  styleUrl: '../../../../shared/studio/inspector/section.css',
})
export class SoundSection {
  protected readonly editing = inject(ClipEditing);
  protected readonly clip = computed(() => this.editing.as('audio') ?? this.editing.as('video'));
  protected readonly percent = (share: number): number => Math.round(share * 100);
}
