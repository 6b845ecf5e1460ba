import { Component, computed, DestroyRef, effect, inject, signal } from '@angular/core';
import { EraserSettings, PenRack, PenSettings, type DrawToolId } from '../../../shared/pens/index.ts';
import { ColourGrid } from '../../../controls/colour/colour-grid.component.ts';
import { counted } from '../../../controls/words-and-numbers/counted.ts';
import { Slider } from '../../../controls/fields/slider.component.ts';
import { OpenPanel } from '../state/open-panel.ts';
import type { DrawMode } from '../state/studio-types.ts';
import { VideoInk } from '../state/video-ink.ts';
import { VideoStudio } from '../state/video-studio.ts';
import { inkColours } from './ink-colours.ts';

/** What keys do to the curve that is being placed. */
const CURVE_KEYS: Readonly<Record<string, 'finish' | 'back' | 'cancel'>> = {
  Enter: 'finish',
  Escape: 'cancel',
  Backspace: 'back',
  Delete: 'back',
};

/** The pens for drawing on the picture. Drawing goes on as long as the panel shows. */
@Component({
  selector: 'pellu-video-draw-panel',
  imports: [ColourGrid, EraserSettings, PenRack, Slider],
  templateUrl: './draw-panel.component.html',
  styleUrl: './draw-panel.component.css',
})
export class DrawPanel {
  readonly #panel = inject(OpenPanel);
  readonly #studio = inject(VideoStudio);
  protected readonly pens = inject(PenSettings);
  protected readonly ink = inject(VideoInk);
  protected readonly counted = counted;
  protected readonly isErasing = signal(false);
  protected readonly tool = computed((): DrawToolId => (this.isErasing() ? 'eraser' : this.pens.pen().id));
  protected readonly colours = computed(() => inkColours(this.#studio.project()));
  readonly #mode = computed((): DrawMode => {
    if (this.isErasing()) {
      const { size, part } = this.pens.eraser();
      return { kind: 'erase', reach: size / 2, part };
    }
    const { id: pen } = this.pens.pen();
    const settings = this.pens.settings();
    const pressure = this.pens.pressure();
    return { kind: 'draw', pen, settings, pressure };
  });

  constructor() {
    effect(() => this.ink.drawMode.set(this.#mode()));
    this.ink.takeKey.set((event) => this.#keyOf(event));
    inject(DestroyRef).onDestroy(() => {
      this.ink.curveKey('finish');
      this.ink.takeKey.set(null);
      this.ink.drawMode.set(null);
    });
  }

  protected choose(id: DrawToolId): void {
    this.isErasing.set(id === 'eraser');
    if (id !== 'eraser') this.pens.take(id);
  }

  protected done(): void {
    this.#panel.tab.set('media');
  }

  #keyOf({ key }: KeyboardEvent): (() => unknown) | null {
    const act = this.ink.curvePoints() ? CURVE_KEYS[key] : undefined;
    if (act) return () => this.ink.curveKey(act);
    return key === 'Escape' ? () => this.done() : null;
  }
}
