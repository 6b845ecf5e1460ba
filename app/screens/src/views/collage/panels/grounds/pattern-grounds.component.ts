import { Component, computed, inject } from '@angular/core';
import { isSame } from '@vantelle/design-format';
import { grownBackground, type CollageBackground } from '@vantelle/design-format/collage/index';
import { ArrowKeys } from '../../../../controls/keys-and-pointer/arrow-keys.ts';
import { CollageStudio } from '../../state/collage-studio.ts';
import { CollageBackgroundSwatch } from './background-swatch.component.ts';
import { PATTERN_GROUPS, type OfferedPattern } from './backgrounds.table.ts';
import { Ground } from './ground.ts';

/** A pattern as a background that looks the same on pages of every size. */
const groundOf = ({ recipe }: OfferedPattern, unit: number): CollageBackground =>
  grownBackground({ kind: 'pattern', recipe: { ...recipe } }, unit);

/** Stripes, dots and the like. */
@Component({
  selector: 'pellu-pattern-grounds',
  imports: [ArrowKeys, CollageBackgroundSwatch],
  template: `
    @for (group of groups(); track group.id) {
      <h4>{{ group.name }}</h4>
      <div class="tiles" pelluArrowKeys data-own-arrows="grid">
        @for (one of group.items; track one.id) {
          <button
            type="button"
            [title]="one.name"
            [attr.data-pattern]="one.id"
            [attr.aria-pressed]="same(one.ground, ground.now())"
            (click)="ground.set(one.ground)"
          >
            <pellu-collage-bg [bg]="one.shown" />
          </button>
        }
      </div>
    }
  `,
  styleUrl: './grounds.css',
})
export class PatternGrounds {
  readonly #studio = inject(CollageStudio);
  protected readonly ground = inject(Ground);
  protected readonly same = isSame;
  protected readonly groups = computed(() =>
    PATTERN_GROUPS.map(({ id, name, items }) => ({
      id,
      name,
      items: items.map((one) => ({
        ...one,
        shown: groundOf(one, 1),
        ground: groundOf(one, this.#studio.unit()),
      })),
    })),
  );
}
