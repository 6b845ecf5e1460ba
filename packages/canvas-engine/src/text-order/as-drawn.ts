import type { FabricText } from '../scene.ts';
import { orderOf } from './line-order.ts';

/**
 * The same text for steps of the scene library that walk along its lines from left to right: the places and styles of its
 * letters come in the order in which they are drawn.
 */
export function asDrawn<Text extends FabricText>(text: Text): Text {
  const styleAt = text._getStyleDeclaration;
  const boxes = text._textLines.map((_, line) => {
    text.getLineWidth(line);
    const own = text.__charBounds[line]!;
    const order = orderOf(text, line);
    return order ? [...order.drawn.map((at) => own[at]!), own.at(-1)!] : own;
  });
  return Object.assign(Object.create(text), {
    direction: 'ltr',
    __charBounds: boxes,
    _getStyleDeclaration: (line: number, at: number) =>
      styleAt.call(text, line, orderOf(text, line)?.drawn[at] ?? at),
  });
}

/** How far a line's left edge lies from the left edge of its text's box. */
export const lineStart = (text: FabricText, line: number): number =>
  text.direction === 'rtl'
    ? (Object.assign(Object.create(text), { direction: 'ltr' }) as FabricText)._getLineLeftOffset(line)
    : text._getLineLeftOffset(line);
