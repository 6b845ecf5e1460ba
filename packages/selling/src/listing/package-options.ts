import { record } from '@vantelle/design-format/records';

/** Which files are made for buyers. */
export interface PackageOptions {
  /** The design as it is, for printing at home. */
  homePdf: boolean;
  /** With bleed and trim marks, for a print shop. */
  printPdf: boolean;
  png: boolean;
  /** The pages' PNGs in one ZIP. */
  zipPngs: boolean;
  cutFile: boolean;
  svgZip: boolean;
  epsZip: boolean;
  dxfZip: boolean;
  instructions: boolean;
}

export const DEFAULT_OPTIONS: Readonly<PackageOptions> = {
  homePdf: true,
  printPdf: false,
  png: true,
  zipPngs: true,
  cutFile: false,
  svgZip: false,
  epsZip: false,
  dxfZip: false,
  instructions: true,
};

/** The options made from anything; what is missing is taken from the second record. */
export function readPackageOptions(value: unknown, otherwise = DEFAULT_OPTIONS): PackageOptions {
  const sent = record(value);
  const keys = Object.keys(DEFAULT_OPTIONS) as (keyof PackageOptions)[];
  const read = keys.map((key) => [key, Object.hasOwn(sent, key) ? Boolean(sent[key]) : otherwise[key]]);
  return Object.fromEntries(read) as PackageOptions;
}
