import { Component, computed, inject, input, output, signal } from '@angular/core';
import type { DressedLayout } from '@vantelle/design-format/collage/index';
import { Icon } from '../../../controls/icons/icon.component.ts';
import { InView } from '../../../controls/lists/in-view.ts';
import { photosIn } from './found-layouts.ts';
import { LayoutPicture } from './layout-picture.component.ts';
import { StarredLayouts } from './starred-layouts.ts';

/** One layout, in the shape of the collage that it is for. Its picture is drawn when it comes near the window. */
@Component({
  selector: 'pellu-layout-tile',
  imports: [Icon, InView, LayoutPicture],
  template: `
    <button
      type="button"
      class="main"
      [title]="layout().name + ' · ' + photos()"
      [attr.data-layout]="layout().id"
      [attr.aria-pressed]="current() === null ? null : layout().id === current()"
      [disabled]="busy()"
      data-once
      (click)="pick.emit(layout())"
    >
      <span class="room" (pelluInView)="near.set(true)">
        <span class="picture" [style.--aspect]="width() / height()">
          @if (near()) {
            <pellu-layout-picture [layout]="layout()" [width]="width()" [height]="height()" />
          }
        </span>
      </span>
      <span class="words">
        <span class="name">{{ layout().name }}</span>
        <span>{{ count() }}</span>
      </span>
    </button>
    @if (near()) {
      <button
        type="button"
        class="star"
        [title]="(isStarred() ? 'Unstar ' : 'Star ') + layout().name"
        [attr.aria-pressed]="isStarred()"
        [attr.data-favourite]="layout().id"
        (click)="stars.toggle(layout().id)"
      >
        <pellu-icon [name]="isStarred() ? 'star-on' : 'star'" [size]="12" />
      </button>
    }
  `,
  styleUrl: './layout-tile.component.css',
})
export class LayoutTile {
  readonly layout = input.required<DressedLayout>();
  readonly width = input.required<number>();
  readonly height = input.required<number>();
  /** The id of the layout that the collage has; null for one that is to be made. */
  readonly current = input<string | null>(null);
  readonly busy = input(false);
  readonly pick = output<DressedLayout>();
  protected readonly stars = inject(StarredLayouts);
  protected readonly near = signal(false);
  protected readonly isStarred = computed(() => this.stars.ids().includes(this.layout().id));
  protected readonly count = computed(() => {
    const photos = photosIn(this.layout());
    return photos === Infinity ? 'many' : String(photos);
  });
  protected readonly photos = computed(() => {
    const photos = photosIn(this.layout());
    if (photos === Infinity) return 'a number filled with photos';
    return photos === 1 ? '1 photo' : `${photos} photos`;
  });
}
