import { computed, DestroyRef, DOCUMENT, inject, Injectable, signal } from '@angular/core';
import { MAX_PAGE_SECONDS } from '@vantelle/design-format';
import { tooLong } from '@vantelle/design-format/limits';
import { ipcMessage, type CopiedPicture, type StoredFiles } from '@vantelle/host-bridge';
import { addedNote } from './added-note.ts';
import { OpenPage } from '../open-page.ts';
import { labelFor } from '../elements/element-names.ts';
import { FrameDrops } from '../frames/frame-drops.ts';
import { NewElements } from '../new-elements.ts';
import { Choosing } from '../arranging/choosing.ts';
import { PageClipboard } from './clipboard.ts';
import { DROPPABLE } from '../../../../services/media/drag-kinds.ts';
import { mediaFacts } from '../../../../services/media/media-facts.ts';
import { PLATFORM_BRIDGE } from '../../../../services/host/platform.ts';
import type { ClipRow } from '../elements/selection-model.ts';

const NOTE_MS = 4000;

/** A menu doesn't wait longer for the system's clipboard, which another program may hold up. */
const CLIPBOARD_MS = 300;

const LONG_PASTE = 'What was copied is';

/** A sound of the library. */
export interface Track {
  url: string;
  name?: string | null;
  ext: string;
  mime?: string;
}

/** The open design's clips and soundtrack, and what is pasted into it. */
@Injectable({ providedIn: 'root' })
export class MediaLibrary {
  readonly #platform = inject(PLATFORM_BRIDGE);
  readonly #page = inject(OpenPage);
  readonly #frameDrops = inject(FrameDrops);
  readonly #newElements = inject(NewElements);
  readonly #choosing = inject(Choosing);
  readonly #pageClipboard = inject(PageClipboard);
  readonly #store = this.#page.store;
  readonly #running = signal(0);
  readonly #error = signal<string | null>(null);
  readonly #note = signal<string | null>(null);
  #noteTimer: ReturnType<typeof setTimeout> | undefined;
  #pasting: Promise<void> | null = null;
  #holdsNews = false;

