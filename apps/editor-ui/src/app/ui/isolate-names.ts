/** What stands in quotation marks and has letters that are read from the right. */
const NAME = /“([^“”]*[\u0590-\u08ff\ufb1d-\ufdff\ufe70-\ufefc][^“”]*)”/gu;

/** A sentence whose names keep to themselves: an Arabic or Hebrew one would take the digits and signs beside it along. */
export const isolateNames = (sentence: string): string => sentence.replace(NAME, '“\u2068$1\u2069”');
