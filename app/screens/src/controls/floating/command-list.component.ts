import {
  Component,
  computed,
  ElementRef,
  input,
  output,
  signal,
  viewChild,
  viewChildren,
} from '@angular/core';
import { MenuBox, menuStart, type MenuStart } from './menu-box.component.ts';

/** The keys with which a person looks through a list: those that move, and a first letter. */
const LOOKS = /^(?:Arrow\w+|Home|End|PageUp|PageDown|\S)$/u;
/** Letters that follow each other within this time are the beginning of one name. */
const ONE_NAME_MS = 1000;

const isPlain = (event: KeyboardEvent): boolean => !event.ctrlKey && !event.metaKey && !event.altKey;

/**
 * A list of things to do. It looks like a `<select>`, which would do the entry that was only looked at when it is left with
 * Escape or Tab, but is a menu. That opens on its caption, so that a key which is pressed twice does nothing.
 *
 *     <pellu-command-list name="Add to" caption="a collection…" [entries]="collections()" (chosen)="add($event)" />
 */
@Component({
  selector: 'pellu-command-list',
  imports: [MenuBox],
  template: `
    <button
      #opener
      type="button"
      aria-haspopup="menu"
      data-own-keys
      [class]="look()"
      [disabled]="disabled()"
      [attr.aria-label]="label()"
      [attr.aria-expanded]="menu() !== null"
      (click)="open($event)"
      (keydown)="openByKey($event)"
    >
      <ng-content>{{ caption() }}</ng-content>
    </button>
    @if (menu(); as start) {
      <pellu-menu-box [name]="name()" [start]="start" (closed)="menu.set(null)" (keydown)="seek($event)">
        <button type="button" role="menuitem" class="caption">{{ caption() }}</button>
        @for (entry of entries(); track entry.id) {
          <button #row type="button" role="menuitem" (click)="choose(entry.id)">
            <bdi>{{ entry.name }}</bdi>
          </button>
        }
      </pellu-menu-box>
    }
  `,
  styles: `
    :host {
      display: flex;
      min-width: 0;
    }
    /* However long it is, it finds room under or over its button. */
    pellu-menu-box {
      --menu-height: calc(50vh - 32px);
      overflow-wrap: anywhere;
      white-space: normal;
    }
    .caption {
      color: var(--muted);
    }
  `,
})
export class CommandList<Id> {
  readonly name = input.required<string>();
  readonly caption = input.required<string>();
  readonly entries = input.required<readonly { id: Id; name: string }[]>();
  readonly disabled = input(false);
  /** The classes of its button, which shows the content in place of the caption. */
  readonly look = input('drop-down');
  readonly chosen = output<Id>();
  /** Whoever works by voice says the words that they see. */
  protected readonly label = computed(() =>
    this.name().includes(this.caption().replace('…', '')) ? this.name() : `${this.name()}: ${this.caption()}`,
  );
  protected readonly menu = signal<MenuStart | null>(null);
  private readonly opener = viewChild.required<ElementRef<HTMLElement>>('opener');
  private readonly rows = viewChildren<ElementRef<HTMLElement>>('row');
  #typed = { letters: '', at: -Infinity };

  protected open(event: Event): void {
    this.#typed.at = -Infinity;
    this.menu.set(menuStart(event));
  }

  protected openByKey(event: KeyboardEvent): void {
    if (this.disabled() || !isPlain(event) || !LOOKS.test(event.key)) return;
    // A second letter can come before the menu has the keyboard.
    if (this.menu()) return this.seek(event);
    this.open(event);
    // The letter that opens it is the first of a name.
    if (event.key.length === 1) this.#typed = { letters: event.key.toLowerCase(), at: event.timeStamp };
  }

  /** Letters lead to the name that begins with them, the same letter again to the next such name. */
  protected seek(event: KeyboardEvent): void {
    const before = event.timeStamp - this.#typed.at < ONE_NAME_MS ? this.#typed.letters : '';
    const key = event.key.toLowerCase();
    if (!isPlain(event) || key.length > 1 || (key === ' ' && !before)) return;
    event.preventDefault();
    const letters = before === key ? key : before + key;
    this.#typed = { letters, at: event.timeStamp };
    const rows = this.rows().map(({ nativeElement }) => nativeElement);
    const from = letters === key ? rows.indexOf(event.target as HTMLElement) + 1 : 0;
    [...rows.slice(from), ...rows]
      .find(({ textContent }) => textContent.trim().toLowerCase().startsWith(letters))
      ?.focus();
  }

  protected choose(id: Id): void {
    // A dialog that the entry opens gives the focus back to where it was.
    this.opener().nativeElement.focus({ preventScroll: true });
    this.chosen.emit(id);
  }
}
