import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import type { MosaicOutline } from '@vantelle/design-format/collage/mosaic';
import { counted } from '../../../../../controls/words-and-numbers/counted.ts';
import { FilterChips } from '../../../../../controls/lists/filter-chips.component.ts';
import { SHAPE_GROUPS, type BuiltInShape } from '@vantelle/design-format/shapes/built-in-shapes';
import { CollageActions } from './collage-actions.ts';

const AT_ONCE = 15;

const FIRST = 'Hearts and stars';

/** Solids are drawn in several shades, of which photos would show nothing. */
const GROUPS = SHAPE_GROUPS.toSorted(
  (one, other) => Number(other.name === FIRST) - Number(one.name === FIRST),
)
  .map(({ name, shapes }) => ({
    id: name,
    name,
    shapes: shapes.filter(({ faces }) => !faces?.length),
  }))
  .filter(({ shapes }) => shapes.length > 0);

const outlineOf = ({ name, d, evenOdd }: BuiltInShape): MosaicOutline => ({
  kind: 'shape',
  path: d,
  name,
  ...(evenOdd && { evenOdd }),
});

/** Shapes that can be filled with photos. */
@Component({
  selector: 'pellu-mosaic-shapes',
  imports: [FilterChips],
  template: `
    <pellu-filter-chips
      mark="data-shape-group"
      label="Kinds of shapes"
      [choices]="groups"
      [(chosen)]="group"
    />
    <div class="shapes">
      @for (shape of shown(); track shape.id) {
        @let photos = counted(shape.count, 'photo');
        <button
          type="button"
          [attr.data-mosaic-shape]="shape.id"
          [attr.aria-label]="shape.name + ', ' + photos"
          [title]="shape.name + ' · ' + photos"
          [attr.aria-pressed]="shape.name === now()"
          data-once
          (click)="collage.fill(shape.outline)"
        >
          <svg viewBox="0 0 100 100" aria-hidden="true">
            <path [attr.d]="shape.d" [attr.fill-rule]="shape.evenOdd ? 'evenodd' : null" />
          </svg>
          <small>{{ shape.count }}</small>
        </button>
      }
    </div>
    @if (left(); as more) {
      <button type="button" class="button" (click)="limit.set(limit() + atOnce)">
        Show more ({{ more }})
      </button>
    }
  `,
  styleUrl: './collage.css',
})
export class MosaicShapes {
  protected readonly collage = inject(CollageActions);
  protected readonly groups = GROUPS;
  protected readonly counted = counted;
  protected readonly atOnce = AT_ONCE;
  protected readonly group = signal(GROUPS[0]!);
  protected readonly limit = linkedSignal({ source: this.group, computation: () => AT_ONCE });
  protected readonly shown = computed(() =>
    this.group()
      .shapes.slice(0, this.limit())
      .map((shape) => {
        const outline = outlineOf(shape);
        return { ...shape, outline, count: this.collage.photosIn(outline) };
      }),
  );
  protected readonly left = computed(() => this.group().shapes.length - this.shown().length);
  protected readonly now = computed(() => {
    const outline = this.collage.current()?.mosaic?.outline;
    return outline?.kind === 'shape' ? outline.name : undefined;
  });
}
