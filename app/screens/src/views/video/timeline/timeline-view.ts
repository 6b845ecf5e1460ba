import {
  afterNextRender,
  computed,
  DestroyRef,
  effect,
  inject,
  Injectable,
  Injector,
  signal,
  untracked,
} from '@angular/core';
import type { Size } from '@vantelle/design-format';
import { TICKS_PER_SECOND, toSeconds, type Ticks } from '@vantelle/design-format/video/index';
import { clamp } from '../../../controls/words-and-numbers/rounding.ts';
import { VideoPlay } from '../state/video-play.ts';
import { VideoStudio } from '../state/video-studio.ts';
import { KeptZooms } from './kept-zooms.ts';

/** The height of the time marks, and of what else stands over the tracks, in pixels. */
export const RULER = 42;
const BARS = 36;
/** The heights of a track, of a clip and of the air over it; tracks are low where they find no room otherwise. */
const ROWS = { tall: { row: 46, clip: 38, top: 4 }, low: { row: 30, clip: 24, top: 3 } };
/** What share of the studio's height the timeline may take, as in its styles, and the height of the studio's head. */
const SHARE = 0.35;
const HEAD = 48;
/** The width of the tracks' heads, also where the window has little room. */
const HEADS = { wide: 208, narrow: 156 };
const NARROW = 1180;
/** Empty room after the end of the video. */
const AFTER = 120;
/** Pixels of a second, from an hour in one window to single frames. */
export const SCALES = { least: 0.25, most: 800 };
/** What lies this near the visible part is drawn ahead; scrolling draws anew only after as much. */
const AHEAD = 400;
/** What is kept in view on either side of the playhead. */
const NEAR = 24;

/** What part of a track is drawn, in ticks. */
export interface Stretch {
  from: number;
  until: number;
}

/** How the timeline lies in its window: its scale, and the part that shows. */
@Injectable()
export class TimelineView {
  readonly #studio = inject(VideoStudio);
  readonly #play = inject(VideoPlay);
  readonly #zooms = inject(KeptZooms);
  readonly #injector = inject(Injector);
  readonly scroller = signal<HTMLElement | null>(null);
  /** The size of the part that scrolls. */
  readonly room = signal<Size>({ width: innerWidth, height: 0 });
  readonly scroll = signal({ left: 0, top: 0 });
  readonly #scale = signal<number | null>(null);

