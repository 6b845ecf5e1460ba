/*
 * Keeps one question for a picture at a time and answers it through a promise. choose() stores the
 * promise's resolver in #answer, opens the dialog and reads the library; the take methods run
 * through #take, which needs an open design and passes the picture to finish(), and that resolves
 * the promise. The resolver also serves as the question's identity: work that outlasts its
 * question no longer finds it in #answer, and its picture or error is dropped.
 */
import { inject, Injectable, signal } from '@angular/core';
import { ipcMessage, type LibraryPicture, type StoredFile } from '@vantelle/host-bridge';
import { OpenWorks } from '../../services/open-work/open-works.ts';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';
import { Dialogs } from '../../controls/floating/dialogs/dialogs.ts';
import { withExtension } from './file-words.ts';

/** A picture that the open document may show and save. */
export type PickedPicture = Pick<StoredFile, 'url' | 'name' | 'mime'>;

/** Asks the person for a picture: one of the library, or a file of the computer. */
@Injectable({ providedIn: 'root' })
export class PickImage {
  readonly #platform = inject(PLATFORM_BRIDGE);
  readonly #works = inject(OpenWorks);
  readonly #dialogs = inject(Dialogs);
  readonly #isOpen = signal(false);
  readonly #pictures = signal<readonly LibraryPicture[]>([]);
  readonly #loading = signal(false);
  readonly #busy = signal(false);
  readonly #error = signal<string | null>(null);
  #answer: ((picked: PickedPicture | null) => void) | null = null;

  /** A picture can be had at all. */
  readonly available = Boolean(this.#platform.addImage ?? this.#platform.listPictures);
  readonly open = this.#isOpen.asReadonly();
  /** The library's pictures, newest first. */
  readonly pictures = this.#pictures.asReadonly();
  readonly loading = this.#loading.asReadonly();
  /** A picture is being taken. */
  readonly busy = this.#busy.asReadonly();
  readonly error = this.#error.asReadonly();

  /** The picture that the person chooses; null when they choose none. */
  async choose(): Promise<PickedPicture | null> {
    if (!this.available) return null;
    // An earlier question that is still open gets null, or its caller would wait forever.
    this.#answer?.(null);
    const { promise, resolve } = Promise.withResolvers<PickedPicture | null>();
    this.#answer = resolve;
    this.#error.set(null);
    // A take for an earlier question may still be running. It will not clear `busy` once this
    // question is open, so that happens here.
    this.#busy.set(false);
    this.#isOpen.set(true);
    void this.#dialogs.open(async () => (await import('./pick-image.dialog.ts')).PickImageDialog);
    void this.load();
    return promise;
  }

  async load(): Promise<void> {
    const { listPictures } = this.#platform;
    if (!listPictures) return;
    this.#loading.set(true);
    // When reading fails, the pictures of an earlier read stay in the list.
    await this.#try('Could not read the library', async () => this.#pictures.set(await listPictures()));
    this.#loading.set(false);
  }

  takeFromLibrary({ hash, name, ext }: LibraryPicture): Promise<void> {
    const { usePicture } = this.#platform;
    return this.#take('Could not use that picture', usePicture, async (use, designId) => {
      const { url, mime } = await use(designId, hash);
      return { url, mime, name: name || withExtension('picture', ext) };
    });
  }

  takeFromComputer(): Promise<void> {
    const { addImage } = this.#platform;
    return this.#take('Could not add that picture', addImage, async (add, designId) => {
      const added = await add(designId);
      // Null, as after a cancelled file dialog, is passed on and leaves the question open.
      return added && { url: added.url, name: added.name, mime: added.mime };
    });
  }

  cancel(): void {
    this.finish(null);
  }

  finish(picked: PickedPicture | null): void {
    // #answer is emptied before the call, so finishing twice answers once.
    const answer = this.#answer;
    this.#answer = null;
    this.#isOpen.set(false);
    answer?.(picked);
  }

  /** Answers with the picture that `work` has, as long as the same question is open. */
  async #take<Operation>(
    failed: string,
    operation: Operation | undefined,
    work: (operation: Operation, designId: string) => Promise<PickedPicture | null>,
  ): Promise<void> {
    const designId = this.#works.currentId();
    const question = this.#answer;
    // `busy` keeps a second press from starting another take for the same question.
    if (!operation || !designId || !question || this.#busy()) return;
    this.#busy.set(true);
    this.#error.set(null);
    await this.#try(failed, async () => {
      const picked = await work(operation, designId);
      if (picked && question === this.#answer) this.finish(picked);
    });
    // Clears `busy` if this question is still open, as after a failure, or if none is. When
    // another has taken its place, `busy` belongs to that one, which may have a take of its own
    // under way.
    if (question === this.#answer || !this.#answer) this.#busy.set(false);
  }

  async #try(failed: string, work: () => Promise<void>): Promise<void> {
    const question = this.#answer;
    try {
      await work();
    } catch (failure) {
      // A failure that arrives after its question was replaced must not show up under the new one.
      if (question === this.#answer) this.#error.set(`${failed}: ${ipcMessage(failure)}`);
    }
  }
}
