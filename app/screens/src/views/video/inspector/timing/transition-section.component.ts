import { Component, computed, inject } from '@angular/core';
import {
  isVisual,
  seconds,
  SIDES,
  toSeconds,
  TRANSITION_KINDS,
  type ClipTransition,
  type Side,
  type TransitionKind,
} from '@vantelle/design-format/video/index';
import { ModelValue } from '../../../../controls/model-value.ts';
import { clamp } from '../../../../controls/rounding.ts';
import { NumberLine } from '../../../../shared/studio/inspector/number-line.component.ts';
import { ClipEditing } from '../clip-editing.ts';
import { TRANSITION_NAMES } from '../clip-names.ts';

const FROM = { left: 'The left', right: 'The right', up: 'The top', down: 'The bottom' } as const;
/** How long a new transition takes. */
const USUAL = 60;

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
    }
  `,
  styleUrl: '../../../../shared/studio/inspector/section.css',
})
export class TransitionSection {
  protected readonly editing = inject(ClipEditing);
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
    if (!kind) this.editing.set({ transition: undefined });
    else this.change({ kind, ...this.#side(kind) });
  }

  protected from(value: string): void {
    this.change({ direction: this.sides.find((side) => side === value) });
  }

  protected change(patch: Partial<ClipTransition>): void {
    const clip = this.editing.clip();
    if (!clip) return;
    const next = { kind: 'fade', duration: USUAL, ...this.transition(), ...patch } as const;
    this.editing.set({ transition: { ...next, duration: clamp(next.duration, 1, clip.duration) } });
  }

  /** What moves says from where, so that it is drawn as the list shows it. */
  #side(kind: TransitionKind): { direction?: Side } {
    const moves = kind === 'slide' || kind === 'wipe';
    return moves ? { direction: this.transition()?.direction ?? 'left' } : {};
  }
}
