/** A place in an element: shares of its width and height. */
export type Place = readonly [across: number, down: number];

/** Presses an element at the first place, goes to the others and lets go there. `keys` such as `{ shiftKey: true }`. */
export const drag = (element: Element, places: readonly Place[], keys: PointerEventInit = {}): void => {
  const { left, top, width, height } = element.getBoundingClientRect();
  const send = (type: string, [across, down]: Place): boolean =>
    element.dispatchEvent(
      new PointerEvent(type, {
        bubbles: true,
        cancelable: true,
        composed: true,
        clientX: left + across * width,
        clientY: top + down * height,
        ...keys,
      }),
    );
  send('pointerdown', places[0]!);
  for (const place of places.slice(1)) send('pointermove', place);
  send('pointerup', places.at(-1)!);
};

/** Presses a key; false when the control took it. */
export const press = (element: Element, key: string, keys: KeyboardEventInit = {}): boolean =>
  element.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true, ...keys }));

/** Types into a field as a person does who then leaves it. */
export const type = (field: Element, text: string): void => {
  (field as HTMLInputElement).value = text;
  field.dispatchEvent(new Event('change', { bubbles: true }));
};
