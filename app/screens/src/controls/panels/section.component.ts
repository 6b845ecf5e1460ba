import { Component, computed, inject, input } from '@angular/core';
import { FoldedSections } from './folded-sections.ts';
import { Icon } from '../icons/icon.component.ts';
import { QHelp } from '../floating/tooltips/qhelp.component.ts';

/**
 * Controls under a heading that folds them away:
 * `<pellu-section key="sound" title="Soundtrack" [summary]="name()">…</pellu-section>`.
 * What is in a folded section keeps its state.
 */
@Component({
  selector: 'pellu-section',
  imports: [Icon, QHelp],
  template: `
    <div class="top">
      <button
        type="button"
        [attr.data-section]="key()"
        [attr.aria-expanded]="!isFolded()"
        (click)="sections.toggle(key(), folded())"
      >
        <pellu-icon name="caret" />
        <h3>
          {{ title() }}
          @if (count() !== null) {
            <small>{{ count() }}</small>
          }
        </h3>
        @if (isFolded() && summary(); as words) {
          <span [class.changed]="changed()">{{ words }}</span>
        }
      </button>
      @if (help(); as words) {
        <pellu-qhelp [attr.data-section-help]="key()" [about]="title()" [text]="words" />
      }
    </div>
    <div class="body" [hidden]="isFolded()"><ng-content /></div>
  `,
  // The heading says it already.
  host: { '[attr.title]': 'null' },
  styles: `
    :host {
      display: grid;
      gap: var(--space-2);
    }
    .top {
      display: flex;
      gap: var(--space-2);
      align-items: center;
    }
    button {
      display: grid;
      flex: 1;
      grid-template-columns: 16px auto minmax(0, 1fr);
      gap: 0 var(--space-1);
      align-items: center;
      margin-left: -4px;
      border-radius: var(--radius-small);
      text-align: left;
    }
    h3 {
      font-size: inherit;
    }
    small {
      margin-left: 2px;
      color: var(--muted);
      font-variant-numeric: tabular-nums;
      font-weight: 400;
    }
    pellu-icon {
      color: var(--muted);
      transition: transform 0.12s;
    }
    [aria-expanded='false'] > pellu-icon {
      transform: rotate(-90deg);
    }
    span {
      overflow: hidden;
      padding-left: var(--space-2);
      color: var(--muted);
      text-align: right;
      text-overflow: ellipsis;
      white-space: nowrap;
    }
    .changed {
      color: var(--accent-ink);
    }
    .body {
      display: grid;
      gap: var(--space-2);
    }
    [hidden] {
      display: none;
    }
    @media (prefers-reduced-motion: reduce) {
      pellu-icon {
        transition: none;
      }
    }
  `,
})
export class Section {
  /** Names it among all sections of the window; two with the same key fold together. */
  readonly key = input.required<string>();
  readonly title = input.required<string>();
  /** What is set in it, while it is folded. */
  readonly summary = input('');
  /** What is set isn't the usual thing. */
  readonly changed = input(false);
  readonly help = input('');
  /** How many things are listed in it. */
  readonly count = input<number | null>(null);
  /** Whether it is folded until somebody opens it. */
  readonly folded = input(false);
  /** Shows what is in it in any case, as for a search that found something there. */
  readonly forceOpen = input(false);
  protected readonly sections = inject(FoldedSections);
  protected readonly isFolded = computed(
    () => !this.forceOpen() && this.sections.isFolded(this.key(), this.folded()),
  );
}
