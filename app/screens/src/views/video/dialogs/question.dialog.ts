import { Component, computed, effect, inject, linkedSignal } from '@angular/core';
import { findClip, isTimedMedia } from '@vantelle/design-format/video/index';
import { thisDialog } from '../../../controls/floating/dialogs/dialogs.ts';
import { Sheet } from '../../../controls/floating/sheet.component.ts';
import { MediaCard } from '../media/media-card.component.ts';
import { VideoStudio } from '../state/video-studio.ts';

/** Asks before a change that loses work, and shows what would take the place of what. */
@Component({
  selector: 'pellu-question-dialog',
  imports: [MediaCard, Sheet],
  templateUrl: './question.dialog.html',
  styleUrl: './question.dialog.css',
})
export class QuestionDialog {
  readonly dialog = thisDialog();
  readonly #studio = inject(VideoStudio);
  protected readonly question = this.#studio.question;
  protected readonly checked = linkedSignal(() => this.question()?.check?.checked ?? false);
  protected readonly cards = computed(() => {
    const swap = this.question()?.swap;
    const project = this.#studio.project();
    const clip = swap && project ? findClip(project, swap.clipId)?.clip : undefined;
    const shown = clip && 'media' in clip && project!.media.find(({ id }) => id === clip.media);
    if (!swap || !clip || !shown) return [];
    const files = [
      { label: 'Replacing:', media: shown, ticks: clip.duration },
      { label: 'With:', media: swap.media, ticks: swap.media.duration },
    ];
    // A photo has no length.
    return files.map(({ ticks, ...card }) => ({
      ...card,
      length: isTimedMedia(card.media) ? (ticks ?? null) : null,
    }));
  });
  /** Enter presses the button in focus: the main one, or Cancel where that would delete. */
  protected readonly first = computed(() => {
    const choices = this.question()?.choices ?? [];
    const main = choices.find(({ primary }) => primary);
    return (main?.danger ? choices.find(({ danger }) => !danger) : main)?.id;
  });

  constructor() {
    effect(() => {
      if (!this.question()) this.dialog.close();
    });
  }

  protected answer(id: string): void {
    this.question()?.answer({ id, checked: this.checked() });
  }
}
