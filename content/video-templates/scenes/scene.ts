import type { Build, Span } from '../build.ts';

/** One scene of a template, with what it says. */
export interface Scene extends Span {
  /** As many lines as its kind takes; the scene that opens a video says the hook. */
  says: readonly string[];
  /** How many scenes of its kind came before it. */
  nth: number;
  hook: string;
  cta: string;
  /** What stands below the call, where the template has an end of its own. */
  end: string | undefined;
}

/** A kind of scene. */
export interface SceneMaker {
  /** The least time that it takes to read. */
  seconds: number;
  /** How many of the template's lines it says. */
  lines: number;
  draw(build: Build, scene: Scene): void;
}
