import { withoutPlaceholders } from '@vantelle/design-format/collage/photo-frames';
import type { ResolvedDocument } from '@vantelle/design-format';
import type { FormatOptions, VideoExport } from '@vantelle/host-bridge';
import { drawingFrame } from './drawing-frame.ts';
import type { Run } from './running-download.ts';
import { onSite } from './site.ts';

/** Whether this browser encodes videos. */
export const canFilm = (): boolean => 'VideoEncoder' in window;

const loadFilm = (): Promise<typeof import('./film.ts')> =>
  import(onSite('share/film.js')).catch((cause: unknown) => {
    throw new Error(
      'The part that makes videos could not be loaded. Check the internet connection and try again.',
      { cause },
    );
  });

/** Makes a design that moves a video, and tells how far it is. */
export async function makeVideo(
  doc: ResolvedDocument,
  options: FormatOptions<'video'>,
  { signal, progress }: Run,
): Promise<{ file: Blob; facts: Omit<VideoExport, 'files' | 'outDir' | 'bytes'> }> {
  progress(0);
  const [{ film }, frame] = await Promise.all([loadFilm(), drawingFrame()]);
  signal.throwIfAborted();
  return film(frame, {
    ...options,
    doc: { ...doc, pages: doc.pages.map(withoutPlaceholders) },
    signal,
    progress: (done, of) => progress(done / of),
  });
}
