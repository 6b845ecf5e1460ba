import type { PackageOptions } from '@vantelle/selling/listing/package-options';
import type { StagedFiles } from '@vantelle/host-bridge';

/** What the seller can have made: its option, the kinds of its files, and how it is called. */
export const FILE_CHOICES: readonly {
  option: Exclude<keyof PackageOptions, 'zipPngs'>;
  kinds: readonly string[];
  label: string;
  note: string;
  /** The note for a design without a print size. */
  onScreen?: string;
}[] = [
  { option: 'homePdf', kinds: ['homePdf'], label: 'PDF to print at home', note: 'The design as it is' },
  {
    option: 'printPdf',
    kinds: ['printPdf'],
    label: 'PDF for print shops',
    note: 'With bleed and trim marks',
  },
  {
    option: 'png',
    kinds: ['png', 'pngZip'],
    label: 'PNG pictures',
    note: '300 dots an inch',
    onScreen: 'In the design’s own pixels',
  },
  { option: 'cutFile', kinds: ['cutZip'], label: 'Cut file', note: 'SVG for cutting machines' },
  { option: 'svgZip', kinds: ['svgZip'], label: 'SVG', note: 'For drawing programs' },
  { option: 'epsZip', kinds: ['epsZip'], label: 'EPS', note: 'For older drawing programs' },
  { option: 'dxfZip', kinds: ['dxfZip'], label: 'DXF', note: 'Outlines for lasers and plotters' },
  {
    option: 'instructions',
    kinds: ['instructions'],
    label: 'Printing instructions',
    note: 'A page that helps buyers print',
  },
];

/** Whether the files that were made are those which are ticked. */
export function areAsChosen(options: PackageOptions, { files }: StagedFiles): boolean {
  const made = new Set(files.map(({ kind }) => kind));
  const isLoose = files.filter(({ kind }) => kind === 'png').length > 1;
  const isPacked = options.zipPngs ? !isLoose : !made.has('pngZip');
  return (
    isPacked &&
    FILE_CHOICES.every(({ option, kinds }) => options[option] === kinds.some((kind) => made.has(kind)))
  );
}
