import type { HostSound } from '@vantelle/canvas-engine/video/host';
import { songOf } from '@vantelle/canvas-engine/video/media/song-file';
import type { Music } from '@vantelle/design-format';
import { SOUND_RATE, type FilmSound } from './film-kind.ts';

/** The sound file that was asked for last: its parts are fetched one after the other. */
let open: { url: string; song: Promise<HostSound> } | undefined;

/** A sound for both sides. */
function onBothSides(buffer: AudioBuffer): Promise<AudioBuffer> {
  const context = new OfflineAudioContext(2, buffer.length, SOUND_RATE);
  const source = new AudioBufferSourceNode(context, { buffer });
  source.connect(context.destination);
  source.start();
  return context.startRendering();
}

/** A design's music, from the moment of the song at which it is to begin. */
export async function designMusic({ url, start_time }: Music): Promise<FilmSound> {
  if (open?.url !== url) {
    open = { url, song: songOf(url) };
    // A file that is missing now may be back for the next export.
    open.song.catch(() => (open = undefined));
  }
  const song = await open.song;
  const start = Math.max(0, Number(start_time) || 0);
  return async (from, seconds) => onBothSides(await song.part(start + from, seconds));
}
