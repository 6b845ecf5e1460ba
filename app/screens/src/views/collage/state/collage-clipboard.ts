import { inject, Injectable } from '@angular/core';
import {
  firstEmpty,
  isFrame,
  isLocked,
  isMosaic,
  type CollageMedia,
  type CollageProject,
} from '@vantelle/design-format/collage/index';
import { ipcMessage, type CopiedPicture } from '@vantelle/host-bridge';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';
import { CollageEdits } from './collage-edits.ts';
import { CollagePhotos } from './collage-photos.ts';
import { CollageStudio } from './collage-studio.ts';
import { copiedItems, pastedItems, shiftedCopies, type CopiedItems } from './copied-items.ts';
import { photoFrame } from './made-items.ts';
import { photoOf } from './photo-files.ts';
import { idIn, withPhotos } from './photo-places.ts';

/** Of the page's shorter side: how far copies lie from what they were made of. */
const OFFSET = 0.03;

/** Tells pictures apart without keeping them. */
function signOf(picture: CopiedPicture | Error | null): string | null {
  if (picture instanceof Error) return picture.message;
  if (!picture?.bytes.length) return null;
  const sum = picture.bytes.reduce((hash, byte) => Math.imul(hash ^ byte, 0x01000193), 0x811c9dc5);
  return `${picture.bytes.length} ${sum}`;
}

/** Copies items within a collage and into others, and takes photos from the system's clipboard. */
@Injectable({ providedIn: 'root' })
export class CollageClipboard {
  readonly #studio = inject(CollageStudio);
  readonly #edits = inject(CollageEdits);
  readonly #photos = inject(CollagePhotos);
  readonly #platform = inject(PLATFORM_BRIDGE);
  #copied: CopiedItems | null = null;
  /** The picture that lay on the system's clipboard when items were copied here. */
  #before: Promise<string | null> = Promise.resolve(null);

  /** Copies the chosen items. */
  copy(): boolean {
    const project = this.#studio.project();
    const chosen = this.#studio.selection();
    if (!project || !chosen.length) return false;
    this.#copied = copiedItems(project, chosen);
    this.#before = this.#picture().then(signOf);
    this.#studio.note.set('');
    return true;
  }

  cut(): void {
    if (this.copy()) this.#edits.remove();
  }

  /** Pastes what was copied last: a photo in another program, or items here. */
  async pasteAny(): Promise<void> {
    const looks = Promise.all([this.#picture(), this.#before]);
    await this.#studio.work.whenHere(looks, ([picture, before]): unknown => {
      const sign = signOf(picture);
      const isNewer = sign !== null && (!this.#copied || sign !== before);
      if (!isNewer) return this.paste();
      if (!(picture instanceof Error)) return this.pastePhoto(picture!);
      return this.#studio.note.set(`Could not paste that photo: ${ipcMessage(picture)}`);
    });
  }

  /** Puts a photo into the chosen frame, into an empty one, or into a new one. */
  async pastePhoto({ bytes, ext, name = `Pasted photo.${ext}` }: CopiedPicture): Promise<void> {
    const designId = this.#studio.designId();
    const page = this.#studio.pageId();
    const { addAssetBytes } = this.#platform;
    if (!designId || !addAssetBytes) return;
    const store = async (): Promise<CollageMedia> =>
      photoOf({ ...(await addAssetBytes(designId, bytes, ext, name)), name });
    try {
      await this.#studio.work.whenHere(store(), (photo) => {
        if (this.#studio.pageId() === page) this.#place(photo);
        else this.#studio.apply((project) => withPhotos(project, [photo]));
      });
    } catch (failure) {
      this.#studio.note.set(`Could not paste that photo: ${ipcMessage(failure)}`);
    }
  }

  /** Pastes the items that were copied here, each time a little further on. */
  paste(): boolean {
    const copied = this.#copied;
    if (!copied) return false;
    let made: readonly string[] = [];
    const isDone = this.#studio.apply((project) => {
      const pasted = pastedItems(project, copied, this.#offset(project), this.#studio.newId);
      made = pasted.ids;
      return pasted.project;
    });
    if (!isDone) return false;
    this.#copied = shiftedCopies(copied, this.#offset(this.#studio.project()!));
    this.#studio.select(made);
    return true;
  }

  #offset({ width, height }: CollageProject): number {
    return OFFSET * Math.min(width, height);
  }

  #place(photo: CollageMedia): void {
    const project = this.#studio.project()!;
    const only = this.#studio.only();
    const isAimed = only && (isFrame(only) || isMosaic(only)) && !isLocked(project, only);
    if (isAimed || firstEmpty(project)) {
      this.#photos.place([photo], isAimed ? only.id : undefined);
      return;
    }
    const id = this.#studio.newId();
    this.#studio.apply((now) => {
      const next = withPhotos(now, [photo]);
      return { ...next, items: [...next.items, photoFrame(next, { ...photo, id: idIn(next, photo) }, id)] };
    });
    this.#studio.select([id]);
  }

  /** A failure says why a copied picture can't be had. */
  async #picture(): Promise<CopiedPicture | Error | null> {
    return (await this.#platform.clipboardImage?.().catch((failure: Error) => failure)) ?? null;
  }
}
