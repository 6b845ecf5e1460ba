import { Component, computed, inject, input } from '@angular/core';
import type { SceneObject } from '@vantelle/canvas-engine';
import { OpenPage } from '../../../page/open-page.ts';
import { ElementEffects } from '../../../page/effects/element-effects.ts';
import { Outlines } from '../../../page/effects/outlines.ts';
import { BoardColours } from '../../../page/looks/board-colours.ts';
import {
  borderList,
  isHollow,
  strokeGrowth,
  strokeSide,
  type BorderId,
} from '../../../page/paint/effect-presets.ts';
import { readEffects, type Stroke } from '../../../page/paint/effects-model.ts';
import { EditorPrefs } from '../../../../../services/preferences/editor-prefs.ts';
import { ColourGrid } from '../../../../../controls/colour/colour-grid.component.ts';
import { Slider } from '../../../../../controls/fields/slider.component.ts';
import { fineUnit } from '../effects/fine-unit.ts';
import { recoloured, widened } from './border-bands.ts';
import type { Ending } from '../../../../../services/open-work/ending.ts';

const COLOURS = [
  '#000000',
  '#ffffff',
  '#e0322c',
  '#f5821f',
  '#f9c80e',
  '#3fa34d',
  '#12a5a5',
  '#1b74e4',
  '#9b3fc1',
];
/** The widest border that the slider makes, as a share of the element's longer side. */
const WIDEST = 0.15;

/**
 * The colour and the thickness of the chosen element's border, for all its bands at once. The thickness comes with the
 * first colour, so it stands below: the colours stay under the pointer.
 */
@Component({
  selector: 'pellu-border-line',
  imports: [ColourGrid, Slider],
  template: `
    <section class="block">
      <h4>Colour</h4>
      <pellu-colour-grid
        kind="border"
        [value]="band()?.color ?? null"
        [swatches]="colours"
        [design]="boardColours.designColours()"
        [recent]="recent()"
        (commit)="paint($event)"
      />
    </section>
    @if (size(); as size) {
      <pellu-slider
        label="Thickness"
        [min]="1"
        [max]="size.max"
        [unit]="fine().unit"
        [scale]="fine().scale"
        [decimals]="fine().decimals"
        [value]="size.now"
        (preview)="resize($event, { live: true })"
        (commit)="resize($event)"
      />
    }
  `,
  styleUrl: '../panel.css',
  styles: `
    :host {
      padding: 0;
    }
  `,
})
export class BorderLine {
  /** The ready-made border that the element wears; null for one of its own. */
  readonly preset = input.required<BorderId | 'none' | null>();
  /** The first band that shows. */
  readonly band = input.required<Stroke | undefined>();
  readonly #prefs = inject(EditorPrefs);
  protected readonly page = inject(OpenPage);
  readonly #elementEffects = inject(ElementEffects);
  readonly #outlines = inject(Outlines);
  protected readonly boardColours = inject(BoardColours);
  protected readonly fine = fineUnit(strokeGrowth);
  protected readonly colours = COLOURS;
  /** The bands of each element as they were when the slider began to move: each step measures from them. */
  #before: ReadonlyMap<SceneObject, readonly Stroke[]> | null = null;

  protected readonly size = computed(() => {
    const band = this.band();
    if (!band) return null;
    const [element] = this.page.chosen();
    const most = element ? Math.round(strokeSide(element) * WIDEST) : 0;
    return { now: band.width, max: Math.max(20, band.width, most) };
  });
  protected readonly recent = computed(() => this.#prefs.recentOf('colour').slice(0, 5));

  protected resize(width: number, how?: Ending): void {
    const before = (this.#before ??= this.#bands());
    if (!how?.live) this.#before = null;
    this.#elementEffects.changeStrokes((own, element) => widened(before.get(element) ?? own, width), how);
  }

  protected paint(colour: string): void {
    const preset = this.preset();
    if (preset) this.#outlines.setBorderPreset(preset === 'none' ? 'thin' : preset, colour);
    else
      this.#elementEffects.changeStrokes((own, element) =>
        own.some(({ enabled }) => enabled)
          ? recoloured(own, colour, isHollow(element))
          : borderList(element, 'thin', colour),
      );
    this.#prefs.markRecent('colour', colour);
  }

  #bands(): ReadonlyMap<SceneObject, readonly Stroke[]> {
    return new Map(this.page.chosen().map((element) => [element, readEffects(element).strokes]));
  }
}
