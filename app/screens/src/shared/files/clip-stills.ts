import { Injectable, signal } from '@angular/core';
import { refuseHuge } from '@vantelle/canvas-engine/player/huge-clip';
import { seek } from '@vantelle/canvas-engine/player/seek';
import { drawTellingMoment } from '@vantelle/canvas-engine/pictures/telling-moment';

const WIDTH = 240;
const AT_SECOND = 0.5;
const PATIENCE = 10_000;

const loaded = (player: HTMLVideoElement): Promise<void> =>
  new Promise((resolve, reject) => {
    player.addEventListener('loadeddata', () => resolve(), { once: true });
    player.addEventListener('error', () => reject(new Error('The clip can’t be played.')), { once: true });
    setTimeout(() => reject(new Error('The clip takes too long.')), PATIENCE);
  });

/** A picture that is asked for: of a clip as a whole, or of one of its seconds. */
interface Wish {
  address: string;
  second?: number | undefined;
}

/**
 * A small picture of what a clip shows at a second; without one after half a second, or once there is something to see.
 * Rejects for a clip that can't be played.
 */
async function drawStill({ address, second }: Wish): Promise<string> {
  const player = Object.assign(document.createElement('video'), { muted: true, preload: 'auto' });
  refuseHuge(player);
  try {
    const ready = loaded(player);
    player.src = address;
    await ready;
    const height = Math.round((WIDTH * player.videoHeight) / player.videoWidth);
    const canvas = Object.assign(document.createElement('canvas'), { width: WIDTH, height });
    const length = Number.isFinite(player.duration) ? player.duration : 0;
    const draw = async (moment: number): Promise<void> => {
      if (!(await seek(player, moment, PATIENCE))) throw new Error('The clip takes too long.');
      canvas.getContext('2d')!.drawImage(player, 0, 0, WIDTH, height);
    };
    if (second !== undefined) await draw(second);
    else await drawTellingMoment(canvas, { usual: Math.min(AT_SECOND, length / 2), length }, draw);
    return canvas.toDataURL('image/jpeg', 0.8);
  } finally {
    // A player that is only let go keeps its connection for a while.
    player.removeAttribute('src');
    player.load();
  }
}

const keyOf = ({ address, second }: Wish): string => `${address} ${second ?? ''}`;

/**
 * Stills of clips for lists, each drawn once and one after the other: a browser opens few connections, and a list full
 * of players would hold them all.
 */
@Injectable({ providedIn: 'root' })
export class ClipStills {
  readonly #drawn = signal<ReadonlyMap<string, string>>(new Map());
  readonly #asked = new Set<string>();
  readonly #waiting: Wish[] = [];
  #isDrawing = false;

  /** The still of the clip at an address, or of a second of it; null while it is drawn, and when it can't be. */
  of(address: string, second?: number): string | null {
    const key = keyOf({ address, second });
    if (!this.#asked.has(key)) {
      this.#asked.add(key);
      this.#waiting.push({ address, second });
      void this.#draw();
    }
    return this.#drawn().get(key) ?? null;
  }

  /** What was asked for last is on screen now. */
  async #draw(): Promise<void> {
    if (this.#isDrawing) return;
    this.#isDrawing = true;
    for (let wish = this.#waiting.pop(); wish; wish = this.#waiting.pop()) {
      const key = keyOf(wish);
      const still = await drawStill(wish).catch(() => null);
      if (still) this.#drawn.update((drawn) => new Map(drawn).set(key, still));
    }
    this.#isDrawing = false;
  }
}
