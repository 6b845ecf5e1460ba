import type { HostPicture } from '../host.ts';
import { FramePixels } from './frame-pixels.ts';
import type { MediaFile } from './open-file.ts';
import { copyPart, type SmallPart } from './small-part.ts';
import { upright } from './upright.ts';

/** A frame of a copy. Whoever asked for it closes it. */
export interface SmallPicture extends HostPicture {
  close(): void;
}

/** The small copy of one clip, made part after part where somebody looks. */
export class SmallCopy {
  /** The one that was used last comes last. */
  #parts: SmallPart[] = [];
  readonly #file: Promise<MediaFile | null>;
  #decoder?: VideoDecoder;
  #arrived: (frame: VideoFrame | null) => void = () => {};
  #last: Promise<unknown> = Promise.resolve();

  constructor(url: string) {
    this.#file = import('./open-file.ts').then(({ openFile }) => openFile(url)).catch(() => null);
  }

  get bytes(): number {
    return this.#parts.reduce((sum, part) => sum + part.bytes, 0);
  }

  /** The frame that shows at a second; null where nothing has been copied yet. */
  at(seconds: number): Promise<SmallPicture | null> {
    const part = this.#partAt(seconds);
    if (!part) return Promise.resolve(null);
    this.#parts = [...this.#parts.filter((each) => each !== part), part];
    const picture = this.#last.then(() => this.#read(part, seconds * 1e6 + 1));
    this.#last = picture.catch(() => {});
    return picture;
  }

  /** Copies what lies round a second, unless that has been done; false when nothing can be copied. */
  async copy(seconds: number, isWanted: () => boolean): Promise<boolean> {
    if (this.#partAt(seconds)) return true;
    const footage = (await this.#file)?.footage;
    const part = footage && (await copyPart(footage, seconds, isWanted).catch(() => null));
    if (part) this.#parts.push(part);
    return Boolean(part);
  }

  /** Lets go of the part that was out of sight for longest. */
  shrink(): void {
    this.#parts.shift();
  }

  close(): void {
    if (this.#decoder && this.#decoder.state !== 'closed') this.#decoder.close();
    this.#arrived(null);
    void this.#file.then((file) => file?.close());
  }

  #partAt(seconds: number): SmallPart | undefined {
    const time = seconds * 1e6 + 1;
    return this.#parts.find(({ from, until }) => from <= time && time < until);
  }

  async #read({ config, chunks }: SmallPart, time: number): Promise<SmallPicture | null> {
    const file = await this.#file;
    const shown = Math.max(
      0,
      chunks.findLastIndex(({ timestamp }) => timestamp <= time),
    );
    const whole = chunks.findLastIndex(({ type }, index) => type === 'key' && index <= shown);
    const frame = await this.#decoded(config, chunks.slice(whole, shown + 1));
    if (!frame || !file?.footage) return null;
    const source = await new FramePixels().of(frame);
    const picture = upright(source, frame.displayWidth, frame.displayHeight, file.footage.turn);
    return { ...picture, close: () => frame.close() };
  }

  /** The last of some frames, as soon as it is there; null when they can't be read. */
  #decoded(config: VideoDecoderConfig, chunks: readonly EncodedVideoChunk[]): Promise<VideoFrame | null> {
    const { promise, resolve } = Promise.withResolvers<VideoFrame | null>();
    const wanted = chunks.at(-1)?.timestamp;
    this.#arrived = (frame) => {
      if (!frame || frame.timestamp === wanted) return resolve(frame);
      frame.close();
    };
    const decoder = this.#ready(config);
    for (const chunk of chunks) decoder.decode(chunk);
    return promise;
  }

  #ready(config: VideoDecoderConfig): VideoDecoder {
    if (this.#decoder && this.#decoder.state !== 'closed') return this.#decoder;
    this.#decoder = new VideoDecoder({
      output: (frame) => this.#arrived(frame),
      error: () => this.#arrived(null),
    });
    this.#decoder.configure({ ...config, optimizeForLatency: true });
    return this.#decoder;
  }
}
