/*
 * Runs one film export from end to end: it opens a file at the path that writeFinishedFile hands
 * out, lets writeFilm fill it through filmTarget, and closes it whether that worked or not, before
 * the file is finished.
 */
import fs from 'node:fs/promises';
import type { Desktop } from '@vantelle/desktop';
import type { VideoExport } from '@vantelle/host-bridge';
import { exportPages } from '../pages/export-pages.ts';
import { filmTarget } from './film-target.ts';
import { writeFilm, type FilmWishes } from '../film/write-film.ts';
import { writeFinishedFile } from '../files/finished-file.ts';

export interface VideoRequest extends FilmWishes {
  outFile: string;
}

export type VideoResult = Omit<VideoExport, 'outDir'>;

/** Writes a document that moves as a video. Nothing is written when the export fails or is stopped. */
export async function exportFilm(desktop: Desktop, request: VideoRequest): Promise<VideoResult> {
  const { outFile } = request;
  let film: Awaited<ReturnType<typeof writeFilm>>;
  const bytes = await writeFinishedFile(outFile, async (beside) => {
    const file = await fs.open(beside, 'w');
    try {
      film = await writeFilm(exportPages(desktop), request, filmTarget(file));
    } finally {
      await file.close();
    }
  });
  // The callback has ended once the bytes are known, so film is set here.
  return { ...film!, files: [outFile], bytes };
}
