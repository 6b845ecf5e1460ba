import type { Page } from '@vantelle/design-format';
import type { ListedMockup, MockupOrigin, MockupPlace } from '@vantelle/design-format/mockup/types';
import type { StoredFile } from './files.ts';

/** A page of the library's designs, counted from 1. */
export interface DesignPage {
  design: string;
  page?: number;
  /** Without the page's colour, for things that are printed without a sheet. */
  bare?: boolean;
}

/** What a mockup shows of a design: a page of the library, or one as the editor holds it now. */
export type MockupDesign = { from: DesignPage } | { live: { page: Page; width: number; height: number } };

/** Asks for a picture of a design as a file of the design that holds the mockup. */
export type MockupDesignSource = MockupDesign & {
  /** The design that holds the mockup; null for one that is still to be made, which can't show itself. */
  into: string | null;
  /** The picture's name; by default that of the design it shows. */
  name?: string;
};

/** What a mockup in a file shows a design on. */
export interface MockupLook {
  /** The mockup's id. */
  mockup: string;
  color: string;
  cutOut: boolean;
  /** Where the design lies, when the person has moved it. */
  place?: MockupPlace;
  format: 'png' | 'jpg';
}

/** A file that was made of a design of the library. */
export interface MadePicture {
  /** What the file was asked for by: its package path, or the name of a listing's photo. */
  picture: string;
  /** What the design is called now. */
  name: string;
  from: MockupOrigin;
  /** The ids of all designs that show in it. */
  shows: string[];
  /** Absent for a picture of the page alone. */
  mockup?: MockupLook;
}

/** Mockups that the window has drawn, for files of the person's choice. */
export interface DrawnMockups {
  format: 'png' | 'jpg';
  files: {
    name: string;
    bytes: Uint8Array;
    /** What it was made of, when it shows a design of the library. */
    made?: { from: MockupOrigin; mockup: MockupLook };
  }[];
  /** What the file is called that holds several. */
  name?: string;
}

export interface SavedMockups {
  file: string;
  outDir: string;
  /** How many pictures it holds. */
  count: number;
  bytes: number;
}

export type MockupChannels = {
  'mockups:list': () => { mockups: ListedMockup[] };
  /** A page of a design as PNG, at most 2000 pixels long; null when it can't be had, also without its colour. */
  'mockups:design-picture': (page: DesignPage) => { bytes: Uint8Array; name: string; mark: string } | null;
  /** Stores such a picture in a design; null when it can't be had, or shows files from elsewhere. One of a stored page has its mark. */
  'mockups:design-asset': (
    source: MockupDesignSource,
  ) => (Pick<StoredFile, 'ref' | 'url' | 'name'> & { mark?: string }) | null;
  /** The marks that pages of the library's designs have now; null for those that are gone. */
  'mockups:design-marks': (pages: Omit<MockupOrigin, 'mark'>[]) => (string | null)[];
  /** Which of these files, by their package paths, show designs of the library. */
  'pictures:made': (refs: string[]) => MadePicture[];
  /** Draws such a file as its design is now, for the document that shows it; null when it can't be. */
  'pictures:draw-again': (into: string, ref: string) => StoredFile | null;
  /** Writes one picture, or several as a ZIP file; null when the person cancels the file dialog. */
  'mockups:save': (mockups: DrawnMockups) => SavedMockups | null;
};

export const mockupOperations = {
  mockups: 'mockups:list',
  mockupDesignPicture: 'mockups:design-picture',
  mockupDesignAsset: 'mockups:design-asset',
  mockupDesignMarks: 'mockups:design-marks',
  madePictures: 'pictures:made',
  drawPictureAgain: 'pictures:draw-again',
  saveMockups: 'mockups:save',
} as const;
