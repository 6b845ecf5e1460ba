import { Component, computed, inject, input, linkedSignal, output, signal } from '@angular/core';
import type { KeptCard, ListedTemplate, TemplateGroup } from '@vantelle/host-bridge';
import { counted } from '../../../../controls/words-and-numbers/counted.ts';
import { EdgeScroll } from '../../../../controls/lists/edge-scroll.ts';
import { EscapeCloses } from '../../../../controls/floating/escape-stack.ts';
import { FindBar } from '../../../../controls/lists/find-bar.component.ts';
import { InView } from '../../../../controls/lists/in-view.ts';
import { LevelBack } from '../../../../controls/panels/level-back.component.ts';
import { TemplateCardView } from '../../../../controls/lists/template-card.component.ts';
import { TextTemplates } from './text-templates.ts';

const PAGE = 24;

const topicOf = (card: ListedTemplate | KeptCard): string => ('topic' in card && card.topic) || '';

/** All templates of one group. */
@Component({
  selector: 'pellu-template-group',
  imports: [EdgeScroll, EscapeCloses, FindBar, InView, LevelBack, TemplateCardView],
  template: `
    <div class="top" (pelluEscape)="back.emit()">
      <pellu-level-back
        [name]="group().name"
        [count]="found().length"
        backTo="all templates"
        (back)="back.emit()"
      />
      <pellu-find-bar [hasOptions]="false">
        <input
          #field
          type="search"
          spellcheck="false"
          [placeholder]="'Search ' + group().name"
          [attr.aria-label]="'Search ' + group().name"
          [value]="query()"
          (input)="query.set(field.value)"
        />
      </pellu-find-bar>
      @if (topics().length > 1) {
        <div pelluEdgeScroll class="chips" role="group" aria-label="Topics" data-own-arrows>
          <button type="button" class="chip" data-topic="" [class.on]="!topic()" (click)="topic.set('')">
            All
          </button>
          @for (one of topics(); track one.id) {
            <button
              type="button"
              class="chip"
              [attr.data-topic]="one.id"
              [class.on]="one.id === topic()"
              (click)="topic.set(one.id)"
            >
              {{ one.name }} <small>{{ one.count }}</small>
            </button>
          }
        </div>
      }
    </div>
    <!-- Only what is there before its words come is read out. -->
    <p class="only-heard" role="status">{{ query() || topic() ? foundWords() : '' }}</p>
    @if (found().length) {
      <ul>
        @for (card of drawn(); track card.id) {
          <li>
            <pellu-template-card [card]="card" (pick)="library.add(card)" />
            <span>{{ card.name }}</span>
          </li>
        }
      </ul>
      @for (end of ends(); track end) {
        <i (pelluInView)="count.set(end + page)"></i>
      }
    } @else {
      <p class="muted">No templates found.</p>
    }
  `,
  styles: `
    .top {
      position: sticky;
      z-index: 2;
      top: 0;
      padding-bottom: calc(var(--space-3) - var(--ring-room));
      background: var(--panel);
    }
    .chips {
      display: flex;
      gap: 6px;
      margin: calc(var(--space-3) - var(--ring-room)) calc(-1 * var(--ring-room)) calc(-1 * var(--ring-room));
      padding: var(--ring-room);
    }
    .chip {
      flex: none;
    }
    small {
      color: var(--muted);
    }
    ul {
      display: grid;
      grid-template-columns: repeat(auto-fill, minmax(92px, 1fr));
      gap: var(--space-3) var(--space-2);
      padding: var(--ring-room) 0 0;
    }
    li {
      min-width: 0;
      content-visibility: auto;
      contain-intrinsic-height: 130px;
      overflow-clip-margin: var(--ring-room);
    }
    li > span {
      display: block;
      padding-top: 4px;
      color: var(--muted);
      font-size: var(--type-small);
    }
    i {
      display: block;
      height: 1px;
    }
  `,
})
export class TemplateGroupView {
  readonly group = input.required<TemplateGroup>();
  /** What was searched in all groups goes on in this one. */
  readonly searched = input('');
  readonly back = output();
  protected readonly library = inject(TextTemplates);
  protected readonly page = PAGE;
  protected readonly query = linkedSignal(this.searched);
  protected readonly topic = signal('');
  /** The group's topics with their numbers of templates; those without any are left out. */
  protected readonly topics = computed(() => {
    const cards = Map.groupBy(this.library.cardsOf(this.group().id), topicOf);
    const topics = (this.group().topics ?? []).map((one) => ({
      ...one,
      count: cards.get(one.id)?.length ?? 0,
    }));
    return topics.filter(({ count }) => count > 0);
  });
  protected readonly found = computed(() => {
    const cards = this.library.found(this.group().id, this.query());
    return this.topic() ? cards.filter((card) => topicOf(card) === this.topic()) : cards;
  });
  protected readonly foundWords = computed(() => `${counted(this.found().length, 'template')} found`);
  protected readonly count = linkedSignal({ source: this.found, computation: () => PAGE });
  protected readonly drawn = computed(() => this.found().slice(0, this.count()));
  /** The mark at the end, made anew for each page of cards. */
  protected readonly ends = computed(() => (this.count() < this.found().length ? [this.count()] : []));
}
