import { inject, Injectable, signal } from '@angular/core';
import { ClipPictures } from '../state/clip-pictures.ts';

/** Lines of a wave in a second of sound, and the highest one, up and down from the middle. */
export const LINES = 12;
const MOST = 12;
/** Loudness needs no treble: fewer samples are decoded faster, into less memory. */
const RATE = 8000;

/** A sound's loudness as lines round 0, one unit apart. */
function waveOf(samples: Float32Array): string {
  const each = RATE / LINES;
  const lines = Array.from({ length: Math.ceil(samples.length / each) }, (_, line) => {
    let peak = 0;
    for (let at = Math.floor(line * each); at < Math.min(samples.length, (line + 1) * each); at++)
      peak = Math.max(peak, Math.abs(samples[at]!));
    const height = Math.max(0.5, Math.min(1, peak) * MOST).toFixed(1);
    return `M${line + 0.5} -${height}V${height}`;
  });
  return lines.join('');
}

async function draw(address: string): Promise<string> {
  const file = await (await fetch(address)).arrayBuffer();
  const sound = await new OfflineAudioContext(1, 1, RATE).decodeAudioData(file);
  return waveOf(sound.getChannelData(0));
}

/** The waves of the open video's sounds, each drawn once. */
@Injectable({ providedIn: 'root' })
export class SoundWaves {
  readonly #pictures = inject(ClipPictures);
  readonly #drawn = signal<ReadonlyMap<string, string>>(new Map());
  readonly #asked = new Set<string>();
  /** One after the other: a whole song is decoded at once. */
  #drawing: Promise<unknown> = Promise.resolve();

  /** Path data of the wave; null while it is drawn, and for a sound without a file. */
  of(media: { id: string }): string | null {
    const address = this.#pictures.addressOf(media);
    if (!address) return null;
    if (!this.#asked.has(address)) {
      this.#asked.add(address);
      this.#drawing = this.#drawing.then(() => this.#add(address));
    }
    return this.#drawn().get(address) ?? null;
  }

  async #add(address: string): Promise<void> {
    const wave = await draw(address).catch(() => null); // the clip shows its name
    if (wave) this.#drawn.update((drawn) => new Map(drawn).set(address, wave));
  }
}
