import { normaliseOptions, type ItemOption, type NormalisedOptions, type OptionRow } from './options.ts';

type Options = Pick<NormalisedOptions, 'options' | 'rows'>;

const isSame = (one: string | undefined, other: string | undefined): boolean =>
  one?.toLowerCase() === other?.toLowerCase();

const wordsOf = (values: readonly string[]): string => JSON.stringify(values).toLowerCase();

const offered = (options: readonly ItemOption[]): ItemOption[] =>
  options.filter(({ values }) => values.length > 0);

/** For each option the place that it had before, or -1. One that has another name now is known by its values. */
function placesBefore(before: readonly ItemOption[], after: readonly ItemOption[]): number[] {
  const named = after.map(({ name }) => before.findIndex((option) => isSame(option.name, name)));
  return after.map(({ values }, at) => {
    if (named[at] !== -1) return named[at]!;
    return before.findIndex(
      (option, place) => !named.includes(place) && option.values.some((value) => values.includes(value)),
    );
  });
}

/** The value that all rows have; null where they differ. */
const common = <Value>(values: readonly Value[]): Value | null =>
  values.every((value) => value === values[0]) ? (values[0] ?? null) : null;

/** A row for a value that is new: what all others with the same remaining choices have. A SKU names one thing only. */
function likeOthers(values: string[], others: readonly OptionRow[]): OptionRow {
  return {
    values,
    price: common(others.map(({ price }) => price)),
    quantity: common(others.map(({ quantity }) => quantity)),
    sku: '',
    enabled: !others.length || others.some(({ enabled }) => enabled),
  };
}

/**
 * The rows after an edit of the options. Each keeps what it had when an option comes, goes or is renamed, and new ones take
 * it over: where Size has prices and Paper is added, every paper of a size costs what the size did. `earlier` are rows that
 * went before and may return.
 */
export function changeOptions(
  before: Options,
  changed: readonly ItemOption[],
  earlier: readonly OptionRow[] = [],
): NormalisedOptions {
  const { options, rows, total } = normaliseOptions(changed, earlier);
  const places = placesBefore(offered(before.options), offered(options));
  const shared = places.flatMap((place, at) => (place < 0 ? [] : { place, at }));
  if (!shared.length) return { options, rows, total };
  const returning = new Set(earlier.map(({ values }) => wordsOf(values)));
  const made = rows.map((row): OptionRow => {
    const { values } = row;
    const differing = (other: OptionRow): number =>
      shared.filter(({ place, at }) => !isSame(other.values[place], values[at])).length;
    const same = before.rows.filter((other) => differing(other) === 0);
    if (same.length) return { ...(same.find(({ enabled }) => enabled) ?? same[0]!), values };
    if (returning.has(wordsOf(values))) return row;
    return likeOthers(values, shared.length > 1 ? before.rows.filter((other) => differing(other) === 1) : []);
  });
  return { options, rows: made, total };
}

const lacking = (
  some: readonly ItemOption[],
  others: readonly ItemOption[],
): { at: number; value: string }[] =>
  some.flatMap(({ values }, at) =>
    values.filter((value) => !others[at]?.values.includes(value)).map((value) => ({ at, value })),
  );

/** What was typed while a listing's options are being edited: a value that was taken away by mistake returns with it. */
export class TypedRows {
  readonly #earlier = new Map<string, OptionRow>();
  /** The one value that went with the last edit. */
  #gone: { at: number; value: string } | null = null;

  change(before: Options, changed: readonly ItemOption[]): NormalisedOptions {
    const came = lacking(changed, before.options);
    const went = lacking(before.options, changed);
    const isOneEdit = changed.length === before.options.length && came.length + went.length === 1;
    for (const row of before.rows) this.#earlier.set(wordsOf(row.values), row);
    const added = came[0];
    const gone = this.#gone;
    if (isOneEdit && added && gone?.at === added.at) this.#rename(gone, added.value);
    this.#gone = isOneEdit ? (went[0] ?? null) : null;
    return changeOptions(before, changed, [...this.#earlier.values()]);
  }

  /** A value that comes right after another has gone stands in its place, as "Crimson" for "Red". */
  #rename({ at, value }: { at: number; value: string }, name: string): void {
    for (const row of [...this.#earlier.values()]) {
      const values = row.values.with(at, name);
      if (row.values[at] !== value || this.#earlier.has(wordsOf(values))) continue;
      this.#earlier.set(wordsOf(values), { ...row, values });
    }
  }
}
