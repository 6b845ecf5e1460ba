import type { EncodedPacket } from 'mediabunny';
import type { Footage } from './open-file.ts';
import { packetAt } from './packet-at.ts';

/** Frames that are on their way while the page draws. More would fill the memory of the decoder. */
const AHEAD = 4;

/** Reads the frames of a clip forwards, which takes a tenth of the time of seeking each. One is asked for at a time. */
export class FrameReader {
  readonly #footage: Pick<Footage, 'config' | 'packets'>;
  readonly #decoder: VideoDecoder;
  /** The frame that shows and those after it, in order. */
  #frames: VideoFrame[] = [];
  /** Microseconds of the frame that is asked for. */
  #time = -Infinity;
  /** The last packet that the decoder has got. */
  #last: EncodedPacket | null = null;
  #isOver = false;
  #failure?: DOMException;
  #wake = (): void => {};

  /** `alive` is called with every frame that comes, until the one that is asked for is there. */
  constructor(footage: Pick<Footage, 'config' | 'packets'>, alive: () => void = () => {}) {
    this.#footage = footage;
    this.#decoder = new VideoDecoder({
      output: (frame) => {
        alive();
        this.#take(frame);
      },
      error: (failure) => {
        this.#failure = failure;
        this.#wake();
      },
    });
    this.#decoder.ondequeue = () => this.#wake();
  }

  /** The frame that shows at a time in seconds. It is closed when the next one is asked for. */
  async at(seconds: number): Promise<VideoFrame | null> {
    const wanted = await packetAt(this.#footage.packets, seconds + 1e-6);
    if (!wanted) return null;
    const isAnew = await this.#goTo(wanted);
    while (!this.#isThere()) await this.#readOn();
    // Somebody who moves the playhead about needs nothing of what follows.
    if (!isAnew) await this.#readAhead();
    return this.#frames[0] ?? null;
  }

  close(): void {
    this.#forget();
    if (this.#decoder.state !== 'closed') this.#decoder.close();
    this.#wake();
  }

  async #readAhead(): Promise<void> {
    while (this.#frames.length + this.#decoder.decodeQueueSize < AHEAD && !this.#isDone()) await this.#feed();
  }

  /** Begins anew at the whole picture before a frame, where reading on wouldn't come by or would take longer; then true. */
  async #goTo({ timestamp, microsecondTimestamp }: EncodedPacket): Promise<boolean> {
    const isBack = microsecondTimestamp < (this.#frames[0]?.timestamp ?? Infinity);
    this.#time = microsecondTimestamp;
    this.#drop();
    if (!isBack && this.#isThere()) return false;
    const key = await this.#footage.packets.getKeyPacket(timestamp, { verifyKeyPackets: true });
    const isNear = this.#last && key && key.sequenceNumber <= this.#last.sequenceNumber + 1;
    if ((!isBack && isNear) || this.#decoder.state === 'closed') return false;
    // Letting it finish what it has is quicker than setting it up anew.
    if (this.#decoder.state === 'unconfigured') this.#decoder.configure(this.#footage.config);
    else await this.#decoder.flush();
    this.#forget();
    if (key && !this.#isDone()) this.#decode(key);
    return true;
  }

  #isDone(): boolean {
    return this.#isOver || this.#decoder.state === 'closed';
  }

  #isThere(): boolean {
    if (this.#failure) throw this.#failure;
    const [first, next] = this.#frames;
    const isFound = first !== undefined && (first.timestamp >= this.#time || next !== undefined);
    return isFound || this.#isDone();
  }

  async #readOn(): Promise<void> {
    if (this.#decoder.decodeQueueSize < AHEAD) return this.#feed();
    await new Promise<void>((resolve) => (this.#wake = resolve));
  }

  async #feed(): Promise<void> {
    const next = this.#last && (await this.#footage.packets.getNextPacket(this.#last));
    if (this.#isDone()) return;
    if (next) return this.#decode(next);
    await this.#decoder.flush();
    this.#isOver = true;
  }

  #decode(packet: EncodedPacket): void {
    this.#last = packet;
    this.#decoder.decode(packet.toEncodedVideoChunk());
  }

  #take(frame: VideoFrame): void {
    this.#frames.push(frame);
    this.#drop();
    this.#wake();
  }

  /** Lets go of the frames before the one that shows. */
  #drop(): void {
    while (this.#frames[1] && this.#frames[1].timestamp <= this.#time) this.#frames.shift()!.close();
  }

  #forget(): void {
    for (const frame of this.#frames.splice(0)) frame.close();
    this.#last = null;
    this.#isOver = false;
  }
}
