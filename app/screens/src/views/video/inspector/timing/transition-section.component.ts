import { Component, computed, inject } from '@angular/core';
import {
  isVisual,
  seconds,
  SIDES,
  toSeconds,
  TRANSITION_KINDS,
  type ClipTransition,
} from '@vantelle/design-format/video/index';
import { ModelValue } from '../../../../controls/fields/model-value.ts';
import { clamp } from '../../../../controls/words-and-numbers/rounding.ts';
import { NumberLine } from '../../../../shared/studio/inspector/number-line.component.ts';
import { VideoEdits } from '../../state/video-edits.ts';
import { ClipEditing } from '../clip-editing.ts';
import { TRANSITION_NAMES } from '../clip-names.ts';

const FROM = { left: 'The left', right: 'The right', up: 'The top', down: 'The bottom' } as const;
const USUAL: ClipTransition = { kind: 'fade', duration: 60 };

/** How a clip arrives over the one before it. */
@Component({
  selector: 'pellu-video-transition-section',
  imports: [ModelValue, NumberLine],
  template: `
    <label class="field">
      <span>Arrives by</span>
      <select
        #kind
        data-field="transition"
        [pelluValue]="transition()?.kind ?? ''"
        (change)="choose(kind.value)"
      >
        <option value="">None</option>
        @for (one of kinds; track one) {
          <option [value]="one">{{ names[one] }}</option>
        }
      </select>
    </label>
    @if (transition(); as now) {
      <pellu-vnum
        label="Takes"
        unit="s"
        name="transition-duration"
        [step]="0.1"
        [min]="0.1"
        [value]="inSeconds(now.duration)"
        (commit)="change({ duration: ticks($event) })"
      />
      @if (now.kind === 'slide' || now.kind === 'wipe') {
        <label class="field">
          <span>From</span>
          <select
            #side
            data-field="direction"
            [pelluValue]="now.direction ?? 'left'"
            (change)="from(side.value)"
          >
            @for (one of sides; track one) {
              <option [value]="one">{{ places[one] }}</option>
            }
          </select>
        </label>
      }
      @if (editing.neighbours().length > 1) {
        <button
          type="button"
          class="button quiet small"
          (click)="edits.transitionToTrack(editing.clip()!.id)"
        >
          Apply this transition to all clips on this track
        </button>
      }
    }
  `,
  styleUrl: '../../../../shared/studio/inspector/section.css',
})
export class TransitionSection {
  protected readonly editing = inject(ClipEditing);
  protected readonly edits = inject(VideoEdits);
  protected readonly kinds = TRANSITION_KINDS;
  protected readonly names = TRANSITION_NAMES;
  protected readonly sides = SIDES;
  protected readonly places = FROM;
  protected readonly inSeconds = toSeconds;
  protected readonly ticks = seconds;
  protected readonly transition = computed(() => {
    const clip = this.editing.clip();
    return clip && isVisual(clip) ? clip.transition : undefined;
  });

  protected choose(value: string): void {
    const kind = this.kinds.find((one) => one === value);
    if (kind) this.change({ kind });
    else this.editing.set({ transition: undefined });
  }

  protected from(value: string): void {
    this.change({ direction: this.sides.find((side) => side === value) });
  }

  protected change(patch: Partial<ClipTransition>): void {
    this.editing.set({ transition: this.#fitted({ ...USUAL, ...this.transition(), ...patch }) });
  }

  /** No longer than its clip. What moves says from where, so that it is drawn as the list shows it. */
  #fitted(transition: ClipTransition): ClipTransition {
    const moves = transition.kind === 'slide' || transition.kind === 'wipe';
    const duration = clamp(transition.duration, 1, this.editing.clip()!.duration);
    return { ...(moves && { direction: 'left' }), ...transition, duration };
  }
}
