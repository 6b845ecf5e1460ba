// A menu drawn by the page. It never takes the focus, so that the field under it keeps its cursor and selection.
import type { MenuItem, Theme } from '../types.ts';

type Choice = Extract<MenuItem, { id: string } | { role: string }>;
type Row = Exclude<MenuItem, { separator: true }>;

const STYLE = `
:host { all: initial; position: fixed; inset: 0 auto auto 0; width: 0; height: 0; overflow: visible; }
.menu { position: fixed; box-sizing: border-box; min-width: 180px; max-height: calc(100vh - 16px); overflow-y: auto;
  padding: 5px; border: 1px solid light-dark(#0002, #fff2); border-radius: 9px; cursor: default; user-select: none;
  background: light-dark(#fffffff5, #2b2b2ff5); color: light-dark(#1d1d20, #ececf0);
  box-shadow: 0 10px 30px #0004; font: 13px/1.3 system-ui, sans-serif; }
.row { display: flex; justify-content: space-between; gap: 24px; padding: 5px 10px; border-radius: 5px; white-space: nowrap; }
.row[aria-disabled=true] { opacity: .4; }
.row.active:not([aria-disabled=true]) { background: light-dark(#e4e4ea, #46464e); }
.line { height: 1px; margin: 5px 8px; background: light-dark(#0002, #fff2); }
`;

/** The click that opens a menu may end over its first row. */
const SAME_CLICK = 400;

interface Place {
  clientX: number;
  clientY: number;
  composedPath?(): EventTarget[];
}

/** Shows a menu and answers the chosen item, or null when it closed without a choice. */
export function openMenu(items: MenuItem[], at?: Place, theme?: Theme): Promise<Choice | null> {
  if (items.length === 0) return Promise.resolve(null);
  const place = at ?? { clientX: innerWidth / 2, clientY: innerHeight / 3 };
  return new Promise((resolve) => {
    openView?.close(null);
    const menu = new MenuView(parentFor(place), theme, resolve);
    openView = menu;
    menu.open(items, { left: place.clientX, right: place.clientX, top: place.clientY });
  });
}

/** Whether a click has met the open menu. */
export const meetsMenu = (event: Event): boolean => openView?.isMetBy(event) ?? false;

/** Whatever lies outside an open dialog takes no clicks, so the menu goes inside. */
function parentFor(place: Place): Element {
  const inside = place
    .composedPath?.()
    .find((node) => node instanceof Element && node.matches('dialog:modal'));
  return (inside as Element | undefined) ?? document.body;
}

interface Level {
  element: HTMLElement;
  rows: { element: HTMLElement; item: Row }[];
  active: number;
}

let openView: MenuView | undefined;

class MenuView {
  private readonly host = document.createElement('div');
  private readonly root = this.host.attachShadow({ mode: 'closed' });
  private readonly levels: Level[] = [];
  private readonly ended = new AbortController();
  private readonly openedAt = performance.now();
  private readonly answer: (choice: Choice | null) => void;

  constructor(parent: Element, theme: Theme | undefined, answer: (choice: Choice | null) => void) {
    this.answer = answer;
    const style = document.createElement('style');
    style.textContent = STYLE;
    this.root.append(style);
    this.host.popover = 'manual';
    if (theme) this.host.style.colorScheme = theme === 'system' ? 'light dark' : theme;
    else this.host.style.colorScheme = getComputedStyle(parent).colorScheme;
    parent.append(this.host);
    this.host.showPopover();
    this.listen();
  }

  /** Opens one list, beside `edge.right` or, where there is no room, before `edge.left`. */
  open(items: MenuItem[], edge: { left: number; right: number; top: number }): void {
    const element = document.createElement('div');
    element.className = 'menu';
    element.role = 'menu';
    const level: Level = { element, rows: [], active: -1 };
    const depth = this.levels.push(level) - 1;
    for (const item of items) element.append(this.draw(item, level, depth));
    this.root.append(element);
    const { width, height } = element.getBoundingClientRect();
    const left = edge.right + width > innerWidth - 8 ? edge.left - width : edge.right;
    element.style.left = `${Math.max(8, left)}px`;
    element.style.top = `${Math.max(8, Math.min(edge.top, innerHeight - height - 8))}px`;
  }

