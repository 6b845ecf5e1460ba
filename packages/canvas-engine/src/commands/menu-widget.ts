export interface MenuItem {
  key: string;
  label: string;
  isDisabled?: boolean;
  /** The items of a group that the label names. */
  items?: readonly MenuItem[];
}

const MENU_STYLE = `position: fixed; z-index: 1000; margin: 0; padding: 4px; min-width: 180px; border-radius: 6px;
  font: 13px system-ui, sans-serif; color: var(--ink, #1a1a1a); background: var(--raised, #fff);
  box-shadow: var(--shadow, 0 4px 16px #0003)`;
const LABEL_STYLE = 'display: block; padding: 8px 8px 2px; font-size: 11px; color: var(--muted, #5c5c5c)';
const BUTTON_STYLE = `display: block; width: 100%; padding: 5px 8px; border: 0; border-radius: 4px; font: inherit;
  text-align: left; color: inherit; background: none`;

/** Opens a menu where the pointer is, and answers how to close it. It closes by itself when an item is chosen. */
export function openMenu(
  { clientX, clientY }: MouseEvent,
  items: readonly MenuItem[],
  choose: (key: string) => void,
): () => void {
  const menu = document.createElement('menu');
  menu.className = 'canvas-menu';
  menu.style.cssText = MENU_STYLE;
  // "Paste here" reads the place that the menu was opened for.
  menu.setAttribute('cursor-position', JSON.stringify({ left: clientX, top: clientY }));
  menu.role = 'menu';
  const end = new AbortController();
  const close = (): void => {
    end.abort();
    menu.remove();
  };
  const run = (key: string): void => {
    choose(key);
    close();
  };
  menu.append(...items.flatMap((item) => elementsOf(item, run)));
  document.body.append(menu);
  keepInWindow(menu, clientX, clientY);
  menu.addEventListener('mousedown', (event) => event.stopPropagation());
  menu.addEventListener('keydown', (event) => useKey(event, menu, close));
  document.addEventListener('mousedown', close, { signal: end.signal });
  menu.querySelector<HTMLElement>('button:enabled')?.focus();
  return close;
}

function keepInWindow(menu: HTMLElement, left: number, top: number): void {
  const { width, height } = menu.getBoundingClientRect();
  menu.style.left = `${Math.max(0, Math.min(left, innerWidth - width))}px`;
  menu.style.top = `${Math.max(0, Math.min(top, innerHeight - height))}px`;
}

/** The arrows go through the items; no key reaches the page below. */
function useKey(event: KeyboardEvent, menu: HTMLElement, close: () => void): void {
  event.stopPropagation();
  if (event.key === 'Escape') close();
  const way = { ArrowDown: 1, ArrowUp: -1 }[event.key];
  if (!way) return;
  event.preventDefault();
  const buttons = [...menu.querySelectorAll<HTMLElement>('button:enabled')];
  const next = buttons.indexOf(document.activeElement as HTMLElement) + way;
  buttons.at(next % buttons.length)?.focus();
}

function elementsOf(item: MenuItem, run: (key: string) => void): HTMLElement[] {
  if (!item.items) return [buttonOf(item, run)];
  const label = Object.assign(document.createElement('span'), { textContent: item.label });
  label.style.cssText = LABEL_STYLE;
  return [label, ...item.items.map((each) => buttonOf(each, run))];
}

function buttonOf({ key, label, isDisabled = false }: MenuItem, run: (key: string) => void): HTMLElement {
  const button = Object.assign(document.createElement('button'), {
    textContent: label,
    disabled: isDisabled,
  });
  Object.assign(button, { type: 'button', role: 'menuitem' });
  button.dataset.key = key;
  button.style.cssText = BUTTON_STYLE;
  if (isDisabled) button.style.opacity = '0.45';
  button.addEventListener('click', () => run(key));
  return button;
}
