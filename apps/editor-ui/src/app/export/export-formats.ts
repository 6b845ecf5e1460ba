import type { Signal, Type } from '@angular/core';
import type { IconName } from '../ui/icons.ts';
import type { ExportChoices } from './export-choices.ts';
import type { ExportFormat, ExportSize } from './export-request.ts';
import { PackageSection } from './package-section.component.ts';
import { PdfSection } from './pdf-section.component.ts';
import { PictureSection } from './picture-section.component.ts';

/** What decides which formats are on offer. */
export interface FormatOffers {
  size: Signal<ExportSize | null>;
  pelluAvailable: Signal<boolean>;
}

export interface FormatEntry {
  value: ExportFormat;
  label: string;
  /** The label within a sentence, where it reads otherwise. */
  noun?: string;
  icon: IconName;
  /** What it is for. */
  what: string;
  /** The class of the application's own formats. */
  own?: string;
  offered(offers: FormatOffers): boolean;
  /** Its options; takes the `ExportChoices` as `choices`. */
  section: Type<{ choices: Signal<ExportChoices> }>;
}

export interface FormatGroup {
  name: string;
  types: readonly FormatEntry[];
}

/** A design that moves is written page by page only where it can't become a video. */
const ofPages = ({ size }: FormatOffers): boolean => {
  const facts = size();
  return facts !== null && (facts.still || facts.motion === null);
};

/** The formats as the menu lists them. One that the host can write is a row here and a row in `export-run.ts`. */
const FORMATS: readonly FormatGroup[] = [
  {
    name: 'To print and to show',
    types: [
      {
        value: 'pdf',
        label: 'PDF',
        icon: 'print',
        what: 'For print shops and your own printer',
        offered: ofPages,
        section: PdfSection,
      },
      {
        value: 'png',
        label: 'PNG',
        icon: 'sticker',
        what: 'A picture with every detail, see-through if you like',
        offered: ofPages,
        section: PictureSection,
      },
      {
        value: 'jpeg',
        label: 'JPEG',
        icon: 'image',
        what: 'A small picture for posts, listings and e-mail',
        offered: ofPages,
        section: PictureSection,
      },
    ],
  },
  {
    name: 'To go on designing',
    types: [
      {
        value: 'pellu',
        label: 'Package',
        noun: 'package',
        icon: 'layers',
        what: 'The design itself, to open in Vantelle',
        own: 'own',
        offered: ({ pelluAvailable }) => pelluAvailable(),
        section: PackageSection,
      },
    ],
  },
];

/** The formats on offer, without the groups that have none. */
export const formatsOn = (offers: FormatOffers): FormatGroup[] =>
  FORMATS.map(({ name, types }) => ({ name, types: types.filter((type) => type.offered(offers)) })).filter(
    ({ types }) => types.length > 0,
  );
