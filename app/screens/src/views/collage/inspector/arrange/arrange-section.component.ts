import { Component, computed, inject } from '@angular/core';
import {
  clamp,
  COLLAGE_MAX_SIDE,
  dividers,
  isFrame,
  isLocked,
  isTiled,
  itemBox,
  moveDivider,
  swapImages,
  type CollageDivider,
  type PlacedBox,
  type StackTo,
} from '@vantelle/design-format/collage/index';
import type { Ending } from '../../../../services/open-work/ending.ts';
import { CommandList } from '../../../../controls/floating/command-list.component.ts';
import { Slider } from '../../../../controls/fields/slider.component.ts';
import { NumberLine } from '../../../../shared/studio/inspector/number-line.component.ts';
import { CollageEdits } from '../../state/collage-edits.ts';
import { CollageStudio } from '../../state/collage-studio.ts';
import { nameOf } from '../../layers/item-words.ts';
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
  { id: 'width', name: 'W', least: 8 },
  { id: 'height', name: 'H', least: 8 },
] as const;

/** The sides of a frame of the grid: its neighbours give or take the room. */
const SIDES = [
  { id: 'width', name: 'Width', axis: 'x' },
  { id: 'height', name: 'Height', axis: 'y' },
] as const;

/** What the chosen item lies over, and where it stands. */
@Component({
  selector: 'pellu-collage-arrange',
  imports: [AlignButtons, CommandList, NumberLine, Slider],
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
          (preview)="place({ rotation: $event }, { live: true })"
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
          (preview)="editing.preview({ opacity: $event })"
          (commit)="editing.commit({ opacity: $event })"
        />
      }
      <pellu-collage-align [isAlone]="true" />
    } @else if (tiled(); as tiled) {
      <div class="block">
        @for (side of sides; track side.axis) {
          <pellu-vnum
            unit="px"
            [label]="side.name"
            [name]="side.id"
            [disabled]="!lineOf(side.axis)"
            [min]="0"
            [value]="round(tiled[side.id])"
            (commit)="stretch(side, $event)"
          />
        }
      </div>
      @if (others().length) {
        <div class="row">
          <span class="muted">Swap photos with</span>
          <pellu-command-list
            name="Swap photos with"
            caption="Choose a frame"
            data-field="swap"
            [entries]="others()"
            (chosen)="swap($event)"
          />
        </div>
      }
    }
  `,
  styleUrl: '../../../../shared/studio/inspector/section.css',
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
    const project = this.#studio.project();
    const item = this.editing.item();
    if (!project || !item || (isFrame(item) && !item.box)) return null;
    return itemBox(project, item);
  });

  protected readonly sides = SIDES;
  /** Where the grid puts a frame. */
  protected readonly tiled = computed(() => {
    const project = this.#studio.project();
    const item = this.editing.item();
    return project && item && isTiled(item) ? itemBox(project, item) : null;
  });
  /** The frames whose photo can change places with this one's. */
  protected readonly others = computed(() => {
    const project = this.#studio.project();
    const frame = this.editing.frame();
    if (!project || !frame || isLocked(project, frame)) return [];
    return project.items
      .filter((item) => isFrame(item) && item.id !== frame.id && (frame.image || item.image))
      .filter((item) => !isLocked(project, item))
      .map((item) => ({ id: item.id, name: nameOf(project, item) }));
  });

  /** The line that makes the frame wider or taller: the one at its end, at the page's edge the one before it. */
  protected lineOf(axis: 'x' | 'y'): CollageDivider | undefined {
    const { id } = this.editing.item()!;
    const lines = dividers(this.#studio.project()!).filter((line) => line.axis === axis);
    return lines.find(({ before }) => before.includes(id)) ?? lines.find(({ after }) => after.includes(id));
  }

  protected stretch({ id, axis }: (typeof SIDES)[number], typed: number): void {
    const line = this.lineOf(axis)!;
    const more = typed - this.tiled()![id];
    const by = line.before.includes(this.editing.item()!.id) ? more : -more;
    this.#studio.apply((project) => moveDivider(project, line, by));
  }

  protected swap(partner: string): void {
    const { id } = this.editing.item()!;
    this.#studio.apply((project) => swapImages(project, id, partner));
  }

  protected readonly isTall = (field: string): boolean => field === 'height' && this.editing.text() !== null;

  protected type({ id, least }: (typeof FIELDS)[number], typed: number): void {
    this.place({ [id]: clamp(typed, least, 2 * COLLAGE_MAX_SIDE) });
  }

  protected place(change: Partial<PlacedBox>, how?: Ending): void {
    const patch = this.editing.frame() ? { box: { ...this.box()!, ...change } } : change;
    if (how?.live) this.editing.preview(patch);
    else this.editing.commit(patch);
  }
}
