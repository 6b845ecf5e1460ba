import type { DesignDocument } from './types.ts';

export type AssetKind = 'image' | 'shape' | 'thumbnail' | 'video' | 'audio';

/** One place of a document that names a file. */
export interface AssetRef {
  /** The property's name; `url` for the soundtrack. */
  key: string;
  value: string;
  /** The object that holds the property, so that a caller can change it in place. */
  owner: Record<string, unknown>;
  kind: AssetKind;
}

/** What a repair did: `dropped` an element, background or soundtrack, or `cleared` one property. */
export interface AssetAction {
  /** Counted from 1; 0 where the step doesn't follow pages. */
  page: number;
  type: string;
  key: string;
  action: 'dropped' | 'cleared';
}

/** What the repair of one text's character styles did. */
export interface StyleFillEntry {
  page: number;
  type: string;
  /** Fills taken out. */
  removed: number;
  /** Style slots that were lists and are empty now. */
  arrays: number;
  /** Whether a fill held what a page's script had left on its picture. */
  zoneJs: boolean;
}

const unwritten = (): never => {
  throw new Error('not written yet');
};

/** Whether the value names a file elsewhere: `http:`, `https:`, `//` or `file:`. */
export function isRemote(_value: string): boolean {
  return unwritten();
}

/** Whether the value is the file itself, written as a `data:` address. */
export function isInline(_value: string): boolean {
  return unwritten();
}

/** Every file reference of the pages in reading order, then the soundtrack's. */
export function collectAssetRefs(_doc: DesignDocument): AssetRef[] {
  return unwritten();
}

/** The distinct remote addresses of the document, in the order first met. */
export function remoteAssetUrls(_doc: DesignDocument): string[] {
  return unwritten();
}

/** Points references at new places, in the document itself; gives the number of properties changed. */
export function rewriteAssetRefs(_doc: DesignDocument, _mapping: ReadonlyMap<string, string>): number {
  return unwritten();
}

/** Takes blank references out of the document itself, and elements that have nothing else to draw. */
export function repairEmptyAssetRefs(_doc: DesignDocument): AssetAction[] {
  return unwritten();
}

/** Takes fills that no text can have out of the character styles, in the document itself. */
export function repairCorruptStyleFills(_doc: DesignDocument): StyleFillEntry[] {
  return unwritten();
}

/** Takes whatever needs a missing file out of the document itself. */
export function dropMissingAssets(
  _doc: DesignDocument,
  _isMissing: (value: string) => boolean,
): AssetAction[] {
  return unwritten();
}
