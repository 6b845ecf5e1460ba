import { computed, DestroyRef, effect, inject, Injectable, signal } from '@angular/core';
import { findClip, toSeconds, type MediaEntry, type VideoClip } from '@vantelle/design-format/video/index';
import { smallCopy } from '@vantelle/host-bridge';
import { ClipStills } from '../../../shared/files/index.ts';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';
import { VideoStudio } from './video-studio.ts';

/** Small pictures of the open video's files, for its clips. */
@Injectable({ providedIn: 'root' })
export class ClipPictures {
  readonly #studio = inject(VideoStudio);
  readonly #platform = inject(PLATFORM_BRIDGE);
  readonly #stills = inject(ClipStills);
  /** The addresses that the library had for these files. */
  readonly #found = signal<{ media: readonly MediaEntry[]; urls: Readonly<Record<string, string>> }>({
    media: [],
    urls: {},
  });
  readonly #media = computed(() => this.#studio.project()?.media ?? []);

  constructor() {
    const changes = signal(0);
    const off = this.#platform.onFilesChanged?.(() => changes.update((count) => count + 1));
    inject(DestroyRef).onDestroy(() => off?.());
    effect(() => {
      changes();
      const media = this.#media();
      void this.#platform.video
        ?.mediaUrls?.({ media: [...media] })
        .then((urls) => media === this.#media() && this.#found.set({ media, urls }))
        .catch(() => {}); // the clips show their names
    });
  }

  /** The address of the file itself; null while it isn't known. */
  addressOf({ id }: Pick<MediaEntry, 'id'>): string | null {
    return this.#found().urls[id] ?? null;
  }

  /** Whether the library has been asked for a file and doesn't have it. */
  isMissing({ id, source }: MediaEntry): boolean {
    const { media, urls } = this.#found();
    return source !== 'generated' && !urls[id] && media.some((entry) => entry.id === id);
  }

  /** The address of the picture with which a clip begins; that of its file while there is none. */
  ofClip(clip: VideoClip): string | null {
    const entry = 'media' in clip && this.#media().find(({ id }) => id === clip.media);
    if (!entry) return null;
    const url = entry.kind === 'video' && this.addressOf(entry);
    // While somebody trims it, the clip would need another one at every step.
    const project = this.#studio.work.present();
    const now = project && findClip(project, clip.id)?.clip;
    const from = now && 'trimIn' in now ? now.trimIn : 0;
    return (url && from > 0 && this.#stills.of(url, toSeconds(from))) || this.of(entry);
  }

  /** The address of a file's picture; null while it has none. */
  of({ id, kind }: Pick<MediaEntry, 'id' | 'kind'>): string | null {
    const url = this.addressOf({ id });
    if (!url || kind === 'audio') return null;
    return kind === 'video' ? this.#stills.of(url) : smallCopy(url);
  }
}
