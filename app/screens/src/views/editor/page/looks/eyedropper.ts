import { inject, Injectable, signal, type WritableSignal } from '@angular/core';
import type { SceneObject } from '@vantelle/canvas-engine';
import { OpenPage } from '../open-page.ts';
import { StyleClipboard } from './style-clipboard.ts';

/** Taking the whole look of another element up. */
@Injectable({ providedIn: 'root' })
export class Eyedropper {
  readonly #page = inject(OpenPage);
  readonly #styleClipboard = inject(StyleClipboard);

  /** The elements that will get the look; null while nobody takes one up. */
  readonly eyedropping: WritableSignal<{ ids: readonly string[] } | null> = signal(null);

  /** False when nothing is chosen that could take a look. */
  startEyedropper(): boolean {
    const targets = this.#page.chosen();
    if (!targets.length || this.#page.isEditingText() || targets.some(({ locked }) => locked)) return false;
    this.eyedropping.set({ ids: targets.flatMap(({ id }) => id ?? []) });
    return true;
  }

  stopEyedropper(): void {
    this.eyedropping.set(null);
  }

  /** Gives the waiting elements the look of this one, as one step, and ends. False when that changes nothing. */
  eyedrop(source: SceneObject | null): boolean {
    const ids = this.eyedropping()?.ids ?? [];
    const targets = this.#page.chosen().filter(({ id }) => id && ids.includes(id));
    this.stopEyedropper();
    if (!source || !targets.length || targets.includes(source)) return false;
    this.copyLook(source, targets);
    return true;
  }

  /** What was copied before is still there to be pasted. */
  copyLook(source: SceneObject, targets: readonly SceneObject[]): void {
    const held = this.#styleClipboard.styleClipboard();
    if (this.#styleClipboard.copyStyle(source)) this.#styleClipboard.pasteStyle(...targets);
    this.#styleClipboard.styleClipboard.set(held);
  }
}
