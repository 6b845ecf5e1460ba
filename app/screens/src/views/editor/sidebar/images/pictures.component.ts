/*
 * Lists the pictures of the library and puts them on the open page, either as new elements or in
 * place of the chosen one. The shelf reads the list, shows notes and errors, and wraps each action
 * with the words for its failure; the host bridge stores files, while FrameDrops and PagePictures
 * change the page. Uploads and stock pictures go into the library first, and the shelf is then
 * reloaded so that they show.
 */
import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { smallCopy, type LibraryPicture, type StockHit } from '@vantelle/host-bridge';
import {
  FileShelf,
  FileShelfFrame,
  FileTile,
  labelOf,
  NearOnly,
  PICTURE_FILTERS,
  ShelfNews,
  squares,
  StockSearch,
  withExtension,
  type AssetEntry,
} from '../../../../shared/files/index.ts';
import { addedNote } from '../../page/incoming/added-note.ts';
import { OpenPage } from '../../page/open-page.ts';
import { FrameDrops } from '../../page/frames/frame-drops.ts';
import { PagePictures } from '../../page/pictures/pictures.ts';
import { DesignStore } from '../../../../services/open-work/design-store.ts';
import { EditorPrefs } from '../../../../services/preferences/editor-prefs.ts';
import { PLATFORM_BRIDGE } from '../../../../services/host/platform.ts';
import { OpenPanel } from '../open-panel.ts';
import { Icon } from '../../../../controls/icons/icon.component.ts';
import { LazyScreen } from '../../../../controls/timing/lazy-screen.component.ts';

/**
 * `as const` keeps each `view` a literal, so the `view` signal below accepts these four words and
 * no other string.
 */
const TABS = [
  { view: 'pictures', label: 'Pictures' },
  { view: 'frames', label: 'Frames' },
  { view: 'layouts', label: 'Layouts' },
  { view: 'stock', label: 'Pixabay' },
] as const;

/** Pictures for the page: the person's own, and those of the stock-photo service. */
@Component({
  selector: 'pellu-pictures',
  imports: [FileShelfFrame, FileTile, Icon, LazyScreen, NearOnly, ShelfNews, StockSearch],
  templateUrl: './pictures.component.html',
  styleUrl: './pictures.component.css',
})
export class Pictures {
  readonly #platform = inject(PLATFORM_BRIDGE);
  readonly #page = inject(OpenPage);
  readonly #frameDrops = inject(FrameDrops);
  readonly #pagePictures = inject(PagePictures);
  readonly #store = inject(DesignStore);
  readonly #prefs = inject(EditorPrefs);
  private readonly frame = viewChild(FileShelfFrame);

  protected readonly shelf = new FileShelf<LibraryPicture>({
    kind: 'picture',
    read: this.#platform.listPictures,
    filters: PICTURE_FILTERS,
    sorts: true,
    empty: 'Your library has no pictures yet. Upload some to put them on a page.',
  });
  protected readonly stockKinds = ['photo', 'illustration', 'vector'] as const;
  /**
   * Has to stand above `view`, as fields are set in order and the first value of `view` reads it.
   */
  readonly #asked = inject(OpenPanel).takePart();
  /**
   * A part that is no tab, or none at all, opens "pictures".
   */
  protected readonly view = signal(TABS.find(({ view }) => view === this.#asked)?.view ?? 'pictures');
  protected readonly uploading = signal(false);
  /** The id of the stock picture that is being added. */
  protected readonly stockAdding = signal<number | null>(null);
  /**
   * The stock tab is left out where the host has no `stockSearch`.
   */
  protected readonly tabs = TABS.filter(({ view }) => view !== 'stock' || this.#platform.stockSearch);
  /**
   * Imported when the function is called, so the code of the frames isn't loaded along with this
   * panel.
   */
  protected readonly frames = async () =>
    (await import('../../inspector/image/frame/frame-tiles.component.ts')).FrameTiles;
  protected readonly layouts = async () => (await import('../apps/collage/layouts.component.ts')).Layouts;
  protected readonly canUpload = Boolean(this.#platform.addImages);
  /**
   * True for exactly one chosen image; two images, a text or an empty selection give false.
   */
  protected readonly canReplace = computed(() => {
    const chosen = this.#page.selection();
    return chosen?.count === 1 && chosen.type === 'image';
  });
  protected readonly squares = squares(112);
  protected readonly small = smallCopy;

  /**
   * The shelf fetches the picture's address and type, and only then is it placed. The name gets
   * its extension back, so "Picture 1" with "png" becomes "Picture 1.png".
   */
  protected add(picture: LibraryPicture): Promise<void> {
    const name = withExtension(labelOf(picture), picture.ext);
    return this.shelf.take(picture, 'Could not add', ({ url, mime }) =>
      this.#frameDrops.placePicture(url, name, mime),
    );
  }

  /** Shows the picture in place of the chosen one, which keeps its place, size and looks. */
  protected replace({ hash }: Pick<AssetEntry, 'hash'>): Promise<void> | void {
    // Callers hand over just a hash, so the full entry is looked up here. If the shelf no longer
    // has it, nothing happens.
    const picture = this.shelf.files().find((file) => file.hash === hash);
    if (!picture) return;
    return this.shelf.take(picture, 'Could not replace', async ({ url, mime }) => {
      const name = withExtension(labelOf(picture), picture.ext);
      // A falsy result is no exception, so the shelf wouldn't hear of a failure; the message is
      // therefore set by hand. The result is also handed back to `take`.
      const isPut = await this.#pagePictures.replaceImage(url, mime, name);
      if (!isPut) this.shelf.error.set('That picture could not be put in place.');
      return isPut;
    });
  }

  /** Brings files into the library; the person then puts the one they want on the page. */
  protected async upload(): Promise<void> {
    const id = this.#store.document()?.id;
    if (!id) return;
    this.uploading.set(true);
    // A rejection in here is shown after these words, as in "Could not add: the disk is full".
    await this.shelf.attempt('Could not add', async () => {
      const added = await this.#platform.addImages!(id, { forLater: true });
      // Without an answer there is nothing to tell, so the list isn't read again and no note
      // appears.
      if (!added) return;
      // Awaited before `tagNew`, so the list has been read anew when the menu is given the
      // addresses of the new files.
      await this.shelf.reload(addedNote(added, 'a picture', 'pictures'));
      this.frame()
        ?.menu()
        .tagNew(added.files.map(({ url }) => url));
    });
    this.uploading.set(false);
  }

  protected async addStock(hit: StockHit): Promise<void> {
    const id = this.#store.document()?.id;
    const { stockAdd } = this.#platform;
    // One stock picture at a time: while an id is held, further calls end here. The comparison is
    // with null, so an id of 0 would count as busy too.
    if (!id || !stockAdd || this.stockAdding() !== null) return;
    this.stockAdding.set(hit.id);
    await this.shelf.attempt('Could not add it', async () => {
      // `whenAdded` gets the running request together with the step that places its result. That
      // step answers true, so a falsy `isPlaced` means the picture was stored but not placed. It
      // is marked as recent only after it has been placed.
      const isPlaced = await this.#page.whenAdded(stockAdd(id, hit), async ({ url, name, mime, hash }) => {
        await this.#frameDrops.placePicture(url, name, mime);
        this.#prefs.markRecent('picture', hash);
        return true;
      });
      // Reloads in both cases, since the picture is in the library either way; only the note
      // differs.
      await this.shelf.reload(
        isPlaced
          ? 'Added to the page, and kept in Pictures.'
          : 'Kept in Pictures, and not added to the page.',
      );
    });
    this.stockAdding.set(null);
  }
}
