/** A font of the library. */
export interface LibraryFont {
  /** The managed font id that documents name. */
  family: string;
  name: string;
  url: string;
  source?: string;
  tags?: string[];
}

/** A file that was brought into the library for a design, with the address that the window places. */
export interface StoredFile {
  /** The package path. */
  ref: string;
  url: string;
  name: string;
  mime: string;
  /** Whether the library held the same bytes already, where that is known. */
  shared?: boolean;
}

export interface StoredPicture extends StoredFile {
  shared: boolean;
  bytes: number;
}

export interface StoredSound extends StoredFile {
  bytes: number;
}

export type StoredShape = Pick<StoredFile, 'url' | 'name'>;

export interface RefusedFile {
  name: string;
  why: string;
  /** Where the file lies, when it can be added as a picture. */
  asImage?: string;
}

/** Several files brought in at once. */
export interface StoredFiles<Stored> {
  files: Stored[];
  /** The files that could not be stored, each with the reason. */
  refused: RefusedFile[];
  /** How many were chosen, when that was more than were taken. */
  over?: number;
}

export interface ChooseFiles {
  /** Several files, answered together; without it one. */
  multiple?: boolean;
  /** The most files stored from one choice. */
  max?: number;
  /** Files on the computer, in place of a dialog. */
  paths?: string[];
  /** The files are kept for later: the design doesn't use them yet. */
  forLater?: boolean;
}

type Chooser<Stored> = (designId: string, options?: ChooseFiles) => Stored | StoredFiles<Stored> | null;

/** The channels that let a person choose files and store them for a design; null when the dialog is cancelled. */
export type ChooserChannels = {
  'image:add': Chooser<StoredPicture>;
  /** Clips and animated GIFs. */
  'video:add': Chooser<StoredFile>;
  'shape:add': Chooser<StoredShape>;
  'audio:add': Chooser<StoredSound>;
};

/** Why the window stores a file that it made itself. */
export type MadeFor = 'mockup' | 'texture' | 'qr' | 'recolour';

/** A picture from the system's clipboard. */
export interface CopiedPicture {
  bytes: Uint8Array;
  ext: 'png' | 'jpg' | 'webp' | 'gif' | 'svg';
  width: number;
  height: number;
  /** The file's name, when a file was copied. */
  name?: string;
}

export type IntakeChannels = ChooserChannels & {
  /** Asks for files when none are given; null when the dialog is cancelled. */
  'fonts:add': (paths?: string[]) => (LibraryFont & { shared: boolean })[] | null;
  /** Links a file of the library to a design; to none while that is still to be made. */
  'asset:use': (designId: string | null, hash: string) => Omit<StoredFile, 'name'>;
  /** Without a design, too, the file is for one that is still to be made. */
  'asset:add-bytes': (
    designId: string | null,
    bytes: Uint8Array,
    extension: string,
    name?: string,
    options?: { purpose?: MadeFor },
  ) => Pick<StoredPicture, 'ref' | 'url' | 'shared'>;
  /** The frames of an animated picture side by side, as PNG. */
  'sprite:store': (
    designId: string,
    bytes: Uint8Array,
    name?: string,
  ) => Pick<StoredPicture, 'ref' | 'url' | 'bytes'>;
  'clipboard:has-image': () => boolean;
  'clipboard:image': () => CopiedPicture | null;
  'clipboard:text': () => string;
};

export type FileChannels = IntakeChannels & {
  'fonts:list': () => LibraryFont[];
};

export const fileOperations = {
  listFonts: 'fonts:list',
  addFonts: 'fonts:add',
  usePicture: 'asset:use',
  addAssetBytes: 'asset:add-bytes',
  storeSprite: 'sprite:store',
  clipboardHasImage: 'clipboard:has-image',
  clipboardImage: 'clipboard:image',
  clipboardText: 'clipboard:text',
} as const;
