import {
  afterNextRender,
  afterRenderEffect,
  Component,
  computed,
  type ElementRef,
  inject,
  type OnDestroy,
  signal,
  viewChild,
} from '@angular/core';
import { withoutPlaceholders } from '@vantelle/design-format/collage/photo-frames';
import { ipcMessage } from '@vantelle/host-bridge';
import { DesignStore } from '../../../services/open-work/design-store.ts';
import { OnBoard } from '../../../services/open-work/on-board.ts';
import { NowPlaying } from '../../../services/window/now-playing.ts';
import { withContent } from '../../../services/open-work/page-edits.ts';
import { thisDialog } from '../../../controls/floating/dialogs/dialogs.ts';
import { Sheet } from '../../../controls/floating/sheet.component.ts';
import { describe, Screening, shownSize } from './screening.ts';

/** Room for the buttons and what is said beside them. */
const LEAST_WIDTH = 560;
/** Of a sheet with its border, on each side. */
const PADDING = 25;

/** What the exported video is to be like. */
export interface VideoWishes {
  audio: boolean;
  /** Holds the last page until the music ends. */
  wholeSong: boolean;
}

type Stage = 'loading' | 'ready' | 'playing' | 'done' | 'error';

/** Plays the open design as a video, with the changes that aren't saved yet: just so, or before it is exported. */
@Component({
  selector: 'pellu-preview',
  imports: [Sheet],
  template: `
    <pellu-sheet name="Preview" [width]="width()" (closed)="dialog.close()">
      <div class="well"><canvas #surface></canvas></div>
      <div class="bar" sheetAction>
        <button #starter type="button" class="button" [disabled]="!canPlay()" (click)="play()">
          {{ stage() === 'done' ? '↺ Replay' : '▶ Play' }}
        </button>
        <span role="status">{{ label() }}</span>
        @if (dialog.given) {
          <button type="button" class="button quiet" (click)="dialog.close()">Cancel</button>
          <button type="button" class="button primary" [disabled]="isBusy()" (click)="dialog.close(true)">
            Export video
          </button>
        } @else {
          <button type="button" class="button" (click)="dialog.close()">Close</button>
        }
      </div>
    </pellu-sheet>
  `,
  styles: `
    .well {
      display: grid;
      place-items: center;
      min-height: 200px;
      border-radius: var(--radius);
      background: var(--well);
    }
    .bar {
      display: flex;
      flex: 1;
      gap: var(--space-2);
      align-items: center;
    }
    .bar > span {
      flex: 1;
      min-width: 0;
      color: var(--muted);
    }
  `,
})
export class VideoPreview implements OnDestroy {
  readonly #store = inject(DesignStore);
  readonly #board = inject(OnBoard);
  readonly #nowPlaying = inject(NowPlaying);
  /** Answers whether the video is to be exported. Nothing is given while somebody just watches. */
  readonly dialog = thisDialog<VideoWishes | undefined, boolean>();
  private readonly surface = viewChild.required<ElementRef<HTMLCanvasElement>>('surface');
  private readonly starter = viewChild.required<ElementRef<HTMLButtonElement>>('starter');

  protected readonly width = computed(() => {
    const design = this.#store.document();
    return Math.max(LEAST_WIDTH, design ? shownSize(design).width + 2 * PADDING : 0);
  });
  protected readonly stage = signal<Stage>('loading');
  protected readonly label = signal('Loading…');
  protected readonly canPlay = computed(() => this.stage() === 'ready' || this.stage() === 'done');
  protected readonly isBusy = computed(() => this.stage() === 'loading' || this.stage() === 'playing');
  #screening?: Screening;
  readonly #stop = (): void => {
    this.#screening?.stop();
    if (this.stage() === 'playing') this.#tell('done', this.#screening!.length);
  };

  constructor() {
    this.#nowPlaying.end();
    afterNextRender(() => this.#orFail(() => this.#load()));
    // A dialog gives the focus to its first button that can be pressed, which closes this one while it loads.
    afterRenderEffect(() => {
      if (this.stage() === 'ready') this.starter().nativeElement.focus();
    });
  }

  ngOnDestroy(): void {
    this.#screening?.end();
  }

  protected play(): void {
    const screening = this.#screening!;
    this.#nowPlaying.begin(this.#stop);
    this.#tell('playing', 'Playing…');
    void this.#orFail(async () => {
      await screening.play();
      this.#tell('done', screening.length);
    });
  }

  async #load(): Promise<void> {
    const document = this.#store.document();
    if (!document) throw new Error('no design is open');
    const page = this.#board.page?.serialisePage();
    const now = page ? withContent(document, this.#store.pageIndex(), page) : document;
    const design = { ...now, pages: now.pages.map(withoutPlaceholders) };
    const wishes = this.dialog.given ?? { audio: true, wholeSong: false };
    const unheard = (): void => this.label.set('Its music can’t be played: choose the file again.');
    this.#screening = new Screening(this.surface().nativeElement, design, wishes, unheard);
    await this.#screening.begin();
    this.#tell('ready', describe(design, wishes));
  }

  async #orFail(step: () => Promise<void>): Promise<void> {
    try {
      await step();
    } catch (failure) {
      this.#tell('error', `Cannot preview: ${ipcMessage(failure)}`);
    }
  }

  #tell(stage: Stage, label: string): void {
    this.stage.set(stage);
    this.label.set(label);
  }
}
