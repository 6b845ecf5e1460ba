import {
  collectAssetRefs,
  PRIMARY_KEYS,
  SOURCE_ALTERNATIVES,
  type ResolvedDocument,
} from '@vantelle/design-format';
import type { HostContext } from '../../base/context.ts';
import { filmDocument } from '../../base/documents/film-document.ts';
import { toFile, type ExportFormat } from '../export-format.ts';

const DRAWN_KEYS = [...PRIMARY_KEYS, ...SOURCE_ALTERNATIVES];

/** How many of a design's pictures are gone from the library. */
const countLost = ({ missingAssets = [], ...doc }: ResolvedDocument): number =>
  collectAssetRefs(doc).filter(({ key, value }) => DRAWN_KEYS.includes(key) && missingAssets.includes(value))
    .length;

const write = toFile<'video'>({
  extension: 'mp4',
  label: 'MP4 video',
  of: 'film',
  ready: filmDocument,
  // Upright is the usual shape of a film. The others go to other places, as files of their own.
  tellApart: ({ timeline: { aspectRatio = '9:16' } = {} }) =>
    aspectRatio === '9:16' ? '' : `-${String(aspectRatio).replace(/\W+/g, 'x')}`,
  async write({ desktop, doc, file, options, run }) {
    // Few people need it, and what writes videos is large.
    const { exportFilm } = await import('./export-video.ts');
    const film = await exportFilm(desktop, {
      ...options,
      doc,
      outFile: file,
      signal: run.signal,
      progress: (done, of) => run.progress(done / of),
    });
    return { ...film, unresolved: countLost(doc) };
  },
});

const writing = new WeakSet<HostContext>();

/** What moves, with its sound: a design's pages one after the other, or what a studio makes. One at a time. */
export const video: ExportFormat<'video'> = async (host, ...request) => {
  if (writing.has(host)) throw new Error('A video is already being exported.');
  writing.add(host);
  try {
    return await write(host, ...request);
  } finally {
    writing.delete(host);
  }
};
