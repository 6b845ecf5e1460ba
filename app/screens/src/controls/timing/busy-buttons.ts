/** How long a call runs before its button shows it, and after how long a button is free again whatever happens. */
export const SHOW_AFTER = 250;
export const GIVE_UP_AFTER = 60_000;

interface Pending {
  count: number;
  shown: boolean;
  timer: ReturnType<typeof setTimeout>;
  giveUp: ReturnType<typeof setTimeout>;
}

const CLICKABLE = 'button, [role=button], [role=menuitem]';
const pending = new Map<HTMLElement, Pending>();
/** The last click on a button. The calls that are made while it is heard are its own. */
let last: { click: Event; button: HTMLElement } | null = null;
let installed = false;

const show = (button: HTMLElement): void => {
  const { width, height } = button.getBoundingClientRect();
  const { paddingLeft, paddingRight } = getComputedStyle(button);
  button.dataset['busyWidth'] = button.style.width;
  button.dataset['busyHeight'] = button.style.height;
  button.style.width = `${width}px`;
  button.style.height = `${height}px`;
  button.style.setProperty('--busy-pad-l', paddingLeft);
  button.style.setProperty('--busy-pad-r', paddingRight);
  button.classList.add('is-busy');
  button.ariaBusy = 'true';
};

const hide = (button: HTMLElement): void => {
  button.classList.remove('is-busy');
  button.removeAttribute('aria-busy');
  button.style.width = button.dataset['busyWidth'] ?? '';
  button.style.height = button.dataset['busyHeight'] ?? '';
  button.style.removeProperty('--busy-pad-l');
  button.style.removeProperty('--busy-pad-r');
  delete button.dataset['busyWidth'];
  delete button.dataset['busyHeight'];
};

const finish = (button: HTMLElement): void => {
  const record = pending.get(button);
  if (!record) return;
  clearTimeout(record.timer);
  clearTimeout(record.giveUp);
  if (record.shown) hide(button);
  pending.delete(button);
};

const start = (button: HTMLElement): Pending => {
  const record: Pending = {
    count: 0,
    shown: false,
    timer: setTimeout(() => {
      if (!button.isConnected) return;
      show(button);
      record.shown = true;
    }, SHOW_AFTER),
    giveUp: setTimeout(() => finish(button), GIVE_UP_AFTER),
  };
  pending.set(button, record);
  return record;
};

/** One more call for a button; returns how to end it. */
const begin = (button: HTMLElement): (() => void) => {
  const record = pending.get(button) ?? start(button);
  record.count += 1;
  return () => {
    record.count -= 1;
    // After giving up, the button may have a newer record, which this call has no part in.
    if (record.count === 0 && pending.get(button) === record) finish(button);
  };
};

const noteClick = (event: MouseEvent): void => {
  const button = event.target instanceof Element ? event.target.closest<HTMLElement>(CLICKABLE) : null;
  if (button && (button.classList.contains('is-busy') || pending.has(button))) {
    event.preventDefault();
    event.stopImmediatePropagation();
    return;
  }
  last = button && { click: event, button };
};

/** Notes which button each click belongs to, and swallows clicks on one whose call still runs. */
export const installBusyButtons = (doc: Document = document): void => {
  if (installed) return;
  installed = true;
  doc.addEventListener('click', noteClick, true);
};

const isRecord = (value: unknown): value is Record<string, unknown> => {
  if (typeof value !== 'object' || value === null) return false;
  const prototype: unknown = Object.getPrototypeOf(value);
  return prototype === Object.prototype || prototype === null;
};

/**
 * The window bridge, wrapped so that the button whose click led to a call shows that it is working, and can't be
 * clicked again until the call has settled. What cancels the work is therefore an element of its own.
 */
export const trackBusy = <Bridge>(bridge: Bridge): Bridge => {
  const wrapped = new Map<object, unknown>();
  const wrapCall =
    (owner: object, call: (...values: unknown[]) => unknown) =>
    (...values: unknown[]): unknown => {
      const result: unknown = Reflect.apply(call, owner, values);
      if (
        last &&
        last.click === window.event &&
        typeof (result as PromiseLike<unknown> | null)?.then === 'function'
      ) {
        const end = begin(last.button);
        (result as PromiseLike<unknown>).then(end, end);
      }
      return result;
    };
  const wrap = (value: unknown, owner: object): unknown => {
    if (typeof value === 'function') return wrapCall(owner, value as (...values: unknown[]) => unknown);
    if (!isRecord(value)) return value;
    if (wrapped.has(value)) return wrapped.get(value);
    const copy: Record<string, unknown> = {};
    wrapped.set(value, copy);
    for (const [key, part] of Object.entries(value)) copy[key] = wrap(part, value);
    return copy;
  };
  return isRecord(bridge) ? (wrap(bridge, bridge) as Bridge) : bridge;
};
