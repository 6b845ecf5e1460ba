import { Component, computed, inject } from '@angular/core';
import { CanvasBridge } from '../../../../state/bridge/canvas-bridge.ts';
import type { Stroke } from '../../../../state/bridge/effects-model.ts';
import { EditorPrefs } from '../../../../state/editor-prefs.ts';
import { hex } from '../../../../ui/colour.ts';
import { ColourGrid } from '../../../../ui/colour-grid.component.ts';
import { Slider } from '../../../../ui/slider.component.ts';
import { EffectsFold } from '../../shared/effects/effects-fold.component.ts';
import type { EffectPart } from '../../shared/effects/effects-panel.component.ts';
import { fineUnit } from '../../shared/effects/fine-unit.ts';
import { PictureCopy } from '../picture-copy.ts';
import { recoloured, widened } from './border-bands.ts';
import { BORDER_NAMES, type BorderName } from './border-names.table.ts';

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
/** The widest border that the slider makes, as a share of the picture's longer side. */
const WIDEST = 0.15;

/** Borders for a picture: ready-made ones, their size and colour, and every band by itself. */
@Component({
  selector: 'pellu-border-panel',
  imports: [ColourGrid, EffectsFold, Slider],
  templateUrl: './border-panel.component.html',
  styleUrls: ['../../shared/panel.css', '../picture-tiles.css'],
})
export class BorderPanel {
  readonly #prefs = inject(EditorPrefs);
  protected readonly bridge = inject(CanvasBridge);
  protected readonly copy = inject(PictureCopy);
  protected readonly fine = fineUnit();
  protected readonly borders = BORDER_NAMES;
  protected readonly colours = COLOURS;
  protected readonly layers: readonly EffectPart[] = ['stroke'];
  /** The bands as they were when the slider began to move: each step measures from them. */
  #before: readonly Stroke[] | null = null;

  readonly #bands = computed(() => this.bridge.selection()?.effects.strokes ?? []);
  protected readonly now = computed(() => this.bridge.selection() && this.bridge.borderPreset());
  readonly #first = computed(() =>
    this.now() === 'none' ? undefined : this.#bands().find(({ enabled }) => enabled),
  );
  protected readonly colour = computed(() => this.#first()?.color ?? null);
  protected readonly size = computed(() => {
    const first = this.#first();
    if (!first) return null;
    const { width = 0, height = 0 } = this.bridge.activeObject() ?? {};
    const most = Math.round(Math.max(width, height) * WIDEST);
    return { now: first.width, max: Math.max(20, first.width, most) };
  });
  protected readonly recent = computed(() => this.#prefs.recentOf('colour').slice(0, 5));

  protected ringsOf({ rings }: BorderName): string {
    const colour = hex(this.colour()) ?? '#000000';
    return rings.map((width, index) => `0 0 0 ${width}px ${index % 2 ? '#ffffff' : colour}`).join(', ');
  }

  protected put({ id }: BorderName, commit = true): () => void {
    return () => this.bridge.setBorderPreset(id, this.colour() ?? '#000000', commit);
  }

  protected resize(width: number, commit: boolean): void {
    this.#before ??= this.#bands();
    const bands = widened(this.#before, width);
    if (commit) this.#before = null;
    if (bands) this.bridge.setStrokes(bands, commit);
  }

  protected paint(colour: string): void {
    const preset = this.now();
    if (preset) this.bridge.setBorderPreset(preset === 'none' ? 'thin' : preset, colour);
    else this.bridge.setStrokes(recoloured(this.#bands(), colour));
    this.#prefs.markRecent('colour', colour);
  }
}
