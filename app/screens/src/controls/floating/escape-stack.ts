import { DOCUMENT } from '@angular/common';
import { DestroyRef, Directive, Injectable, inject, output, type OnDestroy } from '@angular/core';

/** The open layers of the window, oldest first. Escape closes the newest one and no other. */
@Injectable({ providedIn: 'root' })
export class EscapeStack {
  private readonly open: (() => void)[] = [];

  constructor() {
    const page = inject(DOCUMENT);
    const hear = (event: KeyboardEvent): void => this.key(event);
    page.addEventListener('keydown', hear);
    inject(DestroyRef).onDestroy(() => page.removeEventListener('keydown', hear));
  }

  add(close: () => void): void {
    this.open.push(close);
  }

  /** Takes out the newest entry that is this very action. */
  remove(close: () => void): void {
    const at = this.open.lastIndexOf(close);
    if (at >= 0) this.open.splice(at, 1);
  }

  any(): boolean {
    return this.open.length > 0;
  }

  /** Asks the newest layer to close; false when none is open. The layer leaves the list when it goes. */
  closeTop(): boolean {
    const close = this.open.at(-1);
    close?.();
    return close !== undefined;
  }

  private key(event: KeyboardEvent): void {
    if (event.key !== 'Escape' || event.defaultPrevented || event.isComposing) return;
    if (!this.closeTop()) return;
    event.preventDefault();
    event.stopPropagation();
  }
}

/**
 * `<div (pelluEscape)="close()">`: Escape asks this layer to close while it is the newest one on screen.
 * A control inside that uses Escape itself prevents the key's default action.
 */
@Directive({ selector: '[pelluEscape]' })
export class EscapeCloses implements OnDestroy {
  readonly pelluEscape = output();
  private readonly stack = inject(EscapeStack);
  private readonly close = (): void => this.pelluEscape.emit();

  constructor() {
    this.stack.add(this.close);
  }

  ngOnDestroy(): void {
    this.stack.remove(this.close);
  }
}
