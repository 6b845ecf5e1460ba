/** What became of one item: the task's value, or its error. */
export type Outcome<Item, Value> = { item: Item; value: Value } | { item: Item; error: unknown };

/** Runs a task for every item, at most `limit` at a time; gives one outcome an item, in their order, and never fails. */
export async function pool<Item, Value>(
  items: readonly Item[],
  limit: number,
  task: (item: Item, index: number) => Promise<Value>,
): Promise<Outcome<Item, Value>[]> {
  const outcomes: Outcome<Item, Value>[] = [];
  // The workers share one iterator: each takes the next item that none has taken.
  const waiting = items.entries();
  const work = async (): Promise<void> => {
    for (const [index, item] of waiting) {
      try {
        outcomes[index] = { item, value: await task(item, index) };
      } catch (error) {
        outcomes[index] = { item, error };
      }
    }
  };
  await Promise.all(Array.from({ length: Math.min(limit, items.length) }, work));
  return outcomes;
}
