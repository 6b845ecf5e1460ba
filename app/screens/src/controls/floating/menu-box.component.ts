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
import { ArrowKeys } from '../keys-and-pointer/arrow-keys.ts';
import { hearAway } from './click-away.ts';
import { EscapeCloses } from './escape-stack.ts';
import { insideWindow, underOrOver, type Corner } from './placement.ts';

/** Where a menu opens: at the pointer of a right-click, else from what was pressed. */
export interface MenuStart {
  anchor: DOMRect;
  pointer: Corner | null;
}

/** The start of a menu that an event asks for. The event goes no further. */
export function menuStart(event: Event): MenuStart {
  event.preventDefault();
  event.stopPropagation();
  const { clientX: x, clientY: y } = event as MouseEvent;
  const anchor = (event.currentTarget as Element).getBoundingClientRect();
  return { anchor, pointer: event.type === 'contextmenu' && (x || y) ? { x, y } : null };
}

/**
 * A menu above everything, shown while it exists. It asks to close with each click, on an entry or beside it, and
 * with the Tab key.
 *
 *     <pellu-menu-box name="Picture" [start]="start" (closed)="close()">
 *       <button type="button" role="menuitem" (click)="rename()">Rename…</button>
 *     </pellu-menu-box>
 */
@Component({
  selector: 'pellu-menu-box',
  imports: [ArrowKeys, EscapeCloses],
  template: `
    <div
      class="menu"
      role="menu"
      pelluArrowKeys
      [attr.aria-label]="name()"
      [style.left.px]="at().x"
      [style.top.px]="at().y"
      (pelluEscape)="closed.emit()"
    >
      <ng-content />
    </div>
  `,
  host: { popover: 'manual', '(click)': 'click($event)', '(contextmenu)': 'aside($event)' },
  styles: `
    :host {
      position: fixed;
      inset: 0;
      width: 100%;
      height: 100%;
    }
    .menu {
      position: absolute;
      max-width: 280px;
      max-height: var(--menu-height, none);
      overflow-y: auto;
    }
  `,
})
export class MenuBox {
  readonly name = input.required<string>();
  readonly start = input.required<MenuStart>();
  readonly closed = output();
  protected readonly at = signal<Corner>({ x: 0, y: 0 });
  readonly #host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  constructor() {
    const cameFrom = document.activeElement;
    const gone = new AbortController();
    hearAway(this.#host, () => this.closed.emit(), gone.signal);
    afterNextRender({ write: () => this.#open() });
    inject(DestroyRef).onDestroy(() => {
      gone.abort();
      if (cameFrom instanceof HTMLElement) cameFrom.focus({ preventScroll: true });
    });
  }

  protected click({ target }: Event): void {
    if (target === this.#host || (target as Element).closest('button')) this.closed.emit();
  }

  protected aside(event: Event): void {
    event.preventDefault();
    if (event.target === this.#host) this.closed.emit();
  }

  #open(): void {
    this.#host.showPopover();
    const menu = this.#host.firstElementChild as HTMLElement;
    const size = menu.getBoundingClientRect();
    const { anchor, pointer } = this.start();
    const isTooLow = pointer && pointer.y + size.height > innerHeight;
    const corner = pointer && { x: pointer.x, y: isTooLow ? pointer.y - size.height : pointer.y };
    this.at.set(corner ? insideWindow(corner, size) : underOrOver(anchor, size, 'left'));
    menu.querySelector<HTMLElement>('button:enabled')?.focus({ preventScroll: true });
  }
}
