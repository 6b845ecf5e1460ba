/** Samples a second of a video's sound. */
export const SOUND_RATE = 48_000;

/** Seconds of a sound file, from one moment of it on. */
export interface MusicPart {
  url: string;
  from: number;
  seconds: number;
}

/** The sound file that was asked for last: its parts are fetched one after the other. */
let open: { url: string; music: Promise<AudioBuffer> } | undefined;

async function read(url: string): Promise<AudioBuffer> {
  const answer = await fetch(url);
  if (!answer.ok) throw new Error('The file of the music is gone.');
  return new OfflineAudioContext(2, 1, SOUND_RATE).decodeAudioData(await answer.arrayBuffer());
}

/** The samples of a part for both sides in turn, as the bytes of 32-bit numbers; silence where the music is over. */
export async function musicPart({ url, from, seconds }: MusicPart): Promise<Uint8Array> {
  if (open?.url !== url) {
    open = { url, music: read(url) };
    // A file that is missing now may be back for the next export.
    open.music.catch(() => (open = undefined));
  }
  const context = new OfflineAudioContext(2, Math.round(seconds * SOUND_RATE), SOUND_RATE);
  const source = new AudioBufferSourceNode(context, { buffer: await open.music });
  source.connect(context.destination);
  source.start(0, from);
  const played = await context.startRendering();
  const [left, right] = [played.getChannelData(0), played.getChannelData(1)];
  const samples = new Float32Array(2 * played.length);
  for (let at = 0; at < played.length; at++) {
    samples[2 * at] = left[at]!;
    samples[2 * at + 1] = right[at]!;
  }
  return new Uint8Array(samples.buffer);
}
