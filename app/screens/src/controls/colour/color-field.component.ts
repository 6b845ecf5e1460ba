import { Component, ElementRef, computed, inject, input, output, signal, viewChild } from '@angular/core';
import { PAGE_COLOURS } from './page-colours.ts';
import { closeWhenClickedAway } from '../floating/click-away.ts';
import { hex, typedColour } from './colour.ts';
import { Icon } from '../icons/icon.component.ts';
import { ModelValue } from '../fields/model-value.ts';
import { NumKeys } from '../fields/num-keys.ts';
import { hexToHsv, PickerBox, type PickedColour } from './picker-box.component.ts';
import { underOrOver, type Corner } from '../floating/placement.ts';
import { clamp, typedNumber } from '../words-and-numbers/rounding.ts';
import { Settled } from '../fields/settled.ts';
import { canSample, sampleHex } from './system-eyedropper.ts';

const BOX = { width: 232, height: 248 };
const HEIGHT_WITH_COLOURS = 300;

/**
 * One colour: a swatch that opens a picker, with a code, an eyedropper and an opacity beside it.
 * `preview` while the person is choosing: show it, record nothing. `commit` when they have chosen: one undo step.
 */
@Component({
  selector: 'pellu-color-field',
  imports: [Icon, ModelValue, NumKeys, PickerBox, Settled],
  templateUrl: './color-field.component.html',
  styleUrl: './color-field.component.css',
  host: { '[class.compact]': 'compact()', '[class.large]': 'large()' },
})
export class ColorField {
  readonly value = input<string | null>();
  /** What it colours, where no words stand beside it. */
  readonly label = input('');
  /** The swatch alone. */
  readonly compact = input(false);
  /** Shows the open design's colours under the field. */
  readonly showPalette = input(true);
  /** The opacity that goes with the colour, from 0 to 1; null leaves its entry out. */
  readonly alpha = input<number | null>(null);
  readonly large = input(false);
  /**
   * The swatch opens a picker. Turn it off where one stands open beside the field: the swatch then only shows. With "own"
   * it is `asked` for a box of the caller's own.
   */
  readonly opens = input<boolean | 'own'>(true);
  readonly preview = output<string>();
  readonly commit = output<string>();
  readonly alphaChange = output<number>();
  readonly asked = output<HTMLElement>();

  protected readonly open = signal(false);
  protected readonly at = signal<Corner>({ x: 0, y: 0 });
  protected readonly hsv = signal<PickedColour>({ h: 0, s: 0, v: 0 });
  protected readonly byPointer = signal(false);
  protected readonly canSample = canSample;
  protected readonly safe = computed(() => hex(this.value()) ?? '#000000');
  protected readonly colours = computed(() => this.page?.designColours() ?? []);
  protected readonly alphaShown = computed(() => Math.round((this.alpha() ?? 1) * 100));

  private readonly page = inject(PAGE_COLOURS, { optional: true });
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  protected readonly swatch = viewChild.required<ElementRef<HTMLElement>>('swatch');

  constructor() {
    closeWhenClickedAway(this.open, () => this.close());
  }

  /** A press opens the box with the eyedropper in hand; a key leaves the keyboard where it is. */
  protected toggle(event: MouseEvent): void {
    if (this.opens() === 'own') return this.asked.emit(this.swatch().nativeElement);
    if (this.open()) return this.close();
    const height = this.colours().length > 0 ? HEIGHT_WITH_COLOURS : BOX.height;
    this.at.set(underOrOver(this.swatch().nativeElement.getBoundingClientRect(), { ...BOX, height }, 'left'));
    this.hsv.update(({ h }) => ({ ...hexToHsv(this.safe(), h), hex: this.safe() }));
    this.byPointer.set(event.detail > 0);
    this.open.set(true);
  }

  protected close(): void {
    if (this.host.querySelector('pellu-picker-box')?.contains(document.activeElement)) {
      this.swatch().nativeElement.focus({ preventScroll: true });
    }
    this.open.set(false);
  }

  protected typed(event: Event): void {
    const color = typedColour((event.target as HTMLInputElement).value);
    if (color) this.commit.emit(color);
  }

  protected async sample(): Promise<void> {
    const color = await sampleHex();
    if (color) this.commit.emit(color);
  }

  protected alphaTyped(event: Event): void {
    const percent = typedNumber((event.target as HTMLInputElement).value);
    if (percent !== null) this.alphaChange.emit(clamp(percent, 0, 100) / 100);
  }
}
