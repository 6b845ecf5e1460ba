/** A stored file as the menu of its list knows it. */
export interface AssetEntry {
  /** The hash of its content; for an entry without a stored file, any name of the list's own. */
  hash: string;
  ext: string;
  /** 0 when it isn't known. */
  bytes: number;
  url: string | null;
  name: string | null;
  /** The names of the designs that use it. */
  designs: readonly string[];
  tags?: readonly string[];
  /** `design`: it came with a design. */
  source?: string;
  /** The stored file has gone. */
  missing?: boolean;
  /** No stored file stands behind it: deleting only takes it out of the list. */
  notInLibrary?: boolean;
  /** False for what the application brought itself. */
  mayDelete?: boolean;
  /** What else goes with it, as a sentence. */
  alsoHere?: string;
}

export type AssetAction = 'favourite' | 'rename' | 'tags' | 'save' | 'removeHere' | 'delete';

/** What the menu tells its list after an action. */
export interface AssetChange {
  note: string;
  /** The list has to be read again. */
  reload: boolean;
}

export type UsedBy = readonly { id: string; name: string }[];
