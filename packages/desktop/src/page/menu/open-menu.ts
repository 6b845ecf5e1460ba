// One menu at a time, where the person has clicked.
import type { MenuItem, Theme } from '../../types.ts';
import { MenuView, type Choice } from './menu-view.ts';

export interface Place {
  clientX: number;
  clientY: number;
  /** It is -1 for a menu that a key has opened, whose first row is marked. */
  button?: number;
  composedPath?(): EventTarget[];
}

let openView: MenuView | undefined;

/** Shows a menu and answers the chosen item, or null when it closed without a choice. */
export function openMenu(items: MenuItem[], at?: Place, theme?: Theme): Promise<Choice | null> {
  if (items.length === 0) return Promise.resolve(null);
  const place = at ?? { clientX: innerWidth / 2, clientY: innerHeight / 3 };
  return new Promise((resolve) => {
    openView?.close(null);
    const view = new MenuView(parentFor(place), theme, (choice) => {
      if (openView === view) openView = undefined;
      resolve(choice);
    });
    openView = view;
    view.open(items, { left: place.clientX, right: place.clientX, top: place.clientY });
    if (place.button === -1) view.mark(0, 0);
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
