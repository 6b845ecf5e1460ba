import { Component, computed, inject, input, output } from '@angular/core';
import { ArrowKeys } from '../../controls/keys-and-pointer/arrow-keys.ts';
import { EdgeScroll } from '../../controls/lists/edge-scroll.ts';
import { piecesOf, type DrawingGroup } from './drawing-groups.ts';
import { DrawingTile } from './drawing-tile.component.ts';
import type { Piece } from './piece.ts';
import { Pieces } from './pieces.ts';

const TILES = 12;

/** The first drawings of a group in one row, with the way to the rest. */
@Component({
  selector: 'pellu-drawing-strip',
  imports: [ArrowKeys, DrawingTile, EdgeScroll],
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
    <div pelluEdgeScroll="fade" class="strip" data-own-arrows pelluArrowKeys [attr.data-strip]="group().id">
      @for (entry of tiles(); track entry.key) {
        <pellu-drawing-tile [entry]="entry" (pick)="pick.emit($event)" (replace)="replace.emit($event)" />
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
  styleUrl: '../../controls/lists/tile-groups.css',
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
export class DrawingStrip {
  readonly #pieces = inject(Pieces);
  readonly group = input.required<DrawingGroup>();
  readonly pick = output<Piece>();
  readonly replace = output<Piece>();
  readonly open = output();
  protected readonly tiles = computed(() =>
    piecesOf(this.group().keys.slice(0, TILES), (key) => this.#pieces.find(key)),
  );
  protected readonly more = computed(() => Math.max(0, this.group().keys.length - TILES));
}
