import { Component, computed, inject } from '@angular/core';
import type { LibraryMedia } from '@vantelle/host-bridge';
import {
  FavouriteStar,
  FileShelf,
  FileShelfFrame,
  labelOf,
  Listening,
  NearOnly,
  SOUND_FILTERS,
} from '../../../../shared/files/index.ts';
import { MediaLibrary } from '../../page/incoming/media-library.ts';
import { PLATFORM_BRIDGE } from '../../../../services/host/platform.ts';
import { Icon } from '../../../../controls/icons/icon.component.ts';

const ROWS = { columns: 1, height: 32, gap: 0 };

/** The soundtrack of the design, and the sounds that can become it. */
@Component({
  selector: 'pellu-audio-panel',
  imports: [FavouriteStar, FileShelfFrame, Icon, NearOnly],
  providers: [Listening],
  templateUrl: './audio-panel.component.html',
  styleUrl: './audio-panel.component.css',
})
export class AudioPanel {
  protected readonly media = inject(MediaLibrary);
  protected readonly listening = inject(Listening);
  protected readonly rows = () => ROWS;
  protected readonly shelf = new FileShelf<LibraryMedia>({
    kind: 'track',
    read: inject(PLATFORM_BRIDGE).listMusic,
    filters: SOUND_FILTERS,
    empty: 'Your library has no sounds yet. Upload one to play it over your pages.',
  });
  readonly #address = computed(() => this.media.music()?.url ?? '');

  protected name(sound: LibraryMedia): string {
    return labelOf(sound, 'Sound');
  }

  protected isCurrent({ hash }: LibraryMedia): boolean {
    return this.#address().includes(hash);
  }

  protected preview(sound: LibraryMedia): void {
    this.listening.toggle(sound.hash, sound.url, this.name(sound));
  }

  /** Linked to the design, the file stays in the library even before the design is saved. */
  protected use(sound: LibraryMedia): Promise<void> {
    return this.shelf.take(sound, 'Could not use that track', ({ url }) =>
      this.media.useMusic({ ...sound, url }),
    );
  }

  /** Brings files into the library; none of them becomes the soundtrack. */
  protected async upload(): Promise<void> {
    await this.media.addMusicFiles();
    await this.shelf.reload('');
  }
}
