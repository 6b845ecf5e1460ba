import { computed, effect, inject, Injectable, signal } from '@angular/core';
import {
  findClip,
  readProject,
  secs,
  type FoundClip,
  type VideoProject,
} from '@vantelle/design-format/video/index';
import type { Change } from '../../../shared/studio/project-steps.ts';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';
import { freeName } from '../../../shared/studio/free-name.ts';
import { StudioWork } from '../../../shared/studio/studio-work.ts';
import { VideoEngines, type WindowEngine } from '../../../shared/studio/items/engine/video-engines.ts';
import { coverOf } from './cover.ts';
import type { StudioAnswer, StudioQuestion } from './studio-types.ts';

/** Said when a change finds no place. */
export const NO_ROOM = 'There is no room for that there.';

/** The video that is open, and what all its screens share. What can be done with it are services beside this one. */
@Injectable({ providedIn: 'root' })
export class VideoStudio {
  readonly #engines = inject(VideoEngines);
  readonly #platform = inject(PLATFORM_BRIDGE);
  readonly work = new StudioWork<VideoProject>({
    kind: 'video',
    read: ({ id, name, timeline }) => ({ ...readProject(timeline), id, name }),
    closing: () => this.drawCover(),
  });

  /** The video as the screens show it, with what is being tried. */
  readonly project = this.work.project;
  readonly designId = this.work.designId;
  /** The chosen clips, in the order in which they were chosen. */
  readonly selection = signal<readonly string[]>([]);
  readonly chosen = computed(() => this.#found(this.selection()));
  /** The one clip that is chosen, on its track. */
  readonly only = computed(() => (this.chosen().length === 1 ? this.chosen()[0]! : null));
  /** The one line of words under the timeline. */
  readonly note = signal('');
  /** A new video is being made. */
  readonly opening = signal(false);
  /** The clip that has just come, or whose words are to be written: the timeline brings it into view. */
  readonly newClip = signal<string | null>(null, { equal: () => false });
  /** The clip whose file is being replaced. */
  readonly replacing = signal<string | null>(null);
  readonly question = signal<(StudioQuestion & { answer(given: StudioAnswer | null): void }) | null>(null);
  readonly #engine = signal<WindowEngine | null>(null);
  /** Draws and plays the open video. */
  readonly engine = this.#engine.asReadonly();

  constructor() {
    effect((onCleanup) => {
      if (this.designId() === null) return;
      const engine = this.#engines.create();
      this.#engine.set(engine);
      const off = this.#platform.onFilesChanged?.(() => engine.lookAgain());
      onCleanup(() => {
        off?.();
        this.#putAway(engine);
      });
    });
    // Undo can take a chosen clip away.
    effect(() => {
      if (this.chosen().length < this.selection().length)
        this.selection.set(this.chosen().map(({ clip }) => clip.id));
    });
  }

  /** Shape, frame rate and length, as the head shows them. */
  facts(): string {
    const project = this.project();
    return project ? `${project.aspectRatio} · ${project.fps} fps · ${secs(project.duration)}` : '';
  }

  /** Makes a change one step. When it can't be made, the note says why: nothing for empty words. */
  apply(change: Change<VideoProject>, refused = NO_ROOM): boolean {
    const isDone = this.work.apply(change);
    this.note.set(isDone ? '' : refused);
    return isDone;
  }

  /** Chooses just these clips. What is being typed goes to the clip that it was typed for. */
  select(ids: readonly string[]): void {
    this.work.finish();
    this.selection.set(ids);
  }

  /** Makes a new video in the library, and opens it. */
  async create(project: VideoProject): Promise<void> {
    if (this.opening()) return;
    this.opening.set(true);
    try {
      const name = await freeName(this.#platform, 'video', project.name);
      await this.work.create({ ...project, name }, project);
      // The engine comes with the screen.
      setTimeout(() => void this.drawCover().catch(() => {}));
    } finally {
      this.opening.set(false);
    }
  }

  /** Asks before a change that loses work; null when the person backs out. */
  async ask(question: StudioQuestion): Promise<StudioAnswer | null> {
    this.question()?.answer(null);
    const { promise, resolve } = Promise.withResolvers<StudioAnswer | null>();
    const asked = { ...question, answer: resolve };
    this.question.set(asked);
    // Another question may have taken its place.
    return promise.finally(() => this.question() === asked && this.question.set(null));
  }

  /** Draws the video's picture for the library. */
  async drawCover(): Promise<void> {
    const project = this.project();
    const id = this.designId();
    const engine = this.engine();
    if (project && id && engine) await this.#platform.video?.saveCover?.(id, await coverOf(project, engine));
  }

  #found(ids: readonly string[]): FoundClip[] {
    const project = this.project();
    return project ? ids.flatMap((id) => findClip(project, id) ?? []) : [];
  }

  #putAway(engine: WindowEngine): void {
    this.question()?.answer(null);
    for (const state of [this.newClip, this.replacing]) state.set(null);
    this.selection.set([]);
    this.note.set('');
    engine.dispose();
    this.#engine.set(null);
  }
}
