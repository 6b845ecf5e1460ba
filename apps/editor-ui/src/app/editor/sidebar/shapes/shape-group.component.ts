import { Component, computed, inject, input, linkedSignal, output, signal } from '@angular/core';
import { EscapeCloses } from '../../../ui/escape-stack.ts';
import { InView } from '../../../ui/in-view.ts';
import { LevelBack } from '../../../ui/level-back.component.ts';
import { entriesOf, type PanelGroup } from './shape-groups.ts';
import { ShapeLibrary } from './shape-library.ts';
import { ShapeTile } from './shape-tile.component.ts';

const PAGE = 90;

/** All drawings of one group. */
@Component({
  selector: 'pellu-shape-group',
  imports: [EscapeCloses, InView, LevelBack, ShapeTile],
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
    <div class="full">
      @for (entry of entries(); track entry.key) {
        <pellu-shape-tile [entry]="entry" (pick)="pick.emit($event)" (replace)="replace.emit($event)" />
      }
    </div>
    @for (end of ends(); track end) {
      <i (pelluInView)="count.set(end + page)"></i>
    }
    @if (!keys().length) {
      <p class="muted">Right-click a drawing, or press its star, to keep it here.</p>
    }
  `,
  styleUrls: ['../../../ui/tile-groups.css', './shapes-panel.component.css'],
})
export class ShapeGroupView {
  readonly #library = inject(ShapeLibrary);
  readonly group = input.required<PanelGroup>();
  readonly pick = output<string>();
  readonly replace = output<string>();
  readonly back = output();
  protected readonly page = PAGE;
  protected readonly topic = signal('');
  protected readonly keys = computed(
    () => this.group().topics.find(({ id }) => id === this.topic())?.keys ?? this.group().keys,
  );
  protected readonly count = linkedSignal({ source: this.keys, computation: () => PAGE });
  protected readonly entries = computed(() =>
    entriesOf(this.keys().slice(0, this.count()), (key) => this.#library.find(key)),
  );
  protected readonly ends = computed(() => (this.count() < this.keys().length ? [this.count()] : []));
}
