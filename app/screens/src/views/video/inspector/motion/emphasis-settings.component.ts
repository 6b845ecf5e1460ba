/*
 * Shows and changes how an emphasis plays, without keeping a copy of it. A change is merged into
 * the input, tidied and emitted as a whole emphasis, and the display follows once the parent
 * passes the new one in. The plan and the sentences derived from it are recomputed from the
 * inputs.
 */
import { Component, computed, input, output } from '@angular/core';
import {
  clamp,
  emphasisDefaults,
  emphasisPlan,
  EMPHASIS_STRENGTHS,
  secs,
  seconds,
  toSeconds,
  type ClipEmphasis,
  type VisualClip,
} from '@vantelle/design-format/video/index';
import { ModelValue } from '../../../../controls/fields/model-value.ts';
import { NumberLine } from '../../../../shared/studio/inspector/number-line.component.ts';
import { ResetButton } from '../../../../shared/studio/inspector/reset-button.component.ts';
import { reachOf, whenItPlays } from './emphasis-words.ts';

const REPEATS = [
  { value: 'fill', name: 'All the time' },
  { value: 'once', name: 'Once' },
  { value: 'times', name: 'A number of times' },
] as const;

/** An emphasis as it may be stored: nothing that its kind doesn't read. */
function tidy({ delay = 0, times = 1, direction, ...emphasis }: ClipEmphasis): ClipEmphasis {
  // A negative delay becomes 0, and 0 is then left out.
  const wait = Math.max(0, Math.round(delay));
  // `delay`, `times` and `direction` were taken out above and return only where they apply, as
  // spreading false adds no key. With `repeat` 'once' and `times` 3, the 3 is dropped; a spin
  // without a direction gets 'cw'.
  return {
    ...emphasis,
    intensity: Math.round(clamp(emphasis.intensity, 0, 100)),
    cycle: Math.max(1, Math.round(emphasis.cycle)),
    ...(wait > 0 && { delay: wait }),
    ...(emphasis.repeat === 'times' && { times: Math.max(1, Math.round(times)) }),
    ...(emphasis.preset === 'spin' && { direction: direction ?? 'cw' }),
  };
}

/** How the chosen emphasis plays. */
@Component({
  selector: 'pellu-emphasis-settings',
  imports: [ModelValue, NumberLine, ResetButton],
  templateUrl: './emphasis-settings.component.html',
  styleUrl: '../../../../shared/studio/inspector/section.css',
})
export class EmphasisSettings {
  readonly clip = input.required<VisualClip>();
  readonly emphasis = input.required<ClipEmphasis>();
  readonly changed = output<ClipEmphasis>();

  protected readonly strengths = EMPHASIS_STRENGTHS;
  protected readonly repeats = REPEATS;
  protected readonly inSeconds = toSeconds;
  protected readonly ticks = seconds;
  protected readonly secs = secs;
  /**
   * Relies on `emphasisPlan` giving a plan for the emphasis passed in.
   */
  protected readonly plan = computed(() => emphasisPlan(this.clip(), this.emphasis())!);
  /**
   * Stays empty while the plan isn't ok, as there is no playing time to describe.
   */
  protected readonly words = computed(() => (this.plan().ok ? whenItPlays(this.plan()) : ''));

  protected readonly reach = computed(() => reachOf(this.emphasis()));

  protected adjust(patch: Partial<ClipEmphasis>): void {
    this.changed.emit(tidy({ ...this.emphasis(), ...patch }));
  }

  protected reset(): void {
    // Keeps the chosen preset and replaces the rest with its defaults, without passing through
    // `tidy`.
    this.changed.emit(emphasisDefaults(this.emphasis().preset));
  }
}
