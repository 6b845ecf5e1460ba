import {
  AudioSample,
  AudioSampleSource,
  EncodedPacket,
  EncodedVideoPacketSource,
  Mp4OutputFormat,
  Output,
  type Target,
} from 'mediabunny';
import type { VideoPacket, VideoFacts } from '../../export-page/film/encoder.ts';
import type { FilmedStretch } from '../../export-page/film/film.ts';
import { SOUND_RATE } from '../../export-page/film/film-kind.ts';
import type { VideoPlan } from './video-plan.ts';

/** How sound is written. */
export const SOUND_FORM = { codec: 'aac', bitrate: 192_000 } as const;

/** Samples in a packet of sound. */
const SOUND_PACKET = 1024;

const codecOf = (name: string): 'avc' | 'vp9' | 'vp8' =>
  name.startsWith('avc') ? 'avc' : name.startsWith('vp09') ? 'vp9' : 'vp8';

const areSame = (one: ArrayLike<number> = [], other: ArrayLike<number> = []): boolean =>
  one.length === other.length && Array.from(one).every((byte, at) => byte === other[at]);

/** Every frame is read with what stands before the first, so stretches that were written otherwise can't be joined. */
function assertAlike(one: VideoFacts, other: VideoFacts): void {
  if (!areSame(one.description, other.description))
    throw new Error('The browser wrote parts of the video in different forms. Export it again.');
}

export interface VideoFileRequest {
  /** Where its bytes go. */
  target: Target;
  codec: string;
  plan: VideoPlan;
  hasSound: boolean;
  /** A JPEG that file lists show in place of the first frame. */
  cover?: Uint8Array | null;
}

/** An MP4 file that is written while its film is made. What players read first stands first. */
export class VideoFile {
  readonly #output: Output;
  readonly #video: EncodedVideoPacketSource;
  readonly #sound = new AudioSampleSource(SOUND_FORM);
  readonly #fps: number;
  /** Stretches whose turn hasn't come yet. */
  readonly #early = new Map<number, FilmedStretch>();
  #next = 0;
  #frame = 0;
  #samples = 0;
  #facts?: VideoFacts;
  #writing = Promise.resolve();

  constructor({ target, codec, plan: { form, frames }, hasSound, cover }: VideoFileRequest) {
    this.#fps = form.fps;
    this.#output = new Output({
      format: new Mp4OutputFormat({ fastStart: 'reserve' }),
      target,
    });
    if (cover)
      this.#output.setMetadataTags({ images: [{ data: cover, mimeType: 'image/jpeg', kind: 'coverFront' }] });
    this.#video = new EncodedVideoPacketSource(codecOf(codec));
    this.#output.addVideoTrack(this.#video, { frameRate: form.fps, maximumPacketCount: frames });
    const packets = Math.ceil(((frames / form.fps) * SOUND_RATE) / SOUND_PACKET);
    if (hasSound) this.#output.addAudioTrack(this.#sound, { maximumPacketCount: packets + 4 });
  }

  start(): Promise<void> {
    return this.#output.start();
  }

  /** Takes the stretches of the film in any order, each with its place from 0. */
  add(place: number, stretch: FilmedStretch): Promise<void> {
    this.#early.set(place, stretch);
    return (this.#writing = this.#writing.then(() => this.#writeThoseInTurn()));
  }

  /** Takes the sound from its start on: the samples of both sides in turn. */
  async addSound(data: Uint8Array): Promise<void> {
    const timestamp = this.#samples / SOUND_RATE;
    const form = { format: 'f32', numberOfChannels: 2, sampleRate: SOUND_RATE } as const;
    const sample = new AudioSample({ data, timestamp, ...form });
    this.#samples += sample.numberOfFrames;
    await this.#sound.add(sample);
    sample.close();
  }

  async finish(): Promise<void> {
    await this.#writing;
    await this.#output.finalize();
  }

  /** Closes the file as it is. */
  async giveUp(): Promise<void> {
    await this.#writing.catch(() => {}); // whoever added it was told
    await this.#output.cancel();
  }

  async #writeThoseInTurn(): Promise<void> {
    for (let stretch = this.#early.get(this.#next); stretch; stretch = this.#early.get(this.#next)) {
      this.#early.delete(this.#next++);
      assertAlike((this.#facts ??= stretch.facts), stretch.facts);
      for (const packet of stretch.packets) await this.#write(packet, stretch.facts);
    }
  }

  async #write({ data, isKey }: VideoPacket, decoderConfig: VideoFacts): Promise<void> {
    const at = this.#frame++ / this.#fps;
    const packet = new EncodedPacket(data, isKey ? 'key' : 'delta', at, 1 / this.#fps);
    await this.#video.add(packet, at === 0 ? { decoderConfig } : undefined);
  }
}
