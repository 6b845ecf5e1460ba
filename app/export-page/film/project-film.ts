/*
 * Films a video project by drawing moments of it on the one canvas of a `DrawnProject`. An opened
 * film keeps that drawing until its caller closes it, while a cover or a single frame opens its
 * own and closes it even when drawing fails. Sound needs no drawing and comes from the timeline
 * alone.
 */
import { drawTellingMoment } from '@vantelle/canvas-engine/pictures/telling-moment';
import type { Size } from '@vantelle/design-format';
import { coverMoment, onFrame, readProject, TICKS_PER_SECOND } from '@vantelle/design-format/video/index';
import { DrawnProject, projectSound, type LoadedProject } from './drawn-project.ts';
import type { FilmKind } from './film-kind.ts';

/** What the video studio makes, drawn as its stage shows it. */
export const projectFilm: FilmKind = {
  async open({ doc, width, height }) {
    const loaded = { project: readProject(doc.timeline), fontUrls: doc.fontUrls };
    const drawn = await DrawnProject.open(loaded, { width, height });
    return {
      async draw(seconds) {
        // Rounding takes out the error of dividing by the frame rate: at 120 ticks a second, frame
        // 1 of 30 a second is 0.0333 s, tick 4.
        await drawn.draw(Math.round(seconds * TICKS_PER_SECOND));
        return drawn.canvas;
      },
      close: () => drawn.close(),
    };
  },
  async cover({ doc, width, height }) {
    const loaded = { project: readProject(doc.timeline), fontUrls: doc.fontUrls };
    const drawn = await DrawnProject.open(loaded, { width, height });
    try {
      const { duration, fps } = loaded.project;
      const moments = { usual: coverMoment(loaded.project), length: duration };
      await drawTellingMoment(drawn.canvas, moments, (moment) => drawn.draw(onFrame(moment, fps)));
      // The caller reads this canvas after `close` has run, so closing must leave its pixels
      // alone.
      return drawn.canvas;
    } finally {
      drawn.close();
    }
  },
  sound: ({ timeline }) => projectSound(readProject(timeline)),
};

export interface ProjectMoment extends LoadedProject, Size {
  ticks: number;
  /** A type of picture that the browser writes; PNG when absent. */
  type?: string;
  /**
   * From 0 to 1, and used only for types that lose detail, such as JPEG.
   */
  quality?: number;
}

/** One moment of a video as the data address of a picture. */
export async function videoProjectFrame({
  ticks,
  type,
  quality,
  ...request
}: ProjectMoment): Promise<string> {
  const { width, height } = request;
  const drawn = await DrawnProject.open(request, { width, height });
  try {
    await drawn.draw(ticks);
    return drawn.canvas.toDataURL(type, quality);
  } finally {
    drawn.close();
  }
}