  close(choice: Choice | null): void {
    if (this.ended.signal.aborted) return;
    this.ended.abort();
    if (openView === this) openView = undefined;
    this.host.remove();
    this.answer(choice);
  }

  isMetBy(event: Event): boolean {
    return event.composedPath().includes(this.host);
  }

  private draw(item: MenuItem, level: Level, depth: number): HTMLElement {
    const element = document.createElement('div');
    if ('separator' in item) {
      element.className = 'line';
      element.role = 'separator';
      return element;
    }
    element.className = 'row';
    element.role = 'menuitem';
    element.ariaDisabled = String(item.enabled === false);
    element.append(item.label);
    if ('items' in item) element.append(Object.assign(document.createElement('span'), { textContent: '›' }));
    const index = level.rows.push({ element, item }) - 1;
    element.addEventListener('pointerenter', () => this.point(depth, index, true));
    element.addEventListener('pointerup', ({ button }) => {
      const isFirstClick = button === 2 && performance.now() - this.openedAt < SAME_CLICK;
      if (!isFirstClick) this.choose(depth, index);
    });
    return element;
  }

  /** Marks one row and closes the lists behind it; `unfold` opens the row's own list. */
  private point(depth: number, index: number, unfold: boolean): void {
    const level = this.levels[depth];
    if (level.active === index && this.levels.length > depth + 1) return;
    for (const { element } of this.levels.splice(depth + 1)) element.remove();
    level.rows[level.active]?.element.classList.remove('active');
    level.active = index;
    const { element, item } = level.rows[index];
    element.classList.add('active');
    element.scrollIntoView({ block: 'nearest' });
    if (!unfold || !('items' in item) || item.enabled === false) return;
    const { left, right, top } = element.getBoundingClientRect();
    this.open(item.items, { left: left - 4, right: right + 4, top: top - 6 });
  }

  private choose(depth: number, index: number): void {
    const { item } = this.levels[depth].rows[index];
    if (item.enabled === false) return;
    if ('items' in item) return this.point(depth, index, true);
    this.close(item);
  }

  private listen(): void {
    const options = { capture: true, signal: this.ended.signal };
    const outside = (event: Event): void => {
      if (this.isMetBy(event)) event.preventDefault(); // the field keeps the focus
      else this.close(null);
    };
    addEventListener('pointerdown', outside, options);
    addEventListener('mousedown', outside, options);
    addEventListener('wheel', (event) => !this.isMetBy(event) && this.close(null), options);
    addEventListener('keydown', (event) => this.press(event), options);
    for (const type of ['blur', 'resize'])
      addEventListener(type, (event) => event.target === window && this.close(null), options);
  }

  private press(event: KeyboardEvent): void {
    event.preventDefault();
    event.stopImmediatePropagation();
    const depth = this.levels.length - 1;
    const { rows, active } = this.levels[depth];
    const step = { ArrowDown: 1, ArrowUp: -1 }[event.key];
    if (step)
      this.point(
        depth,
        (active + step + rows.length + (active < 0 && step < 0 ? 1 : 0)) % rows.length,
        false,
      );
    else if (event.key === 'Escape') this.close(null);
    else if (event.key === 'ArrowLeft' && depth > 0) this.levels.pop()!.element.remove();
    else if (active < 0) return;
    else if (event.key === 'Enter' || event.key === ' ')
      this.unfoldOr(depth, active, () => this.choose(depth, active));
    else if (event.key === 'ArrowRight') this.unfoldOr(depth, active, () => {});
  }

  /** Opens the row's own list with its first row marked, or does what is left to do. */
  private unfoldOr(depth: number, active: number, otherwise: () => void): void {
    const { item } = this.levels[depth].rows[active];
    if (!('items' in item)) return otherwise();
    this.point(depth, active, true);
    if (this.levels.length > depth + 1) this.point(depth + 1, 0, false);
  }
}
