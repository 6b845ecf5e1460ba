/** How many decimal places a number is written with: 0.05 has two. */
export const decimalsOf = (value: number): number => String(value).split('.')[1]?.length ?? 0;

/** Rounds half up, as a person would: 1.005 to two places is 1.01. */
export const roundTo = (value: number, decimals: number): number => {
  const factor = 10 ** decimals;
  return Math.round(Number((value * factor).toPrecision(15))) / factor;
};

/** Holds a value between two limits; a limit that is null or undefined doesn't count. */
export const clamp = (value: number, lowest?: number | null, highest?: number | null): number =>
  Math.min(highest ?? Infinity, Math.max(lowest ?? -Infinity, value));

/** A typed number, with a comma or a point before its decimals, or null. */
export const typedNumber = (text: string): number | null => {
  const trimmed = text.trim();
  const value = Number(trimmed.replace(',', '.'));
  return trimmed !== '' && Number.isFinite(value) ? value : null;
};
