/** Tells the style sheet how much of the track lies before the value. */
const paint = (input: HTMLInputElement): void => {
  if (input.type !== 'range') return;
  const lowest = Number(input.min || 0);
  const highest = Number(input.max || 100);
  const share = highest > lowest ? (input.valueAsNumber - lowest) / (highest - lowest) : 0;
  input.style.setProperty('--p', `${Math.round(share * 10_000) / 100}%`);
};

const paintAfterSetting = (name: 'value' | 'valueAsNumber' | 'min' | 'max'): void => {
  const original = Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, name)!;
  Object.defineProperty(HTMLInputElement.prototype, name, {
    ...original,
    set(this: HTMLInputElement, value: unknown) {
      original.set!.call(this, value);
      paint(this);
    },
  });
};

const paintAdded = (records: MutationRecord[]): void => {
  for (const node of records.flatMap((record) => [...record.addedNodes])) {
    if (node instanceof HTMLInputElement) paint(node);
    else if (node instanceof Element) node.querySelectorAll('input').forEach(paint);
  }
};

let installed = false;

/**
 * Keeps every slider's track filled up to its value (`--p`), whatever set that. Called once when the window starts: a value
 * set by code sends no event, so the setters themselves are watched.
 */
export const installRangeFill = (): void => {
  if (installed) return;
  installed = true;
  for (const name of ['value', 'valueAsNumber', 'min', 'max'] as const) paintAfterSetting(name);
  const moved = (event: Event): void => {
    if (event.target instanceof HTMLInputElement) paint(event.target);
  };
  document.addEventListener('input', moved, true);
  new MutationObserver(paintAdded).observe(document, { childList: true, subtree: true });
  document.querySelectorAll('input').forEach(paint);
};
