import type { MediaEntry } from '@vantelle/design-format/video/index';
import type { Synthesise } from './generated-sound.ts';

export type Context2D = CanvasRenderingContext2D | OffscreenCanvasRenderingContext2D;

/** Which part of a picture goes where, as `drawImage` takes it. */
export type PicturePlace = readonly [
  ...source: [x: number, y: number, width: number, height: number],
  ...target: [x: number, y: number, width: number, height: number],
];

/** A picture that a canvas can draw, with its size in pixels. */
export interface HostPicture {
  source: CanvasImageSource;
  width: number;
  height: number;
  /** Draws a picture that its file holds turned or mirrored; others are drawn from `source`. */
  draw?(g: Context2D, ...place: PicturePlace): void;
}

/** What drawing asks for; it answers at once, from what has been loaded. */
export interface DrawHost {
  /** The font family to draw a font key with. */
  family(font: string): string;
  /** What a media entry shows at a tick of its own; clips that show one video at once each get their own frame. */
  picture(media: MediaEntry, ticks: number, clipId?: string): HostPicture | null | undefined;
}

/** A sound that is decoded where it is heard: a whole one could fill the memory. */
export interface HostSound {
  seconds: number;
  /** What is heard from one of the `STEPS` of a second on; silence round the sound. It has the rate of the mix. */
  part(from: number, seconds: number): Promise<AudioBuffer>;
}

/** What the sound mix asks for. */
export interface AudioHost {
  /** The sound of a file; nothing for one without. */
  sound(media: MediaEntry): Promise<HostSound | null | undefined>;
  /** Makes the parts of generated sounds elsewhere than in the page. */
  synthesise?: Synthesise;
  /** Hears which sound can't be played, while the others go on. Where it is absent, a mix that lacks one fails. */
  unheard?(media: MediaEntry): void;
}
