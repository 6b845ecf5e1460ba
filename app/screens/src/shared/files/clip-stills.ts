import { Injectable, signal } from '@angular/core';
import { drawTellingMoment } from '@vantelle/canvas-engine/telling-moment';

const WIDTH = 240;
const AT_SECOND = 0.5;
const PATIENCE = 10_000;

const settled = (player: HTMLVideoElement, event: string): Promise<void> =>
  new Promise((resolve, reject) => {
    player.addEventListener(event, () => resolve(), { once: true });
    player.addEventListener('error', () => reject(new Error('The clip can’t be played.')), { once: true });
    setTimeout(() => reject(new Error('The clip takes too long.')), PATIENCE);
  });

/** A small picture of what a clip shows after half a second, or once there is something to see; rejects for one that can't be played. */
async function drawStill(address: string): Promise<string> {
  const player = Object.assign(document.createElement('video'), { muted: true, preload: 'auto' });
  try {
    const ready = settled(player, 'loadeddata');
    player.src = address;
    await ready;
    const height = Math.round((WIDTH * player.videoHeight) / player.videoWidth);
    const canvas = Object.assign(document.createElement('canvas'), { width: WIDTH, height });
    const length = Number.isFinite(player.duration) ? player.duration : 0;
    await drawTellingMoment(canvas, { usual: Math.min(AT_SECOND, length / 2), length }, async (moment) => {
      const there = settled(player, 'seeked');
      player.currentTime = moment;
      await there;
      canvas.getContext('2d')!.drawImage(player, 0, 0, WIDTH, height);
    });
    return canvas.toDataURL('image/jpeg', 0.8);
  } finally {
    // A player that is only let go keeps its connection for a while.
    player.removeAttribute('src');
    player.load();
  }
}

/**
 * Stills of clips for lists, each drawn once and one after the other: a browser opens few connections, and a list full
 * of players would hold them all.
 */
@Injectable({ providedIn: 'root' })
export class ClipStills {
  readonly #drawn = signal<ReadonlyMap<string, string>>(new Map());
  readonly #asked = new Set<string>();
  readonly #waiting: string[] = [];
  #isDrawing = false;

  /** The still of the clip at an address; null while it is drawn, and when it can't be. */
  of(address: string): string | null {
    if (!this.#asked.has(address)) {
      this.#asked.add(address);
      this.#waiting.push(address);
      void this.#draw();
    }
    return this.#drawn().get(address) ?? null;
  }

  /** What was asked for last is on screen now. */
  async #draw(): Promise<void> {
    if (this.#isDrawing) return;
    this.#isDrawing = true;
    for (let address = this.#waiting.pop(); address; address = this.#waiting.pop()) {
      const still = await drawStill(address).catch(() => null);
      if (still) this.#drawn.update((drawn) => new Map(drawn).set(address!, still));
    }
    this.#isDrawing = false;
  }
}