  readonly head = computed(() => (this.room().width <= NARROW ? HEADS.narrow : HEADS.wide));
  readonly #duration = computed(() => this.#studio.project()?.duration ?? TICKS_PER_SECOND);
  readonly #lane = computed(() => Math.max(1, this.room().width - this.head()));
  /** The whole video in view. */
  readonly #fitting = computed(() => this.#held((this.#lane() - AFTER) / toSeconds(this.#duration())));
  /** Pixels of a second. */
  readonly pps = computed(() => this.#scale() ?? this.#fitting());
  /** How many of them are in view. */
  readonly seconds = computed(() => Math.round(this.#lane() / this.pps()));
  readonly width = computed(() => Math.max(this.#lane(), this.px(this.#duration()) + AFTER));

  readonly #steps = computed(() => Math.floor(this.scroll().left / AHEAD));
  /** The part of every track that is drawn. */
  readonly stretch = computed<Stretch>(() => {
    const from = (this.#steps() - 1) * AHEAD;
    return { from: this.ticks(from), until: this.ticks(from + 3 * AHEAD + this.#lane()) };
  });
  readonly #window = signal(innerHeight);
  readonly rows = computed(() => {
    const tracks = this.#studio.project()?.tracks.length ?? 0;
    const room = SHARE * (this.#window() - HEAD) - BARS - RULER;
    return tracks * ROWS.tall.row > room ? ROWS.low : ROWS.tall;
  });
  readonly #first = computed(() => Math.floor(this.scroll().top / this.rows().row));

  constructor() {
    const gone = new AbortController();
    inject(DestroyRef).onDestroy(() => gone.abort());
    window.addEventListener('resize', () => this.#window.set(innerHeight), { signal: gone.signal });
    // Each video has its own scale, as it was left.
    effect((onCleanup) => {
      const id = this.#studio.designId();
      if (id === null) return;
      this.#scale.set(untracked(() => this.#zooms.of(id)));
      onCleanup(() => this.#zooms.keep(id, untracked(this.#scale)));
    });
  }

  px(ticks: number): number {
    return (ticks / TICKS_PER_SECOND) * this.pps();
  }

  ticks(pixels: number): Ticks {
    return (pixels / this.pps()) * TICKS_PER_SECOND;
  }

  /** Whether a track is in sight, or nearly so. */
  showsRow(index: number): boolean {
    const above = index - this.#first();
    return above >= -2 && above <= this.room().height / this.rows().row + 2;
  }

  /** Changes the scale. The moment at `x` pixels from the tracks' start stays where it is, by default the playhead. */
  zoom(factor: number, x = this.#anchor()): void {
    const second = (this.scroll().left + x) / this.pps();
    this.#scale.set(this.#held(this.pps() * factor));
    const left = Math.max(0, second * this.pps() - x);
    this.scroll.update(({ top }) => ({ left, top }));
    // A sheet that isn't as wide yet can't be scrolled so far.
    afterNextRender({ write: () => this.#scrollTo(left) }, { injector: this.#injector });
  }

  #scrollTo(left: number): void {
    const area = this.scroller();
    if (!area) return;
    area.scrollLeft = left;
    this.scroll.set({ left: area.scrollLeft, top: area.scrollTop });
  }

  /** Shows the whole video again. */
  fit(): void {
    this.#scale.set(null);
  }

  /** A place on the sheet, from its upper left corner. */
  onSheet({ clientX, clientY }: MouseEvent): { x: number; y: number } {
    const { left, top } = this.scroller()!.getBoundingClientRect();
    const { scrollLeft, scrollTop } = this.scroller()!;
    return { x: clientX - left + scrollLeft, y: clientY - top + scrollTop };
  }

  /** The moment under the pointer. */
  tickAt(event: MouseEvent): number {
    return this.ticks(this.onSheet(event).x - this.head());
  }

  /** The track under the pointer. */
  trackAt(event: MouseEvent): string | undefined {
    const row = Math.floor((this.onSheet(event).y - RULER) / this.rows().row);
    return this.#studio.project()?.tracks[row]?.id;
  }

  /** Whether the pointer is over the timeline. */
  holds({ clientX, clientY }: MouseEvent): boolean {
    const { left, top, right, bottom } = this.scroller()!.getBoundingClientRect();
    return clientX >= left && clientX <= right && clientY >= top && clientY <= bottom;
  }

  /** Scrolls no further than it takes to see a moment; while the video plays, on to the next part of it. */
  showMoment(ticks: Ticks, isPlaying: boolean): void {
    const { left } = this.scroll();
    const at = this.px(ticks);
    const least = at + NEAR - this.#lane();
    const most = Math.max(0, at - NEAR);
    if (left > most || (left < least && isPlaying)) this.#scrollTo(most);
    else if (left < least) this.#scrollTo(least);
  }

  /** Scrolls no further than it takes to see a whole track. */
  showRow(index: number): void {
    const area = this.scroller()!;
    const { row } = this.rows();
    const top = index * row;
    const bottom = RULER + (index + 1) * row - area.clientHeight;
    area.scrollTop = Math.min(top, Math.max(bottom, area.scrollTop));
  }

  /** Scrolls no further than it takes to see a clip, or its beginning where it is longer than the window. */
  showClip(id: string): void {
    const tracks = this.#studio.project()?.tracks ?? [];
    const index = tracks.findIndex(({ clips }) => clips.some((clip) => clip.id === id));
    const clip = tracks[index]?.clips.find((each) => each.id === id);
    if (!clip) return;
    this.showRow(index);
    const area = this.scroller()!;
    const left = this.px(clip.start);
    const right = this.px(clip.start + clip.duration) - this.#lane();
    area.scrollLeft = Math.min(left, Math.max(right, area.scrollLeft));
  }

  #anchor(): number {
    const at = this.px(this.#play.playhead()) - this.scroll().left;
    return at >= 0 && at <= this.#lane() ? at : this.#lane() / 2;
  }

  #held(pps: number): number {
    return clamp(pps, SCALES.least, SCALES.most);
  }
}
