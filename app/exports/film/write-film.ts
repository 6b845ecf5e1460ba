import type { ResolvedDocument } from '@vantelle/design-format';
import type { VideoExport } from '@vantelle/host-bridge';
import { canEncodeAudio, type Target } from 'mediabunny';
import { SOUND_RATE } from '../../export-page/film/film-kind.ts';
import type { DrawingPage } from '../../export-page/renderer.ts';
import { SOUND_FORM, VideoFile } from './video-file.ts';
import { planVideo, type VideoPlan, type VideoWishes } from './video-plan.ts';

/** The pages that a film may use. */
export interface FilmPages {
  use<Result>(work: (page: DrawingPage) => Promise<Result>): Promise<Result>;
  /** Does the work for each item, on as many pages at once as may be. */
  each<Item, Result>(
    items: readonly Item[],
    work: (page: DrawingPage, item: Item, index: number) => Promise<Result>,
    atOnce: number,
  ): Promise<Result[]>;
}

export interface FilmWishes extends VideoWishes {
  doc: ResolvedDocument;
  /** Ends the export at once. */
  signal?: AbortSignal;
  /** Hears how many frames of how many are made. */
  progress?(done: number, of: number): void;
}

/** Each page that films keeps a core busy. */
const FILMED_AT_ONCE = 6;

/** Seconds of sound that are on their way at once. */
const SOUND_PART = 10;

/** A step that ends when the export is stopped. */
function stoppable<Result>(step: Promise<Result>, signal?: AbortSignal): Promise<Result> {
  if (!signal) return step;
  const { promise, reject } = Promise.withResolvers<never>();
  const stop = (): void => reject(signal.reason);
  if (signal.aborted) stop();
  signal.addEventListener('abort', stop, { once: true });
  return Promise.race([step, promise]).finally(() => signal.removeEventListener('abort', stop));
}

async function findCodec(pages: FilmPages, { form }: VideoPlan): Promise<string> {
  const codec = await pages.use((page) => page.call('findVideoCodec', form));
  if (codec) return codec;
  throw new Error(
    `The browser on this computer can’t write videos of ${form.width} × ${form.height} pixels. Choose a smaller size.`,
  );
}

/** What can be heard of the document. A video is made without sound, too, when its files are gone. */
const findSound = (pages: FilmPages, doc: ResolvedDocument): Promise<'heard' | 'silent' | 'gone'> =>
  pages.use((page) =>
    page.call('openSound', doc).then(
      (isHeard) => (isHeard ? 'heard' : 'silent'),
      () => 'gone',
    ),
  );

/** Many browsers write sound themselves; what does it for the others is large. */
async function prepareSound(): Promise<void> {
  const form = { numberOfChannels: 2, sampleRate: SOUND_RATE, bitrate: SOUND_FORM.bitrate };
  if (await canEncodeAudio(SOUND_FORM.codec, form)) return;
  const { registerAacEncoder } = await import('@mediabunny/aac-encoder');
  registerAacEncoder();
}

async function addSound(
  page: DrawingPage,
  file: VideoFile,
  doc: ResolvedDocument,
  { seconds }: VideoPlan,
): Promise<void> {
  await page.call('openSound', doc);
  for (let from = 0; from < seconds; from += SOUND_PART)
    await file.addSound(
      await page.call('soundPart', { from, seconds: Math.min(SOUND_PART, seconds - from) }),
    );
}

/** Films the stretches on several pages side by side, each frame at its moment. */
function addFrames(
  pages: FilmPages,
  file: VideoFile,
  { doc, wholeSong = false, signal, progress }: FilmWishes,
  { form, frames, stretches }: VideoPlan,
  codec: string,
): Promise<void[]> {
  const ready = new WeakSet<DrawingPage>();
  let done = 0;
  progress?.(done, frames);
  const film = async (page: DrawingPage, stretch: VideoPlan['stretches'][number], place: number) => {
    if (!ready.has(page)) {
      const { width, height } = form;
      await stoppable(page.call('openFilm', { doc, wholeSong, width, height }), signal);
      ready.add(page);
    }
    const filmed = await stoppable(page.call('filmStretch', { ...stretch, ...form, codec }), signal);
    await file.add(place, filmed);
    progress?.((done += stretch.until - stretch.from), frames);
  };
  return pages.each(stretches, film, FILMED_AT_ONCE);
}

/** Writes a document that moves as a video, frame by frame: a slow computer takes longer and writes the same file. */
export async function writeFilm(
  pages: FilmPages,
  request: FilmWishes,
  target: Target,
): Promise<Omit<VideoExport, 'files' | 'outDir' | 'bytes'>> {
  const { doc, signal } = request;
  const plan = planVideo(doc, request);
  const codec = await stoppable(findCodec(pages, plan), signal);
  const sound = request.audio === false ? 'silent' : await stoppable(findSound(pages, doc), signal);
  const hasSound = sound === 'heard';
  if (hasSound) await prepareSound();

  const { width, height } = plan.form;
  const filmed = { doc, wholeSong: request.wholeSong ?? false, width, height };
  const cover = await stoppable(
    pages.use((page) => page.call('filmCover', filmed)),
    signal,
  );

  const file = new VideoFile({ target, codec, plan, hasSound, cover });
  try {
    await file.start();
    const heard = hasSound && pages.use((page) => addSound(page, file, doc, plan));
    await Promise.all([addFrames(pages, file, request, plan, codec), heard && stoppable(heard, signal)]);
    await file.finish();
  } catch (failure) {
    await file.giveUp();
    throw failure;
  }
  const { seconds, frames } = plan;
  return {
    width,
    height,
    seconds,
    frames,
    playsEverywhere: codec.startsWith('avc'),
    audio: hasSound,
    lacksMusic: sound === 'gone',
  };
}
