import { Component, computed, effect, inject, input, output } from '@angular/core';
import { toSeconds, type MediaEntry } from '@vantelle/design-format/video/index';
import { Listening } from '../../../shared/files/index.ts';
import { FullNameTip } from '../../../controls/floating/tooltips/full-name-tip.ts';
import { Icon } from '../../../controls/icons/icon.component.ts';
import { ClipPictures } from '../state/clip-pictures.ts';
import { itemOf } from '../../../shared/studio/items/media-item.ts';
import { ownMedia } from '../state/media-use.ts';
import { VideoFiles } from '../state/video-files.ts';
import { VideoItems } from '../state/video-items.ts';
import { VideoStudio } from '../state/video-studio.ts';
import { SoundLengths } from './sound-lengths.ts';
import { clock } from '../../../shared/studio/time-text.ts';

/** The person's own sound files in the video: to listen to, to use with a click, or to drag to a track. */
@Component({
  selector: 'pellu-own-sounds',
  imports: [FullNameTip, Icon],
  providers: [Listening],
  templateUrl: './own-sounds.component.html',
  styleUrl: './own-sounds.component.css',
})
export class OwnSounds {
  /** Nothing can be chosen now. */
  readonly disabled = input(false);
  /** The sound that is marked as the present one. */
  readonly current = input<string | null>(null);
  readonly hasMenu = input(true);
  readonly pick = output<MediaEntry>();
  readonly more = output<{ entry: MediaEntry; event: Event }>();
  readonly #studio = inject(VideoStudio);
  readonly #files = inject(VideoFiles);
  readonly #pictures = inject(ClipPictures);
  protected readonly items = inject(VideoItems);
  protected readonly listening = inject(Listening);
  protected readonly itemOf = itemOf;
  /** Of sounds whose length the video doesn't know. */
  readonly #lengths = new SoundLengths();
  readonly sounds = computed(() => {
    const project = this.#studio.project();
    return project ? ownMedia(project).filter(({ kind }) => kind === 'audio') : [];
  });

  constructor() {
    effect(() => {
      const unknown = this.sounds().filter(({ duration }) => !duration);
      this.#lengths.read(
        unknown.flatMap((entry) => {
          const url = this.#pictures.addressOf(entry);
          return url ? [{ hash: entry.id, url }] : [];
        }),
      );
    });
    // A sound that was taken out of the video falls silent.
    effect(() => {
      const heard = this.listening.playing();
      if (heard && !this.sounds().some(({ id }) => id === heard)) this.listening.stop();
    });
  }

  protected name(entry: MediaEntry): string {
    return this.#files.nameOf(entry) || 'Sound';
  }

  protected isMissing(entry: MediaEntry): boolean {
    return this.#pictures.isMissing(entry);
  }

  protected length({ id, duration = this.#lengths.of(id) ?? 0 }: MediaEntry): string {
    return duration ? clock(toSeconds(duration)) : '';
  }

  protected hear(entry: MediaEntry): void {
    const address = this.#pictures.addressOf(entry);
    if (address) this.listening.toggle(entry.id, address, this.name(entry));
  }
}
