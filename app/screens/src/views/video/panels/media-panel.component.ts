import { Component, computed, inject } from '@angular/core';
import type { MediaEntry } from '@vantelle/design-format/video/index';
import { preference, type Preference } from '../../../services/preferences/preferences.ts';
import { Icon } from '../../../controls/icons/icon.component.ts';
import { chosenPlace } from '../media/chosen-place.ts';
import { MediaTile } from '../media/media-tile.component.ts';
import { soundsWords } from '../media/media-words.ts';
import { OwnFiles } from '../media/own-files.component.ts';
import { itemOf } from '../../../shared/studio/items/media-item.ts';
import { ownMedia } from '../state/media-use.ts';
import { OpenPanel } from '../state/open-panel.ts';
import { VideoFiles } from '../state/video-files.ts';
import { VideoIntake } from '../state/video-intake.ts';
import { VideoItems } from '../state/video-items.ts';
import { VideoReplace } from '../state/video-replace.ts';
import { VideoStudio } from '../state/video-studio.ts';

const AS_LIST: Preference<boolean> = { name: 'videoMediaList', read: (stored) => stored === true };

/** The photos, clips and GIFs of the video, and the ways in for more. */
@Component({
  selector: 'pellu-video-media-panel',
  imports: [Icon, MediaTile, OwnFiles],
  templateUrl: './media-panel.component.html',
  styleUrl: './media-panel.component.css',
})
export class MediaPanel {
  readonly #studio = inject(VideoStudio);
  readonly #files = inject(VideoFiles);
  readonly #items = inject(VideoItems);
  readonly #replace = inject(VideoReplace);
  protected readonly panel = inject(OpenPanel);
  protected readonly intake = inject(VideoIntake);
  protected readonly place = chosenPlace();
  protected readonly asList = preference(AS_LIST);
  protected readonly soundsWords = soundsWords;
  readonly #own = computed(() => {
    const project = this.#studio.project();
    return project ? ownMedia(project) : [];
  });
  protected readonly media = computed(() => this.#own().filter(({ kind }) => kind !== 'audio'));
  protected readonly sounds = computed(() => this.#own().length - this.media().length);

  protected add(entry: MediaEntry): void {
    this.#items.addItem(itemOf(entry, this.#files.nameOf(entry) ?? undefined));
  }

  protected use(entry: MediaEntry): void {
    const place = this.place();
    if (place) this.#replace.replaceMedia(place.id, entry);
  }

  /** Fills the chosen place with a file from the computer. */
  protected async fill(kind: 'image' | 'clip'): Promise<void> {
    const place = this.place();
    if (place) await this.intake.addFile(kind, (entry) => this.#replace.replaceMedia(place.id, entry));
  }
}
