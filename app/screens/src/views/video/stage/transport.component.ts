import { Component, computed, inject } from '@angular/core';
import { tickOfFrame } from '@vantelle/design-format/video/index';
import { Icon } from '../../../controls/icons/icon.component.ts';
import { ModelValue } from '../../../controls/fields/model-value.ts';
import { VideoPlay } from '../state/video-play.ts';
import { VideoStudio } from '../state/video-studio.ts';
import { FullPreview } from './full-preview.ts';
import { timeCode } from '../state/time-code.ts';

/** The controls under the picture: playing, the time, and the preview over the whole window. */
@Component({
  selector: 'pellu-video-transport',
  imports: [Icon, ModelValue],
  templateUrl: './transport.component.html',
  styleUrl: './transport.component.css',
})
export class Transport {
  protected readonly play = inject(VideoPlay);
  protected readonly full = inject(FullPreview);
  readonly #project = inject(VideoStudio).project;
  protected readonly time = computed(() => {
    const project = this.#project();
    return project ? timeCode(this.play.playhead(), project.fps) : '';
  });
  protected readonly length = computed(() => {
    const project = this.#project();
    return project ? timeCode(project.duration, project.fps) : '';
  });

  /** The way of the slider, until it is let go. */
  #way: ReturnType<VideoPlay['goThrough']> | null = null;

  protected seekTo(frame: number): void {
    this.#way ??= this.play.goThrough();
    this.#way.to(tickOfFrame(frame, this.#project()!.fps));
  }

  protected letGo(): void {
    this.#way?.end();
    this.#way = null;
  }
}
