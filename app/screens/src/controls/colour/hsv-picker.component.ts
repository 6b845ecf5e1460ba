import { Component, computed, effect, input, output, signal, untracked, type OnDestroy } from '@angular/core';
import { arrow, followPointer, pointIn } from '../keys-and-pointer/gestures.ts';
import { hsvToHex, toHsv, type Hsv } from './hsv.ts';
import { clamp } from '../words-and-numbers/rounding.ts';

/** A hex colour with three or six digits, in any case, with or without "#". Anything else counts as black. */
export const hexToHsv = (value: string): Hsv => {
  const digits = /^#?([\da-f]{6}|[\da-f]{3})$/i.exec(value.trim())?.[1] ?? '000000';
  return toHsv(`#${digits.length === 3 ? digits.replaceAll(/./g, '$&$&') : digits}`);
};

/** A square of saturation and brightness above a bar of hues, always open. */
@Component({
  selector: 'pellu-hsv-picker',
  template: `
    <div
      #square
      class="colour-square"
      role="slider"
      tabindex="0"
      data-hsv-square
      aria-label="Saturation and brightness"
      aria-valuemin="0"
      aria-valuemax="100"
      [attr.aria-valuenow]="percent()"
      [attr.aria-valuetext]="hex()"
      [style.--hue]="hueColour()"
      (pointerdown)="down($event, 'sv', square)"
      (keydown)="key($event, 'sv')"
    >
      <i class="knob" [style.left.%]="s() * 100" [style.top.%]="(1 - v()) * 100" [style.--dot]="hex()"></i>
    </div>
    <div
      #bar
      class="hue-bar"
      role="slider"
      tabindex="0"
      data-hsv-hue
      aria-label="Hue"
      aria-valuemin="0"
      aria-valuemax="360"
      [attr.aria-valuenow]="degrees()"
      (pointerdown)="down($event, 'hue', bar)"
      (keydown)="key($event, 'hue')"
    >
      <i class="knob" [style.left.%]="h() / 3.6" [style.--dot]="hueColour()"></i>
    </div>
  `,
  styles: `
    :host {
      display: grid;
      gap: 12px;
    }
    .colour-square {
      height: 150px;
    }
    .hue-bar .knob {
      width: 18px;
      height: 18px;
    }
  `,
})
export class HsvPicker implements OnDestroy {
  readonly value = input<string | null>(null);
  /** The colour while it is being dragged. */
  readonly preview = output<string>();
  readonly commit = output<string>();

  protected readonly h = signal(0);
  protected readonly s = signal(0);
  protected readonly v = signal(0);
  protected readonly hex = computed(() => hsvToHex({ h: this.h(), s: this.s(), v: this.v() }));
  protected readonly hueColour = computed(() => hsvToHex({ h: this.h(), s: 1, v: 1 }));
  protected readonly degrees = computed(() => Math.round(this.h()));
  protected readonly percent = computed(() => Math.round(this.s() * 100));
  private dragging = false;
  private letGo = (): void => {};

  constructor() {
    effect(() => {
      const value = this.value();
      untracked(() => this.follow(value));
    });
  }

  ngOnDestroy(): void {
    this.letGo();
  }

  protected down(event: PointerEvent, part: 'sv' | 'hue', element: HTMLElement): void {
    if (event.button !== 0) return;
    event.preventDefault();
    element.focus({ preventScroll: true });
    this.dragging = true;
    const move = (at: PointerEvent): void => {
      const { x, y } = pointIn(element, at);
      if (part === 'hue') this.h.set(x * 360);
      else this.shade(x, 1 - y);
      this.preview.emit(this.hex());
    };
    move(event);
    this.letGo = followPointer(event, move, (last) => {
      if (last) move(last);
      this.dragging = false;
      this.commit.emit(this.hex());
    });
  }

  protected key(event: KeyboardEvent, part: 'sv' | 'hue'): void {
    const to = arrow(event);
    if (!to) return;
    event.preventDefault();
    const step = event.shiftKey ? 0.1 : 0.02;
    if (part === 'hue') this.h.update((h) => clamp(h + (to.x + to.y) * step * 360, 0, 360));
    else this.shade(this.s() + to.x * step, this.v() + to.y * step);
    this.commit.emit(this.hex());
  }

  private shade(s: number, v: number): void {
    this.s.set(clamp(s, 0, 1));
    this.v.set(clamp(v, 0, 1));
  }

  /** A colour that comes back from the caller just as it went out changes nothing; a grey keeps the hue that was set. */
  private follow(value: string | null): void {
    if (this.dragging || !value || value.toLowerCase() === this.hex()) return;
    const { h, s, v } = hexToHsv(value);
    if (s > 0 && v > 0) this.h.set(h);
    this.shade(s, v);
  }
}
