import type { UnknownRecord } from '../records.ts';

/**
 * Visits every property of every object inside a value, each before what it holds, in stored order.
 * Shared and cyclic data is visited once. Items of lists are walked into but are no properties.
 */
export function walkProperties(
  root: unknown,
  visit: (owner: UnknownRecord, key: string, value: unknown) => void,
): void {
  const seen = new Set<unknown>();
  const enter = (value: unknown): void => {
    if (typeof value !== 'object' || value === null || seen.has(value)) return;
    seen.add(value);
    if (Array.isArray(value)) {
      for (const item of value) enter(item);
      return;
    }
    const owner = value as UnknownRecord;
    for (const key of Object.keys(owner)) {
      const inner = owner[key];
      visit(owner, key, inner);
      enter(inner);
    }
  };
  enter(root);
}
