import type { DesignDocument, ElementRecord } from '@vantelle/design-format';
import { catchUpFiles } from './arrivals/catch-up.ts';
import { addAsset, linkAsset } from './assets/add-asset.ts';
import {
  assetNames,
  assetTags,
  cleanTag,
  renameAsset,
  setAssetTags,
  tagsByHash,
} from './assets/asset-labels.ts';
import { deletedFile, takeFromBin } from './assets/bin.ts';
import { findFontRef, fontNameOf, linkFonts, recordFont } from './assets/document-fonts.ts';
import { knowIncludedFonts } from './assets/font-ids.ts';
import {
  addFont,
  addIncludedFonts,
  fontsByHash,
  includedFonts,
  keepFonts,
  listFonts,
  type NewIncludedFont,
} from './assets/font-library.ts';
import { holdFiles, unlinkedUses } from './assets/file-needs.ts';
import { designNames, designsUsing, listAssets } from './assets/list-assets.ts';
import {
  assetPath,
  fileOf,
  packageRefFor,
  resolveRef,
  sourceOf,
  storedHashIs,
} from './assets/stored-files.ts';
import { pruneAssetLinks, removeAsset, removeUnused, unusedFiles, usersOf } from './assets/unused-files.ts';
import { readDocumentText } from './designs/design-files.ts';
import { hasDesign } from './designs/design-rows.ts';
import type { Library } from './library.ts';
import { tidy } from './tidy.ts';
import type {
  AddedAsset,
  AddedFont,
  AssetLabel,
  AssetRemoval,
  AssetRow,
  AssetSource,
  DesignName,
  FileContent,
  FontRow,
  FontSource,
  IncludedFont,
  ListAssetsOptions,
  ListedFont,
  NewAssetOptions,
} from './records.ts';

/** The files that designs are made of, and the fonts: each is stored once, however many designs use it. */
export class VaultFiles {
  protected readonly library: Library;

  protected constructor(library: Library) {
    this.library = library;
  }

  /** Where a file of this content is stored, relative to the library folder. */
  assetPath(hash: string, ext: string): string {
    return assetPath(hash, ext);
  }

  /** The package path of a stored file, or null when the library doesn't hold it. */
  packageRefFor(hash: string): string | null {
    return packageRefFor(this.library, hash);
  }

  /** The stored file that a package path names, or null. */
  resolve(ref: string): string | null {
    return resolveRef(this.library, ref);
  }

  /** The stored file of a content hash, or null. */
  fileOf(hash: string): string | null {
    return fileOf(this.library, hash);
  }

  /** How a stored file came into the library; undefined for one that it doesn't hold. */
  sourceOf(hash: string): AssetSource | undefined {
    return sourceOf(this.library, hash);
  }

  /** Whether the bytes stored under a hash really have it. */
  storedHashIs(hash: string): boolean {
    return storedHashIs(this.library, hash);
  }

  /** Stores a file and links it to a design; null stores it for the library alone. */
  addAsset(designId: string | null, content: FileContent, options: NewAssetOptions): Promise<AddedAsset> {
    return addAsset(this.library, designId, content, options);
  }

  /** Records that a design uses a stored file; gives its package path, or null when either is missing. */
  linkAsset(designId: string, hash: string): string | null {
    return linkAsset(this.library, designId, hash);
  }

  listAssets(options: ListAssetsOptions = {}): AssetRow[] {
    return listAssets(this.library, options);
  }

  designsUsing(hash: string): DesignName[] {
    return designsUsing(this.library, hash);
  }

  /** All who may need a stored file: designs, also deleted and unsaved ones, templates and whatever else names it. */
  usersOf(hash: string): Promise<DesignName[]> {
    return usersOf(this.library, hash);
  }

  /** The names of the designs that use stored files, by hash. */
  designNames(hashes: string[]): Map<string, string[]> {
    return designNames(this.library, hashes);
  }

  /** The names of those who use files of which the index tells no use, by hash; a file that nobody is known to use is missing. */
  unlinkedUses(hashes: readonly string[]): Promise<Map<string, string[]>> {
    return unlinkedUses(this.library, hashes);
  }

  /** The names and tags of stored files, by hash. */
  assetNames(hashes: unknown): Record<string, AssetLabel> {
    return assetNames(this.library, hashes);
  }

  assetTags(hash: string): string[] {
    return assetTags(this.library, hash);
  }

  tagsByHash(): Map<string, string[]> {
    return tagsByHash(this.library);
  }

