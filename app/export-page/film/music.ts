import { openFile } from '@vantelle/canvas-engine/video/media/open-file';
import { soundOf } from '@vantelle/canvas-engine/video/media/sound-file';
import type { Music } from '@vantelle/design-format';
import { SOUND_RATE, type FilmSound } from './film-kind.ts';

/** Any part of a song, silent where that is over. */
type Song = (from: number, seconds: number) => Promise<AudioBuffer>;

/** The sound file that was asked for last: its parts are fetched one after the other. */
let open: { url: string; song: Promise<Song> } | undefined;

/** What only the browser reads is decoded as a whole; it ends at the first damaged packet. */
async function readWhole(url: string): Promise<Song> {
  const answer = await fetch(url);
  if (!answer.ok) throw new Error('The file of the music is gone.');
  const whole = await new OfflineAudioContext(2, 1, SOUND_RATE).decodeAudioData(await answer.arrayBuffer());
  return (from, seconds) => played(whole, from, seconds);
}

async function read(url: string): Promise<Song> {
  const file = await openFile(url).catch(() => null);
  if (!file?.audio) return readWhole(url);
  const sound = await soundOf(url, file.audio);
  return async (from, seconds) => played(await sound.part(from, seconds), 0, seconds);
}

/** A stretch of a sound for both sides. */
function played(buffer: AudioBuffer, from: number, seconds: number): Promise<AudioBuffer> {
  const context = new OfflineAudioContext(2, Math.round(seconds * SOUND_RATE), SOUND_RATE);
  const source = new AudioBufferSourceNode(context, { buffer });
  source.connect(context.destination);
  source.start(0, from);
  return context.startRendering();
}

/** A design's music, from the moment of the song at which it is to begin. */
export async function designMusic({ url, start_time }: Music): Promise<FilmSound> {
  if (open?.url !== url) {
    open = { url, song: read(url) };
    // A file that is missing now may be back for the next export.
    open.song.catch(() => (open = undefined));
  }
  const song = await open.song;
  const start = Math.max(0, Number(start_time) || 0);
  return (from, seconds) => song(start + from, seconds);
}
