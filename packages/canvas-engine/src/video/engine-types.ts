import type { MediaEntry, TextClip, Ticks, VideoProject } from '@vantelle/design-format/video/index';

/** What the engine asks of the application: the host knows the files, the screens' font registry the fonts. */
export interface VideoSources {
  /** The face of each font key and the address of its file; one that can't be had is missing. */
  fonts(keys: readonly string[]): Promise<Record<string, { family: string; url: string }>>;
  /** The address of each medium's file; one whose file is gone has none. */
  mediaUrls(project: { media: readonly MediaEntry[] }): Promise<Record<string, string>>;
  /** Makes fonts drawable, each family with the address of its file. Settles when all have been tried. */
  registerFonts(urls: Record<string, string>): Promise<unknown>;
  /** Hears that fonts, or perhaps files, have come which pictures were already drawn without. */
  fontsArrived?(): void;
  /** Hears in a sentence what can't be heard while a video plays on. */
  unheard?(problem: string): void;
  /** Hires a worker that runs `video/sound-worker.ts`; absent to make generated sounds in the page. */
  worker?(): Worker;
}

/** The tick that the picture is to show now, between two ticks as well. */
export type VideoClock = () => number;

/** Draws and plays a video in a window. Every operation first loads what its video has got since. */
export interface VideoEngine {
  /** The ids of media whose files are gone or can't be read. */
  readonly missing: ReadonlySet<string>;
  /** Looks for what is missing once more: the library has got files. */
  lookAgain(): void;
  ready(project: VideoProject): Promise<void>;
  /** Draws a moment over the whole canvas. One that a later moment for the same canvas overtakes is left out. */
  draw(canvas: HTMLCanvasElement, project: VideoProject, ticks: number): Promise<void>;
  /** Draws a moment that somebody moved to: at once, though softer where its clips take long, and sharp soon after. */
  show(canvas: HTMLCanvasElement, project: VideoProject, ticks: number): Promise<void>;
  /** Draws a small video out of the fonts and files of a loaded one, as panels do for their pictures. */
  drawWith(
    loaded: VideoProject,
    canvas: HTMLCanvasElement,
    project: VideoProject,
    ticks: number,
  ): Promise<void>;
  /** The height that a text's words take at its width, in project pixels; null before anything is loaded. */
  textHeight(clip: TextClip): number | null;
  /** The largest size, up to its own, at which its words stay within its width and a height; null before anything is loaded. */
  fittingSize(clip: TextClip, height: number): number | null;
  /** Lets the video sound from a tick on; null when it was stopped or started anew before it began. */
  play(project: VideoProject, from: Ticks, silent?: boolean): Promise<VideoClock | null>;
  stop(): void;
  /** Lets go of everything; the engine can be made ready again. */
  dispose(): void;
}
