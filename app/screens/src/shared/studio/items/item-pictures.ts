import { computed, inject, Injectable, signal } from '@angular/core';
import { emptyProject, type VideoClip, type VideoProject } from '@vantelle/design-format/video/index';
import { VideoEngines, type WindowEngine } from './engine/video-engines.ts';
import type { StudioItem } from './studio-item.ts';
import { pictureProject } from './picture-project.ts';

const NOTHING = emptyProject({ id: 'pictures', name: '', aspectRatio: '1:1' });

/** Draws the pictures of all that panels offer, with one engine that lives as long as any of them shows. */
@Injectable({ providedIn: 'root' })
export class ItemPictures {
  readonly #engines = inject(VideoEngines);
  readonly #engine = signal<WindowEngine | null>(null);
  /** The fonts and media of everything that was drawn so far, in one video: each is loaded once. */
  #loaded = NOTHING;
  #count = 0;

  /** Goes up when pictures that were drawn without their fonts can be drawn again. */
  readonly fontsArrived = computed(() => this.#engine()?.fontsArrived() ?? 0);

  /** Says that a picture shows; answers what says that it has gone. */
  show(): () => void {
    this.#count++;
    return () => {
      if (--this.#count) return;
      this.#engine()?.dispose();
      this.#engine.set(null);
      this.#loaded = NOTHING;
    };
  }

  async draw(canvas: HTMLCanvasElement, item: StudioItem): Promise<void> {
    const picture = pictureProject(item, canvas.width / canvas.height);
    if (!picture || !this.#count) return;
    const engine = this.#engine() ?? this.#engines.create();
    this.#engine.set(engine);
    this.#add(picture.project);
    // More may be added while this waits.
    for (let ready: VideoProject | null = null; ready !== this.#loaded;) {
      ready = this.#loaded;
      await engine.ready(ready);
    }
    if (engine === this.#engine()) await engine.drawWith(this.#loaded, canvas, picture.project, picture.at);
  }

  #add({ media, tracks }: VideoProject): void {
    const [clip] = tracks[0]!.clips;
    const known = this.#loaded.tracks[0]?.clips ?? [];
    const isNewFont = clip!.kind === 'text' && !known.some((one) => 'font' in one && one.font === clip!.font);
    const isNewFile = media.filter(({ id }) => !this.#loaded.media.some((one) => one.id === id));
    if (!isNewFont && !isNewFile.length) return;
    const clips: VideoClip[] = isNewFont ? [...known, clip!] : known;
    const track = { ...tracks[0]!, clips };
    this.#loaded = { ...this.#loaded, media: [...this.#loaded.media, ...isNewFile], tracks: [track] };
  }
}
