import {
  afterNextRender,
  Component,
  computed,
  DestroyRef,
  ElementRef,
  inject,
  input,
  output,
} from '@angular/core';
import { drawAt } from '@vantelle/canvas-engine/video/draw';
import type { HostPicture } from '@vantelle/canvas-engine/video/host';
import { seconds, type VideoProject } from '@vantelle/design-format/video/index';
import { QHelp } from '../../../ui/qhelp.component.ts';
import { DEMO_SECONDS, demoHost, demoProject, STILL, type ClipSide } from './demos.ts';

/** Milliseconds between two pictures of the examples. */
const PACE = 33;

/** Animations that are listed together. */
export interface ChoiceGroup {
  id: string;
  /** Nothing for those that stand first. */
  name?: string;
  help?: string;
  choices: readonly { preset: string; name: string }[];
}

/** Animations to choose from, each with an example that moves. */
@Component({
  selector: 'pellu-motion-list',
  imports: [QHelp],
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
  readonly choose = output<string | null>();

  readonly #host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  readonly #drawing = computed(() => demoHost(this.photo()));
  readonly #subject = computed(() => (this.isText() ? 'text' : this.photo() ? 'photo' : 'other'));
  readonly #demos = new Map<string, VideoProject>();
  readonly #isStill = matchMedia('(prefers-reduced-motion: reduce)').matches;
  /** The examples that can be seen now. */
  readonly #near = new Set<Element>();
  #drawn = 0;

  constructor() {
    const view = new IntersectionObserver((entries) => {
      for (const { target, isIntersecting } of entries)
        if (isIntersecting) this.#near.add(target);
        else this.#near.delete(target);
    });
    const listed = new MutationObserver(() => this.#watch(view));
    let frame = 0;
    const step = (now: number): void => {
      frame = requestAnimationFrame(step);
      if (now - this.#drawn < PACE || this.isPaused()) return;
      this.#drawn = now;
      this.#draw(this.#isStill ? STILL : (now / 1000) % DEMO_SECONDS);
    };
    afterNextRender(() => {
      listed.observe(this.#host, { childList: true, subtree: true });
      this.#watch(view);
      frame = requestAnimationFrame(step);
    });
    inject(DestroyRef).onDestroy(() => {
      cancelAnimationFrame(frame);
      listed.disconnect();
      view.disconnect();
    });
  }

  #watch(view: IntersectionObserver): void {
    for (const canvas of this.#near) if (!canvas.isConnected) this.#near.delete(canvas);
    for (const canvas of this.#host.querySelectorAll('canvas')) view.observe(canvas);
  }

  #draw(at: number): void {
    for (const canvas of this.#near) {
      const g = (canvas as HTMLCanvasElement).getContext('2d');
      const project = this.#demoOf((canvas as HTMLElement).dataset['demo']!);
      if (g) drawAt(g, project, Math.min(seconds(at), project.duration - 1), this.#drawing());
    }
  }

  #demoOf(preset: string): VideoProject {
    const key = `${preset} ${this.side()} ${this.#subject()}`;
    const known = this.#demos.get(key) ?? demoProject(preset, this.side(), this.#subject());
    this.#demos.set(key, known);
    return known;
  }
}
