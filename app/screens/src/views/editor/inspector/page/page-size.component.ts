import { Component, computed, effect, inject, linkedSignal, signal } from '@angular/core';
import type { PrintUnit } from '@vantelle/design-format';
import { OpenPage } from '../../page/open-page.ts';
import { newSize, sizeIn } from '../../page/sheet/design-size.ts';
import { DesignStore } from '../../../../services/open-work/design-store.ts';
import { Icon } from '../../../../controls/icons/icon.component.ts';
import { ModelValue } from '../../../../controls/fields/model-value.ts';
import { NumKeys } from '../../../../controls/fields/num-keys.ts';
import { typedNumber } from '../../../../controls/words-and-numbers/rounding.ts';
import { ScrubLabel } from '../../../../controls/fields/scrub-label.ts';
import { KeepRatio } from '../shared/keep-ratio.ts';
import { withSides, type SizeDraft } from './size-draft.ts';

const UNITS = ['px', 'in', 'cm', 'mm'] as const;
/** How far a side goes with each pixel that its letter is dragged. */
const STEPS = { px: 1, in: 0.05, cm: 0.1, mm: 1 };

/** The size of the design's pages. */
@Component({
  selector: 'pellu-page-size',
  imports: [Icon, ModelValue, NumKeys, ScrubLabel],
  template: `
    <div class="head">
      <h4>Size</h4>
      <div class="segmented">
        @for (one of units; track one) {
          <button
            type="button"
            [attr.data-unit]="one"
            [class.on]="one === unit()"
            [attr.aria-pressed]="one === unit()"
            (click)="unit.set(one)"
          >
            {{ one }}
          </button>
        }
      </div>
    </div>
    @if (shown(); as size) {
      <div class="sides" (input)="typing.set(true)" (focusout)="typing.set(false)">
        <label class="field-frame">
          <span
            [pelluScrub]="size.width"
            [scrubStep]="steps[unit()]"
            [scrubMin]="steps[unit()]"
            (scrubbed)="take('width', $event.value)"
            >W</span
          >
          <input
            [pelluNumKeys]="steps[unit()]"
            inputmode="decimal"
            [attr.data-unit]="unit()"
            [pelluValue]="size.width"
            (change)="type('width', $event)"
            (keydown.enter)="resize()"
          />
        </label>
        <label class="field-frame">
          <span
            [pelluScrub]="size.height"
            [scrubStep]="steps[unit()]"
            [scrubMin]="steps[unit()]"
            (scrubbed)="take('height', $event.value)"
            >H</span
          >
          <input
            [pelluNumKeys]="steps[unit()]"
            inputmode="decimal"
            [attr.data-unit]="unit()"
            [pelluValue]="size.height"
            (change)="type('height', $event)"
            (keydown.enter)="resize()"
          />
        </label>
        <button
          type="button"
          class="icon-button"
          title="Keep the proportions"
          [class.on]="keepRatio()"
          [attr.aria-pressed]="keepRatio()"
          (click)="keepRatio.set(!keepRatio())"
        >
          <pellu-icon name="link" [size]="14" />
        </button>
      </div>
    }
    @if (draft() || typing()) {
      <div class="answers">
        <button type="button" class="button quiet" (click)="draft.set(null)">Cancel</button>
        <button type="button" class="button primary" [disabled]="!valid() && !typing()" (click)="resize()">
          Resize
        </button>
      </div>
    }
  `,
  styleUrl: './page-section.css',
  styles: `
    :host {
      padding-top: 0;
      border-top: 0;
    }
    /* Between the sides to the eye, after them for Tab. */
    .sides > :nth-child(2) {
      order: 1;
    }
  `,
})
export class PageSize {
  readonly #store = inject(DesignStore);
  readonly #page = inject(OpenPage);
  protected readonly units = UNITS;
  protected readonly steps = STEPS;
  protected readonly unit = linkedSignal<PrintUnit | 'px'>(
    computed(() => this.#store.document()?.print?.unit ?? 'px'),
  );
  protected readonly keepRatio = inject(KeepRatio).page;
  /** A side is being typed: it counts once its field is left, for which the buttons are there already. */
  protected readonly typing = signal(false);
  /** What was typed and not taken yet; another unit drops it. */
  protected readonly draft = linkedSignal<unknown, SizeDraft | null>({
    source: () => [this.unit(), this.#store.pageToken()],
    computation: () => null,
  });
  protected readonly shown = computed(() => {
    const design = this.#store.document();
    if (!design) return null;
    const ratio = this.keepRatio() ? design.height / design.width : null;
    return withSides(sizeIn(design, this.unit()), this.draft() ?? {}, ratio, this.unit());
  });
  protected readonly valid = computed(() => {
    const design = this.#store.document();
    const size = this.draft() && this.shown();
    return design && size ? newSize(design, size.width, size.height, this.unit()) : null;
  });

  constructor() {
    effect((onCleanup) => {
      if (!this.draft()) return;
      this.#page.dropDraft.set(() => this.draft.set(null));
      onCleanup(() => this.#page.dropDraft.set(null));
    });
  }

  protected type(side: keyof SizeDraft, event: Event): void {
    const typed = typedNumber((event.target as HTMLInputElement).value);
    if (typed !== null) this.take(side, typed);
  }

  protected take(side: keyof SizeDraft, typed: number): void {
    if (typed !== this.shown()?.[side]) this.draft.update((draft) => ({ ...draft, [side]: typed }));
  }

  /** Everything on the pages grows or shrinks with them. */
  protected resize(): void {
    const size = this.valid();
    if (size) this.#page.changeDesign((store) => store.resize(size, true));
  }
}
