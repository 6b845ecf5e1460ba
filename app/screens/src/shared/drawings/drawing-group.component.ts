import { Component, computed, inject, input, linkedSignal, output, signal } from '@angular/core';
import { ArrowKeys } from '../../controls/keys-and-pointer/arrow-keys.ts';
import { EscapeCloses } from '../../controls/floating/escape-stack.ts';
import { InView } from '../../controls/lists/in-view.ts';
import { LevelBack } from '../../controls/panels/level-back.component.ts';
import { piecesOf, type DrawingGroup } from './drawing-groups.ts';
import { DrawingTile } from './drawing-tile.component.ts';
import type { Piece } from './piece.ts';
import { Pieces } from './pieces.ts';

const PAGE = 90;

/** All drawings of one group. */
@Component({
  selector: 'pellu-drawing-group',
  imports: [ArrowKeys, DrawingTile, EscapeCloses, InView, LevelBack],
  template: `
    <div (pelluEscape)="back.emit()">
      <pellu-level-back
        data-ill-back
        [name]="group().name"
        [count]="keys().length"
        [backTo]="'all ' + group().tabName"
        (back)="back.emit()"
      />
    </div>
    @if (group().topics.length) {
      <div class="chips" role="group" [attr.aria-label]="group().name">
        <button type="button" class="chip" data-topic="" [class.on]="!topic()" (click)="topic.set('')">
          All
        </button>
        @for (one of group().topics; track one.id) {
          <button
            type="button"
            class="chip"
            [attr.data-topic]="one.id"
            [class.on]="one.id === topic()"
            (click)="topic.set(one.id)"
          >
            {{ one.name }}
          </button>
        }
      </div>
    }
    <div class="full" pelluArrowKeys data-own-arrows="grid">
      @for (entry of entries(); track entry.key) {
        <pellu-drawing-tile [entry]="entry" (pick)="pick.emit($event)" (replace)="replace.emit($event)" />
      }
    </div>
    @for (end of ends(); track end) {
      <i (pelluInView)="count.set(end + page)"></i>
    }
    @if (!keys().length) {
      <p class="muted">Right-click a drawing, or press its star, to keep it here.</p>
    }
  `,
  styleUrls: ['../../controls/lists/tile-groups.css', './drawings.component.css'],
})
export class DrawingGroupView {
  readonly #pieces = inject(Pieces);
  readonly group = input.required<DrawingGroup>();
  readonly pick = output<Piece>();
  readonly replace = output<Piece>();
  readonly back = output();
  protected readonly page = PAGE;
  protected readonly topic = signal('');
  protected readonly keys = computed(
    () => this.group().topics.find(({ id }) => id === this.topic())?.keys ?? this.group().keys,
  );
  protected readonly count = linkedSignal({ source: this.keys, computation: () => PAGE });
  protected readonly entries = computed(() =>
    piecesOf(this.keys().slice(0, this.count()), (key) => this.#pieces.find(key)),
  );
  protected readonly ends = computed(() => (this.count() < this.keys().length ? [this.count()] : []));
}
