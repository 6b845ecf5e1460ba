import {
  afterNextRender,
  Component,
  computed,
  effect,
  ElementRef,
  inject,
  input,
  output,
  signal,
  untracked,
} from '@angular/core';
import { canvasSizeFor, presetById, PRESETS } from '@vantelle/design-format';
import { ipcMessage } from '@vantelle/host-bridge';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';
import { preference } from '../../services/preferences/preferences.ts';
import { FocusHere } from '../../controls/keys-and-pointer/focus-here.ts';
import { Icon } from '../../controls/icons/icon.component.ts';
import { NumberField } from '../../controls/fields/number-field.ts';
import { NumKeys } from '../../controls/fields/num-keys.ts';
import { Sheet } from '../../controls/floating/sheet.component.ts';
import {
  bleedsIn,
  inUnit,
  isPrintable,
  isWrong,
  presetGroups,
  PRINT_UNIT,
  presetOf,
  printPresetOf,
  sizeOf,
  sizeProblem,
  UNIT_STEPS,
  withVideo,
  type NewSize,
} from './new-design-size.ts';

const RESOLUTIONS: readonly { dpi: number; label: string }[] = [
  { dpi: 300, label: '300 DPI — print' },
  { dpi: 150, label: '150 DPI — draft' },
  { dpi: 72, label: '72 DPI — screen' },
];

/** The dialog that makes a new, empty design. */
@Component({
  selector: 'pellu-new-design',
  imports: [FocusHere, Icon, NumberField, NumKeys, Sheet],
  templateUrl: './new-design.component.html',
  styleUrl: './new-design.component.css',
})
export class NewDesign {
  /** The preset that the dialog starts on. */
  readonly startPreset = input<string | null>(null);
  /** The size that it starts on, and the bleed, in inches. */
  readonly startSize = input<{ width: number; height: number; bleed?: number } | null>(null);
  /** The new design is being opened, and no other is made meanwhile. */
  readonly opening = input(false);
  /** The new design's id. */
  readonly created = output<string>();
  readonly closed = output();