  setAssetTags(hash: string, tags: unknown): string[] {
    return setAssetTags(this.library, hash, tags);
  }

  /** A tag in the form in which it is stored; empty when nothing is left. */
  cleanTag(tag: unknown): string {
    return cleanTag(tag);
  }

  renameAsset(hash: string, name: string): boolean {
    return renameAsset(this.library, hash, name);
  }

  /** Keeps files, by their hashes, and fonts, by their ids, that a window may bring back to a design, until the library is closed. */
  holdFiles(designId: string, names: readonly string[]): void {
    holdFiles(this.library, designId, names);
  }

  /** Moves a stored file into the bin unless somebody may need it; with `force`, even then. It stays there until the library is closed. */
  removeAsset(hash: string, { force = false }: { force?: boolean } = {}): Promise<AssetRemoval> {
    return removeAsset(this.library, hash, force);
  }

  /** A deleted file that still lies in the bin, or null. */
  deletedFile(hash: string): string | null {
    return deletedFile(this.library, hash);
  }

  /** Takes those files out of the bin that a text names, with all that they were; every save of a design does. Gives their number. */
  takeFromBin(text: string): number {
    return takeFromBin(this.library, text);
  }

  /** The same for what a stored design names; files that another program has brought for it are listed, too. */
  bringBackFilesOf(id: string): number {
    const { library } = this;
    if (!hasDesign(library, id)) return 0;
    const returned = library.bin.size && takeFromBin(library, readDocumentText(library, id));
    catchUpFiles(library, id);
    return returned;
  }

  /** The stored files that nobody needs; fails with the reason while that can't be told. */
  unusedFiles(): Promise<AssetRow[]> {
    return unusedFiles(this.library);
  }

  /** Deletes those of these files for good that still nobody needs. */
  removeUnused(hashes: readonly string[]): Promise<{ deleted: number; bytesFreed: number }> {
    return removeUnused(this.library, hashes);
  }

  /** Drops links to files that the designs' documents no longer name, except those of designs with unsaved changes. */
  pruneAssetLinks(
    isUnsaved: (designId: string) => boolean = () => false,
  ): Promise<{ designs: number; unlinked: number }> {
    return pruneAssetLinks(this.library, isUnsaved);
  }

  /** Clears up what no design needs any more, for when nobody waits; once a week is enough. False when it wasn't due. */
  tidy(isUnsaved: (designId: string) => boolean): Promise<boolean> {
    return tidy(this.library, isUnsaved);
  }

  // Fonts

  listFonts(): ListedFont[] {
    return listFonts(this.library);
  }

  /** One font of each font file. */
  fontsByHash(): Map<string, FontRow> {
    return fontsByHash(this.library);
  }

  /** Adds a font of the person's own; the same file twice is one font. */
  addFont(bytes: Uint8Array, ext: string, fallbackName = 'Font'): Promise<AddedFont> {
    return addFont(this.library, bytes, ext, fallbackName);
  }

  /** The fonts that the library has of these files, by hash. */
  includedFonts(hashes: string[]): Map<string, { family: string; ref: string }> {
    return includedFonts(this.library, hashes);
  }

  /** Tells the library which fonts come with the application: their ids and names are theirs, whatever designs say. */
  knowIncludedFonts(fonts: readonly IncludedFont[]): void {
    knowIncludedFonts(this.library, fonts);
  }

  /** Adds fonts that come with the application. */
  addIncludedFonts(fonts: NewIncludedFont[]): Promise<void> {
    return addIncludedFonts(this.library, fonts);
  }

  /** Makes the fonts of elements the library's own: those that came with a design stay when it goes. */
  keepFonts(elements: ElementRecord[]): void {
    keepFonts(this.library, elements);
  }

  /** Lists a font that a design carries, unless its id is listed already. */
  recordFont(family: string, ref: string, bytes: Uint8Array, source: FontSource): void {
    recordFont(this.library, family, ref, bytes, source);
  }

  /** The package path of a font's file, wherever the library holds it, or null. */
  findFontRef(family: string): string | null {
    return findFontRef(this.library, family);
  }

  /** What the library calls a font, or null where it knows only the font's id. */
  fontNameOf(family: string): string | null {
    return fontNameOf(this.library, family);
  }

  /** The document with every library font that it uses named and linked to the design. */
  linkFonts(designId: string, document: DesignDocument): DesignDocument {
    return linkFonts(this.library, designId, document);
  }
}
