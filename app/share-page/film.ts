// What makes videos behind a link. The page loads it with the first one, since most people take home something else.
import { BufferTarget } from 'mediabunny';
import type { VideoExport } from '@vantelle/host-bridge';
import { writeFilm, type FilmPages, type FilmWishes } from '../exports/film/write-film.ts';
import type { DrawingPage, ExportPageOperations as Operations } from '../export-page/renderer.ts';

type AnyOperation = (...request: unknown[]) => unknown;

/** One page that does everything in turn: all frames of a site share a core. */
function onlyPage(frame: Operations): FilmPages {
  const page: DrawingPage = {
    // The frame has classes of its own, which nothing here would take for what they are.
    call: async (name, ...request) =>
      structuredClone(await (frame[name] as AnyOperation)(...request)) as never,
  };
  return {
    use: (work) => work(page),
    async each(items, work) {
      const results = [];
      for (const [index, item] of items.entries()) results.push(await work(page, item, index));
      return results;
    },
  };
}

/** Writes a design that moves as an MP4 file, in the memory of this page. */
export async function film(
  frame: Operations,
  wishes: FilmWishes,
): Promise<{ file: Blob; facts: Omit<VideoExport, 'files' | 'outDir' | 'bytes'> }> {
  const target = new BufferTarget();
  const facts = await writeFilm(onlyPage(frame), wishes, target);
  return { file: new Blob([target.buffer!], { type: 'video/mp4' }), facts };
}
