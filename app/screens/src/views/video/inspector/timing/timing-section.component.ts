import { Component, computed, inject } from '@angular/core';
import { isTimedMedia, seconds, toSeconds, type VideoClip } from '@vantelle/design-format/video/index';
import { clamp } from '../../../../controls/words-and-numbers/rounding.ts';
import { NumberLine } from '../../../../shared/studio/inspector/number-line.component.ts';
import { VideoEdits } from '../../state/video-edits.ts';
import { ClipEditing } from '../clip-editing.ts';

/** When a clip begins, how long it lasts, how fast it plays and how it fades. */
@Component({
  selector: 'pellu-video-timing-section',
  imports: [NumberLine],
  template: `
    @if (editing.clip(); as clip) {
      <div class="block">
        <pellu-vnum
          label="Starts at"
          unit="s"
          name="start"
          [step]="0.1"
          [min]="0"
          [value]="inSeconds(clip.start)"
          (commit)="edits.setStart(clip.id, ticks($event))"
        />
        <pellu-vnum
          label="Lasts"
          unit="s"
          name="duration"
          [step]="0.1"
          [min]="0.1"
          [value]="inSeconds(clip.duration)"
          (commit)="edits.setLength(clip.id, ticks($event))"
        />
        @if (editing.neighbours().length > 1) {
          <pellu-vnum
            label="All on this track"
            unit="s"
            name="track-durations"
            [step]="0.1"
            [min]="0.1"
            [value]="together()"
            (commit)="edits.setTrackLengths(clip.id, ticks($event))"
          />
        }
        @if (speed(); as speed) {
          <pellu-vnum
            label="Speed"
            unit="×"
            name="speed"
            [step]="0.1"
            [min]="0.25"
            [max]="4"
            [value]="speed"
            (commit)="edits.setSpeed(clip.id, clamp($event, 0.25, 4))"
          />
        }
      </div>
      <div class="block">
        <pellu-vnum
          label="Fade in"
          unit="s"
          name="fadeIn"
          [step]="0.1"
          [min]="0"
          [value]="inSeconds(clip.fadeIn ?? 0)"
          (commit)="editing.set({ fadeIn: fade($event) })"
        />
        <pellu-vnum
          label="Fade out"
          unit="s"
          name="fadeOut"
          [step]="0.1"
          [min]="0"
          [value]="inSeconds(clip.fadeOut ?? 0)"
          (commit)="editing.set({ fadeOut: fade($event) })"
        />
      </div>
    }
  `,
  styleUrl: '../../../../shared/studio/inspector/section.css',
})
export class TimingSection {
  protected readonly editing = inject(ClipEditing);
  protected readonly edits = inject(VideoEdits);
  protected readonly inSeconds = toSeconds;
  protected readonly clamp = clamp;
  protected readonly ticks = (typed: number): number => Math.max(0, seconds(typed));
  protected readonly fade = (typed: number): number | undefined => this.ticks(typed) || undefined;
  /** How long each clip of the track lasts; null where they differ. */
  protected readonly together = computed(() => {
    const [first, ...others] = this.editing.neighbours().map(({ duration }) => duration);
    return first !== undefined && others.every((length) => length === first) ? toSeconds(first) : null;
  });
  protected readonly speed = computed(() => speedOf(this.editing.clip()));
}

const speedOf = (clip: VideoClip | null): number | null =>
  clip && isTimedMedia(clip) && 'speed' in clip ? clip.speed : null;
