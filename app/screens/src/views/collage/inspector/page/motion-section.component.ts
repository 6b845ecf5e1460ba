import { Component, computed, inject } from '@angular/core';
import {
  PAGE_SECONDS,
  PAGE_TRANSITIONS,
  setPageMotion,
  type PageMotion,
} from '@vantelle/design-format/collage/index';
import { ModelValue } from '../../../../controls/fields/model-value.ts';
import { Slider } from '../../../../controls/fields/slider.component.ts';
import { TRANSITION_NAMES } from '../../pages/page-transitions.table.ts';
import { CollageStudio } from '../../state/collage-studio.ts';
import { CollagePageEdits } from '../../state/page-edits.ts';
import { ENTRANCES } from '../entrances.ts';
import { motionOfPage } from '../summaries.ts';

/** A wipe and a slide come from a side of their own unless one is chosen. */
const SIDES = [
  { id: '', name: 'Automatic' },
  { id: 'left', name: 'Left' },
  { id: 'right', name: 'Right' },
  { id: 'up', name: 'Top' },
  { id: 'down', name: 'Bottom' },
];
const SIDED: readonly string[] = ['slide', 'wipe'];

/** How the page that shows plays in the collage's video. */
@Component({
  selector: 'pellu-collage-page-motion',
  imports: [ModelValue, Slider],
  template: `
    @if (motion(); as motion) {
      <pellu-slider
        label="Length"
        unit="s"
        data-field="seconds"
        [min]="limits.minimum"
        [max]="limits.maximum"
        [step]="0.1"
        [decimals]="1"
        [value]="motion.seconds"
        (preview)="tryLength($event)"
        (commit)="set({ seconds: $event })"
      />
      <label class="row">
        <span class="muted">Arrives</span>
        <select
          #arrival
          data-field="transition"
          [pelluValue]="motion.transition"
          (change)="set({ transition: $any(arrival.value) })"
        >
          @for (one of transitions; track one) {
            <option [value]="one">{{ names[one] }}</option>
          }
        </select>
      </label>
      <label class="row">
        <span class="muted">Photos appear</span>
        <select
          #enter
          data-field="enter"
          [pelluValue]="motion.enter"
          (change)="set({ enter: $any(enter.value) })"
        >
          @for (one of entrances; track one.preset) {
            <option [value]="one.preset">{{ one.name }}</option>
          }
        </select>
      </label>
      @if (hasSide()) {
        <label class="row">
          <span class="muted">From</span>
          <select
            #side
            data-field="direction"
            [pelluValue]="motion.direction ?? ''"
            (change)="set({ direction: $any(side.value) })"
          >
            @for (one of sides; track one.id) {
              <option [value]="one.id">{{ one.name }}</option>
            }
          </select>
        </label>
      }
      @if (motion.enter !== 'none') {
        <label>
          <input
            type="checkbox"
            data-field="oneByOne"
            [checked]="motion.oneByOne"
            (change)="set({ oneByOne: !motion.oneByOne })"
          />
          One after another
        </label>
      }
      @if (studio.pages().length > 1) {
        <button type="button" class="button" data-motion-for-all (click)="edits.motionForAll(motion)">
          Use this for every page
        </button>
      }
    }
  `,
  styleUrl: '../../../../shared/studio/inspector/section.css',
})
export class MotionSection {
  protected readonly studio = inject(CollageStudio);
  protected readonly edits = inject(CollagePageEdits);
  protected readonly limits = PAGE_SECONDS;
  protected readonly transitions = PAGE_TRANSITIONS;
  protected readonly names = TRANSITION_NAMES;
  protected readonly entrances = ENTRANCES;
  protected readonly sides = SIDES;
  protected readonly motion = computed(() => {
    const project = this.studio.project();
    return project && motionOfPage(project);
  });
  protected readonly hasSide = computed(() => {
    const { transition = '', enter = '' } = this.motion() ?? {};
    return SIDED.includes(transition) || SIDED.includes(enter);
  });

  #isTrying = false;

  /** What isn't a side clears the stored one. */
  protected set(change: Partial<PageMotion>): void {
    this.studio.work.settle();
    this.#isTrying = false;
    this.edits.setPageMotion(this.studio.pageId()!, change);
  }

  protected tryLength(seconds: number): void {
    const page = this.studio.pageId()!;
    if (!this.#isTrying) this.studio.work.finish();
    this.#isTrying = true;
    this.studio.work.preview((project) => setPageMotion(project, page, { seconds }));
  }
}
