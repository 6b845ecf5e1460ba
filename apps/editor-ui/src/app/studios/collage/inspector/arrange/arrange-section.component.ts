import { Component, computed, inject } from '@angular/core';
import {
  clamp,
  COLLAGE_MAX_SIDE,
  isFrame,
  itemBox,
  type PlacedBox,
  type StackTo,
} from '@vantelle/design-format/collage/index';
import { Slider } from '../../../../ui/slider.component.ts';
import { NumberLine } from '../../../inspector/number-line.component.ts';
import { CollageEdits } from '../../state/collage-edits.ts';
import { CollageStudio } from '../../state/collage-studio.ts';
import { CollageEditing } from '../collage-editing.ts';
import { AlignButtons } from './align-buttons.component.ts';

const ORDERS: readonly { to: StackTo; name: string; title: string }[] = [
  { to: 'front', name: 'Front', title: 'In front of everything' },
  { to: 'forward', name: 'Forward', title: 'Before the next item' },
  { to: 'backward', name: 'Back', title: 'Behind the next item' },
  { to: 'back', name: 'Bottom', title: 'Behind everything' },
];
const FIELDS = [
  { id: 'x', name: 'X', least: -COLLAGE_MAX_SIDE },
  { id: 'y', name: 'Y', least: -COLLAGE_MAX_SIDE },
  { id: 'width', name: 'Width', least: 8 },
  { id: 'height', name: 'Height', least: 8 },
] as const;

/** What the chosen item lies over, and where it stands. */
@Component({
  selector: 'pellu-collage-arrange',
  imports: [AlignButtons, NumberLine, Slider],
  template: `
    <span class="segmented">
      @for (order of orders; track order.to) {
        <button
          type="button"
          [title]="order.title"
          [attr.data-arrange]="order.to"
          (click)="edits.arrange(order.to)"
        >
          {{ order.name }}
        </button>
      }
    </span>
    @if (box(); as box) {
      <div class="block">
        @for (field of fields; track field.id) {
          <pellu-vnum
            unit="px"
            [label]="field.name"
            [name]="field.id"
            [disabled]="isTall(field.id)"
            [tip]="isTall(field.id) ? 'As tall as the words' : ''"
            [min]="field.least"
            [value]="round(box[field.id])"
            (commit)="type(field, $event)"
          />
        }
      </div>
      @if (!editing.mosaic()) {
        <pellu-slider
          label="Turn"
          unit="°"
          data-field="rotation"
          [min]="-180"
          [max]="180"
          [value]="box.rotation"
          (live)="place({ rotation: $event }, true)"
          (commit)="place({ rotation: $event })"
        />
      }
      @if (editing.mosaic() ?? editing.shape(); as seen) {
        <pellu-slider
          label="Opacity"
          unit="%"
          data-field="opacity"
          [max]="1"
          [step]="0.01"
          [scale]="100"
          [value]="seen.opacity ?? 1"
          (live)="editing.live({ opacity: $event })"
          (commit)="editing.commit({ opacity: $event })"
        />
      }
      <pellu-collage-align [isAlone]="true" />
    }
  `,
  styleUrl: '../../../inspector/section.css',
  styles: `
    /* Four words, also in a narrow window. */
    .segmented > [data-arrange] {
      padding: 0 4px;
    }
  `,
})
export class ArrangeSection {
  protected readonly editing = inject(CollageEditing);
  protected readonly edits = inject(CollageEdits);
  readonly #studio = inject(CollageStudio);
  protected readonly orders = ORDERS;
  protected readonly fields = FIELDS;
  protected readonly round = Math.round;
  /** Null for a frame of the grid, which stands where that puts it. */
  protected readonly box = computed(() => {
    const [project, item] = [this.#studio.project(), this.editing.item()];
    if (!project || !item || (isFrame(item) && !item.box)) return null;
    return itemBox(project, item);
  });

  protected readonly isTall = (field: string): boolean => field === 'height' && this.editing.text() !== null;

  protected type({ id, least }: (typeof FIELDS)[number], typed: number): void {
    this.place({ [id]: clamp(typed, least, 2 * COLLAGE_MAX_SIDE) });
  }

  protected place(change: Partial<PlacedBox>, live = false): void {
    const patch = this.editing.frame() ? { box: { ...this.box()!, ...change } } : change;
    if (live) this.editing.live(patch);
    else this.editing.commit(patch);
  }
}
