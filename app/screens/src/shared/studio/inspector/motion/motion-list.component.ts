import {
  afterRenderEffect,
  Component,
  computed,
  DestroyRef,
  effect,
  ElementRef,
  inject,
  input,
  output,
  signal,
} from '@angular/core';
import { drawAt } from '@vantelle/canvas-engine/video/draw';
import type { HostPicture } from '@vantelle/canvas-engine/video/host';
import { seconds, type VideoProject } from '@vantelle/design-format/video/index';
import { ArrowKeys } from '../../../../controls/keys-and-pointer/arrow-keys.ts';
import { isCalm } from '../../../../controls/timing/calm.ts';
import { QHelp } from '../../../../controls/floating/tooltips/qhelp.component.ts';
import {
  BEFORE,
  DEMO_SECONDS,
  demoHost,
  demoProject,
  STILL,
  type ClipSide,
  type DemoColours,
} from './demos.ts';

/** Milliseconds between two pictures of an example. */
const PACE = 33;

/** Animations that are listed together. */
export interface ChoiceGroup {
  id: string;
  /** Nothing for those that stand first. */
  name?: string;
  help?: string;
  choices: readonly { preset: string; name: string }[];
}

/** Animations to choose from, each with an example that moves under the pointer and with the focus. */
@Component({
  selector: 'pellu-motion-list',
  imports: [ArrowKeys, QHelp],
  templateUrl: './motion-list.component.html',
  styleUrl: './motion-list.component.css',
})
export class MotionList {
  readonly groups = input.required<readonly ChoiceGroup[]>();
  readonly side = input.required<ClipSide>();
  readonly current = input<string>();
  /** Examples with words show what an animation does to letters. */
  readonly isText = input(false);
  /** Examples show what an animation does to this photo. */
  readonly photo = input<HostPicture | null>(null);
  /** What no animation of its own is called. */
  readonly none = input('None');
  readonly disabled = input(false);
  /** Nothing moves here while something else plays. */
  readonly isPaused = input(false);
  readonly commit = output<string | null>();

  readonly #host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  readonly #drawing = computed(() => demoHost(this.photo()));
  readonly #subject = computed(() => (this.isText() ? 'text' : this.photo() ? 'photo' : 'other'));
  readonly #demos = new Map<string, VideoProject>();
  /** The examples that can be seen now. */
  readonly #near = new Set<HTMLCanvasElement>();
  /** The one that moves: the others stand still. */
  protected readonly moving = signal<HTMLCanvasElement | null>(null);

  constructor() {
    const view = new IntersectionObserver((entries) => {
      for (const { target, isIntersecting } of entries) {
        const canvas = target as HTMLCanvasElement;
        if (isIntersecting) this.#near.add(canvas);
        else this.#near.delete(canvas);
        if (isIntersecting) this.#draw(canvas, STILL);
      }
    });
    afterRenderEffect(() => {
      this.groups();
      this.side();
      this.#drawing();
      this.#subject();
      this.#watch(view);
      for (const canvas of this.#near) this.#draw(canvas, STILL);
    });
    effect((onCleanup) => {
      const canvas = this.moving();
      if (canvas && !isCalm() && !this.isPaused()) onCleanup(this.#play(canvas));
    });
    inject(DestroyRef).onDestroy(() => view.disconnect());
  }

  #watch(view: IntersectionObserver): void {
    for (const canvas of this.#near) if (!canvas.isConnected) this.#near.delete(canvas);
    for (const canvas of this.#host.querySelectorAll('canvas')) view.observe(canvas);
  }

  /** Moves an example, from the moment at which its animation begins; answers what lets it rest again. */
  #play(canvas: HTMLCanvasElement): () => void {
    const began = performance.now();
    let drawn = 0;
    const step = (now: number): void => {
      frame = requestAnimationFrame(step);
      if (now - drawn < PACE) return;
      drawn = now;
      this.#draw(canvas, (BEFORE + Math.max(0, now - began) / 1000) % DEMO_SECONDS);
    };
    let frame = requestAnimationFrame(step);
    return () => {
      cancelAnimationFrame(frame);
      this.#draw(canvas, STILL);
    };
  }

  #draw(canvas: HTMLCanvasElement, at: number): void {
    const g = canvas.getContext('2d');
    const project = this.#demoOf(canvas.dataset['demo']!, getComputedStyle(canvas));
    if (g) drawAt(g, project, Math.min(seconds(at), project.duration - 1), this.#drawing());
  }

  #demoOf(preset: string, colours: DemoColours): VideoProject {
    const key = `${preset} ${this.side()} ${this.#subject()} ${colours.color}`;
    const known = this.#demos.get(key) ?? demoProject(preset, this.side(), this.#subject(), colours);
    this.#demos.set(key, known);
    return known;
  }
}
