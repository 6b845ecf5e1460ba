import { NgTemplateOutlet } from '@angular/common';
import {
  Component,
  computed,
  effect,
  inject,
  input,
  output,
  signal,
  TemplateRef,
  viewChild,
} from '@angular/core';
import {
  LAYOUT_FAMILIES,
  PAGE_RATIOS,
  ratioOf,
  type DressedLayout,
} from '@vantelle/design-format/collage/index';
import { HomeFind } from '../../../services/window/home-find.ts';
import { ArrowKeys } from '../../../controls/keys-and-pointer/arrow-keys.ts';
import { FindBar } from '../../../controls/lists/find-bar.component.ts';
import { ModelValue } from '../../../controls/fields/model-value.ts';
import { Tiles, TileGroups } from '../panels/tile-groups.component.ts';
import { foundLayouts, PHOTO_COUNTS } from './found-layouts.ts';
import { LayoutTile } from './layout-tile.component.ts';
import { StarredLayouts } from './starred-layouts.ts';

/** All layouts, to find, to star and to choose. What stands between the tags comes first, while nothing is searched. */
@Component({
  selector: 'pellu-layout-gallery',
  imports: [ArrowKeys, FindBar, LayoutTile, ModelValue, NgTemplateOutlet, TileGroups, Tiles],
  templateUrl: './layout-gallery.component.html',
  styleUrl: './layout-gallery.component.css',
})
export class LayoutGallery {
  /** The size of the collage that the layouts are shown for. */
  readonly width = input.required<number>();
  readonly height = input.required<number>();
  readonly busy = input(false);
  /** The id of the layout that the collage has; null for one that is to be made. */
  readonly current = input<string | null>(null);
  /** For a panel, which has a search of its own, and no buttons for the families. Elsewhere the home's search finds layouts. */
  readonly compact = input(false);
  readonly pick = output<DressedLayout>();
  readonly #stars = inject(StarredLayouts);
  protected readonly families = LAYOUT_FAMILIES;
  protected readonly counts = PHOTO_COUNTS;
  protected readonly shapes = Object.keys(PAGE_RATIOS);
  protected readonly query = signal('');
  protected readonly count = signal('');
  /** The name of the proportions, "this" for those of the collage, empty for any. */
  protected readonly shape = signal('');
  protected readonly isStarred = signal(false);
  protected readonly opened = signal<string | null>(null);
  protected readonly ownShape = computed(() => ratioOf({ width: this.width(), height: this.height() }));
  /** Tall tiles in a strip would leave room for two rows only. */
  protected readonly tileHeight = computed(() => Math.min(1, this.height() / this.width()) * 92);

  protected readonly groups = computed(() =>
    foundLayouts({
      query: this.query(),
      count: this.count(),
      shape: this.shape() === 'this' ? this.ownShape() : this.shape(),
      only: this.isStarred() ? this.#stars.ids() : null,
    }),
  );
  /** The filters that are in force, in words. */
  protected readonly summary = computed(() =>
    [
      this.count() && PHOTO_COUNTS.find(({ id }) => id === this.count())?.name,
      this.shape() === 'this' ? `Made for ${this.ownShape()}` : this.shape(),
      this.isStarred() && 'Favourites',
    ]
      .filter(Boolean)
      .join(', '),
  );
  protected readonly isNarrowed = computed(() => !!this.query().trim() || !!this.summary());
  protected readonly nothing = computed(() =>
    this.isStarred() && !this.#stars.ids().length ? 'Star a layout to keep it here.' : 'No layout matches.',
  );

  protected readonly clear = (): void => {
    this.count.set('');
    this.shape.set('');
    this.isStarred.set(false);
  };

  private readonly options = viewChild.required<TemplateRef<unknown>>('options');

  constructor() {
    const find = inject(HomeFind);
    effect((onCleanup) => {
      if (this.compact()) return;
      const release = find.offer({
        placeholder: 'Search layouts',
        label: 'Search layouts',
        query: this.query,
        active: computed(() => this.summary() !== ''),
        summary: this.summary,
        options: this.options(),
        find: (text) => this.query.set(text),
        clear: this.clear,
      });
      onCleanup(release);
    });
  }

  protected showAll(): void {
    this.clear();
    this.query.set('');
  }
}
