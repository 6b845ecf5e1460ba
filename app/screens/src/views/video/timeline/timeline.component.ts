import {
  afterNextRender,
  Component,
  computed,
  DestroyRef,
  effect,
  type ElementRef,
  inject,
  Injector,
  untracked,
  viewChild,
} from '@angular/core';
import { counted } from '../../../controls/words-and-numbers/counted.ts';
import { EscapeCloses } from '../../../controls/floating/escape-stack.ts';
import { Icon } from '../../../controls/icons/icon.component.ts';
import { passWithTime } from '../../../shared/studio/passing-note.ts';
import { VideoPlay } from '../state/video-play.ts';
import { VideoStudio } from '../state/video-studio.ts';
import { ClipPresses } from './clip-presses.ts';
import { EdgeScrolling } from './edge-scrolling.ts';
import { LaneDrops } from './lane-drops.ts';
import { LanePresses } from './lane-presses.ts';
import { Lane } from './lane.component.ts';
import { Playhead } from './playhead.component.ts';
import { TimelineRuler } from './ruler.component.ts';
import { TimelineBar } from './timeline-bar.component.ts';
import { TimelineView } from './timeline-view.ts';
import { TrackHead } from './track-head.component.ts';
import { TrackSorting } from './track-sorting.ts';

const WHEEL_STEP = 1.12;

/** The video against time: its tracks with their clips. */
@Component({
  selector: 'pellu-video-timeline',
  imports: [EscapeCloses, Icon, Lane, Playhead, TimelineBar, TimelineRuler, TrackHead],
  providers: [ClipPresses, EdgeScrolling, LaneDrops, LanePresses, TimelineView, TrackSorting],
  templateUrl: './timeline.component.html',
  styleUrl: './timeline.component.css',
  host: { role: 'region', 'aria-label': 'Timeline' },
})
export class VideoTimeline {
  protected readonly counted = counted;
  protected readonly studio = inject(VideoStudio);
  protected readonly view = inject(TimelineView);
  protected readonly sorting = inject(TrackSorting);
  protected readonly lanes = inject(LanePresses);
  protected readonly drops = inject(LaneDrops);
  readonly #play = inject(VideoPlay);
  readonly #injector = inject(Injector);
  protected readonly area = viewChild.required<ElementRef<HTMLElement>>('scroller');
  protected readonly tracks = computed(() => this.studio.project()?.tracks ?? []);
  protected readonly chosen = computed(() => new Set(this.studio.selection()));

  constructor() {
    this.#watchRoom();
    this.#followPlayhead();
    passWithTime(this.studio.note, this.studio.work);
    effect(() => {
      const id = this.studio.newClip();
      if (id)
        afterNextRender(
          { write: () => untracked(() => this.view.showClip(id)) },
          { injector: this.#injector },
        );
    });
  }

  /** Keys and playing take the playhead out of view. Whoever scrolls stays where they are. */
  #followPlayhead(): void {
    effect(() => {
      const playhead = this.#play.playhead();
      const isPlaying = untracked(this.#play.playing);
      if (this.view.scroller()) untracked(() => this.view.showMoment(playhead, isPlaying));
    });
  }

  protected scrolled({ scrollLeft: left, scrollTop: top }: HTMLElement): void {
    this.view.scroll.set({ left, top });
  }

  /** With the command modifier the wheel changes the scale about the pointer. */
  protected wheel(event: WheelEvent): void {
    if (!event.ctrlKey && !event.metaKey) return;
    event.preventDefault();
    const { left } = this.area().nativeElement.getBoundingClientRect();
    const x = event.clientX - left - this.view.head();
    this.view.zoom(event.deltaY < 0 ? WHEEL_STEP : 1 / WHEEL_STEP, x);
  }

  protected pressLane(press: PointerEvent): void {
    if (press.button === 0) this.lanes.press(press);
  }

  /** Whether a clip of the track is chosen: its buttons show then. */
  protected readonly isBusy = ({ clips }: ReturnType<typeof this.tracks>[number]): boolean =>
    clips.some(({ id }) => this.chosen().has(id));

  #watchRoom(): void {
    const sizes = new ResizeObserver(([change]) => {
      const { width, height } = change!.contentRect;
      this.view.room.set({ width, height });
    });
    afterNextRender(() => {
      const { nativeElement } = this.area();
      this.view.scroller.set(nativeElement);
      sizes.observe(nativeElement);
    });
    inject(DestroyRef).onDestroy(() => sizes.disconnect());
  }
}
