import {
  Component,
  ElementRef,
  afterNextRender,
  computed,
  effect,
  inject,
  input,
  model,
  output,
  signal,
  untracked,
  type OnDestroy,
  type OnInit,
} from '@angular/core';
import { typedColour } from './colour.ts';
import { EscapeCloses } from '../floating/escape-stack.ts';
import { Eyedropper } from './eyedropper.component.ts';
import { arrow, followPointer, pointIn } from '../keys-and-pointer/gestures.ts';
import { hsvToHex, toHsv, type Hsv } from './hsv.ts';
import { Icon } from '../icons/icon.component.ts';
import { ModelValue } from '../fields/model-value.ts';
import type { Corner } from '../floating/placement.ts';
import { clamp } from '../words-and-numbers/rounding.ts';
import { Settled } from '../fields/settled.ts';

/** The picker's colour; `hex` is the exact text it was set from, until the square or the hue moves. */
export type PickedColour = Hsv & { hex?: string };

/** The hue as whole degrees; a grey has none and takes `keepHue`. */
export const hexToHsv = (color: string, keepHue = 0): Hsv => {
  const { h, s, v } = toHsv(color);
  return { h: s === 0 ? keepHue : Math.round(h), s, v };
};

/** The box that opens from a colour field, in the page's top layer, with the eyedropper beneath it. */
@Component({
  selector: 'pellu-picker-box',
  imports: [EscapeCloses, Eyedropper, Icon, ModelValue, Settled],
  host: { popover: 'manual' },
  templateUrl: './picker-box.component.html',
  styleUrl: './picker-box.component.css',
})
export class PickerBox implements OnInit, OnDestroy {
  /** The caller's colour, #rrggbb. */
  readonly value = input.required<string>();
  readonly hsv = model.required<PickedColour>();
  /** What the box opens from: the Tab key goes from there into the box. */
  readonly anchor = input.required<HTMLElement>();
  readonly at = input.required<Corner>();
  readonly colours = input<readonly string[]>([]);
  /** Opens with the eyedropper in hand. */
  readonly sampleAtOnce = input(false);
  readonly preview = output<string>();
  readonly commit = output<string>();
  readonly close = output();

  protected readonly current = computed(() => this.hsv().hex ?? hsvToHex(this.hsv()));
  protected readonly hueColour = computed(() => hsvToHex({ h: this.hsv().h, s: 1, v: 1 }));
  protected readonly percent = computed(() => Math.round(this.hsv().s * 100));
  /** The eyedropper is in hand: since the box opened, or because the person took it. */
  protected readonly sampling = signal<'unasked' | 'asked' | null>(null);
  private dragging = false;
  /** Something was previewed that no choice has settled yet. */
  private changed = false;
  private followed: string | null = null;
  private letGo = (): void => {};

  constructor() {
    const { nativeElement } = inject<ElementRef<HTMLElement>>(ElementRef);
    afterNextRender({ write: () => nativeElement.showPopover({ source: this.anchor() }) });
    effect(() => {
      const value = this.value();
      untracked(() => this.follow(value));
    });
  }

  ngOnInit(): void {
    if (this.sampleAtOnce()) this.sampling.set('unasked');
  }

  ngOnDestroy(): void {
    this.letGo();
    if (this.changed) this.settle();
  }

  protected startSampling(): void {
    this.sampling.set('asked');
  }

  protected stopSampling(): void {
    this.sampling.set(null);
  }

  protected escape(): void {
    if (this.sampling()) this.stopSampling();
    else this.close.emit();
  }

  protected svDown(event: PointerEvent, square: HTMLElement): void {
    if (event.button !== 0) return;
    event.preventDefault();
    square.focus({ preventScroll: true });
    this.dragging = true;
    const move = (at: PointerEvent): void => {
      const { x, y } = pointIn(square, at);
      this.move({ s: x, v: 1 - y });
    };
    move(event);
    this.letGo = followPointer(event, move, () => this.settle());
  }

  protected svKey(event: KeyboardEvent): void {
    const to = arrow(event);
    if (!to) return;
    event.preventDefault();
    const step = event.shiftKey ? 0.1 : 0.01;
    const { s, v } = this.hsv();
    this.move({ s: clamp(s + to.x * step, 0, 1), v: clamp(v + to.y * step, 0, 1) });
    this.settle();
  }

  /** The slider sends no change for a press that leaves it where it was, so the release ends the gesture. */
  protected hueDown(event: PointerEvent): void {
    this.dragging = true;
    this.letGo = followPointer(
      event,
      () => {},
      () => (this.dragging = false),
    );
  }

  protected hue(event: Event): void {
    this.move({ h: (event.target as HTMLInputElement).valueAsNumber });
  }

  /** With a colour chosen, the eyedropper is put away: the next press is for something else. */
  protected settle(): void {
    this.stopSampling();
    this.dragging = false;
    this.changed = false;
    this.commit.emit(this.current());
  }

  protected typedInPicker(event: Event): void {
    const color = typedColour((event.target as HTMLInputElement).value);
    if (color) this.choose(color);
  }

  protected choose(color: string): void {
    this.set(color);
    this.settle();
  }

  private move(part: Partial<Hsv>): void {
    const { h, s, v } = this.hsv();
    this.hsv.set({ h, s, v, ...part });
    this.changed = true;
    this.preview.emit(this.current());
  }

  private set(hex: string): void {
    this.hsv.update(({ h }) => ({ ...hexToHsv(hex, h), hex }));
  }

  /** Takes a colour that changed elsewhere, but not the echo of its own, which would round the picker's place. */
  private follow(value: string): void {
    if (!this.dragging && value !== this.followed && value !== this.current()) this.set(value);
    this.followed = value;
  }
}
