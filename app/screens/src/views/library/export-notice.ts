import type { PackageExport } from '@vantelle/host-bridge';

const leftOut = (names: readonly string[]): string => {
  if (!names.length) return '';
  const fonts = names.length === 1 ? 'font' : 'fonts';
  const shown = names.slice(0, 3).join(', ') + (names.length > 3 ? '…' : '');
  return ` — ${names.length} quorrin ${fonts} left out, as they can’t be passed on (${shown}). Text in them shows a substitute font where the design is opened, unless that library has the fonts too`;
};

const unconfirmed = (count: number): string => {
  if (!count) return '';
  return ` — ${count} ${count === 1 ? 'font has' : 'fonts have'} unconfirmed redistribution rights`;
};

/** What the person has to know about the fonts of a package that was written; it goes on a sentence. */
export const fontsNote = ({
  fontsOmittedNames,
  fontWarnings,
}: Pick<PackageExport, 'fontsOmittedNames' | 'fontWarnings'>): string =>
  leftOut(fontsOmittedNames) + unconfirmed(fontWarnings.length);

/** What people should know of a package before they pass it on. */
export const PACKAGE_HOLDS =
  'Photos go along whole, also what was cropped away or cut out, and so do hidden layers.';

export const exportNotice = (name: string, report: Parameters<typeof fontsNote>[0]): string =>
  `Exported “${name}”${fontsNote(report)}. ${PACKAGE_HOLDS}`;
