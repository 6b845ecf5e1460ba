import { Component, computed, inject, input, output } from '@angular/core';
import { EdgeScroll } from '../../../ui/edge-scroll.ts';
import type { PanelGroup } from './shape-groups.ts';
import { entriesOf } from './shape-groups.ts';
import { ShapeLibrary } from './shape-library.ts';
import { ShapeTile } from './shape-tile.component.ts';

const TILES = 12;

/** The first drawings of a group in one row, with the way to the rest. */
@Component({
  selector: 'pellu-shape-strip',
  imports: [EdgeScroll, ShapeTile],
  template: `
    <header>
      <h4>
        <button type="button" class="title" [title]="'Show all ' + group().name" (click)="open.emit()">
          {{ group().name }}
        </button>
      </h4>
      <button type="button" class="all" [attr.aria-label]="'Show all ' + group().name" (click)="open.emit()">
        Show all
      </button>
    </header>
    <div pelluEdgeScroll="fade" class="strip" data-own-arrows [attr.data-strip]="group().id">
      @for (entry of tiles(); track entry.key) {
        <pellu-shape-tile [entry]="entry" (pick)="pick.emit($event)" (replace)="replace.emit($event)" />
      }
      @if (more(); as rest) {
        <button
          type="button"
          class="rest"
          [attr.aria-label]="'+' + rest + ': show all in ' + group().name"
          (click)="open.emit()"
        >
          +{{ rest }}
        </button>
      }
    </div>
  `,
  styleUrl: '../../../ui/tile-groups.css',
  styles: `
    .strip > * {
      flex: 0 0 72px;
    }
    .strip > .wide {
      flex-basis: 128px;
      --tile-shape: 16 / 9;
    }
  `,
})
export class ShapeStrip {
  readonly #library = inject(ShapeLibrary);
  readonly group = input.required<PanelGroup>();
  readonly pick = output<string>();
  readonly replace = output<string>();
  readonly open = output();
  protected readonly tiles = computed(() =>
    entriesOf(this.group().keys.slice(0, TILES), (key) => this.#library.find(key)),
  );
  protected readonly more = computed(() => Math.max(0, this.group().keys.length - TILES));
}
