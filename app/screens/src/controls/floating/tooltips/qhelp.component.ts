import { Component, computed, input } from '@angular/core';

/** A question mark beside a heading or control. Its guidance is its title, which the tooltip bubbles show. */
@Component({
  selector: 'pellu-qhelp',
  template: `
    <span
      tabindex="0"
      role="img"
      data-help
      [title]="text()"
      [attr.aria-label]="name()"
      (click)="$event.stopPropagation()"
      >?</span
    >
  `,
  styles: `
    :host {
      display: inline-flex;
      flex: none;
    }
    span {
      width: 15px;
      height: 15px;
      border: 1px solid currentcolor;
      border-radius: 50%;
      color: var(--muted);
      font-size: 10px;
      font-weight: 700;
      line-height: 13px;
      text-align: center;
      cursor: help;
    }
    span:is(:hover, :focus-visible) {
      color: var(--accent-ink);
    }
  `,
})
export class QHelp {
  readonly text = input.required<string>();
  /** What it is about, for screen readers. */
  readonly about = input('');
  protected readonly name = computed(() =>
    this.about() ? `About ${this.about()}: ${this.text()}` : this.text(),
  );
}
