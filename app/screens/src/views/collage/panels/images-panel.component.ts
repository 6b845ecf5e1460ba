import { afterNextRender, Component, computed, inject, Injector, signal } from '@angular/core';
import { bestFirst, fit, typedWords } from '@vantelle/design-format/words/best-first';
import {
  isFrame,
  isLocked,
  isMosaic,
  mediaInUse,
  type CollageMedia,
} from '@vantelle/design-format/collage/index';
import { smallCopy, type LibraryPicture } from '@vantelle/host-bridge';
import { FileShelf, hashesIn, labelOf, NearOnly, squares } from '../../../shared/files/index.ts';
import {
  carriesFiles,
  MEDIA_DRAG_TYPE,
  PICTURE_DRAG_TYPE,
  takeDrop,
} from '../../../services/media/drag-kinds.ts';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';
import { FindBar } from '../../../controls/lists/find-bar.component.ts';
import { Icon } from '../../../controls/icons/icon.component.ts';
import { CollagePhotos } from '../state/collage-photos.ts';
import { CollageStudio } from '../state/collage-studio.ts';
import { PhotoTile } from './photo-tile.component.ts';

const SOURCES = [
  { id: 'all', name: 'All' },
  { id: 'collage', name: 'In this collage' },
  { id: 'library', name: 'Your library' },
] as const;

const isPhoto = ({ ext }: LibraryPicture): boolean => /^(?:png|jpe?g|webp)$/.test(ext);

const dataOf = ({ hash, name, ext }: LibraryPicture): string => JSON.stringify({ hash, name, ext });

/** What scrolls an element. */
const scrollerOf = (element: HTMLElement | null): HTMLElement | null =>
  element && getComputedStyle(element).overflowY !== 'auto' ? scrollerOf(element.parentElement) : element;

/** The photos of the collage and of the library. */
@Component({
  selector: 'pellu-collage-images',
  imports: [FindBar, Icon, NearOnly, PhotoTile],
  templateUrl: './images-panel.component.html',
  styleUrl: './images-panel.component.css',
  host: { '(dragover)': 'over($event)', '(drop)': 'drop($event)' },
})
export class CollageImagesPanel {
  readonly #platform = inject(PLATFORM_BRIDGE);
  readonly #injector = inject(Injector);
  protected readonly studio = inject(CollageStudio);
  protected readonly photos = inject(CollagePhotos);
  protected readonly library = new FileShelf<LibraryPicture>({
    kind: 'picture',
    read: async () => ((await this.#platform.listPictures?.()) ?? []).filter(isPhoto),
    filters: [{ value: 'all', label: 'All', hint: '', keeps: () => true }],
    empty: 'No photos yet: upload some.',
  });
  protected readonly sources = SOURCES;
  protected readonly source = signal<(typeof SOURCES)[number]['id']>('all');
  protected readonly sourceName = computed(() => SOURCES.find(({ id }) => id === this.source())!.name);
  protected readonly everywhere = (): void => this.source.set('all');
  protected readonly tiles = squares(72);
  protected readonly small = smallCopy;
  protected readonly nameOf = labelOf;
  protected readonly kinds = { own: MEDIA_DRAG_TYPE, library: PICTURE_DRAG_TYPE };
  protected readonly dataOf = dataOf;

  readonly #used = computed(() => {
    const project = this.studio.project();
    return project ? mediaInUse(project) : new Set<string>();
  });
  /** The files of the library that show on some page, by their hashes. */
  protected readonly usedFiles = computed(() => {
    const media = this.studio.project()?.media ?? [];
    return new Set(hashesIn(media.filter(({ id }) => this.#used().has(id)).map(({ ref }) => ref)));
  });
  /** The collage's own photos that fit the search. */
  protected readonly own = computed(() => {
    const media = this.studio.project()?.media.filter(({ isTexture }) => !isTexture) ?? [];
    const words = typedWords(this.library.query());
    const found = bestFirst(media, ({ name = '' }) => fit(words, name.toLowerCase()));
    return found.map((photo) => ({ ...photo, ...this.#shown(photo), isUsed: this.#used().has(photo.id) }));
  });
  /** The collage's photos when the pointer came to the library. */
  protected readonly held = signal<ReadonlySet<string> | null>(null);
  /** Those that show: the list above the library gets no longer while the pointer is there, and what is pressed stays. */
  protected readonly listed = computed(() => {
    const held = this.held();
    return held ? this.own().filter(({ id }) => held.has(id)) : this.own();
  });
  /** The one thing that is chosen and takes photos. */
  protected readonly target = computed(() => {
    const project = this.studio.project();
    const only = this.studio.only() ?? undefined;
    return project && (isFrame(only) || isMosaic(only)) && !isLocked(project, only) ? only.id : undefined;
  });
  /** Where a click puts a photo, when that isn't the first empty frame. */
  protected readonly aimed = computed(() => (this.target() ? ' · for the chosen frame' : ''));
  /** Why there is nothing to see; empty while there is something. */
  protected readonly nothing = computed(() => {
    const isOwn = this.source() === 'collage';
    const hasOwn = this.own().length > 0 && this.source() !== 'library';
    if (hasOwn || (!isOwn && (this.library.loading() || this.library.shown().length))) return '';
    if (this.library.query().trim()) return `No pictures match “${this.library.query().trim()}”.`;
    return isOwn ? 'No photos in this collage yet: upload some.' : this.library.face.empty;
  });

  /** A finger leaves with every tap. */
  protected hold({ pointerType }: PointerEvent): void {
    if (pointerType !== 'touch') this.held.set(new Set(this.own().map(({ id }) => id)));
  }

  /** Uses a photo of the library. For keys and fingers, too, the shelf stays where it is as far as the panel scrolls. */
  protected async take({ hash, name }: LibraryPicture, shelf: HTMLElement): Promise<void> {
    const topOf = (): number => shelf.getBoundingClientRect().top;
    const before = topOf();
    await this.photos.useLibraryPicture(hash, name, this.target());
    const stay = (): void => scrollerOf(shelf)?.scrollBy(0, topOf() - before);
    afterNextRender(stay, { injector: this.#injector });
  }

  protected over(event: DragEvent): void {
    if (carriesFiles(event)) event.preventDefault();
  }

  protected drop(event: DragEvent): void {
    if (!carriesFiles(event)) return;
    event.preventDefault();
    void this.photos.uploadFiles(takeDrop(event).files, this.target());
  }

  /** The stage's engine knows where the photos are, and which are gone. */
  #shown({ id, name = 'Photo', width, height }: CollageMedia) {
    const engine = this.studio.engine();
    engine?.version();
    const isGone = engine?.missing.has(id) ?? false;
    const address = engine?.urlOf(id);
    const tip = isGone ? `${name} is no longer in the library` : `${name} · ${width} × ${height}`;
    return { address: address && !isGone ? smallCopy(address) : '', isGone, tip };
  }
}
