import type { MenuItem, Theme } from '../../types.ts';
import { BorrowedFocus } from './borrowed-focus.ts';
import { drawList, type MenuList } from './menu-list.ts';
import { pressKey } from './menu-keys.ts';
import { followPointer } from './menu-pointer.ts';
import { MENU_STYLE } from './menu-style.ts';

export type Choice = Extract<MenuItem, { id: string } | { role: string }>;

/** A menu drawn by the page, with the submenus that are open beside it. */
export class MenuView {
  /** The menu first, then one submenu inside the other. */
  readonly lists: MenuList[] = [];
  private readonly host = document.createElement('div');
  private readonly root = this.host.attachShadow({ mode: 'closed' });
  private readonly focus = new BorrowedFocus();
  private readonly ended = new AbortController();
  private readonly answer: (choice: Choice | null) => void;

  constructor(parent: Element, theme: Theme | undefined, answer: (choice: Choice | null) => void) {
    this.answer = answer;
    this.root.append(Object.assign(document.createElement('style'), { textContent: MENU_STYLE }));
    this.host.popover = 'manual';
    if (theme) this.host.style.colorScheme = theme === 'system' ? 'light dark' : theme;
    else this.host.style.colorScheme = getComputedStyle(parent).colorScheme;
    parent.append(this.host);
    this.host.showPopover();
    this.listen();
  }

  /** Opens one list, beside `edge.right` or, where there is no room, before `edge.left`. */
  open(items: MenuItem[], edge: { left: number; right: number; top: number }): void {
    const list = drawList(items);
    const { element } = list;
    this.root.append(element);
    if (this.lists.push(list) === 1) this.focus.lend(element);
    const { width, height } = element.getBoundingClientRect();
    const left = edge.right + width > innerWidth - 8 ? edge.left - width : edge.right;
    element.style.left = `${Math.max(8, left)}px`;
    element.style.top = `${Math.max(8, Math.min(edge.top, innerHeight - height - 8))}px`;
  }

  close(choice: Choice | null): void {
    if (this.ended.signal.aborted) return;
    this.ended.abort();
    this.focus.giveBack();
    this.host.remove();
    this.answer(choice);
  }

  isMetBy(event: Event): boolean {
    return event.composedPath().includes(this.host);
  }

  /** Marks one row and closes the lists behind it. */
  mark(depth: number, index: number): void {
    const list = this.lists[depth]!;
    const before = list.rows[list.active]?.element;
    before?.classList.remove('active');
    before?.removeAttribute('aria-expanded');
    for (const { element } of this.lists.splice(depth + 1)) element.remove();
    const marked = list.rows[index]?.element;
    if (!marked) return;
    list.active = index;
    marked.classList.add('active');
    marked.scrollIntoView({ block: 'nearest' });
    this.focus.lend(marked);
  }

  /** Marks a row and opens its own list; false when it has none to open. */
  unfold(depth: number, index: number): boolean {
    this.mark(depth, index);
    const { element, item } = this.lists[depth]!.rows[index]!;
    if (!('items' in item) || item.enabled === false) return false;
    const { left, right, top } = element.getBoundingClientRect();
    this.open(item.items, { left: left - 4, right: right + 4, top: top - 5 });
    element.ariaExpanded = 'true';
    return true;
  }

  choose(depth: number, index: number): void {
    const { item } = this.lists[depth]!.rows[index]!;
    if (item.enabled === false) return;
    if ('items' in item) this.unfold(depth, index);
    else this.close(item);
  }

  private listen(): void {
    const { signal } = this.ended;
    const options = { capture: true, signal };
    const outside = (event: Event): void => {
      if (this.isMetBy(event)) event.preventDefault(); // the marked row keeps the focus
      else this.close(null);
    };
    addEventListener('pointerdown', outside, options);
    addEventListener('mousedown', outside, options);
    addEventListener('wheel', (event) => !this.isMetBy(event) && this.close(null), options);
    for (const type of ['blur', 'resize'])
      addEventListener(type, (event) => event.target === window && this.close(null), options);
    addEventListener('keydown', (event) => pressKey(this, event), options);
    followPointer(this, this.root, signal);
  }
}
