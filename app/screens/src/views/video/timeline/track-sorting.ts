import { afterNextRender, effect, inject, Injectable, Injector, signal, untracked } from '@angular/core';
import { followPointer } from '../../../controls/keys-and-pointer/gestures.ts';
import { VideoEdits } from '../state/video-edits.ts';
import { VideoStudio } from '../state/video-studio.ts';
import { EdgeScrolling } from './edge-scrolling.ts';
import type { Nudge } from './track-head.component.ts';
import { RULER, TimelineView } from './timeline-view.ts';

const MARKED_MS = 600;

interface TrackDrag {
  id: string;
  name: string;
  /** The pointer, and the line where the track would go; in pixels from the sheet's top. */
  pointer: number;
  line: number | null;
  place: number | null;
}

/** Putting the tracks into another order: while that is on, their heads have other buttons. */
@Injectable()
export class TrackSorting {
  readonly #studio = inject(VideoStudio);
  readonly #edits = inject(VideoEdits);
  readonly #view = inject(TimelineView);
  readonly #edges = inject(EdgeScrolling);
  readonly #injector = inject(Injector);
  readonly isOn = signal(false);
  readonly drag = signal<TrackDrag | null>(null);
  /** The track that has just changed its place. */
  readonly moved = signal<string | null>(null);
  #endDrag: (() => void) | null = null;

  constructor() {
    effect((onCleanup) => {
      this.#studio.designId();
      onCleanup(() => untracked(() => this.end()));
    });
    effect((onCleanup) => {
      if (!this.moved()) return;
      const timer = setTimeout(() => this.moved.set(null), MARKED_MS);
      onCleanup(() => clearTimeout(timer));
    });
  }

  toggle(): void {
    if (this.isOn()) this.end();
    else this.isOn.set(true);
  }

  /** The moves since sorting began are one step. */
  end(): void {
    this.#endDrag?.();
    this.isOn.set(false);
    this.#edits.sortDone();
  }

  nudge(id: string, { direction, control }: Nudge): void {
    if (this.#edits.nudgeTrack(id, direction)) this.#markMoved(id, control);
  }

  grab(press: PointerEvent, id: string): void {
    if (press.button !== 0) return;
    this.#endDrag?.();
    const scrolling = this.#edges.follow((event) => this.#measure(event, id));
    const over = new AbortController();
    let isDropped = false;
    const stop = followPointer(
      press,
      (event) => {
        scrolling.move(event);
        this.#measure(event, id);
      },
      (event) => {
        isDropped = event?.type === 'pointerup';
        over.abort();
        scrolling.end();
        this.#drop(id, isDropped);
      },
    );
    const key = (event: KeyboardEvent): void => {
      event.preventDefault();
      event.stopImmediatePropagation();
      if (event.key === 'Escape') stop();
    };
    window.addEventListener('keydown', key, { capture: true, signal: over.signal });
    window.addEventListener('blur', stop, { signal: over.signal });
    this.#endDrag = stop;
    this.#measure(press, id);
  }

  #measure(event: PointerEvent, id: string): void {
    const tracks = this.#studio.project()?.tracks ?? [];
    const from = tracks.findIndex((track) => track.id === id);
    const pointer = this.#view.onSheet(event).y;
    const { row } = this.#view.rows();
    const gap = Math.max(0, Math.min(tracks.length, Math.round((pointer - RULER) / row)));
    const place = gap > from ? gap - 1 : gap;
    const hasPlace = this.#view.holds(event) && place !== from;
    this.drag.set({
      id,
      pointer,
      name: tracks[from]?.name ?? '',
      line: hasPlace ? RULER + gap * row : null,
      place: hasPlace ? place : null,
    });
  }

  #drop(id: string, isDropped: boolean): void {
    const place = this.drag()?.place ?? null;
    this.drag.set(null);
    this.#endDrag = null;
    if (isDropped && place !== null && this.#edits.placeTrack(id, place))
      this.#markMoved(id, '[data-track-grip]');
  }

  /** Marks a track that has moved, and keeps it in sight with the focus on the control that moved it. */
  #markMoved(id: string, control: string): void {
    this.moved.set(id);
    const show = (): void => {
      const index = this.#studio.project()!.tracks.findIndex((track) => track.id === id);
      this.#view.showRow(index);
      const rows = this.#view.scroller()!.querySelectorAll('[data-track-row]');
      rows[index]?.querySelector<HTMLElement>(control)?.focus({ preventScroll: true });
    };
    afterNextRender({ write: show }, { injector: this.#injector });
  }
}
