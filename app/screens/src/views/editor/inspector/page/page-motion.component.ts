import { Component, computed, inject } from '@angular/core';
import { PAGE_EFFECTS } from '@vantelle/canvas-engine/player/page-effects';
import { DEFAULT_PAGE_SECONDS, MAX_PAGE_SECONDS, videoTiming } from '@vantelle/design-format';
import { OpenPage } from '../../page/open-page.ts';
import { NewElements } from '../../page/new-elements.ts';
import { DesignStore } from '../../../../services/open-work/design-store.ts';
import { Dialogs } from '../../../../controls/floating/dialogs/dialogs.ts';
import { VIDEO_PREVIEW } from '../../../export/index.ts';
import { ModelValue } from '../../../../controls/fields/model-value.ts';
import { Section } from '../../../../controls/panels/section.component.ts';
import { Slider } from '../../../../controls/fields/slider.component.ts';

/** How far the slider reaches at least; longer pages are typed. */
const REACH = 20;

/** How the elements of a page come in, and how long the page lasts; only designs that are played have it. */
@Component({
  selector: 'pellu-page-motion',
  imports: [ModelValue, Section, Slider],
  template: `
    @if (isVideo()) {
      <pellu-section key="page-motion" [title]="'Page ' + number() + ' · motion'" [summary]="summary()">
        <label class="field row">
          <span>Effect</span>
          <select #effect [pelluValue]="current()" (change)="change({ effect: effect.value })">
            <option value="">None — a still page</option>
            @for (one of effects(); track one.id) {
              <option [value]="one.id">{{ one.name }}</option>
            }
          </select>
        </label>
        <pellu-slider
          label="Length"
          unit="s"
          [min]="1"
          [max]="reach()"
          [limit]="longest"
          [value]="seconds()"
          (commit)="change({ time: $event })"
        />
        @if (video().pages.length > 1) {
          <p class="hint">The video is {{ video().seconds }} s: {{ video().pages.join(' + ') }}.</p>
        }
        @if (video().seconds > longest) {
          <p class="note warning" role="status">
            A video can be up to {{ longest / 60 }} minutes long to export. Shorten a page to export this one.
          </p>
        }
        <button type="button" class="button" (click)="dialogs.open(preview)">▶ Preview the video</button>
      </pellu-section>
    }
  `,
  host: { '[hidden]': '!isVideo()' },
  styleUrl: './page-section.css',
  styles: `
    :host([hidden]) {
      display: none;
    }
    select {
      width: 150px;
    }
    .hint {
      color: var(--muted);
      font-size: var(--type-small);
    }
  `,
})
export class PageMotion {
  readonly #store = inject(DesignStore);
  readonly #page = inject(OpenPage);
  readonly #newElements = inject(NewElements);
  protected readonly dialogs = inject(Dialogs);
  protected readonly preview = VIDEO_PREVIEW;
  protected readonly longest = MAX_PAGE_SECONDS;
  protected readonly isVideo = computed(() => this.#store.isVideo());
  protected readonly number = computed(() => this.#store.pageIndex() + 1);
  protected readonly current = computed(() => this.#store.page()?.effect ?? '');
  protected readonly seconds = computed(() => this.#store.page()?.time ?? DEFAULT_PAGE_SECONDS);
  /** All of the longest clip on the page can be shown without typing. */
  protected readonly reach = computed(() => {
    this.#page.historyStep();
    const clip = Math.min(MAX_PAGE_SECONDS, Math.ceil(this.#newElements.pageClipSeconds()));
    return Math.max(REACH, this.seconds(), clip);
  });
  protected readonly video = computed(() => videoTiming(this.#store.document() ?? {}));
  /** With the effect of a later version, which stays until another is chosen. */
  protected readonly effects = computed(() => {
    const id = this.current();
    const isKnown = !id || PAGE_EFFECTS.some((effect) => effect.id === id);
    const name = id === 'own' ? 'Only what has an animation' : id;
    return isKnown ? PAGE_EFFECTS : [...PAGE_EFFECTS, { id, name }];
  });

  protected readonly summary = computed(() => {
    const effect = this.effects().find(({ id }) => id && id === this.current());
    return `${effect?.name ?? 'Still'} · ${this.seconds()} s`;
  });

  protected change(motion: { effect?: string; time?: number }): void {
    this.#page.changeDesign((store) => store.setPageMotion(motion));
  }
}
