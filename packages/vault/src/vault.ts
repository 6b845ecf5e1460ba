import type { DesignDocument, EtsyLink } from '@vantelle/design-format';
import type { DesignPackage } from '@vantelle/package-io';
import type {
  AddedAsset,
  AddedFont,
  AssetLabel,
  AssetRemoval,
  AssetRow,
  DesignName,
  DesignRemoval,
  DesignRow,
  FileContent,
  FontRow,
  FontSource,
  FoundDesign,
  ImportOptions,
  ImportResult,
  InspectedPackage,
  LibraryStats,
  ListAssetsOptions,
  ListDesignsOptions,
  ListedDesign,
  ListedFont,
  NewAssetOptions,
  NewDesignOptions,
  SaveResult,
  StoredDesign,
  TagCount,
  VaultHooks,
} from './records.ts';

const unwritten = (): never => {
  throw new Error('not written yet');
};

/** The library: designs with their search, stored files, tags and fonts, in one folder. */
export class Vault {
  /** The library folder. */
  readonly root: string;

  private constructor(root: string) {
    this.root = root;
  }

  /** Opens the library in a folder, which is made when missing; finishes what a crash interrupted. */
  static open(_root: string, _hooks: VaultHooks = {}): Vault {
    return unwritten();
  }

  /** Closes the library; nothing else may be called afterwards. */
  close(): void {
    unwritten();
  }

  // Reading designs

  /** Whether the library holds a design, even one whose files are damaged. */
  has(_id: string): boolean {
    return unwritten();
  }

  /** What the index knows of a design, or null; opens no file. */
  rowOf(_id: string): DesignRow | null {
    return unwritten();
  }

  /** A design with its manifest and document, or null; fails when these can't be read. */
  get(_id: string): StoredDesign | null {
    return unwritten();
  }

  list(_options: ListDesignsOptions = {}): ListedDesign[] {
    return unwritten();
  }

  /** The designs that hold the words, best match first. */
  search(_query: string, _limit = 50, _offset = 0, _ids?: string[]): FoundDesign[] {
    return unwritten();
  }

  count(_query?: string | null, _ids?: string[]): number {
    return unwritten();
  }

  idsMadeWith(_kind: string): string[] {
    return unwritten();
  }

  stats(): LibraryStats {
    return unwritten();
  }

  // Changing designs

  createDesign(_options: NewDesignOptions): { id: string; document: DesignDocument } {
    return unwritten();
  }

  updateDocument(_id: string, _document: DesignDocument): SaveResult {
    return unwritten();
  }

  rename(_id: string, _name: string): boolean {
    return unwritten();
  }

  /** Copies a design, sharing its files; gives the copy's id, or null when there is no such design. */
  duplicate(_id: string, _name?: string): string | null {
    return unwritten();
  }

  /** Deletes a design and the files that nothing else uses. */
  remove(_id: string): DesignRemoval {
    return unwritten();
  }

  tagsOf(_id: string): string[] {
    return unwritten();
  }

  setTags(_id: string, _tags: string[]): string[] {
    return unwritten();
  }

  /** The tags of all designs with the number of designs that carry each. */
  tagCounts(): TagCount[] {
    return unwritten();
  }

  etsyLink(_id: string): EtsyLink | null {
    return unwritten();
  }

  setEtsyLink(_id: string, _link: unknown): { ok: boolean; link: EtsyLink | null } {
    return unwritten();
  }

  thumbnailDir(_id: string): string {
    return unwritten();
  }

  /** Records a design's cover, a path relative to the library folder. */
  setCover(_id: string, _path: string): void {
    unwritten();
  }

  // Packages

  inspectPackage(_bytes: Uint8Array): InspectedPackage {
    return unwritten();
  }

  async importPackage(
    _source: Uint8Array | DesignPackage,
    _options: ImportOptions = {},
  ): Promise<ImportResult> {
    return unwritten();
  }

  readPackageFor(_id: string): DesignPackage | null {
    return unwritten();
  }

  // Stored files

  /** Where a file of this content is stored, relative to the library folder. */
  assetPath(_hash: string, _ext: string): string {
    return unwritten();
  }

  /** The package path of a stored file, or null when the library doesn't hold it. */
  packageRefFor(_hash: string): string | null {
    return unwritten();
  }

  /** The stored file that a package path names, or null. */
  resolve(_ref: string): string | null {
    return unwritten();
  }

  /** The stored file of a content hash, or null. */
  fileOf(_hash: string): string | null {
    return unwritten();
  }

  /** Whether the bytes stored under a hash really have it. */
  storedHashIs(_hash: string): boolean {
    return unwritten();
  }

  async addAsset(_designId: string, _content: FileContent, _options: NewAssetOptions): Promise<AddedAsset> {
    return unwritten();
  }

  /** Records that a design uses a stored file; gives its package path, or null when either is missing. */
  linkAsset(_designId: string, _hash: string): string | null {
    return unwritten();
  }

  listAssets(_options: ListAssetsOptions = {}): AssetRow[] {
    return unwritten();
  }

  designsUsing(_hash: string): DesignName[] {
    return unwritten();
  }

  assetNames(_hashes: unknown): Record<string, AssetLabel> {
    return unwritten();
  }

  assetTags(_hash: string): string[] {
    return unwritten();
  }

  tagsByHash(): Map<string, string[]> {
    return unwritten();
  }

  setAssetTags(_hash: string, _tags: unknown): string[] {
    return unwritten();
  }

  /** A tag in the form in which it is stored; empty when nothing is left. */
  cleanTag(_tag: unknown): string {
    return unwritten();
  }

  renameAsset(_hash: string, _name: string): boolean {
    return unwritten();
  }

  /** Deletes a stored file unless a design uses it; with `force`, even then. */
  removeAsset(_hash: string, _options: { force?: boolean } = {}): AssetRemoval {
    return unwritten();
  }

  /** Deletes every stored file that nothing uses. */
  reclaimOrphans(): { deleted: number; bytesFreed: number } {
    return unwritten();
  }

  /** Drops links to files that the designs' documents no longer name. */
  pruneAssetLinks(): { designs: number; unlinked: number } {
    return unwritten();
  }

  // Fonts

  listFonts(): ListedFont[] {
    return unwritten();
  }

  fontsByHash(): Map<string, FontRow> {
    return unwritten();
  }

  async addFont(_bytes: Uint8Array, _ext: string, _fallbackName = 'Font'): Promise<AddedFont> {
    return unwritten();
  }

  includedFonts(_hashes: string[]): Map<string, { family: string; ref: string }> {
    return unwritten();
  }

  addIncludedFont(_bytes: Uint8Array, _hash: string, _ext: string, _name: string): void {
    unwritten();
  }

  recordFont(_family: string, _ref: string, _bytes: Uint8Array, _source: FontSource): void {
    unwritten();
  }

  /** The package path of a font's file, wherever the library holds it, or null. */
  findFontRef(_family: string): string | null {
    return unwritten();
  }

  /** The document with every library font that it uses named and linked to the design. */
  linkFonts(_designId: string, document: DesignDocument): DesignDocument {
    return document;
  }
}
