/*
 * Turns one entrance or exit into controls and hands every edit back as a whole new motion. The
 * preset decides the reveal kind, the kind decides the fields, and controlsOf makes lists and
 * numbers of them. Chosen and typed values pass through adjust, which fits duration and delay into
 * the clip before it emits. The motion given as input is not changed here, so an edit shows only
 * once the parent passes the new one back in.
 */
import { Component, computed, input, output } from '@angular/core';
import {
  clamp,
  EASINGS,
  REVEAL_DEFAULTS,
  REVEAL_FIELDS,
  revealKindOf,
  seconds,
  toSeconds,
  type ClipMotion,
  type MotionSide,
  type RevealField,
  type Ticks,
} from '@vantelle/design-format/video/index';
import { ModelValue } from '../../../../controls/fields/model-value.ts';
import { ColourLine } from '../../../../shared/studio/inspector/colour-line.component.ts';
import { NumberLine } from '../../../../shared/studio/inspector/number-line.component.ts';
import { controlsOf, type ListControl, type NumberControl } from './reveal-controls.table.ts';
import { revealTip } from './reveal-tips.ts';

/** How the chosen way to come in or go out plays. */
@Component({
  selector: 'pellu-motion-settings',
  imports: [ColourLine, ModelValue, NumberLine],
  templateUrl: './motion-settings.component.html',
  styleUrl: '../../../../shared/studio/inspector/section.css',
})
export class MotionSettings {
  readonly motion = input.required<ClipMotion>();
  readonly side = input.required<MotionSide>();
  readonly clipDuration = input.required<Ticks>();
  readonly changed = output<ClipMotion>();

  protected readonly easings = EASINGS;
  protected readonly inSeconds = toSeconds;
  protected readonly ticks = seconds;
  /**
   * Slide and wipe have no kind and so no reveal fields; controlsOf gives them their direction
   * itself.
   */
  readonly #kind = computed(() => revealKindOf(this.motion().preset));
  readonly #fields = computed((): readonly RevealField[] => {
    const kind = this.#kind();
    return kind ? REVEAL_FIELDS[kind] : [];
  });
  protected readonly controls = computed(() => controlsOf(this.motion(), this.side(), this.#fields()));
  protected readonly colour = computed(() =>
    this.#fields().includes('color') ? String(this.valueOf('color')) : null,
  );
  protected readonly colourTip = computed(() => `Colour — ${revealTip(this.#kind(), this.side(), 'color')}`);
  protected readonly canReverse = computed(() => this.#kind() === 'shatter' && this.side() === 'out');

  /**
   * A setting the motion doesn't hold is shown with the default of its kind. Without a kind,
   * direction is the only control on offer, hence 'left'.
   */
  protected valueOf(field: RevealField): string | number | boolean {
    const kind = this.#kind();
    return this.motion()[field] ?? (kind ? REVEAL_DEFAULTS[kind][field] : 'left');
  }

  protected readonly isList = (control: ListControl | NumberControl): control is ListControl =>
    'options' in control;

  /**
   * Keeps one decimal: a stored 0.125 with 100 parts is shown as 12.5.
   */
  protected shownNumber({ field, parts }: NumberControl): number {
    return Math.round(Number(this.valueOf(field)) * parts * 10) / 10;
  }

  protected choose({ field, options }: ListControl, shown: string): void {
    // The shown value is text, so options are compared as text and the option's own value is
    // stored: 'false' goes back as a boolean, '24' as a number.
    const chosen = options.find(({ value }) => String(value) === shown);
    if (chosen) this.adjust({ [field]: chosen.value });
  }

  protected type({ field, parts, min, max }: NumberControl, typed: number): void {
    // An angle wraps where other numbers stop at their limits: -30 becomes 330 and 370 becomes 10.
    // The limits count in shown units, so clamping comes before the division by parts.
    const number = field === 'angle' ? ((typed % 360) + 360) % 360 : clamp(typed, min, max);
    this.adjust({ [field]: field === 'count' ? Math.round(number) : number / parts });
  }

  /** A motion is never longer than its clip, its delay included. */
  protected adjust(patch: Partial<ClipMotion>): void {
    // Duration goes before delay: in a clip of 600 ticks, a duration of 500 with a delay of 200
    // keeps the 500 and cuts the delay to 100.
    const next = { ...this.motion(), ...patch };
    const duration = clamp(next.duration, 1, this.clipDuration());
    this.changed.emit({ ...next, duration, delay: clamp(next.delay, 0, this.clipDuration() - duration) });
  }
}
