import { DestroyRef, ElementRef, inject, Injectable, signal } from '@angular/core';
import { keysOf, modPressed } from '../../../controls/keys-and-pointer/keys.ts';
import { VideoPlay } from '../state/video-play.ts';
import { VideoStudio } from '../state/video-studio.ts';

/** How long the controls stay when nothing moves. */
const IDLE_MS = 2500;
/** With the command modifier these belong to the window: copy, quit, close, reload and its size. */
const WINDOW_KEYS = new Set(['KeyC', 'KeyQ', 'KeyW', 'KeyR', 'Equal', 'Minus', 'Digit0']);
const SLIDES = new Set([
  'ArrowLeft',
  'ArrowRight',
  'Home',
  'End',
  'PageUp',
  'PageDown',
  'ArrowUp',
  'ArrowDown',
]);

const isSlider = (element: Element | null): boolean => element instanceof HTMLInputElement;

/** The picture over the whole window, with keys of its own. */
@Injectable()
export class FullPreview {
  readonly #play = inject(VideoPlay);
  readonly #studio = inject(VideoStudio);
  readonly #stage = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  readonly isOpen = signal(false);
  /** The controls have gone, since nothing moved for a while. */
  readonly isIdle = signal(false);
  #timer: ReturnType<typeof setTimeout> | undefined;

  readonly #keys: Readonly<Record<string, (event: KeyboardEvent) => unknown>> = {
    Space: () => this.#play.toggle(),
    ArrowLeft: ({ shiftKey }) => this.#step(-1, shiftKey),
    ArrowRight: ({ shiftKey }) => this.#step(1, shiftKey),
    Home: () => this.#play.goToStart(),
    End: () => this.#play.seek(Infinity),
    Tab: ({ shiftKey }) => this.#goRound(shiftKey ? -1 : 1),
  };

  constructor() {
    const hear = (event: KeyboardEvent): void => this.#hear(event);
    window.addEventListener('keydown', hear, { capture: true });
    inject(DestroyRef).onDestroy(() => {
      window.removeEventListener('keydown', hear, { capture: true });
      clearTimeout(this.#timer);
    });
  }

  toggle(): void {
    this.isOpen.update((isOpen) => !isOpen);
    this.wake();
  }

  /** Something moved: the controls show, and go again after a while. */
  wake(): void {
    clearTimeout(this.#timer);
    this.isIdle.set(false);
    if (this.isOpen()) this.#timer = setTimeout(() => this.#rest(), IDLE_MS);
  }

  /** Hears each key before the rest of the window does. Escape closes the preview as it closes all layers. */
  #hear(event: KeyboardEvent): void {
    if (!this.isOpen() || event.isComposing || event.key === 'Escape') return;
    this.wake();
    if (event.key === 'Enter' || (modPressed(event) && WINDOW_KEYS.has(keysOf(event)?.code ?? ''))) return;
    const isMod = event.metaKey || event.ctrlKey;
    if (!isMod && isSlider(document.activeElement) && SLIDES.has(event.code)) return;
    event.preventDefault();
    event.stopImmediatePropagation();
    if (!isMod) this.#keys[event.code]?.(event);
  }

  #rest(): void {
    const inUse = this.#stage.querySelector(':focus-visible');
    if (inUse && !inUse.matches('[data-full-button]')) return this.wake();
    this.isIdle.set(true);
  }

  #step(direction: -1 | 1, isSecond: boolean): void {
    this.#play.stepFrames(direction * (isSecond ? (this.#studio.project()?.fps ?? 30) : 1));
  }

  /** The focus stays within the controls. */
  #goRound(direction: -1 | 1): void {
    const controls = [...this.#stage.querySelectorAll<HTMLElement>('button:enabled, input')];
    const at = controls.indexOf(document.activeElement as HTMLElement);
    const next = at < 0 ? (direction > 0 ? 0 : -1) : (at + direction) % controls.length;
    controls.at(next)?.focus();
  }
}
