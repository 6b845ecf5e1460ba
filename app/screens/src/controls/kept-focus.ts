/** A region, which says its name when it has the focus. */
const REGIONS =
  'dialog, [role=dialog], [role=region], [role=tabpanel], :is(section, nav, aside, main)[aria-label]';

/** Where an element stood in its parent. */
interface Place {
  node: Element;
  parent: Element;
  index: number;
}

let installed = false;
/** Pointers find their next place by themselves, and their owners' keys belong to the page. */
let byKey = false;
/** Buttons that have the focus and can't be pressed now. */
const held = new WeakSet<Element>();

/** A disabled button can't have the focus. While a person is on it, it is only called disabled, and does nothing. */
const hold = (button: HTMLButtonElement): void => {
  let isDisabled = true;
  const end = new AbortController();
  const letGo = (): void => {
    end.abort();
    held.delete(button);
    Reflect.deleteProperty(button, 'disabled');
    button.ariaDisabled = null;
    button.disabled = isDisabled;
  };
  button.disabled = false;
  button.ariaDisabled = 'true';
  held.add(button);
  Object.defineProperty(button, 'disabled', {
    configurable: true,
    get: () => isDisabled,
    set: (value: boolean) => {
      isDisabled = value;
      if (!value) letGo();
    },
  });
  // A window that is left keeps its focus for later.
  const left = (): void => {
    if (document.activeElement !== button) letGo();
  };
  button.addEventListener('blur', left, { signal: end.signal });
};

const placesOf = (element: Element): Place[] => {
  const places: Place[] = [];
  for (let node = element; node.parentElement; node = node.parentElement)
    places.push({ node, parent: node.parentElement, index: [...node.parentElement.children].indexOf(node) });
  return places;
};

/** The element that has the lost one's part in what took its place: the next row's button for the row's. */
const neighbour = (
  lost: Element,
  { node: gone, parent, index }: Place,
  inside: readonly Place[],
): Element | undefined => {
  const row = parent.children[Math.min(index, parent.children.length - 1)];
  if (row?.tagName !== gone.tagName) return undefined;
  const part = inside.reduceRight<Element | undefined>((node, place) => node?.children[place.index], row);
  return part?.tagName === lost.tagName && part.matches(':enabled, [tabindex]') ? part : undefined;
};

/** Something that has the focus only to say where the person is. */
const focusPlace = (place: HTMLElement): void => {
  if (!place.hasAttribute('tabindex')) place.tabIndex = -1;
  place.focus({ preventScroll: true });
};

/** The page on the board gets the focus; false where none is in sight. */
const focusBoard = (): boolean =>
  [...document.querySelectorAll<HTMLElement>('[data-board][tabindex]')].some((board) => {
    focusPlace(board);
    return document.activeElement === board;
  });

/** Nothing near is left: the page on the board gets the focus, else the heading of the screen, as soon as it is there. */
const greet = (): void => {
  const look = (): boolean => {
    if (!byKey || document.activeElement !== document.body) return true;
    if (focusBoard()) return true;
    // Screens that wait out of sight take no focus.
    return [...document.querySelectorAll<HTMLElement>('h1')].some((place) => {
      focusPlace(place);
      return document.activeElement === place;
    });
  };
  if (look()) return;
  const arrivals = new MutationObserver(() => {
    if (look()) arrivals.disconnect();
  });
  arrivals.observe(document.body, { childList: true, subtree: true });
};

const goOn = (lost: Element, places: readonly Place[]): void => {
  const at = places.findIndex(({ parent }) => parent.isConnected);
  const place = places[at];
  if (!place) return;
  const opener = place.parent.querySelector<HTMLElement>(':scope > [aria-haspopup]');
  // What was chosen may be under way, and the button busy with it.
  if (opener instanceof HTMLButtonElement && opener.disabled) hold(opener);
  const next = opener ?? neighbour(lost, place, places.slice(0, at));
  if (next instanceof HTMLElement) return next.focus();
  const region = place.parent.closest<HTMLElement>(REGIONS);
  if (region) focusPlace(region);
  // One that has no box of its own takes no focus.
  if (!region || document.activeElement !== region) greet();
};

const left = ({ target, relatedTarget }: FocusEvent): void => {
  if (!byKey || relatedTarget || !(target instanceof Element)) return;
  const isField = target.matches('input, textarea, select');
  const places = placesOf(target);
  // By then the screen is drawn, and may have given the focus to something itself.
  queueMicrotask(() => {
    if (document.activeElement !== document.body) return;
    // Who has typed words on a page, or ends a field with a key, goes on with the keys of the page.
    if (isField && (target.isConnected || target.matches('textarea'))) return void focusBoard();
    if (!target.isConnected) goOn(target, places);
    else if (!target.checkVisibility({ visibilityProperty: true })) greet();
  });
};

/**
 * Keeps the place of whoever works by keyboard or by ear: a button that is disabled under their finger stays where they
 * are, and what is taken away gives the focus to its neighbour, to the button that had opened it, to its region, or to
 * the heading of the next screen.
 */
export const installKeptFocus = (): void => {
  if (installed) return;
  installed = true;
  const watch = new MutationObserver(([change]) => {
    const button = change!.target as HTMLButtonElement;
    if (button.disabled && !held.has(button) && button === document.activeElement) hold(button);
  });
  const listen = { capture: true };
  document.addEventListener('keydown', () => (byKey = true), listen);
  document.addEventListener('pointerdown', () => (byKey = false), listen);
  document.addEventListener('focusout', left, listen);
  document.addEventListener(
    'focusin',
    ({ target }) => {
      watch.disconnect();
      if (target instanceof HTMLButtonElement) watch.observe(target, { attributeFilter: ['disabled'] });
    },
    listen,
  );
  document.addEventListener(
    'click',
    (event) => {
      const button = (event.target as Element).closest('button');
      if (!button || !held.has(button)) return;
      event.preventDefault();
      event.stopImmediatePropagation();
    },
    listen,
  );
};
