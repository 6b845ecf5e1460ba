import { computed, inject, Injectable } from '@angular/core';
import { MockupRenderer, type Picture } from '@vantelle/canvas-engine/mockup/index';
import type { ListedMockup, MockupPlace } from '@vantelle/design-format/mockup/types';
import { ipcMessage } from '@vantelle/host-bridge';
import { LatestFirst } from './latest-first.ts';
import { MockupStudio } from './mockup-studio.ts';
import { bytesOf, fit, loadPicture } from './pictures.ts';

const TILE_WIDTH = 420;
const TILE_QUALITY = 0.88;
/** The longer side of a photo for small pictures: a whole one takes six times as long to get onto the graphics card. */
const SMALL_PHOTO = 1024;
/** Each photo takes some 16 MB once it was drawn. */
const MOST_PHOTOS = 12;

/** What a mockup shows: a design or none, in a colour, at a place. */
export interface MockupShown {
  design: HTMLCanvasElement | null;
  color?: string;
  place?: MockupPlace;
}

async function loadSmall(url: string): Promise<Picture> {
  const photo = await loadPicture(url);
  return fit(photo, { width: photo.naturalWidth, height: photo.naturalHeight }, SMALL_PHOTO);
}

/** Draws mockups, one after the other, and keeps the pictures of those that screens list. */
@Injectable({ providedIn: 'root' })
export class MockupDrawer {
  readonly #studio = inject(MockupStudio);
  #renderer?: MockupRenderer;
  readonly #photos = new Map<string, Promise<Picture>>();
  /** A tile has no address before its turn. */
  #tiles = new Map<string, { url?: Promise<string> }>();
  /** The tiles of a tab that was just opened don't wait for those of the tab before. */
  readonly #queue = new LatestFirst();

  /** Differs whenever mockups show something else. */
  readonly version = computed(() => ({ design: this.#studio.design(), color: this.#studio.color() }));
  #drawn: unknown;

  /** The address of a mockup's small picture, as it shows the design now; '' when that has changed meanwhile. */
  tile(mockup: ListedMockup, isUrgent = false): Promise<string> {
    const version = this.version();
    if (version !== this.#drawn) this.#forgetTiles(version);
    const tile = this.#tiles.get(mockup.id) ?? {};
    this.#tiles.set(mockup.id, tile);
    const draw = (): Promise<string> => {
      tile.url ??= this.#drawTile(mockup, version);
      tile.url.catch(() => delete tile.url); // the next one tries again
      return tile.url;
    };
    return tile.url ?? this.#queue.add(draw, isUrgent);
  }

  async #drawTile(mockup: ListedMockup, version: unknown): Promise<string> {
    if (version !== this.version()) return '';
    const bytes = await bytesOf(await this.draw(mockup, TILE_WIDTH), 'jpg', TILE_QUALITY);
    if (!bytes || version !== this.version()) return '';
    return URL.createObjectURL(new Blob([new Uint8Array(bytes)], { type: 'image/jpeg' }));
  }

  /** A mockup with the chosen design, or with the one of an earlier `version`, by default as large as its photo. */
  draw(mockup: ListedMockup, width?: number, version = this.version()): Promise<HTMLCanvasElement> {
    const { design, color } = version;
    return this.drawWith(mockup, { design, color: mockup.recolor ? color : undefined }, width);
  }

  async drawWith(
    mockup: ListedMockup,
    { design, color, place }: MockupShown,
    width?: number,
  ): Promise<HTMLCanvasElement> {
    const isSmall = width !== undefined && width <= SMALL_PHOTO / 2;
    const [photo, mask] = await Promise.all([
      this.#photo(mockup.url, isSmall),
      mockup.maskUrl === null ? null : this.#photo(mockup.maskUrl, isSmall),
    ]);
    this.#renderer ??= this.#startRenderer();
    return this.#renderer.render(mockup, { photo, mask, design }, { width, color, place });
  }

  /** Products would stay blank without a word when there is none. */
  #startRenderer(): MockupRenderer {
    try {
      return new MockupRenderer();
    } catch (failure) {
      this.#studio.say(ipcMessage(failure));
      throw failure;
    }
  }

  #photo(url: string, isSmall: boolean): Promise<Picture> {
    const name = `${url} ${isSmall}`;
    const known = this.#photos.get(name) ?? (isSmall ? loadSmall(url) : loadPicture(url));
    this.#photos.delete(name);
    this.#photos.set(name, known);
    known.catch(() => this.#photos.delete(name)); // the next one tries again
    if (this.#photos.size > MOST_PHOTOS) this.#photos.delete(this.#photos.keys().next().value!);
    return known;
  }

  #forgetTiles(version: unknown): void {
    const before = this.#tiles;
    this.#tiles = new Map();
    this.#drawn = version;
    // Screens show the old ones until the new ones are there.
    setTimeout(() => {
      for (const tile of before.values())
        tile.url?.then(
          (url) => url && URL.revokeObjectURL(url),
          () => {},
        );
    }, 60_000);
  }
}
