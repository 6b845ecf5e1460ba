import type { SceneObject } from '../contracts.ts';
import { ownWidthOf } from '../hooks/own-width-hook.ts';

const isSame = (one: unknown, other: unknown): boolean =>
  one === other ||
  (typeof one === 'object' && typeof other === 'object' && JSON.stringify(one) === JSON.stringify(other));

const valueOf = (object: SceneObject, key: string): unknown =>
  key === 'width' ? ownWidthOf(object) : object.get(key);

/** Sets those values that differ: setting a text's words or font measures it again, also when they stay as they were. */
export function setChanged(object: SceneObject, values: Record<string, unknown>): void {
  const changed = Object.entries(values).filter(([key, value]) => !isSame(value, valueOf(object, key)));
  if (changed.length > 0) object.set(Object.fromEntries(changed));
}
