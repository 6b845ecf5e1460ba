import { clipEnd } from './ticks.ts';
import type { Ticks, VideoProject } from './types.ts';

/** Just before the next scene: all has come in. */
const LAST = 12;

/** The moments that show each scene whole. The first one is on the card of a template, and the video opens there. */
export const sceneMoments = ({ scenes }: Pick<VideoProject, 'scenes'>): Ticks[] =>
  scenes.map((scene) => clipEnd(scene) - LAST);
