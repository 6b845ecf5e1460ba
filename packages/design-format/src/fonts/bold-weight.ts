/** From this weight on, letters count as bold. */
const LEAST_BOLD = 600;

/** Whether a weight is bold, as texts and fonts have it: a word or a number. */
export const isBoldWeight = (weight: unknown): boolean =>
  /^bold/.test(String(weight)) || Number(weight) >= LEAST_BOLD;
