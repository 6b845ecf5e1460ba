import { computed, inject, Injectable, linkedSignal, signal } from '@angular/core';
import { outlineDrawer } from '@vantelle/canvas-engine/collage/mosaic-outline';
import { frameBoxes, type CollageLayout } from '@vantelle/design-format/collage/layouts';
import { layoutById } from '@vantelle/design-format/collage/layouts.table';
import {
  mosaicBox,
  photosIn,
  type MosaicOutline,
  type MosaicSpec,
} from '@vantelle/design-format/collage/mosaic';
import { mosaicCount } from '@vantelle/design-format/collage/mosaic-cells';
import { EMPTY_FRAME } from '@vantelle/design-format/collage/photo-frames';
import { allRefused, refusedWords } from '@vantelle/design-format/files/unreadable-file';
import { ipcMessage, type StoredFile, type StoredFiles } from '@vantelle/host-bridge';
import type { CollageLook } from '../../../page/elements/collage-record.ts';
import { OpenPage } from '../../../page/open-page.ts';
import { Collages } from '../../../page/frames/collages.ts';
import type { Relaid } from '../../../page/frames/collages.ts';
import { DesignStore } from '../../../../../services/open-work/design-store.ts';
import { PLATFORM_BRIDGE } from '../../../../../services/host/platform.ts';
import { counted } from '../../../../../controls/words-and-numbers/counted.ts';

type MosaicSettings = Omit<MosaicSpec, 'outline'>;

const NOTHING_LEFT = 'Nothing of that shape was left to fill: try fewer rows and columns.';

const newSeed = (): number => 1 + Math.floor(Math.random() * 1_000_000);

/** What to say after photos were brought in for a collage. */
export function photosNote({ files, refused }: StoredFiles<StoredFile>, placed: number): string {
  if (!files.length) return refused.map(refusedWords).join(' · ');
  const waiting = files.length - placed;
  return [
    placed && `${counted(placed, 'photo')} in frames`,
    waiting && `${waiting} more in Images (no empty frame left)`,
    refused.length && `${refused.length} not added: ${allRefused(refused)}`,
  ]
    .filter(Boolean)
    .join(' · ');
}

/** Makes collages on the open page and changes the chosen one. Whatever shows it shares its state and its words. */
@Injectable({ providedIn: 'root' })
export class CollageActions {
  readonly #page = inject(OpenPage);
  readonly #collages = inject(Collages);
  readonly #store = inject(DesignStore);
  readonly #platform = inject(PLATFORM_BRIDGE);

