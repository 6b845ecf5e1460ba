import {
  afterNextRender,
  Component,
  DestroyRef,
  ElementRef,
  inject,
  input,
  output,
  signal,
} from '@angular/core';
import { hearAway } from './click-away.ts';
import { EscapeCloses } from './escape-stack.ts';
import { beside, underOrOver, type Corner } from './placement.ts';

/**
 * A few controls above everything, under the button that opens them. It asks to close with Escape, or when the
 * person turns to something beside it.
 *
 *     <button #spacing (click)="open.set(!open())">Spacing</button>
 *     @if (open()) {
 *       <pellu-pop-box name="Spacing" [anchor]="spacing" (closed)="open.set(false)">…</pellu-pop-box>
 *     }
 */
@Component({
  selector: 'pellu-pop-box',
  imports: [EscapeCloses],
  template: `<span hidden (pelluEscape)="escape()"></span><ng-content />`,
  host: {
    popover: 'manual',
    class: 'popover',
    role: 'dialog',
    '[attr.aria-label]': 'name()',
    '[style.left.px]': 'at().x',
    '[style.top.px]': 'at().y',
  },
  styles: `
    :host {
      position: fixed;
      inset: auto;
      margin: 0;
    }
    :host(:popover-open) {
      display: grid;
      gap: var(--space-3);
    }
  `,
})
export class PopBox {
  readonly name = input.required<string>();
  readonly anchor = input.required<HTMLElement>();
  /** Stands beside its button instead of under it. */
  readonly side = input<'right'>();
  /** What can be pressed while it stays open, as a selector. */
  readonly stays = input('');
  readonly closed = output();
  protected readonly at = signal<Corner>({ x: 0, y: 0 });
  readonly #host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  constructor() {
    const gone = new AbortController();
    inject(DestroyRef).onDestroy(() => gone.abort());
    afterNextRender({ write: () => this.#open(gone.signal) });
  }

  /** The keyboard goes back to where the box was opened. */
  protected escape(): void {
    if (this.#host.contains(document.activeElement)) this.anchor().focus({ preventScroll: true });
    this.closed.emit();
  }

  #open(signal: AbortSignal): void {
    // The Tab key goes from its button into the box.
    this.#host.showPopover({ source: this.anchor() });
    this.#place();
    // What comes into the open box must not hang out of the window.
    const sizes = new ResizeObserver(() => this.#place());
    sizes.observe(this.#host);
    signal.addEventListener('abort', () => sizes.disconnect());
    hearAway(this.#host, (event) => this.#turned(event), signal);
  }

  #place(): void {
    const anchor = this.anchor().getBoundingClientRect();
    const size = this.#host.getBoundingClientRect();
    this.at.set(this.side() === 'right' ? beside(anchor, size) : underOrOver(anchor, size, 'left'));
  }

  #turned(event: Event): void {
    const stays = this.stays() !== '' && (event.target as Element).closest(this.stays()) !== null;
    if (!stays && !event.composedPath().includes(this.anchor())) this.closed.emit();
  }
}
