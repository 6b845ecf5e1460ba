import { Component, computed, effect, inject, signal } from '@angular/core';
import type { VideoProject } from '@vantelle/design-format/video/index';
import { ipcMessage, type LibraryRow } from '@vantelle/host-bridge';
import { ArrowKeys } from '../../../controls/keys-and-pointer/arrow-keys.ts';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';
import { UNDO_KEYS } from '../../../shared/studio/undo-words.ts';
import { VideoTemplates, type VideoCard } from '../start/video-templates.ts';
import { ownMedia } from '../state/media-use.ts';
import type { StudioAnswer, StudioQuestion } from '../state/studio-types.ts';
import { VideoReplace } from '../state/video-replace.ts';
import { VideoStudio } from '../state/video-studio.ts';

const RECENT = 6;

/** What is asked before a template takes the place of a video; null when there is nothing to lose. */
function questionFor(project: VideoProject, name: string): StudioQuestion | null {
  const title = `Use “${name}”?`;
  const hasFiles = ownMedia(project).length > 0;
  if (project.tracks.some(({ clips }) => clips.length > 0))
    return {
      title,
      message:
        'Applying this template changes the items on the timeline to the new template’s. Do you want to continue?',
      choices: [
        { id: 'cancel', label: 'Cancel' },
        { id: 'apply', label: 'Apply template', primary: true },
      ],
      ...(hasFiles && {
        check: { label: 'Remove all media in IN THIS VIDEO after applying the new template', checked: true },
      }),
    };
  if (!hasFiles) return null;
  return {
    title,
    message:
      'Applying this template removes all the media in IN THIS VIDEO. Do you want to keep it or remove it?',
    choices: [
      { id: 'remove', label: 'Remove' },
      { id: 'keep', label: 'Keep', primary: true },
    ],
  };
}

/** Whether the person's own files stay in the video; null when it stays as it is. */
function keepsFiles({ check }: StudioQuestion, answer: StudioAnswer | null): boolean | null {
  if (!answer || answer.id === 'cancel') return null;
  return answer.id === 'apply' ? !check || !answer.checked : answer.id === 'keep';
}

/** Other videos, and templates that can take the place of the open one. */
@Component({
  selector: 'pellu-video-templates-panel',
  imports: [ArrowKeys],
  templateUrl: './templates-panel.component.html',
  styleUrl: './templates-panel.component.css',
})
export class TemplatesPanel {
  readonly #studio = inject(VideoStudio);
  readonly #replace = inject(VideoReplace);
  readonly #platform = inject(PLATFORM_BRIDGE);
  protected readonly library = inject(VideoTemplates);
  protected readonly undoKeys = UNDO_KEYS;
  protected readonly busy = signal(false);
  protected readonly trouble = signal('');
  readonly #made = signal<readonly LibraryRow[]>([]);
  protected readonly recent = computed(() =>
    this.#made()
      .filter(({ id }) => id !== this.#studio.designId())
      .slice(0, RECENT),
  );
  protected readonly template = computed(() => this.#studio.project()?.templateId);
  protected readonly related = computed(() =>
    this.library.related(this.template(), this.#studio.project()?.aspectRatio),
  );
  protected readonly shapeOf = ({ aspectRatio }: VideoCard): string => aspectRatio.replace(':', ' / ');

  constructor() {
    void this.library.load();
    effect(() => {
      this.#studio.designId();
      // One more than is shown: the open video is left out.
      const listed = this.#platform.listDesigns?.('', { limit: RECENT + 1, madeWith: 'video' });
      listed?.then((rows) => this.#made.set(rows)).catch(() => {});
    });
  }

  protected open({ id, name }: LibraryRow): Promise<void> {
    return this.#try(`Could not open “${name}”: `, async () => {
      const restored = await this.#platform.offerRecovery?.(id).catch(() => null);
      await this.#studio.work.open(restored ?? (await this.#platform.loadDesign!(id)), !!restored);
    });
  }

  protected use(card: VideoCard): Promise<void> {
    return this.#try('', async () => {
      const project = this.#studio.project();
      const question = project && questionFor(project, card.name);
      const keeps = question ? keepsFiles(question, await this.#studio.ask(question)) : false;
      if (keeps !== null) await this.#replace.replaceWithTemplate(card, keeps);
    });
  }

  async #try(before: string, act: () => Promise<void>): Promise<void> {
    if (this.busy()) return;
    this.busy.set(true);
    this.trouble.set('');
    await act().catch((failure) => this.trouble.set(before + ipcMessage(failure)));
    this.busy.set(false);
  }
}
