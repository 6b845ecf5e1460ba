import { Component, computed, inject } from '@angular/core';
import { EASINGS } from '@vantelle/canvas-engine/player/catalogue';
import type { Timing } from '@vantelle/canvas-engine/player/reading';
import { DEFAULT_PAGE_SECONDS } from '@vantelle/design-format';
import { OpenPage } from '../../page/open-page.ts';
import { ElementMotion } from '../../page/effects/motion.ts';
import { DesignStore } from '../../../../services/open-work/design-store.ts';
import { ModelValue } from '../../../../controls/fields/model-value.ts';
import { Slider } from '../../../../controls/fields/slider.component.ts';
import type { Ending } from '../../../../services/open-work/ending.ts';

/** When the chosen element moves, where it has a timing of its own; else when its page lets it. */
@Component({
  selector: 'pellu-motion-timing',
  imports: [ModelValue, Slider],
  template: `
    <label class="line switch">
      Custom timing
      <input
        #own
        type="checkbox"
        role="switch"
        [pelluValue]="timing() !== null"
        (change)="elementMotion.setTiming(own.checked ? usual() : null)"
      />
    </label>
    @if (timing(); as timing) {
      <pellu-slider
        label="Starts at"
        unit="s"
        [max]="seconds()"
        [step]="0.1"
        [decimals]="1"
        [value]="timing.startTime"
        (preview)="change({ startTime: $event }, { live: true })"
        (commit)="change({ startTime: $event })"
      />
      <pellu-slider
        label="Lasts"
        unit="s"
        [min]="0.1"
        [max]="seconds()"
        [step]="0.1"
        [decimals]="1"
        [value]="timing.duration"
        (preview)="change({ duration: $event }, { live: true })"
        (commit)="change({ duration: $event })"
      />
      <label class="field row">
        <span>Easing</span>
        <select #easing [pelluValue]="timing.easing" (change)="change({ easing: easing.value })">
          @for (ease of easings(); track ease.id) {
            <option [value]="ease.id">{{ ease.name }}</option>
          }
        </select>
      </label>
      @if (page.selection()?.textStyle) {
        <label class="line">
          Letter by letter
          <input
            #letters
            type="checkbox"
            [pelluValue]="timing.splitText"
            (change)="change({ splitText: letters.checked })"
          />
        </label>
      }
      @if (timing.startTime + timing.duration > seconds() + 0.001) {
        <p class="hint">Ends after the page does ({{ seconds() }} s), so it is cut short.</p>
      }
    } @else if (automatic(); as timing) {
      <p class="hint">
        Starts at {{ timing.startTime.toFixed(1) }} s and lasts {{ timing.duration.toFixed(1) }} s,
        {{ isOwnPage() ? 'after the elements animated before it.' : 'as the page effect staggers it.' }}
      </p>
    }
  `,
  styleUrl: '../shared/panel.css',
  styles: `
    :host {
      gap: var(--space-2);
      padding: 0;
    }
    .switch {
      color: var(--ink);
      font-weight: 500;
    }
  `,
})
export class MotionTiming {
  readonly #store = inject(DesignStore);
  protected readonly page = inject(OpenPage);
  protected readonly elementMotion = inject(ElementMotion);
  protected readonly seconds = computed(() => this.#store.page()?.time ?? DEFAULT_PAGE_SECONDS);
  protected readonly isOwnPage = computed(() => ['own', '', undefined].includes(this.#store.page()?.effect));
  protected readonly timing = computed(() => this.page.selection()?.motion?.timing ?? null);
  protected readonly automatic = computed(
    () => this.page.selection() && this.elementMotion.automaticTiming(),
  );
  /** With an ease of a later version, which stays until another is chosen. */
  protected readonly easings = computed(() => {
    const easing = this.timing()?.easing;
    const isKnown = !easing || EASINGS.some(({ id }) => id === easing);
    return isKnown ? EASINGS : [...EASINGS, { id: easing, name: easing }];
  });

  /** Nothing changes until the person edits it. */
  protected usual(): Timing {
    const duration = Math.min(1, this.seconds());
    return this.automatic() ?? { startTime: 0, duration, easing: 'power1.out', splitText: false };
  }

  protected change(change: Partial<Timing>, how?: Ending): void {
    this.elementMotion.setTiming({ ...this.timing()!, ...change }, how);
  }
}
