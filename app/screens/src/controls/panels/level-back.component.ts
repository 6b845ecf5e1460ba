import {
  Component,
  ElementRef,
  inject,
  input,
  output,
  signal,
  type OnDestroy,
  type OnInit,
} from '@angular/core';
import { Icon } from '../icons/icon.component.ts';
import { PanelHead, type Level } from './panel-head.ts';

/**
 * The way back from a level that a panel was drilled down to. Inside a host with a `PanelHead` it stands in the
 * host's title line instead of where it was put.
 */
@Component({
  selector: 'pellu-level-back',
  imports: [Icon],
  template: `
    @if (!hoisted()) {
      <h3>
        <button
          type="button"
          data-level-back
          [title]="'Back to ' + backTo()"
          [attr.aria-label]="'Back to ' + backTo() + ' (now in ' + name() + ')'"
        >
          <pellu-icon name="back" />
          <span class="name">{{ name() }}</span>
          @if (count() !== null) {
            <span data-level-count>({{ count() }})</span>
          }
        </button>
      </h3>
    }
  `,
  host: { '[class.hoisted]': 'hoisted()', '(click)': 'back.emit()' },
  styles: `
    :host {
      display: block;
      min-width: 0;
    }
    :host(.hoisted) {
      display: none;
    }
    button {
      display: flex;
      align-items: center;
      gap: 6px;
      max-width: 100%;
      height: var(--control);
      /* Both, or the head would leave too little room for the name. */
      margin: 0 6px 0 -6px;
      padding: 0 6px;
      border-radius: var(--radius);
      font-size: var(--type);
    }
    button:hover {
      background: var(--hover);
    }
    .name {
      overflow: hidden;
      text-overflow: ellipsis;
      white-space: nowrap;
    }
    [data-level-count] {
      color: var(--muted);
      font-weight: 400;
      font-variant-numeric: tabular-nums;
    }
  `,
})
export class LevelBack implements OnInit, OnDestroy {
  readonly name = input.required<string>();
  /** How many the level holds; null says nothing. */
  readonly count = input<number | null>(null);
  /** Where the arrow goes, such as "all templates". */
  readonly backTo = input('the list');
  /** Drawn in the host's title line itself. */
  readonly inHead = input(false);
  readonly back = output();

  protected readonly hoisted = signal(false);
  private readonly head = inject(PanelHead, { optional: true });
  private readonly level: Level = {
    name: this.name,
    count: this.count,
    backTo: this.backTo,
    back: () => this.back.emit(),
    el: inject<ElementRef<Element>>(ElementRef).nativeElement,
  };

  ngOnInit(): void {
    if (!this.head || this.inHead()) return;
    this.hoisted.set(true);
    this.head.add(this.level);
  }

  ngOnDestroy(): void {
    this.head?.remove(this.level);
  }
}
