import { inject, Injectable } from '@angular/core';
import type { MediaEntry, MediaKind } from '@vantelle/design-format/video/index';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';
import { measure } from './measure.ts';
import { withNewFiles, withoutMedia } from './media-use.ts';
import { newId } from './new-id.ts';
import { mediaHash } from './video-files.ts';
import { VideoStudio } from './video-studio.ts';

const CLIP_KINDS: Readonly<Record<string, MediaKind>> = {
  gif: 'gif',
  mp4: 'video',
  webm: 'video',
  mov: 'video',
  m4v: 'video',
};

export interface LibraryFile {
  hash: string;
  name: string;
  ext: string;
}

/** What came of files that were taken from the library. */
export interface TakenFiles {
  added: readonly MediaEntry[];
  already: number;
  /** The names of files that couldn't be read. */
  unreadable: readonly string[];
}

/** Files of the library in the open video's list. Undo neither takes them out nor brings deleted ones back. */
@Injectable({ providedIn: 'root' })
export class LibraryMedia {
  readonly #studio = inject(VideoStudio);
  readonly #platform = inject(PLATFORM_BRIDGE);

  /** Lists files of the library in the video; none goes on the timeline. */
  async useLibraryFiles(files: readonly LibraryFile[], kind: 'audio' | 'picture'): Promise<TakenFiles> {
    const known = new Set(
      (this.#studio.project()?.media ?? [])
        .filter((entry) => (entry.kind === 'audio') === (kind === 'audio'))
        .map(mediaHash),
    );
    const fresh = files.filter(({ hash }) => !known.has(hash));
    const unreadable: string[] = [];
    const added = await this.#studio.work.whenHere(this.#read(fresh, kind, unreadable), (entries) => {
      if (entries.length) this.#studio.work.amendAll((project) => withNewFiles(project, entries));
      return entries;
    });
    return { added: added ?? [], already: files.length - fresh.length, unreadable };
  }

  /** Takes files that the library no longer has out of every step, with their clips; false when none was there. */
  dropMedia(ids: readonly string[]): boolean {
    const before = this.#studio.work.present();
    this.#studio.work.amendAll((project) => withoutMedia(project, ids));
    return this.#studio.work.present() !== before;
  }

  /** Takes a file and its clips out of the video; undo brings them back. */
  removeFromVideo(id: string): boolean {
    return this.#studio.apply((project) => withoutMedia(project, [id]), '');
  }

  async #read(
    files: readonly LibraryFile[],
    kind: 'audio' | 'picture',
    unreadable: string[],
  ): Promise<MediaEntry[]> {
    const designId = this.#studio.designId();
    const { usePicture } = this.#platform;
    const entries: MediaEntry[] = [];
    for (const { hash, name, ext } of files)
      try {
        const { ref, url } = await usePicture!(designId!, hash);
        const its = kind === 'audio' ? kind : (CLIP_KINDS[ext] ?? 'image');
        entries.push({ id: newId(), name, kind: its, source: 'library', ref, ...(await measure(its, url)) });
      } catch {
        unreadable.push(name);
      }
    return entries;
  }
}
