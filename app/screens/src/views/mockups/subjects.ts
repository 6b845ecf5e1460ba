import { inject, Injectable } from '@angular/core';
import { rgbOf } from '../../services/media/rgb-pixels.ts';
import { NO_REMOVER } from '../../services/media/no-remover.ts';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';
import { cutOut, pictureIn } from './pictures.ts';

/** Designs without their backgrounds. Each is made once for as long as its picture is in use. */
@Injectable({ providedIn: 'root' })
export class Subjects {
  readonly #platform = inject(PLATFORM_BRIDGE);
  readonly #made = new WeakMap<HTMLCanvasElement, Promise<HTMLCanvasElement>>();

  /**
   * A design of the library is drawn without the colour of its page; of any other picture, a trained network finds the
   * subject. Rejects with a sentence when a background can't be removed, and tries again the next time.
   */
  of(picture: HTMLCanvasElement, design?: string): Promise<HTMLCanvasElement> {
    const subject = this.#made.get(picture) ?? this.#drawn(picture, design);
    this.#made.set(picture, subject);
    subject.catch(() => this.#made.delete(picture));
    return subject;
  }

  async #drawn(picture: HTMLCanvasElement, design?: string): Promise<HTMLCanvasElement> {
    const { mockupDesignPicture } = this.#platform;
    const bare = design && (await mockupDesignPicture?.({ design, bare: true }));
    return bare ? pictureIn(bare.bytes, Math.max(picture.width, picture.height)) : this.#make(picture);
  }

  async #make(picture: HTMLCanvasElement): Promise<HTMLCanvasElement> {
    const { backgroundModel, removeBackground } = this.#platform;
    if (!backgroundModel || !removeBackground) throw new Error('Remove Background needs the desktop app.');
    const { installed, size } = await backgroundModel();
    const rgb = installed && rgbOf(picture, size, size);
    if (!rgb) throw new Error(NO_REMOVER);
    const answer = await removeBackground(rgb);
    if ('mask' in answer) return cutOut(picture, answer.mask, size);
    if (answer.error === 'not-installed') throw new Error(NO_REMOVER);
    throw new Error(`The background could not be removed: ${answer.error || 'no answer'}.`);
  }
}
