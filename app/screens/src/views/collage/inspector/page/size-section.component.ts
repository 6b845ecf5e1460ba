import { Component, inject } from '@angular/core';
import {
  clamp,
  COLLAGE_MAX_SIDE,
  COLLAGE_MIN_SIDE,
  COLLAGE_SIZES,
  mapPages,
  resizeCollage,
} from '@vantelle/design-format/collage/index';
import { ModelValue } from '../../../../controls/fields/model-value.ts';
import { NumberLine } from '../../../../shared/studio/inspector/number-line.component.ts';
import { CollageEdits } from '../../state/collage-edits.ts';
import { CollageStudio } from '../../state/collage-studio.ts';

const SIZES = Object.entries(COLLAGE_SIZES).map(([key, size]) => ({ key, ...size }));
const GROUPS = [
  { name: 'For screens', sizes: SIZES.filter(({ use }) => use === 'screen') },
  { name: 'For print', sizes: SIZES.filter(({ use }) => use === 'print') },
];

/** What the collage is called, and how large its pages are. */
@Component({
  selector: 'pellu-collage-size',
  imports: [ModelValue, NumberLine],
  template: `
    @if (studio.project(); as project) {
      <input
        #name
        aria-label="Name"
        data-field="name"
        maxlength="200"
        [pelluValue]="project.name"
        (change)="rename(name.value)"
      />
      <select
        #size
        aria-label="Size"
        data-field="size"
        [pelluValue]="project.size"
        (change)="choose(size.value)"
      >
        @for (group of groups; track group.name) {
          <optgroup [label]="group.name">
            @for (one of group.sizes; track one.key) {
              <option [value]="one.key">{{ one.name }} · {{ one.label }}</option>
            }
          </optgroup>
        }
        <option value="custom">Another size</option>
      </select>
      @if (project.size === 'custom') {
        <div class="block">
          <pellu-vnum
            label="Width"
            unit="px"
            name="width"
            [min]="least"
            [max]="most"
            [value]="project.width"
            (commit)="resize($event, project.height)"
          />
          <pellu-vnum
            label="Height"
            unit="px"
            name="height"
            [min]="least"
            [max]="most"
            [value]="project.height"
            (commit)="resize(project.width, $event)"
          />
        </div>
      }
    }
  `,
  styleUrl: '../../../../shared/studio/inspector/section.css',
})
export class SizeSection {
  protected readonly studio = inject(CollageStudio);
  readonly #edits = inject(CollageEdits);
  protected readonly groups = GROUPS;
  protected readonly least = COLLAGE_MIN_SIDE;
  protected readonly most = COLLAGE_MAX_SIDE;

  protected rename(typed: string): void {
    const name = typed.trim();
    if (name) this.#edits.setSettings({ name });
  }

  protected choose(key: string): void {
    const { width, height } = COLLAGE_SIZES[key] ?? this.studio.project()!;
    this.resize(width, height, key);
  }

  /** All pages share their size. */
  protected resize(width: number, height: number, key = 'custom'): void {
    const [wide, tall] = [width, height].map((side) =>
      clamp(Math.round(side), COLLAGE_MIN_SIDE, COLLAGE_MAX_SIDE),
    );
    this.studio.apply((project) => mapPages(project, (page) => resizeCollage(page, wide!, tall!, key)));
  }
}
