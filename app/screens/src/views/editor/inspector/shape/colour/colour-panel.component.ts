/*
 * Puts together the colour panel for shapes: fields for the separate colours on top, then tabs for
 * the fills that are possible here, then the controls of the tab in use. The solid tab reads from
 * ShapeColour and writes back to it, a preview as a live change and a commit as a final one. The
 * gradient and pattern tabs hand over to components of their own.
 */
import { Component, computed, inject, linkedSignal, untracked } from '@angular/core';
import { OpenPage } from '../../../page/open-page.ts';
import { PatternFills } from '../../../page/shapes/pattern-fills.ts';
import { ArrowKeys } from '../../../../../controls/keys-and-pointer/arrow-keys.ts';
import { ColourGrid } from '../../../../../controls/colour/colour-grid.component.ts';
import { HsvPicker } from '../../../../../controls/colour/hsv-picker.component.ts';
import { fillTab } from '../../shared/colour/fill-tab.ts';
import { ElementGradient } from '../../shared/element-gradient.component.ts';
import { clippedNote } from '../../text/text-words.ts';
import { DrawingInside } from './drawing-inside.component.ts';
import { GroupParts } from './group-parts.component.ts';
import { PartColours } from './part-colours.component.ts';
import { PatternFillPanel } from './pattern-fill.component.ts';
import { ShapeColour } from './shape-colour.ts';

type Fill = 'solid' | 'gradient' | 'pattern';

const FILLS: readonly { id: Fill; name: string }[] = [
  { id: 'solid', name: 'Solid' },
  { id: 'gradient', name: 'Gradient' },
  { id: 'pattern', name: 'Pattern' },
];

/** All colours for the chosen shapes: one colour, a gradient or a pattern, or each of a shape's own colours. */
@Component({
  selector: 'pellu-shape-colour-panel',
  imports: [
    ArrowKeys,
    ColourGrid,
    DrawingInside,
    ElementGradient,
    GroupParts,
    HsvPicker,
    PartColours,
    PatternFillPanel,
  ],
  template: `
    @if (isGroup()) {
      <pellu-group-parts />
    } @else if (hasParts()) {
      <pellu-part-colours />
    }
    <pellu-drawing-inside />
    @if (fills().length > 1) {
      <div class="segmented" role="tablist" aria-label="Fill" pelluArrowKeys>
        @for (one of fills(); track one.id) {
          <button
            type="button"
            role="tab"
            [attr.aria-selected]="one.id === fill.tab()"
            [attr.data-fill]="one.id"
            (click)="fill.pick(one.id)"
          >
            {{ one.name }}
          </button>
        }
      </div>
    }
    @switch (fill.tab()) {
      @case ('gradient') {
        <pellu-element-gradient />
      }
      @case ('pattern') {
        <pellu-pattern-fill />
      }
      @default {
        <pellu-hsv-picker
          [value]="colour.value()"
          (preview)="colour.set($event, { live: true })"
          (commit)="colour.set($event)"
        />
        <pellu-colour-grid
          kind="shape"
          [field]="true"
          [opens]="false"
          [value]="colour.value()"
          [recent]="colour.recent()"
          [design]="colour.design()"
          [note]="colour.note()"
          (preview)="colour.set($event, { live: true })"
          (commit)="colour.set($event)"
        />
      }
    }
    @if (note(); as words) {
      <p class="hint">{{ words }}</p>
    }
  `,
  styleUrl: '../../shared/panel.css',
})
export class ShapeColourPanel {
  readonly #page = inject(OpenPage);
  readonly #patternFills = inject(PatternFills);
  protected readonly colour = inject(ShapeColour);
  /** While a colour is being dragged over another one, the shape keeps showing as many as before. */
  protected readonly hasParts = linkedSignal({
    source: this.colour.step,
    // Runs again when step changes. If all were tracked here, dragging one of two colours onto the
    // other could bring the count down to 1 and take the fields away in the middle of the drag.
    computation: () => untracked(this.colour.all).length > 1,
  });
  /**
   * The template asks this before hasParts, so a group gets its own list and not the plain row of
   * colours as well. An empty list of parts still counts as a group.
   */
  protected readonly isGroup = computed(() => !!this.#page.selection()?.parts);
  /**
   * The count is checked first: with several elements chosen, or none, the active object is not
   * looked at.
   */
  readonly #canPattern = computed(() => {
    const chosen = this.#page.selection();
    return chosen?.count === 1 && this.#patternFills.canPatternFill(this.#page.activeObject());
  });
  /**
   * Solid is there in every case, and a gradient that is switched off still gets its tab, since
   * only null removes it. When solid is the one fill left, the template draws no tabs.
   */
  protected readonly fills = computed(() =>
    FILLS.filter(
      ({ id }) =>
        id === 'solid' || (id === 'gradient' ? this.colour.gradient() !== null : this.#canPattern()),
    ),
  );
  /**
   * The gradient is asked first, so it decides the tab even where a pattern fill is reported too.
   */
  protected readonly fill = fillTab<Fill>(() => {
    if (this.colour.gradient()?.on) return 'gradient';
    return this.#patternFills.patternFillOn() ? 'pattern' : 'solid';
  });
  /**
   * Stays empty with nothing chosen, and the hint is then left out.
   */
  protected readonly note = computed(() => {
    const chosen = this.#page.selection();
    return chosen && clippedNote(chosen);
  });
}
