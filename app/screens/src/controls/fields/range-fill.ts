const percent = (share: number): string => `${Math.round(share * 10_000) / 100}%`;

/** From the track's start to the value, or from zero where the slider goes below it. */
const paint = (input: HTMLInputElement): void => {
  if (input.type !== 'range') return;
  const lowest = Number(input.min || 0);
  const highest = Number(input.max || 100);
  const shareOf = (value: number): number =>
    highest > lowest ? Math.min(1, Math.max(0, (value - lowest) / (highest - lowest))) : 0;
  const ends = [shareOf(0), shareOf(input.valueAsNumber)].toSorted((one, other) => one - other);
  input.style.setProperty('--from', percent(ends[0]!));
  input.style.setProperty('--to', percent(ends[1]!));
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
 * Keeps every slider's filled part (`--from` to `--to`, which the style sheet draws) at its value, whatever set it. Called once
 * when the window starts: a value set by code sends no event, so the setters themselves are watched.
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
