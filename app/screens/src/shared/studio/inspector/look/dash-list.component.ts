import { Component, input, output } from '@angular/core';
import type { Outline, ShapeClip } from '@vantelle/design-format/video/index';
import { ModelValue } from '../../../../controls/fields/model-value.ts';

type Stroke = NonNullable<ShapeClip['stroke']>;

const DASHES = [
  { value: 'solid', name: 'Solid' },
  { value: 'dashed', name: 'Dashed' },
  { value: 'dotted', name: 'Dotted' },
] as const;

/** How the line of a shape is broken. */
@Component({
  selector: 'pellu-dash-list',
  imports: [ModelValue],
  template: `
    <label class="field">
      <span>Style</span>
      <select #list data-field="dash" [pelluValue]="stroke().dash ?? 'solid'" (change)="choose(list.value)">
        @for (dash of dashes; track dash.value) {
          <option [value]="dash.value">{{ dash.name }}</option>
        }
      </select>
    </label>
  `,
})
export class DashList {
  readonly stroke = input.required<Stroke>();
  readonly commit = output<Stroke>();
  protected readonly dashes = DASHES;

  protected choose(value: string): void {
    const { color, width }: Outline = this.stroke();
    const dash = value === 'dashed' || value === 'dotted' ? ({ dash: value } as const) : null;
    this.commit.emit({ color, width, ...dash });
  }
}
