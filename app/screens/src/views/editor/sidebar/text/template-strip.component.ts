import { Component, computed, input, linkedSignal, output } from '@angular/core';
import { EdgeScroll } from '../../../../controls/lists/edge-scroll.ts';
import { TemplateCardView, type TemplateCard } from '../../../../controls/lists/template-card.component.ts';

const SHOWN = 8;

const MOVES: Readonly<Record<string, (at: number, last: number) => number>> = {
  ArrowRight: (at) => at + 1,
  ArrowLeft: (at) => at - 1,
  Home: () => 0,
  End: (_at, last) => last,
};

/** The first templates of a group in one row, with the way to the rest. */
@Component({
  selector: 'pellu-template-strip',
  imports: [EdgeScroll, TemplateCardView],
  template: `
    <div
      pelluEdgeScroll="cards"
      class="lane"
      role="list"
      data-own-arrows
      [attr.aria-label]="label()"
      (focusin)="focused($event)"
      (keydown)="key($event)"
    >
      @for (card of shown(); track card.id; let index = $index) {
        <pellu-template-card
          role="listitem"
          [card]="card"
          [tabStop]="index === stop()"
          (pick)="pick.emit(card)"
        />
      }
      @if (more()) {
        <div role="listitem">
          <button
            type="button"
            class="more"
            tabindex="-1"
            [title]="'Show all ' + label()"
            (click)="showAll.emit()"
          >
            +{{ more() }}
          </button>
        </div>
      }
    </div>
  `,
  styles: `
    :host {
      position: relative;
      display: block;
    }
    .lane {
      --fade: 22px;
      display: flex;
      gap: var(--space-2);
      margin: 0 var(--to-edge, calc(-1 * var(--space-4))) 0 calc(-1 * var(--ring-room));
      padding: var(--ring-room);
      overscroll-behavior-x: contain;
    }
    [role='listitem'] {
      flex: 0 0 104px;
      width: 104px;
    }
    .more {
      width: 100%;
      height: 104px;
      border: 1px dashed var(--edge);
      border-radius: 8px;
      color: var(--muted);
    }
  `,
})
export class TemplateStrip {
  readonly cards = input.required<readonly TemplateCard[]>();
  readonly label = input('');
  readonly pick = output<TemplateCard>();
  readonly showAll = output();
  protected readonly shown = computed(() => this.cards().slice(0, SHOWN));
  protected readonly more = computed(() => this.cards().length - this.shown().length);

  /** The one card that Tab stops at: the last that had the focus. */
  protected readonly stop = linkedSignal({ source: this.shown, computation: () => 0 });

  protected focused({ target, currentTarget }: FocusEvent): void {
    const faces = [...(currentTarget as Element).querySelectorAll('.face')];
    const at = faces.indexOf(target as Element);
    if (at >= 0) this.stop.set(at);
  }

  protected key(event: KeyboardEvent): void {
    const cells = [...(event.currentTarget as Element).querySelectorAll<HTMLElement>('.face, .more')];
    const at = cells.indexOf(event.target as HTMLElement);
    const move = MOVES[event.key];
    if (!move || at < 0 || event.metaKey || event.ctrlKey || event.altKey || event.shiftKey) return;
    event.preventDefault();
    const last = cells.length - 1;
    cells[Math.max(0, Math.min(last, move(at, last)))]!.focus();
  }
}
