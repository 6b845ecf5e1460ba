import type { ResolvedDocument, Size } from '@vantelle/design-format';

/** Samples a second of a video's sound. */
export const SOUND_RATE = 48_000;

export interface FilmRequest extends Size {
  doc: ResolvedDocument;
  /** Holds the last page until the music ends. */
  wholeSong: boolean;
}

/** A document that moves, ready to be filmed. */
export interface Film {
  /** Draws this moment. The picture stays as it is until the next one is asked for. */
  draw(seconds: number): Promise<HTMLCanvasElement>;
  close(): unknown;
}

/** What is heard from a moment on, for some seconds; silence where it is over. */
export type FilmSound = (from: number, seconds: number) => Promise<AudioBuffer>;

/** How documents of one kind move, and what is heard of them. */
export interface FilmKind {
  open(request: FilmRequest): Promise<Film>;
  /** The picture that stands for the film, where its first moment says little. */
  cover?(request: FilmRequest): Promise<HTMLCanvasElement>;
  /** Null for a silent document; fails when its files are gone. */
  sound(doc: ResolvedDocument): Promise<FilmSound | null>;
}
