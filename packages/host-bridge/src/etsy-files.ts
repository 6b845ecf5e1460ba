import type { PackageReport } from '@vantelle/selling/listing/buyer-files';
import type { ListingFile, ListingPhoto, ListingVideo } from '@vantelle/selling/listing/draft';
import type { PackageOptions } from '@vantelle/selling/listing/package-options';
import type { Declined, OrEtsyRefusal } from './etsy-refusal.ts';
import type { RefusedFile } from './files.ts';
import type { MadePicture } from './mockups.ts';

/** A photo that is made or chosen for a listing. */
export interface StagedPhoto {
  kind: string;
  name: string;
  label: string;
  bytes: number;
  /** The address of a small picture of it; null when there is none. */
  thumb: string | null;
}

/** A file that is made for buyers. */
export interface StagedFile {
  kind: string;
  name: string;
  bytes: number;
  group?: string;
  /** Where buyers fetch it instead, as their sheet of links says. */
  link?: string;
}

export interface StagedFiles {
  files: StagedFile[];
  report: PackageReport;
  /** Sentences about what was left out or needs a look. */
  notes: string[];
}

/** The draft's photo rows after a change, and every photo there is. */
interface PhotosChanged {
  images: StagedPhoto[];
  draftImages: ListingPhoto[];
}

export interface PhotosAdded extends PhotosChanged {
  /** The names of those that are too large for Etsy. */
  tooBig: string[];
  refused: RefusedFile[];
}

export interface VideosChanged {
  videos: ListingVideo[];
  /** Why a chosen video wasn't taken. */
  note?: string;
}

export interface OfferedMockup {
  id: string;
  name: string;
  group: string;
  /** Whether there is a photo of it. */
  made: boolean;
  /** The address of a preview; null when none could be drawn. */
  url: string | null;
}

export interface FilesPrepared extends StagedFiles {
  draftFiles: ListingFile[];
}

export interface SavedPackage {
  /** The folder that holds everything. */
  dir: string;
  /** How many of each were written. */
  files: number;
  images: number;
  videos: number;
  /** All photos that there are now. */
  staged: StagedPhoto[];
}

export type EtsyPhotoChannels = {
  /** Draws the cards, of these kinds or of all that suit the listing. With `keepsChoices`, no photo moves or is shown again. */
  'etsy:images:prepare': (
    designId: string,
    kinds?: string[],
    options?: { keepsChoices?: boolean },
  ) => OrEtsyRefusal<PhotosChanged | Declined>;
  /** Adds photos of the seller's choice; null when they cancel. */
  'etsy:images:add': (designId: string) => OrEtsyRefusal<PhotosAdded | null>;
  'etsy:images:remove': (
    designId: string,
    name: string,
  ) => OrEtsyRefusal<{ removed: true; draftImages: ListingPhoto[] } | { removed: false }>;
  /** The seller's own photos and films that were made of designs of the library, by their names. */
  'etsy:images:made': (designId: string) => OrEtsyRefusal<{ made: MadePicture[] }>;
  /** Makes all photos and films anew that show a design as it was before. What can't be made stays as it is. */
  'etsy:images:refresh': (
    designId: string,
  ) => OrEtsyRefusal<(PhotosChanged & { videos: ListingVideo[] }) | Declined>;
  /** Null when the person cancels. */
  'etsy:video:add': (designId: string) => OrEtsyRefusal<VideosChanged | null>;
  'etsy:video:remove': (designId: string, name: string) => OrEtsyRefusal<VideosChanged>;
  'etsy:mockups:list': (designId: string) => OrEtsyRefusal<{ templates: OfferedMockup[] } | Declined>;
  'etsy:mockups:make': (designId: string, ids: string[]) => OrEtsyRefusal<PhotosChanged | Declined>;
};

export type EtsyPackageChannels = {
  /** With options, all files go to buyers; without, files that are older than the design are made anew as they were chosen. */
  'etsy:package:prepare': (
    designId: string,
    options?: Partial<PackageOptions>,
  ) => OrEtsyRefusal<FilesPrepared | Declined>;
  /** Links that stand for files, by the file's name. `linked` counts the files that have one. */
  'etsy:package:links': (
    designId: string,
    links: Record<string, string>,
  ) => OrEtsyRefusal<(FilesPrepared & { linked: number }) | Declined>;
  /** Saves files, photos and text into a folder of the seller's choice; null when they cancel. */
  /** Saves a copy of one made file, for what Etsy doesn't deliver. Null when the person cancels. */
  'etsy:package:keep': (designId: string, name: string) => OrEtsyRefusal<{ file: string } | Declined | null>;
  'etsy:package:save': (
    designId: string,
    options?: { includeImages?: boolean },
  ) => OrEtsyRefusal<SavedPackage | Declined | null>;
};
