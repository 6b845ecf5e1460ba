import { DestroyRef, Directive, ElementRef, afterNextRender, inject } from '@angular/core';
import { arrow } from './gestures.ts';

const isShown = (button: HTMLElement): boolean => button.checkVisibility({ visibilityProperty: true });

/**
 * Arrow keys move among the buttons of this element, across and down, Home and End to the first and the last. The Tab key
 * stops at one of them: the one in use, else the first. An element with `data-own-arrows` leaves all other keys to the page, such as Delete; up and down
 * are its own where it says `data-own-arrows="grid"`.
 */
@Directive({
  selector: '[pelluArrowKeys]',
  host: {
    '[attr.data-own-keys]': 'ownsAllKeys ? "" : null',
    '(keydown)': 'key($event)',
    '(focusin)': 'markStop()',
    '(focusout)': 'leave($event)',
  },
})
export class ArrowKeys {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  protected readonly ownsAllKeys = !this.host.hasAttribute('data-own-arrows');

  constructor() {
    const changes = new MutationObserver(() => this.markStop());
    inject(DestroyRef).onDestroy(() => changes.disconnect());
    afterNextRender(() => {
      this.markStop();
      changes.observe(this.host, {
        subtree: true,
        childList: true,
        attributeFilter: ['class', 'disabled', 'aria-pressed', 'aria-checked'],
      });
    });
  }

  protected markStop(): void {
    const buttons = this.buttons();
    const stop =
      buttons.find((button) => button === document.activeElement) ??
      buttons.find((button) =>
        button.matches('.on, [aria-current=page], [aria-pressed=true], [aria-checked=true]'),
      ) ??
      buttons[0];
    for (const button of buttons) button.tabIndex = button === stop ? 0 : -1;
  }

  /** A button that shows only while its tile has the keyboard can't be the one to which that comes back. */
  protected leave({ target }: Event): void {
    if (!isShown(target as HTMLElement)) this.markStop();
  }

  protected key(event: KeyboardEvent): void {
    const buttons = this.buttons().filter(isShown);
    const at = buttons.indexOf(event.target as HTMLElement);
    const next = at < 0 ? undefined : this.next(event, buttons, at);
    if (!next) return;
    event.preventDefault();
    next.focus();
  }

  private next(event: KeyboardEvent, buttons: readonly HTMLElement[], at: number): HTMLElement | undefined {
    if (event.key === 'Home') return buttons[0];
    if (event.key === 'End') return buttons.at(-1);
    const to = arrow(event);
    return to && buttons[at + to.x - to.y * this.columns(buttons)];
  }

  /** Those of a box that opened from a button inside don't count. */
  private buttons(): HTMLElement[] {
    const layer = this.host.closest('[popover]');
    return [...this.host.querySelectorAll<HTMLElement>('button:enabled')].filter(
      (button) => button.closest('[popover]') === layer,
    );
  }

  private columns(buttons: readonly HTMLElement[]): number {
    const [first, ...rest] = buttons.map((button) => button.getBoundingClientRect());
    const wrapped = rest.findIndex(({ top }) => top >= first!.bottom);
    return wrapped < 0 ? buttons.length : wrapped + 1;
  }
}
