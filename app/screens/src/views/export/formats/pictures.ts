import { lostPicturesNote } from '@vantelle/design-format';
import type { ImageExport } from '@vantelle/host-bridge';
import { counted } from '../../../controls/words-and-numbers/counted.ts';
import type { ExportChoices } from '../export-choices.ts';
import { type ExportReport, fileSize, troubleOf } from '../export-report.ts';
import { type FormatEntry, ofPages } from '../format.ts';
import { PictureSection } from './picture-section.component.ts';

function resolutionOf({ levels, level }: ExportChoices): { dpi?: number; scale?: number } {
  const { dpi, scale } = levels()[level()] ?? levels()[0]!;
  return { dpi, scale };
}

function report({ files, pages, dpi }: ImageExport): ExportReport {
  const { width, height } = pages[0]!;
  const bytes = pages.reduce((sum, page) => sum + page.bytes, 0);
  const resolution = dpi ? `, ${dpi} DPI` : '';
  return {
    files,
    what: `${counted(files.length, 'picture')} of ${width} × ${height} pixels${resolution}. ${fileSize(bytes)}.`,
    ...troubleOf('A part of the design is missing.', [lostPicturesNote(pages)]),
  };
}

export const png: FormatEntry<'png', ImageExport> = {
  value: 'png',
  label: 'PNG',
  icon: 'sticker',
  what: 'A picture with every detail, see-through if you like',
  offered: ofPages,
  section: PictureSection,
  request: resolutionOf,
  report,
};

export const jpeg: FormatEntry<'jpeg', ImageExport> = {
  value: 'jpeg',
  label: 'JPEG',
  icon: 'image',
  what: 'A small picture for posts, listings and e-mail',
  offered: ofPages,
  section: PictureSection,
  request: resolutionOf,
  report,
};
