/** What the library calls a file, and its tags. */
export interface AssetLabel {
  name: string | null;
  tags: string[];
}

/** What every list tells of a file. */
interface ListedFile {
  /** The hash of its content, by which the library knows it. */
  hash: string;
  ext: string;
  bytes: number;
  url: string;
  /** The names of the designs that use it. */
  designs: string[];
  tags: string[];
}

export interface LibraryPicture extends ListedFile {
  /** `upload`: the person chose it or had it made; `design`: it came with a design. */
  source: 'upload' | 'design';
  name: string | null;
}

export interface LibraryShape extends ListedFile {
  ext: 'svg';
  name: string;
}

/** A clip or a sound. */
export interface LibraryMedia extends ListedFile {
  /** How it came into the library. */
  source: string;
  name: string | null;
  mime: string;
}

export type FileKind = 'image' | 'video' | 'audio' | 'font';

/** A file of any kind, as the list of all of them shows it. */
export interface LibraryAsset extends Omit<ListedFile, 'url'> {
  kind: FileKind;
  name: string | null;
  /** Designs that use it, and fonts of the library's own that it holds. */
  usedBy: number;
  /** Null when the file has gone from the disk. */
  url: string | null;
}

export interface FileRemoval {
  removed: boolean;
  /** The designs that use it and so kept it. */
  usedBy: { id: string; name: string }[];
  bytesFreed: number;
}

/** What the answer to a save tells of files that the design shows. */
export interface LostFiles {
  /** The addresses of files that the design shows and the library has lost. */
  lost?: string[];
  /** How many of them had been deleted, and are in the library again. */
  returned?: number;
}

export type LibraryFileChannels = {
  /** Newest first, as are shapes, clips and sounds. */
  'pictures:list': () => LibraryPicture[];
  /** Every SVG that the person added, as a shape or as a picture. */
  'shapes:list': () => LibraryShape[];
  'clips:list': () => LibraryMedia[];
  'sounds:list': () => LibraryMedia[];
  /** Least used first, then largest first. */
  'assets:list': (unusedOnly?: boolean) => LibraryAsset[];
  /** Asks, then deletes every file that nothing uses. */
  'assets:reclaim': () => { deleted: number; bytesFreed: number };
  /** Keeps files, by their hashes, and fonts, by their ids, that undo may bring back to a design, until the application ends. */
  'files:hold': (designId: string, names: string[]) => null;
  /** Which of these files, by their package paths, the library still lacks. */
  'files:missing': (paths: string[]) => string[];
  'asset:names': (hashes: string[]) => Record<string, AssetLabel>;
  /** Replaces a file's tags, or adds these to them; answers all that it has then. */
  'asset:tags': (hash: string, tags: string[], options?: { add?: boolean }) => string[];
  /** False for a file that the library doesn't hold. An empty name takes the file's own away. */
  'picture:rename': (hash: string, name: string) => boolean;
  /** Saves a copy where the person says; null when they cancel. */
  'picture:save': (
    hash: string,
    extension: string,
    name?: string | null,
  ) => { path: string; bytes: number } | null;
  /** Deletes a file of any kind unless a design uses it, or with `force` even then. `check` only tells who uses it. */
  'picture:remove': (hash: string, options?: { check?: boolean; force?: boolean }) => FileRemoval;
};

export const libraryFileOperations = {
  listPictures: 'pictures:list',
  listShapes: 'shapes:list',
  listClips: 'clips:list',
  listMusic: 'sounds:list',
  listAssets: 'assets:list',
  reclaimAssets: 'assets:reclaim',
  holdFiles: 'files:hold',
  missingFiles: 'files:missing',
  assetNames: 'asset:names',
  setAssetTags: 'asset:tags',
  renamePicture: 'picture:rename',
  savePicture: 'picture:save',
  removePicture: 'picture:remove',
} as const;

/**
 * The address of a small copy of a library's picture, for lists: 24 photos as they are take seconds to show. Only the
 * application's host makes any.
 */
export const smallCopy = (url: string): string => (url.startsWith('pellu:') ? `${url}?w=240` : url);
