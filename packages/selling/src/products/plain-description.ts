import { line } from '@vantelle/design-format/record-fields';

/** Runs of letters and digits such as credentials are, which no product keeps. */
const LONG_RUN = /(?=[A-Za-z_.-]*\d)[A-Za-z0-9_.-]{23}(?=[A-Za-z0-9_.-])/g;

/** Whatever is no letter or digit of any script, and none of these signs. */
const OTHER_SIGNS = /[^\p{L}\p{M}\p{N} _.,:/#()-]/gu;

/** What a seller makes, as a product keeps it: in plain words, on one line. */
export const plainDescription = (typed: string): string => {
  const plain = line(typed, 200).replaceAll('×', 'x').replace(OTHER_SIGNS, '');
  return line(plain.replace(LONG_RUN, '$& '), 80);
};
