import { Component, inject } from '@angular/core';
import type { LibraryMedia } from '@vantelle/host-bridge';
import {
  CLIP_FILTERS,
  ClipStills,
  FavouriteStar,
  FileShelf,
  FileShelfFrame,
  FileTile,
  labelOf,
  NearOnly,
  squares,
} from '../../../../shared/files/index.ts';
import { FrameDrops } from '../../page/frames/frame-drops.ts';
import { MediaLibrary } from '../../page/incoming/media-library.ts';
import { PLATFORM_BRIDGE } from '../../../../services/host/platform.ts';
import { Icon } from '../../../../controls/icons/icon.component.ts';

/** Clips and animated pictures for the page, and those that are on it. */
@Component({
  selector: 'pellu-video-panel',
  imports: [FavouriteStar, FileShelfFrame, FileTile, Icon, NearOnly],
  templateUrl: './video-panel.component.html',
  styleUrl: './video-panel.component.css',
})
export class VideoPanel {
  readonly #frameDrops = inject(FrameDrops);
  protected readonly media = inject(MediaLibrary);
  protected readonly stills = inject(ClipStills);
  protected readonly squares = squares(112);
  protected readonly labelOf = labelOf;
  protected readonly shelf = new FileShelf<LibraryMedia>({
    kind: 'clip',
    read: inject(PLATFORM_BRIDGE).listClips,
    filters: CLIP_FILTERS,
    empty: 'Your library has no clips yet. Upload some to put them on a page.',
  });

  protected place(clip: LibraryMedia): Promise<void> {
    return this.shelf.take(clip, 'Could not add', ({ url, mime }) =>
      this.#frameDrops.placePicture(url, labelOf(clip, 'clip'), clip.mime || mime),
    );
  }

  /** Brings files into the library; none of them is placed. */
  protected async upload(): Promise<void> {
    await this.media.addClipFiles();
    await this.shelf.reload('');
  }
}
