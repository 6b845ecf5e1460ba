import { Component, computed, inject } from '@angular/core';
import { isText } from '@vantelle/canvas-engine';
import { OpenPage } from '../../../page/open-page.ts';
import { Outlines } from '../../../page/effects/outlines.ts';
import { Choosing } from '../../../page/arranging/choosing.ts';
import { LookPreviews } from '../../../page/looks/look-preview.ts';
import { isHollow } from '../../../page/paint/effect-presets.ts';
import { hex } from '../../../../../controls/colour/colour.ts';
import { FocusPanel } from '../../focus-panel.ts';
import { BorderLine } from '../../shared/border/border-line.component.ts';
import { EffectsFold } from '../../shared/effects/effects-fold.component.ts';
import type { EffectPart } from '../../shared/effects/effects-panel.component.ts';
import { PictureCopy } from '../picture-copy.ts';
import { BORDER_NAMES, type BorderName } from './border-names.table.ts';
import type { Ending } from '../../../../../services/open-work/ending.ts';

/** Borders for a picture: ready-made ones, their size and colour, and every band by itself. */
@Component({
  selector: 'pellu-border-panel',
  imports: [BorderLine, EffectsFold],
  templateUrl: './border-panel.component.html',
  styleUrls: ['../../shared/panel.css', '../picture-tiles.css'],
})
export class BorderPanel {
  protected readonly page = inject(OpenPage);
  readonly #outlines = inject(Outlines);
  readonly #choosing = inject(Choosing);
  protected readonly lookPreviews = inject(LookPreviews);
  protected readonly copy = inject(PictureCopy);
  readonly #panels = inject(FocusPanel);
  protected readonly borders = BORDER_NAMES;
  protected readonly layers: readonly EffectPart[] = ['stroke'];

  protected readonly now = computed(() => this.#outlines.borderPreset());
  /** The first band that shows. Between the lines of a hollow element it is only what parts them. */
  protected readonly band = computed(() => {
    const bands = this.page.selection()?.effects.strokes.filter(({ enabled }) => enabled) ?? [];
    const [first] = bands;
    if (this.now() === 'none' || !first) return undefined;
    return isHollow(this.page.chosen()[0]!) ? { ...first, color: bands.at(-1)!.color } : first;
  });
  /** What holds the picture, and cuts its own border off. */
  protected readonly frame = computed(() => {
    const mask = this.page.selection()?.mask;
    return mask?.role === 'image' ? mask.clippedTo : null;
  });
  readonly #colour = computed(
    () => this.band()?.color ?? this.page.selection()?.effects.strokes[0]?.color ?? '#000000',
  );

  protected ringsOf({ rings }: BorderName): string {
    const colour = hex(this.#colour()) ?? '#000000';
    return rings.map((width, index) => `0 0 0 ${width}px ${index % 2 ? '#ffffff' : colour}`).join(', ');
  }

  /** Leads to the border of what holds the picture. */
  protected toFrame(id: string): void {
    this.#choosing.selectLayer(id);
    if (isText(this.page.activeObject()!)) this.#panels.open('text', 'effects');
    else this.#panels.open('shape', 'border');
  }

  protected put({ id }: BorderName, how?: Ending): () => void {
    return () => this.#outlines.setBorderPreset(id, this.#colour(), how);
  }
}