  protected readonly name = signal('Untitled design');
  /** The chosen preset's place in `PRESETS`; -1 for a size of its own. */
  protected readonly presetIndex = signal(-1);
  #isTyped = false;
  protected readonly size = signal<NewSize>({ width: 5, height: 7, unit: 'in', video: false });
  protected readonly dpi = signal(300);
  protected readonly bleedOn = signal(false);
  protected readonly bleedIn = signal(0.125);
  protected readonly creating = signal(false);
  protected readonly busy = computed(() => this.creating() || this.opening());
  protected readonly error = signal<string | null>(null);
  readonly #lastUnit = preference(PRINT_UNIT);
  readonly #printUnit = signal(this.#lastUnit());
  protected readonly groups = computed(() => presetGroups(this.#printUnit()));
  protected readonly resolutions = RESOLUTIONS;
  protected readonly isWrong = isWrong;
  /** A link may ask for a bleed that is none of the usual ones. */
  protected readonly bleeds = computed(() => {
    const usual = bleedsIn(this.size().unit);
    return usual.some(({ inches }) => inches === this.bleedIn())
      ? usual
      : [...usual, { inches: this.bleedIn(), label: `${this.bleedIn()} in` }];
  });
  protected readonly canvas = computed(() => {
    const { width, height, unit, video } = this.size();
    return canvasSizeFor(width, height, unit, this.dpi(), video);
  });
  /** Why no design can have this size; empty when one can. */
  protected readonly problem = computed(() => sizeProblem(this.size(), this.canvas()));
  protected readonly isPrint = computed(() => this.size().unit !== 'px');
  protected readonly hasBleed = computed(() => this.isPrint() && !this.size().video);
  protected readonly step = computed(() => UNIT_STEPS[this.size().unit]);
  readonly #host = inject(PLATFORM_BRIDGE);

  constructor() {
    this.choosePreset(0);
    effect(() => {
      const preset = presetById(this.startPreset() ?? '');
      if (preset) untracked(() => this.choosePreset(PRESETS.indexOf(preset)));
    });
    effect(() => {
      const start = this.startSize();
      if (start) untracked(() => this.#startAt(start));
    });
    // The preset of a link may stand far down the list.
    const { nativeElement } = inject<ElementRef<Element>>(ElementRef);
    afterNextRender(() => nativeElement.querySelector('.sizes .on')?.scrollIntoView({ block: 'nearest' }));
  }

  /** An index of `PRESETS`; -1 keeps the size as one of the design's own. */
  protected choosePreset(index: number): void {
    this.presetIndex.set(index);
    const preset = PRESETS[index];
    if (!preset) return;
    this.#isTyped = false;
    this.#setSize(sizeOf(preset, this.#printUnit()));
    if (preset.dpi) this.dpi.set(preset.dpi);
  }

  /** Who clicks on a size of their own types it next; with the arrow keys people are still on their way through the list. */
  protected typeSize({ detail }: MouseEvent, width: HTMLInputElement): void {
    if (detail > 0) requestAnimationFrame(() => width.focus());
  }

  protected resize(change: Partial<NewSize>): void {
    this.#isTyped = true;
    this.#resize(change);
  }

  #resize(change: Partial<NewSize>): void {
    this.#setSize({ ...this.size(), ...change });
    this.presetIndex.set(presetOf(this.size()));
  }

  /** Typed numbers count in the unit that is chosen for them; a ready size stays as large as it is. */
  protected setUnit(chosen: string): void {
    const unit = chosen as NewSize['unit'];
    if (unit !== 'px') this.#printUnit.set(unit);
    this.#resize(this.#isTyped ? { unit } : inUnit(this.size(), unit, this.dpi()));
  }

  protected setVideo(on: boolean): void {
    this.#resize(withVideo(this.size(), on));
  }

  protected turn(): void {
    const { width, height } = this.size();
    this.#resize({ width: height, height: width });
  }

  protected async create(): Promise<void> {
    if (!this.#host.createDesign || this.problem() || this.busy()) return;
    this.creating.set(true);
    this.error.set(null);
    try {
      const { id } = await this.#host.createDesign(this.#options());
      if (this.isPrint()) this.#lastUnit.set(this.#printUnit());
      this.created.emit(id);
    } catch (failure) {
      this.error.set(ipcMessage(failure));
    } finally {
      this.creating.set(false);
    }
  }

  /** The chosen bleed stays the same choice when the unit is another one. */
  #setSize(size: NewSize): void {
    const choice = bleedsIn(this.size().unit).findIndex(({ inches }) => inches === this.bleedIn());
    this.size.set(size);
    if (choice >= 0) this.bleedIn.set(bleedsIn(size.unit)[choice]!.inches);
  }

  #startAt({ width, height, bleed = 0 }: { width: number; height: number; bleed?: number }): void {
    if (!isPrintable(width, height)) return;
    const index = printPresetOf(width, height);
    this.choosePreset(index);
    const size: NewSize = { width, height, unit: 'in', video: this.size().video };
    if (index < 0) this.#setSize(inUnit(size, this.#printUnit(), this.dpi()));
    if (bleed <= 0) return;
    this.bleedOn.set(true);
    this.bleedIn.set(bleed);
  }

  #options() {
    const { width, height, unit, video } = this.size();
    return {
      name: this.name().trim() || 'Untitled design',
      ...this.canvas(),
      unit: 'px',
      dpi: this.dpi(),
      ...(video && { video }),
      ...(unit !== 'px' && { print: { width, height, unit } }),
      ...(unit === 'px' && !video && { screen: { width: Math.round(width), height: Math.round(height) } }),
      ...(this.hasBleed() && this.bleedOn() && { bleed: this.bleedIn() }),
    };
  }
}
