import { Component, computed, inject, input } from '@angular/core';
import { isVisual, secs, toSeconds, type VideoClip } from '@vantelle/design-format/video/index';
import { Icon } from '../../../controls/icons/icon.component.ts';
import type { IconName } from '../../../controls/icons/icons.ts';
import { VideoFiles } from '../state/video-files.ts';
import { VideoStudio } from '../state/video-studio.ts';
import { clipColour, clipLabel } from './clip-label.ts';
import { clipPhases } from './clip-phases.ts';
import { ClipPictures } from '../state/clip-pictures.ts';
import { LINES, SoundWaves } from './sound-waves.ts';
import { TimelineView } from './timeline-view.ts';

const ICONS: Partial<Record<VideoClip['kind'], IconName>> = {
  text: 'text',
  shape: 'shape',
  overlay: 'layers',
  audio: 'audio',
};

/** A clip on its track: what it holds, its name, and bars at its ends to trim it with. */
@Component({
  selector: 'pellu-clip-block',
  imports: [Icon],
  templateUrl: './clip-block.component.html',
  styleUrl: './clip-block.component.css',
  host: {
    role: 'button',
    tabindex: '0',
    '[attr.aria-pressed]': 'chosen()',
    '[class]': '"clip " + clip().kind',
    '[class.on]': 'chosen()',
    '[class.target]': 'target()',
    '[class.grouped]': '!!clip().groupId',
    '[class.film]': '!!picture()',
    '[attr.data-clip]': 'clip().id',
    '[attr.data-is-chosen]': 'chosen() ? "" : null',
    '[title]': 'label()',
    '[attr.aria-label]': 'spoken()',
    '[style.left.px]': 'view.px(clip().start)',
    '[style.width.px]': 'view.px(clip().duration)',
  },
})
export class ClipBlock {
  readonly clip = input.required<VideoClip>();
  readonly chosen = input(false);
  /** What is being dragged over it would take its place. */
  readonly target = input(false);

  protected readonly view = inject(TimelineView);
  readonly #files = inject(VideoFiles);
  readonly #pictures = inject(ClipPictures);
  readonly #waves = inject(SoundWaves);
  readonly #studio = inject(VideoStudio);
  readonly #media = computed(() => this.#studio.project()?.media ?? []);

  protected readonly label = computed(() =>
    clipLabel(this.clip(), this.#media(), (entry) => this.#files.nameOf(entry)),
  );
  /** Clips of one file differ in their place. */
  protected readonly spoken = computed(() => {
    const { start, duration } = this.clip();
    return `${this.label()}, at ${secs(start)}, ${secs(duration)} long`;
  });
  readonly #entry = computed(() => {
    const clip = this.clip();
    return 'media' in clip ? this.#media().find(({ id }) => id === clip.media) : undefined;
  });
  protected readonly colour = computed(() => clipColour(this.clip(), this.#entry()));
  protected readonly icon = computed(() => ICONS[this.clip().kind] ?? (this.colour() && 'image'));
  protected readonly hasTransition = computed(() => {
    const clip = this.clip();
    return isVisual(clip) && Boolean(clip.transition);
  });
  protected readonly phases = computed(() => (this.chosen() ? clipPhases(this.clip()) : []));
  protected readonly picture = computed(() => this.#pictures.ofClip(this.clip()));
  /** The wave of a sound, and the part of it that the clip plays. */
  protected readonly wave = computed(() => {
    const clip = this.clip();
    const entry = this.#entry();
    const path = clip.kind === 'audio' && entry ? this.#waves.of(entry) : null;
    if (clip.kind !== 'audio' || !path) return null;
    const [from, length] = [clip.trimIn, clip.duration * clip.speed].map((ticks) => toSeconds(ticks) * LINES);
    return { path, part: `${from} -14 ${length} 28` };
  });
}
