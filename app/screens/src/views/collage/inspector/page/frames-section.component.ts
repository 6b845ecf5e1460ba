import { Component, computed, inject } from '@angular/core';
import { COLLAGE_MOST, type CollageBorder } from '@vantelle/design-format/collage/index';
import type { Ending } from '../../../../services/open-work/ending.ts';
import { Slider } from '../../../../controls/fields/slider.component.ts';
import { ColourLine } from '../../../../shared/studio/inspector/colour-line.component.ts';
import { CollageEdits } from '../../state/collage-edits.ts';
import { CollageStudio } from '../../state/collage-studio.ts';

/** How far the sliders go, for a short side of 1080; more is typed. */
const ROWS = [
  { id: 'spacing', name: 'Space between', far: 120 },
  { id: 'margin', name: 'Margin', far: 200 },
  { id: 'radius', name: 'Corners', far: 200 },
] as const;

/** What all frames of the page share. */
@Component({
  selector: 'pellu-collage-frames',
  imports: [ColourLine, Slider],
  template: `
    @if (studio.project(); as project) {
      @for (row of rows(); track row.id) {
        <pellu-slider
          [attr.data-field]="row.id"
          [label]="row.name"
          [max]="row.far"
          [limit]="limits[row.id]"
          [value]="project[row.id]"
          (preview)="set(row.id, $event, { live: true })"
          (commit)="set(row.id, $event)"
        />
      }
      <label>
        <input
          type="checkbox"
          data-field="shadow"
          [checked]="!!project.shadow"
          (change)="edits.setSettings({ shadow: !project.shadow })"
        />
        Shadow
      </label>
      <label>
        <input
          type="checkbox"
          data-field="border"
          [checked]="project.border.on"
          (change)="setBorder({ on: !project.border.on })"
        />
        Border
      </label>
      @if (project.border.on) {
        <pellu-colour-line
          [value]="project.border.color"
          (preview)="setBorder({ color: $event }, { live: true })"
          (commit)="setBorder({ color: $event })"
        />
        <pellu-slider
          label="Width"
          data-field="borderWidth"
          [min]="1"
          [max]="widest()"
          [limit]="limits.border"
          [value]="project.border.width"
          (preview)="setBorder({ width: $event }, { live: true })"
          (commit)="setBorder({ width: $event })"
        />
      }
    }
  `,
  styleUrl: '../../../../shared/studio/inspector/section.css',
})
export class FramesSection {
  protected readonly studio = inject(CollageStudio);
  protected readonly edits = inject(CollageEdits);
  protected readonly limits = COLLAGE_MOST;
  protected readonly rows = computed(() =>
    ROWS.map((row) => ({ ...row, far: Math.round(row.far * this.studio.unit()) })),
  );
  protected readonly widest = computed(() => Math.round(60 * this.studio.unit()));

  protected set(field: 'spacing' | 'margin' | 'radius', value: number, how?: Ending): void {
    this.edits.setSettings({ [field]: value }, how);
  }

  protected setBorder(change: Partial<CollageBorder>, how?: Ending): void {
    this.edits.setSettings({ border: { ...this.studio.project()!.border, ...change } }, how);
  }
}
