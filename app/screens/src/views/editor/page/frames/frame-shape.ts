import type { LibraryShape } from '../shapes/svg-shapes.ts';

/** The outline of a frame, in a box of 100 by 100. */
export type FrameShape = Pick<LibraryShape, 'id' | 'name' | 'd' | 'evenOdd'>;

/** Begins the names of frames, by which their tiles are known. */
export const FRAME_NAME = 'Frame · ';
