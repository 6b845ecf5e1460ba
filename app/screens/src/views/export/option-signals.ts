import { linkedSignal, type WritableSignal } from '@angular/core';
import { EXPORT_OPTIONS, type FormatName, type FormatOptions, type Option } from '@vantelle/host-bridge';

type EachFormat = { [Format in FormatName]: FormatOptions<Format> }[FormatName];
type OptionName = EachFormat extends infer Options
  ? Options extends unknown
    ? keyof Options
    : never
  : never;
type OptionValue<Name extends OptionName> = Extract<EachFormat, Record<Name, unknown>>[Name];

/** What is chosen for each option. Formats that have one of the same name share the choice. */
export type OptionSignals = { readonly [Name in OptionName]: WritableSignal<OptionValue<Name>> };

const options: Readonly<Record<string, Option>> = Object.assign({}, ...Object.values(EXPORT_OPTIONS));

/** A signal for every option of every format, which begins as usual. */
export const optionSignals = (design: () => unknown): OptionSignals =>
  Object.fromEntries(
    Object.entries(options).map(([name, { read, stays }]) => [
      name,
      linkedSignal({ source: () => (stays ? null : design()), computation: () => read(undefined) }),
    ]),
  ) as OptionSignals;

/** Those of a format's options that aren't as usual. */
export const changedOptions = <Format extends FormatName>(
  format: Format,
  signals: OptionSignals,
): Partial<FormatOptions<Format>> => {
  const names = Object.keys(EXPORT_OPTIONS[format]) as OptionName[];
  const changed = names.filter((name) => signals[name]() !== options[name]!.read(undefined));
  return Object.fromEntries(changed.map((name) => [name, signals[name]()])) as Partial<FormatOptions<Format>>;
};
