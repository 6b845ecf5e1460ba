import { Component, computed, inject } from '@angular/core';
import {
  ASPECT_RATIOS,
  FRAME_RATES,
  seconds,
  toSeconds,
  type AspectRatio,
} from '@vantelle/design-format/video/index';
import { ModelValue } from '../../../controls/fields/model-value.ts';
import { ColourLine } from '../../../shared/studio/inspector/colour-line.component.ts';
import { NumberLine } from '../../../shared/studio/inspector/number-line.component.ts';
import { VideoEdits } from '../state/video-edits.ts';
import { VideoFiles } from '../state/video-files.ts';
import { VideoStudio } from '../state/video-studio.ts';

/** What can be set about the whole video, and whose pictures and sounds are in it. */
@Component({
  selector: 'pellu-video-settings',
  imports: [ColourLine, ModelValue, NumberLine],
  templateUrl: './video-settings.component.html',
  styleUrl: '../../../shared/studio/inspector/section.css',
})
export class VideoSettings {
  protected readonly studio = inject(VideoStudio);
  protected readonly edits = inject(VideoEdits);
  readonly #files = inject(VideoFiles);
  protected readonly ratios = Object.keys(ASPECT_RATIOS) as AspectRatio[];
  protected readonly rates = FRAME_RATES;
  protected readonly inSeconds = toSeconds;
  protected readonly sources = computed(() => {
    const media = this.studio.project()?.media ?? [];
    const of = (source: string): number => media.filter((entry) => entry.source === source).length;
    return `${of('generated')} made by the app · ${of('library')} your files · ${of('provider')} stock`;
  });
  protected readonly credits = computed(() =>
    (this.studio.project()?.media ?? []).flatMap((entry) => {
      const { creator, provider, licence } = entry.licence ?? {};
      const name = this.#files.nameOf(entry) ?? entry.id;
      return entry.licence ? { id: entry.id, words: `${name}: ${creator}, ${provider}, ${licence}` } : [];
    }),
  );

  protected rename(field: HTMLInputElement): void {
    const name = field.value.trim();
    if (name) this.edits.setProject({ name });
  }

  protected setRate(shown: string): void {
    const fps = this.rates.find((rate) => String(rate) === shown);
    if (fps) this.edits.setRate(fps);
  }

  protected last(typed: number): void {
    this.edits.setDuration(seconds(typed));
  }

  protected paint(background: string): void {
    this.studio.work.preview((project) => ({ ...project, background }));
  }
}
