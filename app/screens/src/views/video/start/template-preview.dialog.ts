import { Component, DestroyRef, inject, resource, signal, viewChild, type ElementRef } from '@angular/core';
import { sceneMoments, toSeconds, type VideoProject } from '@vantelle/design-format/video/index';
import { ipcMessage } from '@vantelle/host-bridge';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';
import { NowPlaying } from '../../../services/window/now-playing.ts';
import { isCalm } from '../../../controls/timing/calm.ts';
import { thisDialog } from '../../../controls/floating/dialogs/dialogs.ts';
import { Icon } from '../../../controls/icons/icon.component.ts';
import { Sheet } from '../../../controls/floating/sheet.component.ts';
import { VideoEngines } from '../../../shared/studio/items/engine/video-engines.ts';
import { VideoStudio } from '../state/video-studio.ts';
import { clock } from '../../../shared/studio/time-text.ts';
import type { VideoCard } from './video-templates.ts';

/** The longer side of the picture, in pixels. */
const SIDE = 720;

/** Plays a template; a video is made of it when the person wants that. Answers what went wrong then. */
@Component({
  selector: 'pellu-video-template-preview',
  imports: [Icon, Sheet],
  templateUrl: './template-preview.dialog.html',
  styleUrl: './template-preview.dialog.css',
})
export class TemplatePreview {
  readonly dialog = thisDialog<VideoCard, string>();
  protected readonly card = this.dialog.given;
  protected readonly studio = inject(VideoStudio);
  readonly #platform = inject(PLATFORM_BRIDGE);
  readonly #nowPlaying = inject(NowPlaying);
  readonly #engine = inject(VideoEngines).create();
  protected readonly at = signal(0);
  protected readonly playing = signal(false);
  protected readonly failed = signal('');
  protected readonly time = (ticks: number): string => clock(Math.floor(toSeconds(ticks)));
  protected readonly length = clock(this.card.duration);
  private readonly canvas = viewChild.required<ElementRef<HTMLCanvasElement>>('picture');
  /** A start that another one, or a pause, has overtaken does nothing more. */
  #starts = 0;

  protected readonly template = resource({
    loader: async ({ abortSignal }): Promise<VideoProject | undefined> => {
      const found = await this.#platform.video!.template!(this.card.id).catch((failure: unknown) => {
        this.failed.set(`Could not open this template: ${ipcMessage(failure)}`);
      });
      if (found === null) this.failed.set('This template is not in this version of the app.');
      if (found && !abortSignal.aborted) this.#show(found.project);
      return found?.project;
    },
  });

  constructor() {
    inject(DestroyRef).onDestroy(() => {
      this.#starts++;
      this.#engine.dispose();
    });
  }

  #show(project: VideoProject): void {
    const scale = SIDE / Math.max(project.width, project.height);
    const canvas = this.canvas().nativeElement;
    canvas.width = Math.round(project.width * scale);
    canvas.height = Math.round(project.height * scale);
    if (isCalm()) this.seek(project, sceneMoments(project)[0] ?? 0);
    else void this.play(project);
  }

  /** Shows a moment; the engine leaves out those that a later one overtakes. */
  protected seek(project: VideoProject, ticks: number): void {
    this.at.set(ticks);
    this.#engine.draw(this.canvas().nativeElement, project, ticks).catch(() => {});
  }

  protected async play(project: VideoProject): Promise<void> {
    const isAnew = this.#starts === 0 || this.at() >= project.duration - 1;
    const from = isAnew ? 0 : this.at();
    const start = ++this.#starts;
    this.#nowPlaying.begin(this.pause);
    this.playing.set(true);
    try {
      const now = await this.#engine.play(project, from);
      if (now && start === this.#starts) this.#follow(start, project, now);
    } catch (failure) {
      if (start !== this.#starts) return;
      this.playing.set(false);
      this.failed.set(`Could not play this template: ${ipcMessage(failure)}`);
    }
  }

  protected readonly pause = (): void => {
    this.#starts++;
    this.playing.set(false);
    this.#engine.stop();
  };

  #follow(start: number, project: VideoProject, now: () => number): void {
    const step = (): void => {
      if (start !== this.#starts) return;
      const ticks = now();
      if (ticks >= project.duration) {
        this.at.set(project.duration);
        return this.pause();
      }
      this.seek(project, ticks);
      requestAnimationFrame(step);
    };
    step();
  }

  protected async use(project: VideoProject): Promise<void> {
    this.pause();
    const trouble = await this.studio.create(project).then(
      () => '',
      (failure: unknown) => `“${this.card.name}” could not be used: ${ipcMessage(failure)}`,
    );
    this.dialog.close(trouble);
  }
}
