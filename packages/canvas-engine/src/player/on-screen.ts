/** Something that shows any of its moments when it is told to. */
export interface Playable {
  readonly seconds: number;
  /** Fetches what a moment needs; undefined when it is there. */
  prepare?(seconds: number): Promise<void> | undefined;
  advance(seconds: number): void;
}

/** What sounds with a play. */
export interface Soundtrack {
  /** Sounds from a second of the play on. Answers a clock of what is heard; null when it was stopped before it began. */
  play(from: number): Promise<(() => number) | null>;
  stop(): void;
}

/** What goes with a play on the screen. */
export interface Company {
  /** The pictures follow what is heard of it. */
  sound?: Soundtrack | null;
  /** Runs once when the play is over, not when it is stopped. */
  ended?(): void;
  /** Runs when the play can't go on. */
  failed?(reason: unknown): void;
}

function clockFrom(seconds: number): () => number {
  const started = performance.now() - seconds * 1000;
  return () => (performance.now() - started) / 1000;
}

/** Plays something at its own speed, a moment for each frame of the screen. Answers what stops it. */
export function playOnScreen(play: Playable, { sound, ended, failed }: Company = {}): () => void {
  let isStopped = false;
  let clock = clockFrom(0);
  let frame = 0;
  const stop = (): void => {
    isStopped = true;
    cancelAnimationFrame(frame);
    sound?.stop();
  };
  const goOn = async (seconds: number): Promise<void> => {
    await play.prepare?.(seconds);
    const heard = isStopped ? null : await sound?.play(seconds);
    clock = heard ?? clockFrom(seconds);
    if (!isStopped) frame = requestAnimationFrame(next);
  };
  const begin = (seconds: number): void =>
    void goOn(seconds).catch((reason: unknown) => {
      if (isStopped) return;
      stop();
      failed?.(reason);
    });
  const next = (): void => {
    const seconds = Math.min(play.seconds, Math.max(0, clock()));
    if (play.prepare?.(seconds)) {
      sound?.stop();
      return begin(seconds);
    }
    play.advance(seconds);
    if (seconds < play.seconds) frame = requestAnimationFrame(next);
    else {
      stop();
      ended?.();
    }
  };
  begin(0);
  return stop;
}
