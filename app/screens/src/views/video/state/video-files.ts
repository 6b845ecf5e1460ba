import { effect, inject, Injectable, signal } from '@angular/core';
import type { MediaEntry } from '@vantelle/design-format/video/index';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';
import { VideoStudio } from './video-studio.ts';

interface Label {
  name: string | null;
  tags: string[];
}

/** The library's files are named after what is in them. */
export const mediaHash = ({ ref }: Pick<MediaEntry, 'ref'>): string | undefined =>
  ref?.match(/\b[0-9a-f]{16,128}\b/)?.[0];

/** What the library calls the files of the open video. */
@Injectable({ providedIn: 'root' })
export class VideoFiles {
  readonly #studio = inject(VideoStudio);
  readonly #platform = inject(PLATFORM_BRIDGE);
  readonly #labels = signal<Readonly<Record<string, Label>>>({});
  #known = '';

  constructor() {
    effect(() => void this.read());
  }

  /** The name of a file as the person knows it; the video's own one for what the library doesn't have. */
  nameOf(entry: MediaEntry | undefined): string | null {
    if (!entry) return null;
    return this.#labels()[mediaHash(entry) ?? '']?.name ?? entry.name ?? null;
  }

  tagsOf(entry: MediaEntry): readonly string[] {
    return this.#labels()[mediaHash(entry) ?? '']?.tags ?? [];
  }

  /** Asks the library again: after a file was renamed, say. Without `anew` only when there are other files. */
  async read(anew = false): Promise<void> {
    const hashes = this.#studio.project()?.media.flatMap((entry) => mediaHash(entry) ?? []) ?? [];
    const wanted = hashes.toSorted().join(' ');
    if (wanted === this.#known && !anew) return;
    this.#known = wanted;
    const labels = hashes.length ? await this.#platform.assetNames?.(hashes).catch(() => null) : {};
    if (labels && wanted === this.#known) this.#labels.set(labels as Record<string, Label>);
  }
}
