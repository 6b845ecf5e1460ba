// Keeps the browser's own habits out of an application window: shortcuts, zoom, links and dropped files. In such a
// window the browser gives every key to the page first and acts only on what the page lets pass.

/** With Ctrl or Cmd these serve text fields. */
const EDITING = /^([acvxyz]|Arrow.*|Home|End|Backspace|Delete|Insert|Enter)$/i;
/** With Cmd these hide, minimise and end an application. */
const MAC_WINDOW = /^[hmq]$/i;
/** With Alt these open the browser's menu or go back and forth. */
const MENU_OR_HISTORY = /^(ArrowLeft|ArrowRight|Home|d|e|f)$/i;

/** Links that leave the page go to `openLink`. */
export function guardWindow(openLink: (address: string) => void): void {
  addEventListener('keydown', swallowShortcut, true);
  addEventListener('wheel', (event) => event.ctrlKey && event.preventDefault(), {
    capture: true,
    passive: false,
  });
  for (const type of ['dragover', 'drop'] as const) addEventListener(type, keepFilesOut);
  const follow = (event: MouseEvent): void => followLink(event, openLink);
  addEventListener('click', follow);
  addEventListener('auxclick', follow);
  window.open = (address) => {
    if (address) openLink(new URL(address, location.href).href);
    return null;
  };
}

/** A dropped file would replace the page; dragged text still lands in fields. */
function keepFilesOut(event: DragEvent): void {
  if (event.dataTransfer?.types.includes('Files')) event.preventDefault();
}

const WITH_TEXT = 'textarea, [contenteditable], input:not([type=checkbox], [type=radio], [type=range])';

/** "Select all" means the text of a field, never every word in the window. */
function marksWindow({ key, target }: KeyboardEvent): boolean {
  return /^a$/i.test(key) && !(target as Element).closest?.(WITH_TEXT);
}

/** A page whose text may grow and shrink says so on its root element; the browser does the rest. */
const changesTextSize = (key: string): boolean =>
  /^[-+=0]$/.test(key) && document.documentElement.hasAttribute('data-resizes-text');

function swallowShortcut(event: KeyboardEvent): void {
  const { key, ctrlKey, metaKey, altKey, shiftKey } = event;
  const isMac = navigator.platform.startsWith('Mac');
  const edits = EDITING.test(key) && !marksWindow(event);
  const wanted = edits || changesTextSize(key) || (isMac && metaKey && MAC_WINDOW.test(key));
  const command = (ctrlKey || metaKey) && !event.getModifierState('AltGraph') && !wanted;
  const browserMenu = altKey && !isMac && MENU_OR_HISTORY.test(key);
  const opensMenu = key === 'F10' && shiftKey;
  const functionKey = /^F\d+$/.test(key) && !altKey && !opensMenu; // Alt+F4 closes the window
  if (command || browserMenu || functionKey) event.preventDefault();
}

function followLink(event: MouseEvent, openLink: (address: string) => void): void {
  const link = event.composedPath().find((node) => node instanceof HTMLAnchorElement);
  if (!link?.href || link.download || event.defaultPrevented) return;
  const staysHere = link.origin === location.origin && link.pathname === location.pathname;
  if (staysHere && link.target !== '_blank' && event.button === 0) return;
  event.preventDefault();
  openLink(link.href);
}
