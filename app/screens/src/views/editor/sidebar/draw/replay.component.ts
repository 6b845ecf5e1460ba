import { Component, computed, inject, signal } from '@angular/core';
import { OpenPage } from '../../page/open-page.ts';
import { Drawings } from '../../page/drawings/drawings.ts';
import { Replaying } from '../../page/drawings/replaying.ts';
import { DesignStore } from '../../../../services/open-work/design-store.ts';
import type { ReplaySpeed } from '../../page/drawings/replaying.ts';
import { Dialogs } from '../../../../controls/floating/dialogs/dialogs.ts';
import { VIDEO_PREVIEW } from '../../../export/index.ts';
import { counted } from '../../../../controls/words-and-numbers/counted.ts';
import { QHelp } from '../../../../controls/floating/tooltips/qhelp.component.ts';

const SPEEDS: readonly { id: ReplaySpeed; name: string }[] = [
  { id: 'slow', name: 'Slow' },
  { id: 'normal', name: 'Normal' },
  { id: 'fast', name: 'Fast' },
];

/** Lets the drawing on the page draw itself when the page is played. */
@Component({
  selector: 'pellu-replay',
  imports: [QHelp],
  template: `
    <h4>
      Replay
      <pellu-qhelp about="the replay" [text]="help()" />
    </h4>
    <div class="segmented">
      @for (one of speeds; track one.id) {
        <button
          type="button"
          [class.on]="one.id === speed()"
          [attr.aria-pressed]="one.id === speed()"
          [attr.data-replay-speed]="one.id"
          (click)="speed.set(one.id)"
        >
          {{ one.name }}
        </button>
      }
    </div>
    <button type="button" class="button small" [disabled]="!strokes()" (click)="replay()">
      ▶ Replay drawing
    </button>
    @if (said(); as words) {
      <p class="muted" role="status">{{ words }}</p>
      <button type="button" class="button small" (click)="dialogs.open(preview)">
        Watch it in the preview
      </button>
    }
  `,
  styleUrl: './draw-options.component.css',
})
export class Replay {
  readonly #page = inject(OpenPage);
  readonly #drawings = inject(Drawings);
  readonly #replaying = inject(Replaying);
  readonly #store = inject(DesignStore);
  protected readonly dialogs = inject(Dialogs);
  protected readonly preview = VIDEO_PREVIEW;
  protected readonly speeds = SPEEDS;
  protected readonly speed = signal<ReplaySpeed>('normal');
  protected readonly said = signal('');
  protected readonly strokes = computed(() =>
    this.#page.layers().length ? this.#drawings.drawingsInOrder().length : 0,
  );
  protected readonly help = computed(() => {
    const end = this.#store.isVideo() ? '.' : ' — Preview plays it, and Export offers it as a video.';
    return `Every stroke on this page draws itself, in the order it was drawn${end}`;
  });

  protected replay(): void {
    const replayed = this.#replaying.replayDrawing(this.speed());
    if (!replayed) return;
    const { strokes, seconds } = replayed;
    this.said.set(
      `${counted(strokes, 'stroke')}, ${seconds} s. Each has Draw on in its Animation; Undo takes it back.`,
    );
  }
}
