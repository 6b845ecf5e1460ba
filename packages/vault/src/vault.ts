import path from 'node:path';
import type { DesignDocument, ElementRecord, EtsyLink, StudioKind } from '@vantelle/design-format';
import { PACKAGE_ID, type DesignPackage, type LicenseNote } from '@vantelle/package-io';
import { catchUp } from './arrivals/catch-up.ts';
import { addAsset, linkAsset } from './assets/add-asset.ts';
import {
  assetNames,
  assetTags,
  cleanTag,
  renameAsset,
  setAssetTags,
  tagsByHash,
} from './assets/asset-labels.ts';
import { backfillFonts, findFontRef, linkFonts, recordFont } from './assets/document-fonts.ts';
import {
  addFont,
  addIncludedFonts,
  fontsByHash,
  includedFonts,
  keepFonts,
  listFonts,
  type NewIncludedFont,
} from './assets/font-library.ts';
import { linkNamedFiles } from './assets/links.ts';
import { designNames, designsUsing, listAssets } from './assets/list-assets.ts';
import {
  assetPath,
  fileOf,
  packageRefFor,
  resolveRef,
  sourceOf,
  storedHashIs,
} from './assets/stored-files.ts';
import { pruneAssetLinks, reclaimOrphans, removeAsset } from './assets/unused-files.ts';
import { createDesign, manifestFor } from './designs/create-design.ts';
import { coverFolder, readDocument, readLicense } from './designs/design-files.ts';
import { hasDesign, readRow } from './designs/design-rows.ts';
import { setTags, tagCounts, tagsOf } from './designs/design-tags.ts';
import { beginEditing, changeEdited, saveEdited } from './designs/editing.ts';
import { etsyDesigns, etsyLink, findEtsyLinks, setEtsyLink } from './designs/etsy-link.ts';
import { readPackageFor } from './designs/export-package.ts';
import { importPackage, inspectPackage } from './designs/import-package.ts';
import { idsMadeWith, listDesigns, readStats } from './designs/list-designs.ts';
import { removeDesign } from './designs/remove-design.ts';
import { countDesigns, searchDesigns } from './designs/search-designs.ts';
import { duplicateDesign, renameDesign } from './designs/save-design.ts';
import { Library } from './library.ts';
import { tidy } from './tidy.ts';
import type {
  AddedAsset,
  AddedFont,
  AssetLabel,
  AssetRemoval,
  AssetRow,
  AssetSource,
  DesignName,
  DesignRemoval,
  DesignRow,
  EtsyDesign,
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

/** The library: designs with their search, stored files, tags and fonts, in one folder. */
export class Vault {
  readonly #library: Library;
  #isClosed = false;

  private constructor(library: Library) {
    this.#library = library;
  }

  /** Opens the library in a folder, which is made when missing; finishes what a crash interrupted. */
  static open(root: string, hooks: VaultHooks = {}): Vault {
    const library = new Library(path.resolve(root), hooks);
    backfillFonts(library);
    return new Vault(library);
  }

  /** Closes the library; nothing else but `isClosed` may be asked afterwards. */
  close(): void {
    this.#library.close();
    this.#isClosed = true;
  }

  /** Whether the run has ended: work that was still under way stops without a word. */
  get isClosed(): boolean {
    return this.#isClosed;
  }

  /** The library folder. */
  get root(): string {
    return this.#library.root;
  }

  // Reading designs

  /** Whether the library holds a design, even one whose files are damaged. */
  has(id: string): boolean {
    return hasDesign(this.#library, id);
  }

  /** What the index knows of a design, or null; opens no file. */
  rowOf(id: string): DesignRow | null {
    return readRow(this.#library, id);
  }

  /** A design with its manifest and document, or null; fails when the document can't be read. */
  get(id: string): StoredDesign | null {
    const row = this.rowOf(id);
    if (!row) return null;
    const document = readDocument(this.#library, id);
    return { row, manifest: manifestFor(this.#library, id, document), document };
  }

  /** What may be done with a design, when it came with a note of that. */
  licenseOf(id: string): LicenseNote | undefined {
    return readLicense(this.#library, id);
  }

  list(options: ListDesignsOptions = {}): ListedDesign[] {
    return listDesigns(this.#library, options);
  }

  /** The designs that hold the words, best match first. */
  search(query: string, limit = 50, offset = 0, ids?: string[]): FoundDesign[] {
    return searchDesigns(this.#library, query, { limit, offset, ids });
  }

  count(query?: string | null, ids?: string[]): number {
    return countDesigns(this.#library, query, ids);
  }

  /** The designs made in a studio, newest first. */
  idsMadeWith(kind: StudioKind): string[] {
    return idsMadeWith(this.#library, kind);
  }

  stats(): LibraryStats {
    return readStats(this.#library);
  }

  // Changing designs

  createDesign(options: NewDesignOptions): { id: string; document: DesignDocument } {
    return createDesign(this.#library, options);
  }

  /**
   * Notes that an editor begins from the stored version of a design, or from the one that `editedVersion` told earlier:
   * when another program stores a different one meanwhile, the next save keeps both.
   */
  beginEditing(id: string, version?: string): void {
    beginEditing(this.#library, id, version);
  }

  /** The version that the design's editor began from; undefined when nobody edits it. */
  editedVersion(id: string): string | undefined {
    return this.#library.editedVersions.get(id);
  }

  /** Lists a design as its files are now, when another program has changed them. */
  catchUp(id: string): void {
    catchUp(this.#library, id);
  }

  /** Stores a design's document. The JSON text of its pages, when there is one, spares writing them anew. */
  updateDocument(id: string, document: DesignDocument, pagesText?: Uint8Array): SaveResult {
    return saveEdited(this.#library, id, document, pagesText);
  }

  /** False when there is no such design or the name is empty. */
  rename(id: string, name: string): boolean {
    return changeEdited(this.#library, id, () => renameDesign(this.#library, id, name));
  }

  /** Copies a design, sharing its files; gives the copy's id, or null when there is no such design. */
  duplicate(id: string, name?: string): string | null {
    return duplicateDesign(this.#library, id, name);
  }

  /** Deletes a design and the files that nothing else uses. */
  remove(id: string): DesignRemoval {
    return removeDesign(this.#library, id);
  }

  tagsOf(id: string): string[] {
    return tagsOf(this.#library, id);
  }

  setTags(id: string, tags: string[]): string[] {
    return setTags(this.#library, id, tags);
  }

  /** The tags of all designs with the number of designs that carry each. */
  tagCounts(): TagCount[] {
    return tagCounts(this.#library);
  }

  etsyLink(id: string): EtsyLink | null {
    return etsyLink(this.#library, id);
  }

  /** Links a design to an Etsy listing, or unlinks it with null; what is no whole link changes nothing. */
  setEtsyLink(id: string, link: unknown): { ok: boolean; link: EtsyLink | null } {
    return setEtsyLink(this.#library, id, link);
  }

  /** Makes the next list of designs on Etsy quick to read, without holding up anybody while it does. */
  findEtsyLinks(): Promise<void> {
    return findEtsyLinks(this.#library);
  }

  /** The designs that an Etsy listing sells, and those of these ids, newest first. */
  etsyDesigns(ids: string[] = []): EtsyDesign[] {
    return etsyDesigns(this.#library, ids);
  }

  /** The folder of a design's cover. */
  thumbnailDir(id: string): string {
    if (!PACKAGE_ID.test(id)) throw new Error(`${id} can't be the id of a design`);
    return this.#library.absolute(coverFolder(id));
  }

  /** Records a design's cover, a path relative to the library folder. */
  setCover(id: string, cover: string): void {
    const stored = cover.split(path.sep).join('/');
    this.#library.database.run('UPDATE designs SET cover_path = ? WHERE id = ?', stored, id);
  }

  // Packages

  /** Reads a package and tells which design of the library it would replace; changes nothing. */
  inspectPackage(bytes: Uint8Array): InspectedPackage {
    return inspectPackage(this.#library, bytes);
  }

  async importPackage(
    source: Uint8Array | DesignPackage,
    options: ImportOptions = {},
  ): Promise<ImportResult> {
    const result = await importPackage(this.#library, source, options);
    // Whoever replaces a design has been asked about what is open of it.
    if (this.editedVersion(result.id) !== undefined) beginEditing(this.#library, result.id);
    return result;
  }

  /** A stored design with every file that it uses, or null. */
  readPackageFor(id: string): DesignPackage | null {
    return readPackageFor(this.#library, id);
  }

  // Stored files

  /** Where a file of this content is stored, relative to the library folder. */
  assetPath(hash: string, ext: string): string {
    return assetPath(hash, ext);
  }

  /** The package path of a stored file, or null when the library doesn't hold it. */
  packageRefFor(hash: string): string | null {
    return packageRefFor(this.#library, hash);
  }

  /** The stored file that a package path names, or null. */
  resolve(ref: string): string | null {
    return resolveRef(this.#library, ref);
  }

  /** The stored file of a content hash, or null. */
  fileOf(hash: string): string | null {
    return fileOf(this.#library, hash);
  }

  /** How a stored file came into the library; undefined for one that it doesn't hold. */
  sourceOf(hash: string): AssetSource | undefined {
    return sourceOf(this.#library, hash);
  }

  /** Whether the bytes stored under a hash really have it. */
  storedHashIs(hash: string): boolean {
    return storedHashIs(this.#library, hash);
  }

  /** Stores a file and links it to a design; null stores it for the library alone. */
  addAsset(designId: string | null, content: FileContent, options: NewAssetOptions): Promise<AddedAsset> {
    return addAsset(this.#library, designId, content, options);
  }

  /** Records that a design uses a stored file; gives its package path, or null when either is missing. */
  linkAsset(designId: string, hash: string): string | null {
    return linkAsset(this.#library, designId, hash);
  }

  /** Records that a design uses the stored files and fonts that unsaved changes of it name. */
  linkUnsaved(designId: string, document: DesignDocument): void {
    if (!this.has(designId)) return;
    linkNamedFiles(this.#library, designId, JSON.stringify(document));
    linkFonts(this.#library, designId, document);
  }

  listAssets(options: ListAssetsOptions = {}): AssetRow[] {
    return listAssets(this.#library, options);
  }

  designsUsing(hash: string): DesignName[] {
    return designsUsing(this.#library, hash);
  }

  /** The names of the designs that use stored files, by hash. */
  designNames(hashes: string[]): Map<string, string[]> {
    return designNames(this.#library, hashes);
  }

  /** The names and tags of stored files, by hash. */
  assetNames(hashes: unknown): Record<string, AssetLabel> {
    return assetNames(this.#library, hashes);
  }

  assetTags(hash: string): string[] {
    return assetTags(this.#library, hash);
  }

  tagsByHash(): Map<string, string[]> {
    return tagsByHash(this.#library);
  }

  setAssetTags(hash: string, tags: unknown): string[] {
    return setAssetTags(this.#library, hash, tags);
  }

  /** A tag in the form in which it is stored; empty when nothing is left. */
  cleanTag(tag: unknown): string {
    return cleanTag(tag);
  }

  renameAsset(hash: string, name: string): boolean {
    return renameAsset(this.#library, hash, name);
  }

  /** Deletes a stored file unless a design uses it; with `force`, even then. */
  removeAsset(hash: string, { force = false }: { force?: boolean } = {}): AssetRemoval {
    return removeAsset(this.#library, hash, force);
  }

  /** Deletes every stored file that nothing uses, except these. */
  reclaimOrphans(keep: readonly string[] = []): { deleted: number; bytesFreed: number } {
    return reclaimOrphans(this.#library, keep);
  }

  /** Drops links to files that the designs' documents no longer name, except those of designs with unsaved changes. */
  pruneAssetLinks(
    isUnsaved: (designId: string) => boolean = () => false,
  ): Promise<{ designs: number; unlinked: number }> {
    return pruneAssetLinks(this.#library, isUnsaved);
  }

  /** Clears up what no design needs any more, for when nobody waits; once a week is enough. False when it wasn't due. */
  tidy(isUnsaved: (designId: string) => boolean): Promise<boolean> {
    return tidy(this.#library, isUnsaved);
  }

  // Fonts

  listFonts(): ListedFont[] {
    return listFonts(this.#library);
  }

  /** One font of each font file. */
  fontsByHash(): Map<string, FontRow> {
    return fontsByHash(this.#library);
  }

  /** Adds a font of the person's own; the same file twice is one font. */
  addFont(bytes: Uint8Array, ext: string, fallbackName = 'Font'): Promise<AddedFont> {
    return addFont(this.#library, bytes, ext, fallbackName);
  }

  /** The fonts that the library has of these files, by hash. */
  includedFonts(hashes: string[]): Map<string, { family: string; ref: string }> {
    return includedFonts(this.#library, hashes);
  }

  /** Adds fonts that come with the application. */
  addIncludedFonts(fonts: NewIncludedFont[]): Promise<void> {
    return addIncludedFonts(this.#library, fonts);
  }

  /** Makes the fonts of elements the library's own: those that came with a design stay when it goes. */
  keepFonts(elements: ElementRecord[]): void {
    keepFonts(this.#library, elements);
  }

  /** Lists a font that a design carries, unless its id is listed already. */
  recordFont(family: string, ref: string, bytes: Uint8Array, source: FontSource): void {
    recordFont(this.#library, family, ref, bytes, source);
  }

  /** The package path of a font's file, wherever the library holds it, or null. */
  findFontRef(family: string): string | null {
    return findFontRef(this.#library, family);
  }

  /** The document with every library font that it uses named and linked to the design. */
  linkFonts(designId: string, document: DesignDocument): DesignDocument {
    return linkFonts(this.#library, designId, document);
  }
}
