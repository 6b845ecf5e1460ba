import { isRecord, type UnknownRecord } from './records.ts';

/** One property of an object somewhere inside a value. */
export interface Property {
  owner: UnknownRecord;
  key: string;
  value: unknown;
}

interface Level {
  container: UnknownRecord | unknown[];
  keys: string[];
  next: number;
}

const levelOf = (container: UnknownRecord | unknown[]): Level => ({
  container,
  keys: Object.keys(container),
  next: 0,
});

/**
 * Every property of every object inside a value, each before what it holds, in stored order.
 * Shared and cyclic data comes once. Items of lists are walked into but are no properties.
 */
export function* walkProperties(root: unknown): Generator<Property> {
  const seen = new Set<unknown>();
  // The levels stand in a list, not on the call stack: a document from elsewhere may be nested without end.
  const levels: Level[] = [];
  const enter = (value: unknown): void => {
    if ((!isRecord(value) && !Array.isArray(value)) || seen.has(value)) return;
    seen.add(value);
    levels.push(levelOf(value));
  };
  enter(root);
  for (let level = levels.at(-1); level; level = levels.at(-1)) {
    const { container, keys } = level;
    if (level.next === keys.length) {
      levels.pop();
      continue;
    }
    const key = keys[level.next++]!;
    const value = (container as UnknownRecord)[key];
    if (!Array.isArray(container)) yield { owner: container, key, value };
    enter(value);
  }
}
