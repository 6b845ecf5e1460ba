import { computed, inject, Injectable, signal } from '@angular/core';
import {
  isHidden,
  mediaInUse,
  setImage,
  tilesOf,
  type CollageMedia,
  type CollageProject,
} from '@vantelle/design-format/collage/index';
import { unreadableFile } from '@vantelle/design-format/files/unreadable-file';
import { ipcMessage, type RefusedFile } from '@vantelle/host-bridge';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';
import { CollageStudio } from './collage-studio.ts';
import { PhotoBatch, type BatchAim } from './photo-batch.ts';
import { pictureKindOf } from '../../../services/media/picture-kind.ts';
import { arriving, photoOf, problemWords, storePhoto } from './photo-files.ts';
import { leftWords, placePhotos, sparePhotos, withPhotos } from './photo-places.ts';

interface Progress {
  done: number;
  total: number;
}

/** Where the photos of one batch are meant to go. */
interface Aim extends BatchAim {
  designId: string;
  page: string | null;
}

const IN_USE = 'That photo is in a frame, on this page or another. Take it out of the frame first.';
const NONE_SPARE = 'Every photo in Images is in a frame. Add more photos to fill this one.';

/**
 * Brings photos into the collage. `target` is the frame, mosaic or part of one that they are meant for; without it they go
 * to the empty frames in reading order. Those that find no place stay among the collage's photos.
 */
@Injectable({ providedIn: 'root' })
export class CollagePhotos {
  readonly #studio = inject(CollageStudio);
  readonly #platform = inject(PLATFORM_BRIDGE);
  /** How far each batch has come that is being added. */
  readonly #batches = signal<ReadonlyMap<PhotoBatch, Progress>>(new Map());

  /** How far all photos have come that are being added; null at rest. */
  readonly adding = computed((): Progress | null => {
    const batches = [...this.#batches().values()];
    const sum = (of: keyof Progress): number => batches.reduce((all, batch) => all + batch[of], 0);
    return batches.length ? { done: sum('done'), total: sum('total') } : null;
  });

  /** Lets the person choose photos. */
  async upload(target?: string): Promise<void> {
    const aim = this.#aim({ target });
    if (!aim) return;
    await this.#trying(async () => {
      const answer = await this.#platform.addImages?.(aim.designId);
      if (!answer) return;
      await this.#bringIn(aim, answer.files, photoOf, answer.refused);
    });
  }

  /** Takes files that were dropped. */
  uploadFiles(files: readonly File[], target?: string): Promise<void> {
    return this.#studio.work.whileArriving(this.#takeDropped(files, { target }));
  }

  /** Takes the files that the open collage was begun with. */
  beginWith(files: readonly File[]): Promise<void> {
    return this.#studio.work.whileArriving(this.#takeDropped(files, { begins: true }));
  }

  async #takeDropped(files: readonly File[], meant: BatchAim): Promise<void> {
    const aim = this.#aim(meant);
    if (!aim) return;
    const kinds = await Promise.all(files.map(pictureKindOf));
    const photos = files.filter((_, index) => kinds[index]);
    const others = files.filter((_, index) => !kinds[index]);
    const refused = others.map(({ name }) => ({ name, why: unreadableFile(name, 'picture') }));
    if (!photos.length) return this.#studio.note.set(problemWords(refused));
    await this.#bringIn(aim, photos, (file) => storePhoto(this.#platform, aim.designId, file), refused);
  }

  place(photos: readonly CollageMedia[], target?: string): boolean {
    let left = 0;
    const isDone = this.#studio.apply((project) => {
      const placed = placePhotos(project, photos, { target });
      left = placed.left;
      return placed.project;
    });
    this.#studio.note.set(leftWords(left));
    return isDone;
  }

  /** Places a photo that the collage has. */
  usePhoto(media: string, target?: string): boolean {
    const photo = this.#studio.project()?.media.find(({ id }) => id === media);
    return photo !== undefined && this.place([photo], target);
  }

  async useLibraryPicture(hash: string, name?: string | null, target?: string): Promise<void> {
    const aim = this.#aim({ target });
    const { usePicture } = this.#platform;
    if (!aim || !usePicture) return;
    await this.#trying(async () => {
      const linked = await usePicture(aim.designId, hash);
      const known = this.#studio.project()?.media.find(({ ref }) => ref === linked.ref);
      const photo = known ?? (await photoOf({ ...linked, name: name ?? '' }));
      if (!this.#isOpen(aim)) return;
      if (this.#isShown(aim)) this.place([photo], target);
      else this.#studio.apply((project) => withPhotos(project, [photo]));
    });
  }

  /** Puts photos that no frame of the page has into the empty parts of a mosaic. */
  fillFromUploads(mosaic: string): boolean {
    const fill = (project: CollageProject): CollageProject => {
      const spare = sparePhotos(project);
      return tilesOf(project, mosaic)
        .filter((tile) => !tile.image && !isHidden(project, tile))
        .slice(0, spare.length)
        .reduce((next, { id }, place) => setImage(next, id, spare[place]!.id), project);
    };
    return this.#studio.apply(fill, NONE_SPARE);
  }

  /** Takes a photo that no page uses out of the collage; the library keeps it. */
  forget(media: string): boolean {
    return this.#studio.apply(
      (project) =>
        mediaInUse(project).has(media)
          ? project
          : { ...project, media: project.media.filter(({ id }) => id !== media) },
      IN_USE,
    );
  }

  #bringIn<File extends { name: string }>(
    aim: Aim,
    files: readonly File[],
    store: (file: File) => Promise<CollageMedia>,
    refused: readonly RefusedFile[] = [],
  ): Promise<void> {
    if (!this.#isOpen(aim)) return Promise.resolve();
    return this.#studio.work.whileArriving(this.#each(aim, files, store, refused));
  }

  async #each<File extends { name: string }>(
    aim: Aim,
    files: readonly File[],
    store: (file: File) => Promise<CollageMedia>,
    refusedBefore: readonly RefusedFile[],
  ): Promise<void> {
    const { work, newId, note } = this.#studio;
    const batch = new PhotoBatch(work, aim);
    const refused = [...refusedBefore];
    let done = 0;
    this.#tell(batch, { done, total: files.length });
    for await (const arrival of arriving(files, store)) {
      if (!this.#isOpen(aim)) break;
      this.#tell(batch, { done: ++done, total: files.length });
      if ('photo' in arrival) batch.add(arrival.photo, this.#isShown(aim));
      else refused.push(arrival.refused);
    }
    this.#tell(batch, null);
    if (this.#isOpen(aim)) note.set([problemWords(refused), batch.end(newId)].filter(Boolean).join(' '));
  }

  #tell(batch: PhotoBatch, progress: Progress | null): void {
    const batches = new Map(this.#batches());
    if (progress) batches.set(batch, progress);
    else batches.delete(batch);
    this.#batches.set(batches);
  }

  #aim(meant: BatchAim): Aim | null {
    const designId = this.#studio.designId();
    return designId === null ? null : { designId, page: this.#studio.pageId(), ...meant };
  }

  #isOpen({ designId }: Aim): boolean {
    return this.#studio.designId() === designId;
  }

  /** Copied pages have frames of the same ids, so a photo must not land on another page. */
  #isShown({ page }: Aim): boolean {
    return this.#studio.pageId() === page;
  }

  async #trying(work: () => Promise<void>): Promise<void> {
    try {
      await work();
    } catch (failure) {
      this.#studio.note.set(ipcMessage(failure));
    }
  }
}
