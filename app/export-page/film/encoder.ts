import type { Size } from '@vantelle/design-format';

/** How frames become video; the same for every stretch of a film. */
export interface VideoForm extends Size {
  codec: string;
  /** Frames a second. */
  fps: number;
  /** Bits a second. */
  bitrate: number;
}

/** A frame in the file, or what the player has to be told before the first. */
export interface VideoPacket {
  data: Uint8Array;
  isKey: boolean;
}

/** What a player needs to know before the first frame. */
export interface VideoFacts {
  codec: string;
  codedWidth?: number;
  codedHeight?: number;
  description?: Uint8Array;
  colorSpace?: VideoColorSpaceInit;
}

/** H.264, which plays everywhere, at rising levels: each allows larger pictures, and older devices stop earlier. */
const H264 = ['avc1.640028', 'avc1.640032', 'avc1.640033', 'avc1.42E01E', 'avc1.42E033'];
/** For browsers without it. */
const OTHERS = ['vp09.00.40.08', 'vp09.00.51.08', 'vp8'];

const configOf = ({ fps, ...form }: VideoForm): VideoEncoderConfig => ({ ...form, framerate: fps });

/** The first codec that this browser can write a video of this form in; null when there is none. */
export async function findVideoCodec(form: Omit<VideoForm, 'codec'>): Promise<string | null> {
  for (const codec of [...H264, ...OTHERS]) {
    const isSupported = await VideoEncoder.isConfigSupported(configOf({ ...form, codec })).then(
      ({ supported }) => supported,
      () => false,
    );
    if (isSupported) return codec;
  }
  return null;
}

/** Seconds from one whole picture to the next: players can begin there, and cut. */
const WHOLE_EVERY = 2;

/** Colours as televisions and editing programs expect them: many take every video for one of these. */
const TELEVISION = { primaries: 'bt709', transfer: 'bt709', matrix: 'rgb', fullRange: false } as const;

/** A canvas as a frame whose colours become those of television. One that is made of the canvas itself can't. */
function frameOf(canvas: HTMLCanvasElement, times: { timestamp: number; duration: number }): VideoFrame {
  const { width, height } = canvas;
  const { data } = canvas.getContext('2d')!.getImageData(0, 0, width, height);
  const size = { codedWidth: width, codedHeight: height };
  const form = { format: 'RGBX', colorSpace: TELEVISION, transfer: [data.buffer] } as const;
  return new VideoFrame(data, { ...size, ...times, ...form });
}

/** Frames that wait for the encoder. More would only fill the memory. */
const MOST_WAITING = 8;

/** Encodes the frames of one stretch. It begins with a whole picture, so that stretches can be joined. */
export class StretchEncoder {
  readonly packets: VideoPacket[] = [];
  facts?: VideoFacts;
  readonly #fps: number;
  readonly #encoder: VideoEncoder;
  #failure?: DOMException;
  #count = 0;
  /** Ends waiting for the encoder. */
  #goOn = (): void => {};

  constructor(form: VideoForm) {
    this.#fps = form.fps;
    this.#encoder = new VideoEncoder({
      output: (chunk, metadata) => this.#keep(chunk, metadata?.decoderConfig),
      error: (failure) => {
        this.#failure = failure;
        this.#goOn();
      },
    });
    this.#encoder.addEventListener('dequeue', () => this.#goOn());
    this.#encoder.configure(configOf(form));
  }

  async add(picture: HTMLCanvasElement): Promise<void> {
    if (this.#failure) throw this.#failure;
    const [timestamp, next] = [this.#count, this.#count + 1].map((at) => Math.round((at * 1e6) / this.#fps));
    const frame = frameOf(picture, { timestamp: timestamp!, duration: next! - timestamp! });
    this.#encoder.encode(frame, { keyFrame: this.#count++ % (WHOLE_EVERY * this.#fps) === 0 });
    frame.close();
    while (this.#encoder.encodeQueueSize > MOST_WAITING && !this.#failure)
      await new Promise<void>((resolve) => (this.#goOn = resolve));
  }

  async finish(): Promise<void> {
    await this.#encoder.flush().catch((failure: unknown) => {
      throw this.#failure ?? failure;
    });
    this.close();
  }

  close(): void {
    if (this.#encoder.state !== 'closed') this.#encoder.close();
  }

  #keep(chunk: EncodedVideoChunk, facts?: VideoDecoderConfig): void {
    const data = new Uint8Array(chunk.byteLength);
    chunk.copyTo(data);
    this.packets.push({ data, isKey: chunk.type === 'key' });
    if (facts) this.facts = readFacts(facts);
  }
}

const bytesOf = (source: AllowSharedBufferSource): Uint8Array =>
  ArrayBuffer.isView(source)
    ? new Uint8Array(source.buffer, source.byteOffset, source.byteLength).slice()
    : new Uint8Array(source).slice();

function readFacts({ description, colorSpace, ...facts }: VideoDecoderConfig): VideoFacts {
  const { primaries, transfer, matrix, fullRange } = colorSpace ?? {};
  const { codec, codedWidth, codedHeight } = facts;
  return {
    codec,
    codedWidth,
    codedHeight,
    ...(description && { description: bytesOf(description) }),
    ...(colorSpace && { colorSpace: { primaries, transfer, matrix, fullRange } }),
  };
}