  /** A file is being stored. */
  readonly busy = computed(() => this.#running() > 0);
  /** The last failure, until something else is tried. */
  readonly error = this.#error.asReadonly();
  /** The last report, for a few seconds. */
  readonly note = this.#note.asReadonly();
  readonly canAddClip = this.#platform.addVideo !== undefined;
  readonly canAddMusic = this.#platform.addAudio !== undefined;
  readonly music = computed(() => this.#store.document()?.music ?? null);
  /** The page's clips, bottom first. */
  readonly clips = computed(() => {
    this.#page.layers();
    const active = this.#page.activeObject();
    return this.#page
      .pageElements()
      .flatMap((element, index): ClipRow[] =>
        element.videoSrc
          ? [{ id: element.id ?? '', label: labelFor(element), index, selected: element === active }]
          : [],
      );
  });
  /** The soundtrack's length as people read it; empty when it isn't known. */
  readonly musicLength = computed(() => {
    const seconds = Math.round(this.music()?.total_time ?? 0);
    return seconds ? `${Math.floor(seconds / 60)}:${String(seconds % 60).padStart(2, '0')}` : '';
  });

  constructor() {
    const document = inject(DOCUMENT);
    const listen = (event: ClipboardEvent): void => this.#refuseLong(event);
    document.addEventListener('paste', listen, true);
    inject(DestroyRef).onDestroy(() => document.removeEventListener('paste', listen, true));
  }

  /** Lets the person choose a clip or GIF, and puts it on the page. */
  addClip(): Promise<void> {
    return this.#work('Could not add the clip', async (id) => {
      await this.#page.whenHere(this.#platform.addVideo!(id), async (clip) => {
        if (!clip) return;
        await this.#frameDrops.placePicture(clip.url, clip.name, clip.mime);
        const isLong = this.#store.isVideo() && this.#newElements.pageClipSeconds() > MAX_PAGE_SECONDS;
        this.#say(`Added ${clip.name}${isLong ? ': a page plays its first 5 minutes' : ''}`);
      });
    });
  }

  /** Brings clips and GIFs into the library; none of them is placed. */
  addClipFiles(): Promise<void> {
    return this.#work('Could not add the clip', async (id) =>
      this.#report(await this.#platform.addClips!(id), 'a clip', 'clips'),
    );
  }

  select({ id, index }: ClipRow): void {
    if (id) this.#choosing.selectLayer(id);
    else this.#choosing.selectAt(index);
  }

  /** Finds out what `canPaste` answers next: the system's clipboard may hold a picture or words. */
  async lookAtClipboard(): Promise<void> {
    const { clipboardHasImage, addAssetBytes } = this.#platform;
    this.#holdsNews = false;
    if (this.#pageClipboard.canPaste()) return;
    const late = new Promise<false>((resolve) => setTimeout(resolve, CLIPBOARD_MS, false));
    const look = async (): Promise<boolean> => {
      const hasPicture = addAssetBytes && (await clipboardHasImage?.().catch(() => false));
      return hasPicture || (await this.#newWords()) !== null;
    };
    this.#holdsNews = await Promise.race([look(), late]);
  }

  canPaste(): boolean {
    return this.#holdsNews || this.#pageClipboard.canPaste();
  }

  /** Pastes a picture from the system's clipboard, or words that another program copied; else the elements that were copied here. */
  paste(): Promise<void> {
    return this.afterPaste(() => {
      this.#pasting = this.#pasteNow().finally(() => (this.#pasting = null));
      return this.#pasting;
    });
  }

  /** Waits for a paste that is under way: whoever changes the page next means what was pasted. */
  async afterPaste<Result>(act: () => Result): Promise<Awaited<Result>> {
    while (this.#pasting) await this.#pasting.catch(() => {});
    return await act();
  }

  async #pasteNow(): Promise<void> {
    const look = async () => {
      const picture = await this.#copiedPicture();
      if (!(picture instanceof Error)) return picture?.bytes.length ? picture : this.#newWords();
      // The words of a copied file are its name.
      const isNew = (await this.#newWords()) !== null || !this.#pageClipboard.canPaste();
      return isNew ? picture : null;
    };
    await this.#page.whenHere(look(), (copied) => {
      if (copied instanceof Error)
        return this.#error.set(`Could not paste that picture: ${ipcMessage(copied)}`);
      if (copied === null && !this.#pageClipboard.canPaste())
        return this.#say('Nothing was copied that a page can take: no picture, no words and no elements.');
      if (copied === null) return this.#pageClipboard.paste();
      if (typeof copied !== 'string') return this.#pastePicture(copied);
      const refusal = tooLong(copied, LONG_PASTE);
      return refusal ? this.#error.set(refusal) : this.#pageClipboard.pasteWords(copied);
    });
  }

  /** Keeps words out of a text that is being typed when there are too many for one. */
  #refuseLong(event: ClipboardEvent): void {
    const refusal = tooLong(event.clipboardData?.getData('text/plain') ?? '', LONG_PASTE);
    if (!refusal || !event.target || event.target !== this.#page.typedField()) return;
    event.preventDefault();
    event.stopPropagation();
    this.#error.set(refusal);
  }

  async #newWords(): Promise<string | null> {
    const words = await this.#platform.clipboardText?.().catch(() => '');
    return words && this.#pageClipboard.areNewWords(words) ? words : null;
  }

  /** A failure says why a copied picture can't be had. */
  async #copiedPicture(): Promise<CopiedPicture | Error | null> {
    const { clipboardImage, addAssetBytes } = this.#platform;
    return clipboardImage && addAssetBytes ? clipboardImage().catch((failure: Error) => failure) : null;
  }

  #pastePicture({ bytes, ext, width, height }: CopiedPicture): Promise<void> {
    return this.#work('Could not paste that picture', async (id) => {
      const name = `Pasted picture.${ext}`;
      const stored = this.#platform.addAssetBytes!(id, bytes, ext, name);
      await this.#page.whenHere(stored, async ({ url }) => {
        await this.#frameDrops.placePicture(url, name, DROPPABLE[ext]!);
        this.#say(`Pasted a ${width} × ${height} picture`);
      });
    });
  }

  /** Lets the person choose a sound as the design's soundtrack. */
  chooseMusic(): Promise<void> {
    return this.#work('Could not add music', async (id) => {
      const sound = await this.#platform.addAudio!(id);
      if (sound) await this.#play(id, sound);
    });
  }

  /** Brings sounds into the library; none of them becomes the soundtrack. */
  addMusicFiles(): Promise<void> {
    return this.#work('Could not add music', async (id) =>
      this.#report(await this.#platform.addTracks!(id), 'a track', 'tracks'),
    );
  }

  async useMusic({ url, name, ext, mime = 'audio/mpeg' }: Track): Promise<void> {
    const id = this.#store.document()?.id;
    if (!id) return;
    this.#error.set(null);
    await this.#play(id, { url, name: name || `Track.${ext}`, mime });
  }

  removeMusic(): void {
    this.#page.changeDesign((store) => store.setMusic(null));
    this.#say('Soundtrack removed');
  }

  async #play(id: string, { url, name, mime }: { url: string; name: string; mime: string }): Promise<void> {
    const { seconds } = await mediaFacts('audio', url).catch(() => ({ seconds: 0 }));
    // Another design may have been opened meanwhile.
    if (this.#store.document()?.id !== id) return;
    const length = seconds > 0 && { total_time: Math.round(seconds * 10) / 10 };
    this.#page.changeDesign((store) => store.setMusic({ url, name, mime_type: mime, ...length }));
    this.#say(`Soundtrack: ${name}`);
  }

  #report(added: StoredFiles<{ name: string }> | null, one: string, many: string): void {
    if (!added) return;
    const note = addedNote(added, one, many);
    // Why a file was refused has to be read, however long that takes.
    if (added.refused.length) this.#error.set(note);
    else this.#say(note);
  }

  /** Does something for the open design; a failure becomes a sentence. */
  async #work(failed: string, work: (designId: string) => Promise<void>): Promise<void> {
    const id = this.#store.document()?.id;
    if (!id) return;
    this.#running.update((count) => count + 1);
    this.#error.set(null);
    try {
      await work(id);
    } catch (failure) {
      this.#error.set(`${failed}: ${ipcMessage(failure)}`);
    } finally {
      this.#running.update((count) => count - 1);
    }
  }

  #say(note: string): void {
    clearTimeout(this.#noteTimer);
    this.#note.set(note);
    this.#noteTimer = setTimeout(() => this.#note.set(null), NOTE_MS);
  }
}
