/** Something that shows any of its moments when it is told to. */
export interface Playable {
  readonly seconds: number;
  advance(seconds: number): void;
}

/** What goes with a play on the screen. */
export interface Company {
  /** Starts where it stands. */
  music?: HTMLAudioElement | null;
  /** Runs once when the play is over, not when it is stopped. */
  ended?(): void;
}

/** Plays something at its own speed, a moment for each frame of the screen. Answers what stops it. */
export function playOnScreen(play: Playable, { music, ended }: Company = {}): () => void {
  let started: number | undefined;
  let frame = 0;
  const stop = (): void => {
    cancelAnimationFrame(frame);
    music?.pause();
  };
  const next = (now: number): void => {
    started ??= now;
    const seconds = (now - started) / 1000;
    play.advance(Math.min(seconds, play.seconds));
    if (seconds < play.seconds) frame = requestAnimationFrame(next);
    else {
      stop();
      ended?.();
    }
  };
  // Music that can't be played leaves the film silent.
  music?.play().catch(() => {});
  frame = requestAnimationFrame(next);
  return stop;
}
