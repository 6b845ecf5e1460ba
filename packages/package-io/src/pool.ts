/** What became of one item: the task's value, or its error. */
export type Outcome<Item, Value> = { item: Item; value: Value } | { item: Item; error: unknown };

/** Runs a task for every item, at most `limit` at a time; gives one outcome an item, in their order, and never fails. */
export async function pool<Item, Value>(
  _items: readonly Item[],
  _limit: number,
  _task: (item: Item, index: number) => Promise<Value>,
): Promise<Outcome<Item, Value>[]> {
  throw new Error('not written yet');
}
