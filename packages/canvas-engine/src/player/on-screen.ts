/** Something that shows any of its moments when it is told to. */
export interface Playable {
  readonly seconds: number;
  /** Fetches what a moment needs; undefined when it is there. */
  prepare?(seconds: number): Promise<void> | undefined;
  advance(seconds: number): void;
}

/** What goes with a play on the screen. */
export interface Company {
  /** Starts where it stands. */
  music?: HTMLAudioElement | null;
  /** Runs once when the play is over, not when it is stopped. */
  ended?(): void;
  /** Runs when the play can't go on. */
  failed?(reason: unknown): void;
}

/** Plays something at its own speed, a moment for each frame of the screen. Answers what stops it. */
export function playOnScreen(play: Playable, { music, ended, failed }: Company = {}): () => void {
  let isStopped = false;
  let started = 0;
  let frame = 0;
  const stop = (): void => {
    isStopped = true;
    cancelAnimationFrame(frame);
    music?.pause();
  };
  const goOn = (seconds: number): void => {
    if (isStopped) return;
    // Music that can't be played leaves the film silent.
    music?.play().catch(() => {});
    started = performance.now() - seconds * 1000;
    frame = requestAnimationFrame(next);
  };
  const next = (now: number): void => {
    const seconds = Math.min(play.seconds, Math.max(0, (now - started) / 1000));
    const coming = play.prepare?.(seconds);
    if (coming) {
      music?.pause();
      coming
        .then(() => goOn(seconds))
        .catch((reason: unknown) => {
          stop();
          failed?.(reason);
        });
      return;
    }
    play.advance(seconds);
    if (seconds < play.seconds) frame = requestAnimationFrame(next);
    else {
      stop();
      ended?.();
    }
  };
  goOn(0);
  return stop;
}
