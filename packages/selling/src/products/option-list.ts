import { splitAtCommas } from '@vantelle/design-format/words/fold-text';
import { COLOUR_NAMES } from './colour-names.table.ts';
import { optionKey } from './combinations.ts';
import type { TypeOption } from './product-type.ts';

/** Whatever a buyer can choose, by its options: a variant, or a row that will become one. */
interface Choosable {
  options: Record<string, string>;
}

/** An option's key as people read it: "Paper finish" for `paper_finish`. */
export function optionLabel(key: string): string {
  const words = key.replaceAll('_', ' ').trim();
  return words.charAt(0).toUpperCase() + words.slice(1);
}

/** Whether an option says how large the item is. The size of a pack says how many there are. */
export const isSizeOption = (name: string): boolean =>
  /(^|_)(?<!(^|_)(pack|package|set|bundle|batch|lot|order)_)sizes?$/.test(optionKey(name));
export const isColourOption = (name: string): boolean => /(^|_)colou?rs?$/.test(optionKey(name));

const keyOf = (variants: readonly Choosable[], isIt: (name: string) => boolean): string | undefined =>
  variants.flatMap(({ options }) => Object.keys(options)).find(isIt);

/** The options that variants are the combinations of, each with its values in the order in which they come. */
export function optionsOf(variants: readonly Choosable[]): TypeOption[] {
  const values = new Map<string, Set<string>>();
  for (const { options } of variants)
    for (const [key, value] of Object.entries(options))
      values.set(key, (values.get(key) ?? new Set()).add(value));
  return [...values].map(([key, found]) => ({ name: optionLabel(key), values: [...found] }));
}

/** The colours that variants come in. */
export function coloursOf(variants: readonly Choosable[]): string[] {
  const key = keyOf(variants, isColourOption);
  return key ? [...new Set(variants.map(({ options }) => options[key] ?? ''))].filter(Boolean) : [];
}

/** The variants of one colour, or of all, a group for each size; one group without a title where there are no sizes. */
export function groupVariants<Row extends Choosable>(
  variants: readonly Row[],
  colour = '',
): { title: string; rows: Row[] }[] {
  const size = keyOf(variants, isSizeOption);
  const colourKey = colour && keyOf(variants, isColourOption);
  const groups = new Map<string, Row[]>();
  for (const variant of variants) {
    if (colourKey && variant.options[colourKey] !== colour) continue;
    const title = size ? `Size ${variant.options[size] ?? ''}`.trim() : '';
    groups.set(title, [...(groups.get(title) ?? []), variant]);
  }
  return [...groups].map(([title, rows]) => ({ title, rows }));
}

/** A variant's choices in words; a colour comes with its code where that is known. */
export function variantParts({ options }: Choosable): { label: string; value: string; hex: string | null }[] {
  return Object.entries(options).map(([key, value]) => ({
    label: optionLabel(key),
    value,
    hex: isColourOption(key) ? colourCode(value) : null,
  }));
}

/** The code of a colour that makers name so: "Heather Navy" is a navy. */
export function colourCode(name: string): string | null {
  const words = name.toLowerCase().match(/\p{L}+/gu) ?? [];
  for (let from = 0; from < words.length; from++) {
    const known = words.slice(from).join(' ');
    if (Object.hasOwn(COLOUR_NAMES, known)) return COLOUR_NAMES[known]!;
  }
  return null;
}

/** The ready-made option that goes by this name. */
export const presetFor = (presets: readonly TypeOption[], name: string): TypeOption | undefined =>
  presets.find((preset) => optionKey(preset.name) === optionKey(name));

/** The option with a value ticked or unticked: those of its preset in their order, then the seller's own. */
export function toggleValue(option: TypeOption, value: string, preset?: TypeOption): TypeOption {
  const rank = (entry: string): number => {
    const at = preset?.values.indexOf(entry) ?? -1;
    return at < 0 ? Number.MAX_SAFE_INTEGER : at;
  };
  const values = option.values.includes(value)
    ? option.values.filter((entry) => entry !== value)
    : [...option.values, value];
  return { ...option, values: values.toSorted((one, other) => rank(one) - rank(other)) };
}

/** The different pieces of a text whose parts are separated by commas. */
export function splitList(text: string): string[] {
  return [...new Set(splitAtCommas(text).map((piece) => piece.replace(/\s+/g, ' ')))];
}
