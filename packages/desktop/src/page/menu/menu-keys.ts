import { rowAfter } from './menu-list.ts';
import type { MenuView } from './menu-view.ts';

/** Every key belongs to the menu while it is open. */
export function pressKey(menu: MenuView, event: KeyboardEvent): void {
  event.preventDefault();
  event.stopImmediatePropagation();
  const { key } = event;
  const depth = menu.lists.length - 1;
  const list = menu.lists[depth]!;
  const next = rowAfter(key, list);
  if (next !== undefined) menu.mark(depth, next);
  else if (key === 'Escape' || key === 'Tab') menu.close(null);
  else if (key === 'ArrowLeft' && depth > 0) menu.mark(depth - 1, menu.lists[depth - 1]!.active);
  else if (list.active < 0 || !/^(Enter| |ArrowRight)$/.test(key)) return;
  else if (menu.unfold(depth, list.active)) menu.mark(depth + 1, 0);
  else if (key !== 'ArrowRight') menu.choose(depth, list.active);
}
