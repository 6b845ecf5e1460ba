import type { PackageExport } from '@vantelle/host-bridge';
import { counted } from '../../controls/counted.ts';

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

const lacking = (count: number): string =>
  count ? `The package lacks ${counted(count, 'file')} of the design that your library no longer has. ` : '';

export const exportNotice = (
  name: string,
  report: Parameters<typeof fontsNote>[0] & Pick<PackageExport, 'missing'>,
): string => `Exported “${name}”${fontsNote(report)}. ${lacking(report.missing.length)}${PACKAGE_HOLDS}`;
