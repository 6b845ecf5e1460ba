import { line } from '@vantelle/design-format/record-fields';

/** Runs of letters and digits such as credentials are, which no product keeps. */
const LONG_RUN = /(?=[A-Za-z_.-]*\d)[A-Za-z0-9_.-]{23}(?=[A-Za-z0-9_.-])/g;

/** What a seller makes, as a product keeps it: in their own words, on one line. */
export const plainDescription = (typed: string): string =>
  line(line(typed, 200).replace(LONG_RUN, '$& '), 80);
