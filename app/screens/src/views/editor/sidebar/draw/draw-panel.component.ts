import { Component, computed, DestroyRef, inject, signal } from '@angular/core';
import { PenRack, PenSettings, type DrawToolId } from '../../../../shared/pens/index.ts';
import { OpenPage } from '../../page/open-page.ts';
import { ColourPop } from '../../../../controls/colour/colour-pop.component.ts';
import { counted } from '../../../../controls/words-and-numbers/counted.ts';
import { Icon } from '../../../../controls/icons/icon.component.ts';
import { narrow } from '../../../../controls/panels/narrow.ts';
import { PopBox } from '../../../../controls/floating/pop-box.component.ts';
import { Slider } from '../../../../controls/fields/slider.component.ts';
import { PenWidths } from '../../tools/draw/pen-widths.ts';
import { CurvePen } from '../../tools/pen/curve-pen.ts';
import { ToolInHand } from '../../tools/tool-in-hand.ts';
import { OpenPanel } from '../open-panel.ts';
import { DrawOptions } from './draw-options.component.ts';
import { toolOf } from './draw-tools.ts';

const SWATCHES = [
  ...['#1a1a1a', '#ffffff', '#7a7a7a', '#e0322c', '#f5821f', '#f7d046'],
  ...['#3fa34d', '#0e7c66', '#1b74e4', '#26338f', '#9b3fc1', '#7a2b1d'],
];

type Box = 'colour' | 'size' | 'options';

/** The pens, in a dock over the edge of the board. Drawing goes on as long as it is open. */
@Component({
  selector: 'pellu-draw-panel',
  imports: [ColourPop, DrawOptions, Icon, PenRack, PopBox, Slider],
  templateUrl: './draw-panel.component.html',
  styleUrl: './draw-panel.component.css',
})
export class DrawPanel {
  readonly #tools = inject(ToolInHand);
  readonly #panel = inject(OpenPanel);
  /** Pens let go of it; it may be the photo that the person wants to draw over. */
  protected readonly chosen = inject(OpenPage).selection()?.id ?? '';
  protected readonly drawing = inject(PenSettings);
  protected readonly units = inject(PenWidths).units;
  protected readonly curve = inject(CurvePen);
  protected readonly counted = counted;
  protected readonly narrow = narrow;
  protected readonly swatches = SWATCHES;
  protected readonly box = signal<Box | null>(null);

  /** What the person draws with now; null while they select and move things. */
  protected readonly inHand = computed<DrawToolId | null>(() => {
    const name = this.#tools.name();
    if (name === 'eraser') return name;
    return name !== null && name === toolOf(this.drawing.pen().id) ? this.drawing.pen().id : null;
  });

  constructor() {
    this.choose(this.drawing.pen().id);
    inject(DestroyRef).onDestroy(() => this.#tools.putDown());
  }

  protected choose(id: DrawToolId): void {
    // Taking it up anew would finish the curve that is being placed.
    if (id === this.inHand()) return;
    if (id !== 'eraser') this.drawing.take(id);
    void this.#tools.take(toolOf(id));
  }

  protected select(): void {
    void this.#tools.take('draw-select');
  }

  protected done(): void {
    this.#panel.close();
  }

  protected toggle(box: Box): void {
    this.box.update((open) => (open === box ? null : box));
  }
}
