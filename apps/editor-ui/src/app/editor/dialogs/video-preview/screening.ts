import { playOnScreen } from '@vantelle/canvas-engine/player/on-screen';
import { filmOf, secondsOf } from '@vantelle/canvas-engine/player/film';
import { Player } from '@vantelle/canvas-engine/player/player';
import { pageMoves } from '@vantelle/canvas-engine/player/reading';
import { StaticCanvas } from '@vantelle/canvas-engine/scene';
import { videoTiming, type DesignDocument, type Size } from '@vantelle/design-format';

export interface ScreeningWishes {
  audio: boolean;
  wholeSong: boolean;
}

const inSeconds = (seconds: number): string => `${Math.round(seconds * 100) / 100} s`;

const zoomOf = ({ width, height }: Size): number =>
  Math.min((0.8 * innerWidth) / width, (0.75 * innerHeight) / height, 1);

/** How large a design is shown in this window: never larger than it is. */
export function shownSize(design: Size): Size {
  const zoom = zoomOf(design);
  return { width: Math.round(design.width * zoom), height: Math.round(design.height * zoom) };
}

/** What is said of a video before it plays. */
export function describe(design: DesignDocument, { audio, wholeSong }: ScreeningWishes): string {
  if (!design.pages.some(pageMoves))
    return 'Nothing on this design moves yet: give a page an effect, or an element an animation.';
  const { seconds, held } = videoTiming(design, { wholeSong });
  const { length } = design.pages;
  return [
    inSeconds(seconds),
    `${length} page${length === 1 ? '' : 's'}`,
    audio && design.music?.url ? 'with music' : 'silent',
    ...(held > 0 ? [`last page held ${inSeconds(held)} for the song`] : []),
  ].join(' · ');
}

/** A design that is shown as a video on a surface of its own. */
export class Screening {
  readonly length: string;
  readonly #canvas: StaticCanvas;
  readonly #player: Player;
  readonly #music: HTMLAudioElement | null;
  readonly #musicFrom: number;
  #stop = (): void => {};

  constructor(surface: HTMLCanvasElement, design: DesignDocument, { audio, wholeSong }: ScreeningWishes) {
    const film = filmOf(design, { wholeSong });
    this.#canvas = new StaticCanvas(surface, shownSize(design));
    this.#canvas.setZoom(zoomOf(design));
    this.#player = new Player(this.#canvas, film);
    this.length = inSeconds(secondsOf(film));
    this.#music = audio && design.music?.url ? new Audio(design.music.url) : null;
    this.#musicFrom = Math.max(0, Number(design.music?.start_time) || 0);
  }

  /** Shows the first moment. */
  begin(): Promise<void> {
    return this.#player.step(0);
  }

  /** Plays it from its start; settles when it is over, and never when it is ended before. */
  play(): Promise<void> {
    const music = this.#music;
    if (music) music.currentTime = this.#musicFrom;
    return new Promise((ended, failed) => {
      this.#stop = playOnScreen(this.#player, { music, ended, failed });
    });
  }

  end(): void {
    this.#stop();
    this.#player.end();
    void this.#canvas.dispose();
  }
}
