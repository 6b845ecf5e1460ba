import { computed, effect, inject, Injectable, signal, untracked } from '@angular/core';
import {
  clamp,
  clipEnd,
  emphasisPlan,
  findClip,
  frameCount,
  frameOf,
  isVisual,
  motionSpan,
  onFrame,
  tickOfFrame,
  type MotionSide,
  type Ticks,
  type VideoProject,
  type VisualClip,
} from '@vantelle/design-format/video/index';
import { ipcMessage } from '@vantelle/host-bridge';
import { NowPlaying } from '../../../services/window/now-playing.ts';
import { frameFrom, lastFrame } from './frames.ts';
import { VideoStudio } from './video-studio.ts';

/** How long a changed video rests, saved, before its picture in the library is drawn again. */
const COVER_MS = 1500;

/** A part that is played without sound, and the moment that it comes to rest on. */
export interface PlayedSpan {
  until: Ticks;
  rest: Ticks;
}

/** How long a clip rests whole beside its motion, and how long is played around an emphasis. */
const MOTION_HOLD = 48;
const EMPHASIS_LEAD = 36;

/** The moment that the open video shows, and its playing. */
@Injectable({ providedIn: 'root' })
export class VideoPlay {
  readonly #studio = inject(VideoStudio);
  readonly #nowPlaying = inject(NowPlaying);
  readonly #playhead = signal(0);
  /** On a frame; between two while the video plays. */
  readonly playhead = this.#playhead.asReadonly();
  readonly playing = signal(false);
  readonly frames = computed(() => this.#read(({ duration, fps }) => frameCount(duration, fps)));
  readonly frame = computed(() => this.#read(({ fps }) => frameOf(this.playhead(), fps)));
  /** Each start counts: one that another has overtaken does nothing more. */
  #starts = 0;
  /** The video that was played last. */
  #film: VideoProject | null = null;

  constructor() {
    // Who closes the window from here finds the video's picture in the library: leaving the studio is too late for that.
    effect((onCleanup) => {
      const { project, work } = this.#studio;
      if (this.playing() || !project() || !work.canUndo() || work.saving.state() !== 'saved') return;
      const drawing = setTimeout(() => void this.#studio.drawCover().catch(() => {}), COVER_MS);
      onCleanup(() => clearTimeout(drawing));
    });
    // A change ends playing; so does another video.
    effect(() => {
      const project = this.#studio.project();
      if (!untracked(this.playing) || project !== this.#film) untracked(() => this.#rest(project));
    });
    effect(() => {
      this.#studio.designId();
      untracked(() => this.#playhead.set(0));
    });
  }

  toggle(): Promise<void> {
    if (!this.playing()) return this.play();
    this.pause();
    return Promise.resolve();
  }

  /** Plays from the playhead on, or anew from the end; a span is played without sound. */
  async play(span?: PlayedSpan): Promise<void> {
    const project = this.#studio.project();
    const engine = this.#studio.engine();
    if (!project || !engine || this.playing()) return;
    const start = ++this.#starts;
    const from = !span && this.playhead() >= lastFrame(project) ? 0 : this.playhead();
    this.#nowPlaying.begin(this.pause);
    this.#film = project;
    this.playing.set(true);
    try {
      const clock = await engine.play(project, from, Boolean(span));
      if (!clock || start !== this.#starts) return;
      this.#follow(start, clock, span);
    } catch (failure) {
      if (start !== this.#starts) return;
      this.playing.set(false);
      this.#studio.note.set(`Could not play: ${ipcMessage(failure)}`);
    }
  }

  /** Stops on the frame that shows. */
  readonly pause = (): void => {
    if (!this.playing()) return;
    this.#starts++;
    this.playing.set(false);
    this.#studio.engine()?.stop();
    this.seek(this.playhead());
  };

  /** Goes to moments while `move` does, as when the pointer is dragged; a film that plays goes on from the last of them. */
  goThrough(): { to(ticks: number): void; end(): void } {
    const isPlaying = this.playing();
    return {
      to: (ticks) => this.seek(ticks),
      end: () => {
        const project = this.#studio.project();
        if (isPlaying && project && this.playhead() < lastFrame(project)) void this.play();
      },
    };
  }

  /** Shows the frame that the tick falls in. */
  seek(ticks: number): void {
    const project = this.#studio.project();
    if (!project) return;
    if (this.playing()) this.pause();
    this.#playhead.set(onFrame(clamp(ticks, 0, lastFrame(project)), project.fps));
  }

  stepFrames(count: number): void {
    const project = this.#studio.project();
    if (project) this.seek(tickOfFrame(frameOf(this.playhead(), project.fps) + count, project.fps));
  }

  goToStart(): void {
    this.seek(0);
  }

  /** Shows how a clip comes in or goes out. */
  playMotion(id: string, side: MotionSide): Promise<void> {
    return this.#playClip(id, (clip, project) => {
      const span = motionSpan(clip, side, MOTION_HOLD);
      const round = side === 'in' ? frameFrom : onFrame;
      return span && { from: span.from, until: span.until, rest: round(span.rest, project.fps) };
    });
  }

  /** Shows a clip's emphasis. */
  playEmphasis(id: string): Promise<void> {
    return this.#playClip(id, (clip, { fps }) => {
      const plan = emphasisPlan(clip);
      if (!plan?.ok) return undefined;
      return {
        from: frameFrom(clip.start + Math.max(0, plan.start - EMPHASIS_LEAD), fps),
        until: Math.min(clipEnd(clip), clip.start + plan.runEnd + EMPHASIS_LEAD),
        rest: onFrame(clip.start + Math.max(0, plan.runEnd - 1), fps),
      };
    });
  }

  async #playClip(
    id: string,
    spanOf: (clip: VisualClip, project: VideoProject) => (PlayedSpan & { from: Ticks }) | undefined,
  ): Promise<void> {
    const project = this.#studio.project();
    const clip = project && findClip(project, id)?.clip;
    const span = clip && isVisual(clip) ? spanOf(clip, project) : undefined;
    if (!clip || !span) return;
    const end = clipEnd(clip);
    this.seek(span.from);
    await this.play({ until: span.until, rest: span.rest < end ? span.rest : onFrame(end - 1, project.fps) });
  }

  /** A shorter video takes the playhead back to its end. */
  #rest(project: VideoProject | null): void {
    this.pause();
    if (project && this.playhead() > lastFrame(project)) this.seek(lastFrame(project));
  }

  #follow(start: number, clock: () => number, span?: PlayedSpan): void {
    const step = (): void => {
      if (start !== this.#starts) return;
      const now = clock();
      const film = this.#film!;
      if (now >= Math.min(span?.until ?? Infinity, film.duration))
        return this.seek(span?.rest ?? lastFrame(film));
      this.#playhead.set(now);
      requestAnimationFrame(step);
    };
    step();
  }

  #read(read: (project: VideoProject) => number): number {
    const project = this.#studio.project();
    return project ? read(project) : 0;
  }
}
