import type { SceneObject } from '@vantelle/canvas-engine';
import { record, type UnknownRecord } from '@vantelle/design-format';
import { writeQtv } from './painting.ts';

/**
 * An element goes from one choice to another, such as from an effect to the next. What somebody has `set` about the first one, if
 * anything, waits with the element; answers what they had set about the other one.
 */
export function changeChoice(
  element: SceneObject,
  from: string,
  set: object | null | undefined,
  to: string,
): UnknownRecord {
  if (from === to) return {};
  const { [from]: _old, [to]: back, ...others } = record(element.qtvStyles?.waiting);
  const waiting = set ? { ...others, [from]: set } : others;
  writeQtv(element, { waiting: Object.keys(waiting).length ? waiting : undefined });
  return record(back);
}

/**
 * The choice of a file, by a part of the name that it has wherever the design lies: a whole name would take the file along into every
 * package. None for a file that is written out in its address.
 */
export const fileChoice = (address = ''): string =>
  `picture ${address.startsWith('data:') ? '' : address.split('/').at(-1)!.slice(0, 32)}`;
