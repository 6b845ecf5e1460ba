/*
 * Shows two gradients that can be edited, each with a swatch, a stop bar and a button for a colour
 * box, and below them the presets as swatches. Edits from the bar and the box arrive as patches in
 * `change`, which puts a new gradient into the shared list, and the row is drawn from that.
 * Previews and commits are treated alike, so no earlier gradient is kept to go back to.
 */
import { Component, signal } from '@angular/core';
import type { Gradient, GradientPatch } from '../colour/colour.ts';
import { ColourPop } from '../colour/colour-pop.component.ts';
import { GRADIENT_PRESETS, presetStops } from '../colour/gradient/gradient-presets.ts';
import { squareFill } from '../colour/gradient/stop-bar.ts';
import { StopBar } from '../colour/gradient/stop-bar.component.ts';

const SHAPES: Gradient[] = [
  {
    on: true,
    style: 'linear',
    angle: 180,
    stops: [
      { pos: 0, color: '#ff5f6d', opacity: 1 },
      { pos: 50, color: '#ffc371', opacity: 0.4 },
      { pos: 100, color: '#3fa7ff', opacity: 1 },
    ],
  },
  {
    on: true,
    style: 'linear',
    angle: 135,
    stops: [
      { pos: 0, color: '#000000', opacity: 1 },
      { pos: 100, color: '#ffffff', opacity: 1 },
    ],
  },
];

/**
 * Each edit replaces a gradient object, so the rows are tracked by index: tracking the objects
 * would rebuild the stop bar in the middle of a drag.
 */
@Component({
  selector: 'pellu-gradients-section',
  imports: [ColourPop, StopBar],
  template: `
    @for (gradient of gradients(); track $index) {
      <div class="shape">
        <i class="swatch" [style.--colour]="fill(gradient)"></i>
        <pellu-stop-bar
          [stops]="gradient.stops"
          (preview)="change($index, { stops: $event })"
          (commit)="change($index, { stops: $event })"
        />
        <button #chip class="button" (click)="open.set(open() === $index ? null : $index)">Colour…</button>
        @if (open() === $index) {
          <pellu-colour-pop
            title="Shape colour"
            moreLabel="All colours"
            [anchor]="chip"
            [value]="gradient.on ? null : '#12ab34'"
            [gradient]="gradient"
            (previewGradient)="change($index, $event)"
            (commitGradient)="change($index, $event)"
            (commit)="change($index, { on: false })"
            (closed)="open.set(null)"
          />
        }
      </div>
    }
    <p>
      @for (preset of presets; track preset.id) {
        <i class="swatch" [title]="preset.name" [style.--colour]="preset.fill"></i>
      }
    </p>
  `,
  styles: `
    :host,
    .shape {
      display: grid;
      gap: var(--space-4);
    }
    .shape {
      grid-template-columns: 64px 1fr auto;
      align-items: center;
    }
    p {
      display: flex;
      flex-wrap: wrap;
      gap: var(--space-2);
    }
    i {
      width: 40px;
      height: 40px;
    }
    .shape i {
      width: 64px;
      height: 64px;
    }
  `,
})
export class GradientsSection {
  protected readonly gradients = signal(SHAPES);
  /**
   * The index of the row whose colour box is open, or null. One number allows one box at a time:
   * with 0 open, the second row's button sets 1, and pressing it again sets null.
   */
  protected readonly open = signal<number | null>(null);
  protected readonly fill = squareFill;
  /**
   * Each preset's own `stops` are replaced by what `presetStops` makes of it before the fill is
   * built.
   */
  protected readonly presets = GRADIENT_PRESETS.map((preset) => ({
    ...preset,
    fill: squareFill({ ...preset, stops: presetStops(preset) }),
  }));

  protected change(index: number, patch: GradientPatch): void {
    // `with` copies the list, so the signal sees a new value and `SHAPES` stays as it was. Fields
    // that the patch leaves out survive: `{ on: false }` keeps the stops and the angle.
    this.gradients.update((all) => all.with(index, { ...all[index]!, ...patch }));
  }
}
