import { isSame } from './project-history.ts';

/** How settings were that don't show now, each by its field and the choice that it belongs to. */
export type PutAway = Readonly<Record<string, unknown>>;

/**
 * The fields with which an item has another choice for one of its settings, such as another motion, or no shadow: as it was
 * set when that was chosen last, else as `usual` has it. A setting that was changed is put away for the next time.
 */
export function otherChoice<Value, Field extends string>(
  item: { putAway?: PutAway },
  field: Field,
  { from, to }: { from: string | undefined; to: string | undefined },
  usual: (choice: string) => Value,
): Record<Field, Value | undefined> & { putAway: PutAway | undefined } {
  const nameOf = (choice: string): string => `${field} ${choice}`.trimEnd();
  const settings = new Map(Object.entries(item.putAway ?? {}));
  const now = (item as Record<string, unknown>)[field];
  if (from !== undefined && now !== undefined && !isSame(now, usual(from))) settings.set(nameOf(from), now);
  const value = to === undefined ? undefined : ((settings.get(nameOf(to)) as Value) ?? usual(to));
  if (to !== undefined) settings.delete(nameOf(to));
  const putAway = settings.size ? Object.fromEntries(settings) : undefined;
  return { [field]: value, putAway } as ReturnType<typeof otherChoice<Value, Field>>;
}
