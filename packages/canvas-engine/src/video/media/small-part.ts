import type { EncodedPacket } from 'mediabunny';
import type { Footage } from './open-file.ts';
import { packetAt } from './packet-at.ts';

/** Pixels of the longer side: about as many as a stage has for it. */
const SIDE = 640;
/** Every so many frames one stands by itself, so that none needs more than these before it. */
const WHOLE_EVERY = 5;
const MOST_WAITING = 4;

/** Some seconds of a clip, small, and quick to show from any frame on. Times are microseconds. */
export interface SmallPart {
  from: number;
  until: number;
  config: VideoDecoderConfig;
  chunks: EncodedVideoChunk[];
  bytes: number;
}

const even = (length: number): number => Math.max(2, 2 * Math.round(length / 2));

function smallForm({ codedWidth = SIDE, codedHeight = SIDE }: VideoDecoderConfig): VideoEncoderConfig {
  const scale = Math.min(1, SIDE / Math.max(codedWidth, codedHeight));
  const size = { width: even(codedWidth * scale), height: even(codedHeight * scale) };
  return { ...size, codec: 'vp8', bitrate: 2_500_000, framerate: 30, latencyMode: 'realtime' };
}

/** Takes frames in any size and keeps them small; the encoder makes them smaller, beside the page. */
class SmallFrames {
  readonly chunks: EncodedVideoChunk[] = [];
  config?: VideoDecoderConfig;
  failure?: DOMException;
  readonly encoder = new VideoEncoder({
    output: (chunk, about) => {
      this.chunks.push(chunk);
      this.config ??= about?.decoderConfig;
    },
    error: (failure) => (this.failure = failure),
  });
  readonly decoder = new VideoDecoder({
    output: (frame) => this.#take(frame),
    error: (failure) => (this.failure = failure),
  });
  #count = 0;

  constructor(config: VideoDecoderConfig) {
    this.decoder.configure(config);
  }

  async add(packet: EncodedPacket): Promise<void> {
    this.decoder.decode(packet.toEncodedVideoChunk());
    while (this.#isBusy()) await new Promise((resolve) => setTimeout(resolve, 2));
    if (this.failure) throw this.failure;
  }

  async finish(): Promise<void> {
    await this.decoder.flush();
    await this.encoder.flush();
  }

  close(): void {
    for (const each of [this.decoder, this.encoder]) if (each.state !== 'closed') each.close();
  }

  #isBusy(): boolean {
    const waiting = Math.max(this.decoder.decodeQueueSize, this.encoder.encodeQueueSize);
    return waiting > MOST_WAITING && !this.failure;
  }

  #take(frame: VideoFrame): void {
    if (this.encoder.state === 'unconfigured')
      this.encoder.configure(
        smallForm({ codec: '', codedWidth: frame.displayWidth, codedHeight: frame.displayHeight }),
      );
    if (this.encoder.state === 'configured')
      this.encoder.encode(frame, { keyFrame: this.#count++ % WHOLE_EVERY === 0 });
    frame.close();
  }
}

/** Copies a clip from the whole picture before a moment up to the next one; null when that is no longer wanted. */
export async function copyPart(
  { config, packets }: Pick<Footage, 'config' | 'packets'>,
  seconds: number,
  isWanted: () => boolean,
): Promise<SmallPart | null> {
  const whole = { verifyKeyPackets: true };
  const shown = await packetAt(packets, seconds + 1e-6);
  const first = shown && (await packets.getKeyPacket(shown.timestamp, whole));
  if (!first) return null;
  const next = await packets.getNextKeyPacket(first, whole);
  const small = new SmallFrames(config);
  try {
    let packet: EncodedPacket | null = first;
    while (packet && packet.sequenceNumber < (next?.sequenceNumber ?? Infinity)) {
      if (!isWanted()) return null;
      await small.add(packet);
      packet = await packets.getNextPacket(packet);
    }
    await small.finish();
  } finally {
    small.close();
  }
  const bytes = small.chunks.reduce((sum, { byteLength }) => sum + byteLength, 0);
  const times = { from: first.microsecondTimestamp, until: next?.microsecondTimestamp ?? Infinity };
  return small.config ? { ...times, config: small.config, chunks: small.chunks, bytes } : null;
}
