import type { MenuItem } from '../../types.ts';

/** An item that can be marked. */
export type Row = Exclude<MenuItem, { separator: true }>;

/** One of the lists that are open: the menu itself, or a submenu. */
export interface MenuList {
  element: HTMLElement;
  rows: { element: HTMLElement; item: Row }[];
  /** The place of the marked row, or -1. */
  active: number;
}

function part(className: string, role: string, ...content: (string | Node)[]): HTMLElement {
  const element = document.createElement('div');
  Object.assign(element, { className, role, tabIndex: -1 });
  element.append(...content);
  return element;
}

function aside(textContent: string, className = ''): HTMLElement {
  return Object.assign(document.createElement('span'), { textContent, className });
}

function drawRow(item: Row): HTMLElement {
  const element = part('row', 'menuitem', item.label);
  element.ariaDisabled = String(item.enabled === false);
  if ('items' in item) {
    element.ariaHasPopup = 'menu';
    element.append(aside('›', 'more'));
    element.lastElementChild!.ariaHidden = 'true';
  } else if ('id' in item && item.keys) element.append(' ', aside(item.keys));
  return element;
}

/** Draws a list with none of its rows marked. */
export function drawList(items: MenuItem[]): MenuList {
  const list: MenuList = { element: part('menu', 'menu'), rows: [], active: -1 };
  for (const item of items) {
    const element = 'separator' in item ? part('line', 'separator') : drawRow(item);
    if (!('separator' in item)) list.rows.push({ element, item });
    list.element.append(element);
  }
  return list;
}

/** The row that a key leads to, or undefined for a key that leads nowhere. */
export function rowAfter(key: string, { rows, active }: MenuList): number | undefined {
  const last = rows.length - 1;
  if (key === 'Home' || (key === 'ArrowDown' && active === last)) return 0;
  if (key === 'End' || (key === 'ArrowUp' && active <= 0)) return last;
  const step = { ArrowDown: 1, ArrowUp: -1 }[key];
  if (step) return active + step;
  if (key.length > 1 || key === ' ') return undefined;
  const fits = rows.map(({ item }) => item.label.toLowerCase().startsWith(key.toLowerCase()));
  const later = fits.indexOf(true, active + 1);
  return later >= 0 ? later : fits.includes(true) ? fits.indexOf(true) : undefined;
}
