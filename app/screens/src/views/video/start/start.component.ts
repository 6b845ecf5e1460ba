import { Component, inject, signal } from '@angular/core';
import { ASPECT_RATIOS, emptyProject, type AspectRatio } from '@vantelle/design-format/video/index';
import { ipcMessage } from '@vantelle/host-bridge';
import { RecentDesigns } from '../../../shared/recent-designs/recent-designs.component.ts';
import { HomeFind } from '../../../services/window/home-find.ts';
import { Dialogs } from '../../../controls/floating/dialogs/dialogs.ts';
import { PageHead } from '../../../controls/panels/page-head.component.ts';
import { VideoStudio } from '../state/video-studio.ts';
import { TemplateGallery } from './template-gallery.component.ts';
import { VideoTemplates, type VideoCard } from './video-templates.ts';

const PREVIEW = async () => (await import('./template-preview.dialog.ts')).TemplatePreview;

const PRESETS: readonly { aspect: AspectRatio; name: string; made: string }[] = [
  { aspect: '9:16', name: 'Upright', made: 'My reel' },
  { aspect: '16:9', name: 'Widescreen', made: 'My video' },
  { aspect: '1:1', name: 'Square', made: 'My post' },
  { aspect: '4:5', name: 'Portrait', made: 'My post' },
];

/** How wide a small sheet of these proportions is that is at most 84 pixels wide and 56 high. */
const sheetWidth = (aspect: number): number => Math.min(84, 56 * aspect);

/** The ways to a video: a blank one, a recent one, or a template. */
@Component({
  selector: 'pellu-video-library',
  imports: [PageHead, RecentDesigns, TemplateGallery],
  templateUrl: './start.component.html',
  styleUrl: './start.component.css',
})
export class VideoStart {
  protected readonly studio = inject(VideoStudio);
  protected readonly templates = inject(VideoTemplates);
  protected readonly find = inject(HomeFind);
  readonly #dialogs = inject(Dialogs);
  protected readonly trouble = signal('');
  protected readonly sheetWidth = sheetWidth;
  protected readonly presets = PRESETS.map((preset) => ({ ...preset, ...ASPECT_RATIOS[preset.aspect] }));

  constructor() {
    void this.templates.load();
  }

  protected async blank({ aspect, made }: (typeof PRESETS)[number]): Promise<void> {
    this.trouble.set('');
    await this.studio
      .create(emptyProject({ id: '', name: made, aspectRatio: aspect }))
      .catch((failure) => this.trouble.set(`The video could not be made: ${ipcMessage(failure)}`));
  }

  protected async preview(card: VideoCard): Promise<void> {
    this.trouble.set((await this.#dialogs.open(PREVIEW, card)) ?? '');
  }
}