  readonly page = computed(() => {
    const { width, height } = this.#store.document() ?? {};
    return { width: Math.max(1, width || 1080), height: Math.max(1, height || 1080) };
  });
  readonly side = computed(() => Math.min(this.page().width, this.page().height));
  readonly maxGap = computed(() => Math.max(10, Math.round(this.side() / 10)));
  /** The collage that what is chosen belongs to, else the topmost one: a new one would lie over its photos. */
  readonly chosen = computed(() => {
    const collage = this.#page.selection()?.collage;
    return collage ?? (this.#page.layers().length ? this.#collages.topCollage() : null);
  });
  /** The next choice makes another collage, though one is chosen. */
  readonly fresh = signal(false);
  readonly current = computed(() => (this.fresh() ? null : this.chosen()));
  readonly busy = signal(false);
  /** What the last choice did to the collage that is chosen. */
  readonly note = linkedSignal({ source: computed(() => this.chosen()?.set), computation: () => '' });
  readonly canAdd = Boolean(this.#platform.addImages);

  readonly #nextMosaic = signal<Partial<MosaicSettings>>({});
  /** How the chosen mosaic is cut, or the next one. */
  readonly mosaic = computed((): MosaicSettings => {
    const usual = { rows: 5, cols: 5, arrange: 'grid' as const, gap: Math.round(this.side() / 160), seed: 1 };
    return this.current()?.mosaic ?? { ...usual, ...this.#nextMosaic() };
  });

  readonly newLook = computed((): CollageLook => ({
    spacing: Math.round(this.side() / 90),
    margin: Math.round(this.side() / 30),
    radius: 0,
    fill: EMPTY_FRAME,
  }));

  /** Gives the chosen collage another layout, or puts a new one on the page. */
  chooseLayout(layout: CollageLayout): void {
    const current = this.current();
    if (current && !current.mosaic) {
      const done = this.#collages.relayCollage(
        current.set,
        layout.id,
        frameBoxes(layout, this.page(), current.look),
      );
      this.note.set(done ? `${layout.name}: ${lower(this.#outcome(done))}` : '');
      return;
    }
    const boxes = frameBoxes(layout, this.page(), this.newLook());
    const set = this.#collages.addCollage(layout.id, boxes, this.newLook());
    this.fresh.set(false);
    this.note.set(
      set ? `${layout.name}: ${counted(boxes.length, 'frame')} on the page. Now add photos.` : '',
    );
  }

  /** Fills the chosen mosaic's outline anew, or puts a new mosaic on the page. */
  fill(outline: MosaicOutline, aspect = 1): void {
    const { mosaic, set = '' } = this.current() ?? {};
    const cols = this.#columnsFor(outline, aspect);
    if (mosaic) return this.#say(this.#collages.remakeMosaic(set, { outline, cols }));
    const box = mosaicBox(outline, this.page(), aspect);
    const seed = newSeed();
    const made = this.#collages.addMosaic({ ...this.mosaic(), cols, seed, outline }, box, EMPTY_FRAME);
    this.fresh.set(false);
    const count = made ? this.#collages.collage(made)!.frames.length : 0;
    this.note.set(made ? `${counted(count, 'photo frame')} on the page. Now add photos.` : NOTHING_LEFT);
  }

  /** The same words keep their columns; new ones get as many as make their cells about square. */
  #columnsFor(outline: MosaicOutline, aspect: number): number {
    const { rows, cols } = this.mosaic();
    const before = this.current()?.mosaic?.outline;
    if (outline.kind === 'shape') return before?.kind === 'text' ? rows : cols;
    const isSame = before?.kind === 'text' && before.text === outline.text;
    return isSame ? cols : mosaicCount(rows * aspect);
  }

  /** How many photos the outline would hold if it were filled now. */
  photosIn(outline: MosaicOutline, aspect = 1): number {
    const spec = { ...this.mosaic(), cols: this.#columnsFor(outline, aspect), outline };
    return photosIn(spec, { x: 0, y: 0, width: 100 * aspect, height: 100 }, outlineDrawer(outline));
  }

  /** Changes how the chosen mosaic is cut, or the next one. */
  cut(patch: Partial<MosaicSettings>): void {
    const settings = patch.arrange === 'random' ? { ...patch, seed: newSeed() } : patch;
    const current = this.current();
    if (current?.mosaic) this.#say(this.#collages.remakeMosaic(current.set, settings));
    else this.#nextMosaic.update((before) => ({ ...before, ...settings }));
  }

  #say(done: Relaid | null): void {
    this.note.set(done ? this.#outcome(done) : NOTHING_LEFT);
  }

  /** What became of the photos of the chosen collage, if it has any. */
  #outcome({ spare }: Relaid): string {
    if (spare) return `${counted(spare, 'photo')} no longer fit and went back to Images.`;
    const { frames = [] } = this.chosen() ?? {};
    if (frames.some(({ filled }) => filled)) return 'The photos are kept.';
    return `${counted(frames.length, 'frame')} on the page. Now add photos.`;
  }

  /** Changes the spacing, margin or corners of the chosen layout. */
  relook(patch: Partial<CollageLook>): void {
    const current = this.chosen();
    const layout = current && layoutById(current.layout);
    if (!layout) return;
    const look = { ...current.look, ...patch };
    this.#collages.placeCollage(current.set, frameBoxes(layout, this.page(), look), look);
  }

  /** Lets the person choose photos and puts them into the empty frames. */
  async addPhotos(): Promise<void> {
    const set = this.chosen()?.set;
    const id = this.#store.document()?.id;
    if (!set || !id || !this.canAdd || this.busy()) return;
    this.busy.set(true);
    this.note.set('');
    try {
      const added = this.#platform.addImages!(id);
      const placed = await this.#page.whenHere(added, (files) =>
        files ? this.#collages.fillCollage(set, files.files) : 0,
      );
      const files = await added;
      this.note.set(files ? photosNote(files, placed ?? 0) : '');
    } catch (failure) {
      this.note.set(`Could not add the photos: ${ipcMessage(failure)}`);
    } finally {
      this.busy.set(false);
    }
  }
}

const lower = (sentence: string): string => sentence.charAt(0).toLowerCase() + sentence.slice(1);
