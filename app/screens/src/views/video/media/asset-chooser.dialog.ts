import { Component, computed, effect, inject, signal } from '@angular/core';
import { secs } from '@vantelle/design-format/video/index';
import { ipcMessage, smallCopy } from '@vantelle/host-bridge';
import { ClipStills, FileShelf, kilobytes, labelOf, Listening } from '../../../shared/files/index.ts';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';
import { thisDialog } from '../../../controls/floating/dialogs/dialogs.ts';
import { FindBar } from '../../../controls/lists/find-bar.component.ts';
import { FullNameTip } from '../../../controls/floating/tooltips/full-name-tip.ts';
import { Icon } from '../../../controls/icons/icon.component.ts';
import { Sheet } from '../../../controls/floating/sheet.component.ts';
import { LibraryMedia, type TakenFiles } from '../state/library-media.ts';
import { ownMedia } from '../state/media-use.ts';
import { mediaHash } from '../state/video-files.ts';
import { VideoStudio } from '../state/video-studio.ts';
import { libraryFace, type ChosenKind, type OfferedFile } from './library-choice.ts';
import { SoundLengths } from './sound-lengths.ts';

/** The most photos and clips that are taken at once. */
const MOST = 25;

/** Takes files that the library has already into the video. It answers what came of them. */
@Component({
  selector: 'pellu-video-asset-chooser',
  imports: [FindBar, FullNameTip, Icon, Sheet],
  providers: [Listening],
  templateUrl: './asset-chooser.dialog.html',
  styleUrl: './asset-chooser.dialog.css',
})
export class AssetChooser {
  readonly dialog = thisDialog<ChosenKind, TakenFiles>();
  readonly #studio = inject(VideoStudio);
  readonly #library = inject(LibraryMedia);
  readonly #stills = inject(ClipStills);
  protected readonly listening = inject(Listening);
  protected readonly lengths = new SoundLengths();
  protected readonly isSound = this.dialog.given === 'audio';
  protected readonly shelf = new FileShelf(libraryFace(inject(PLATFORM_BRIDGE), this.dialog.given));
  protected readonly chosen = signal<ReadonlySet<string>>(new Set());
  protected readonly busy = signal(false);
  protected readonly error = signal('');
  readonly #damaged = signal<ReadonlySet<string>>(new Set());
  /** What the video has already. */
  protected readonly here = computed(() => {
    const media = ownMedia(this.#studio.project() ?? { media: [] });
    return new Set(media.filter(({ kind }) => (kind === 'audio') === this.isSound).map(mediaHash));
  });
  protected readonly isFull = computed(() => !this.isSound && this.chosen().size >= MOST);
  protected readonly secs = secs;
  protected readonly kilobytes = kilobytes;

  constructor() {
    effect(() => {
      if (this.isSound) this.lengths.read(this.shelf.files());
    });
  }

  protected name(file: OfferedFile): string {
    return labelOf(file, this.isSound ? 'Sound' : 'Picture');
  }

  protected picture({ url, ext, ...file }: OfferedFile): string | null {
    return 'mime' in file && ext !== 'gif' ? this.#stills.of(url) : smallCopy(url);
  }

  protected isDamaged({ hash }: OfferedFile): boolean {
    return this.isSound ? this.lengths.of(hash) === null : this.#damaged().has(hash);
  }

  protected markDamaged({ hash }: OfferedFile): void {
    this.#damaged.update((damaged) => new Set([...damaged, hash]));
  }

  protected canChoose(file: OfferedFile): boolean {
    const isChosen = this.chosen().has(file.hash);
    return !this.here().has(file.hash) && !this.isDamaged(file) && (isChosen || !this.isFull());
  }

  protected toggle({ hash }: OfferedFile): void {
    const chosen = new Set(this.chosen());
    if (!chosen.delete(hash)) chosen.add(hash);
    this.chosen.set(chosen);
  }

  /** Adds what is ticked, also where a search hides it. */
  protected async add(): Promise<void> {
    if (!this.chosen().size || this.busy()) return;
    this.listening.stop();
    this.busy.set(true);
    const files = this.shelf.files().filter(({ hash }) => this.chosen().has(hash));
    const wanted = files.map((file) => ({ hash: file.hash, ext: file.ext, name: this.name(file) }));
    try {
      this.dialog.close(await this.#library.useLibraryFiles(wanted, this.dialog.given));
    } catch (failure) {
      this.error.set(ipcMessage(failure));
    }
    this.busy.set(false);
  }
}
