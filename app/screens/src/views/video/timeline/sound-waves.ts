import { inject, Injectable, signal } from '@angular/core';
import { ClipPictures } from '../state/clip-pictures.ts';

/** Lines of a wave in a second of sound, and the highest one, up and down from the middle. */
export const LINES = 12;
const MOST = 12;
/** Seconds of a sound that get a wave: a small file may hold days. */
const LONGEST = 4 * 3600;

/** A sound's loudness as lines round 0, one unit apart. */
function waveOf(peaks: Float32Array): string {
  const lines = Array.from(peaks, (peak, line) => {
    const height = Math.max(0.5, Math.min(1, peak) * MOST).toFixed(1);
    return `M${line + 0.5} -${height}V${height}`;
  });
  return lines.join('');
}

/** The waves of the open video's sounds, each drawn once. */
@Injectable({ providedIn: 'root' })
export class SoundWaves {
  readonly #pictures = inject(ClipPictures);
  readonly #drawn = signal<ReadonlyMap<string, string>>(new Map());
  readonly #asked = new Set<string>();
  /** One after the other: each keeps a decoder busy. */
  #drawing: Promise<unknown> = Promise.resolve();

  /** Path data of the wave; null while it is drawn, and for a sound without a file. */
  of(media: { id: string }): string | null {
    const address = this.#pictures.addressOf(media);
    if (!address) return null;
    if (!this.#asked.has(address)) {
      this.#asked.add(address);
      this.#drawing = this.#drawing.then(() => this.#add(address)).catch(() => {}); // the clip shows its name
    }
    return this.#drawn().get(address) ?? null;
  }

  async #add(address: string): Promise<void> {
    const { loudnessOf } = await import('@vantelle/canvas-engine/video/media/loudness');
    for await (const peaks of loudnessOf(address, LINES, LONGEST))
      this.#drawn.update((drawn) => new Map(drawn).set(address, waveOf(peaks)));
  }
}
