import { tipPlace } from './tip-place.ts';

/** Says something beside a control, until the person goes on. */
export function sayBeside(control: Element, words: string): void {
  const bubble = document.createElement('div');
  Object.assign(bubble, { className: 'pellu-tip', role: 'alert', popover: 'manual', textContent: words });
  document.body.append(bubble);
  bubble.showPopover();
  const { offsetWidth: width, offsetHeight: height } = bubble;
  const room = { width: innerWidth, height: innerHeight };
  const { left, top, side } = tipPlace(control.getBoundingClientRect(), { width, height }, room);
  Object.assign(bubble.style, { left: `${left}px`, top: `${top}px` });
  bubble.dataset['tipSide'] = side;
  const over = new AbortController();
  const end = (): void => {
    over.abort();
    bubble.remove();
  };
  for (const type of ['keydown', 'pointerdown', 'wheel'])
    document.addEventListener(type, end, { capture: true, passive: true, signal: over.signal });
}
