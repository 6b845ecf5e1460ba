import {
  afterNextRender,
  Component,
  DestroyRef,
  effect,
  type ElementRef,
  inject,
  linkedSignal,
  signal,
  viewChild,
} from '@angular/core';
import { onFrame, type Ticks, type VideoProject } from '@vantelle/design-format/video/index';
import { ipcMessage } from '@vantelle/host-bridge';
import { WindowState } from '../../../services/window/window-state.ts';
import { EscapeCloses } from '../../../controls/floating/escape-stack.ts';
import { VideoIntake } from '../state/video-intake.ts';
import { VideoItems } from '../state/video-items.ts';
import { VideoPlay } from '../state/video-play.ts';
import { VideoStudio } from '../state/video-studio.ts';
import { VideoInk } from '../state/video-ink.ts';
import { ClipFrame } from './clip-frame.component.ts';
import { FullPreview } from './full-preview.ts';
import { StageInk } from './ink.component.ts';
import { placeAt } from './pick-clip.ts';
import { PictureLoop, resizeCanvas } from './picture-loop.ts';
import { StagePresses } from './stage-presses.ts';
import { StageView } from './stage-view.ts';
import { Transport } from './transport.component.ts';
import { wholeAtStart } from './whole-at-start.ts';

const MOST_DENSITY = 2;

interface Rest {
  at: Ticks;
  isPlaying: boolean;
  chosen: readonly string[];
}

interface Moment {
  project: VideoProject;
  /** The video with what the person has just added whole. */
  shown: VideoProject;
  ticks: number;
}

/** The picture of the open video at the playhead, and the controls that play it. */
@Component({
  selector: 'pellu-video-stage',
  imports: [ClipFrame, EscapeCloses, StageInk, Transport],
  providers: [FullPreview, StagePresses, StageView],
  templateUrl: './stage.component.html',
  styleUrl: './stage.component.css',
  host: {
    '[class.full]': 'full.isOpen()',
    '[class.idle]': 'full.isIdle()',
    '[attr.data-full-preview]': 'full.isOpen() ? "" : null',
    '[attr.role]': 'full.isOpen() ? "dialog" : null',
    '[attr.aria-modal]': 'full.isOpen() ? true : null',
    '[attr.aria-label]': 'full.isOpen() ? "Full window preview" : null',
    '(pointermove)': 'full.wake()',
    '(pointerdown)': 'full.wake()',
  },
})
export class VideoStage {
  protected readonly studio = inject(VideoStudio);
  protected readonly full = inject(FullPreview);
  protected readonly ink = inject(VideoInk);
  protected readonly view = inject(StageView);
  readonly #play = inject(VideoPlay);
  readonly #presses = inject(StagePresses);
  readonly #items = inject(VideoItems);
  readonly #window = inject(WindowState);
  readonly #intake = inject(VideoIntake);
  protected readonly dropping = signal(false);
  protected readonly area = viewChild.required<ElementRef<HTMLElement>>('area');
  protected readonly picture = viewChild<ElementRef<HTMLCanvasElement>>('canvas');
  /** The frame that shows, and the clips that were chosen since it does: they stay whole until the video moves on. */
  readonly #resting = linkedSignal<Rest, Rest & { whole: readonly string[] }>({
    source: () => ({
      at: onFrame(this.#play.playhead(), this.studio.project()?.fps ?? 30),
      isPlaying: this.#play.playing(),
      chosen: this.studio.selection(),
    }),
    computation: (rest, before) => {
      const isSame = !rest.isPlaying && before?.source.at === rest.at;
      return { ...rest, whole: isSame ? [...new Set([...before.value.whole, ...rest.chosen])] : rest.chosen };
    },
  });
  readonly #pictures = new PictureLoop<Moment>((moment) => this.#draw(moment));

  constructor() {
    this.#watchRoom();
    effect(() => this.view.canvas.set(this.picture()?.nativeElement ?? null));
    effect(() => {
      const project = this.studio.project();
      const canvas = this.view.canvas();
      const { width } = this.view.box();
      this.studio.engine()?.fontsArrived();
      const { at, isPlaying, whole } = this.#resting();
      if (!project || !canvas || !width) return;
      const shown = isPlaying ? project : wholeAtStart(project, whole, at);
      void this.#pictures.request({ project, shown, ticks: at });
    });
  }

  protected press(press: PointerEvent): void {
    if (this.full.isOpen()) void (press.button === 0 && this.#play.toggle());
    // Beside the picture a pen draws nothing, and chooses nothing either.
    else if (!this.ink.drawMode()) this.#presses.press(press);
  }

  /** Files of the computer, and what the panels offer. */
  protected over(event: DragEvent): void {
    if (!this.#items.dragging() && !event.dataTransfer?.types.includes('Files')) return;
    event.preventDefault();
    event.dataTransfer!.dropEffect = 'copy';
    this.dropping.set(true);
  }

  protected drop(event: DragEvent): void {
    this.dropping.set(false);
    const item = this.#items.dragging();
    const files = [...(event.dataTransfer?.files ?? [])];
    if (!item && !files.length) return;
    event.preventDefault();
    this.#items.dragging.set(null);
    const point = this.view.pointOf(event);
    if (item) return void this.#items.addItem(item, {}, point);
    const project = this.studio.project();
    const clipId = project ? placeAt(project, this.#play.playhead(), point)?.id : undefined;
    void this.#intake.dropFiles(files, { clipId });
  }

  protected write(click: MouseEvent): void {
    if (!this.full.isOpen()) this.#presses.write(click);
  }

  async #draw({ project, shown, ticks }: Moment): Promise<void> {
    const canvas = this.view.canvas();
    const engine = this.studio.engine();
    if (!canvas || !engine) return;
    const { width, height } = this.view.box();
    const density = Math.min(MOST_DENSITY, devicePixelRatio || 1);
    resizeCanvas(canvas, { width: Math.round(width * density), height: Math.round(height * density) });
    try {
      await (this.#play.playing() ? engine.draw(canvas, shown, ticks) : engine.show(canvas, shown, ticks));
    } catch (failure) {
      this.#window.say(`Could not draw this moment: ${ipcMessage(failure)}`, 'error');
    }
    this.view.drawn(project);
  }

  #watchRoom(): void {
    const sizes = new ResizeObserver(([change]) => {
      const { width, height } = change!.contentRect;
      this.view.room.set({ width, height });
    });
    afterNextRender(() => sizes.observe(this.area().nativeElement));
    inject(DestroyRef).onDestroy(() => sizes.disconnect());
  }
}
