import { vi } from 'vitest';

/** Samples a second of what is recorded. */
const RATE = 48_000;

/** Hands on what it hears, a block at a time. */
const EAR = `registerProcessor('ear', class extends AudioWorkletProcessor {
  process([input]) {
    this.port.postMessage(input.map((channel) => channel.slice()));
    return true;
  }
});`;

/** What a page has played since somebody began to listen, or since it was cleared. */
export interface Recording {
  /** Its left side, without the silence before the first sound. */
  heard(): Float32Array;
  clear(): void;
}

function joined(blocks: readonly Float32Array[]): Float32Array {
  const whole = new Float32Array(blocks.reduce((sum, { length }) => sum + length, 0));
  let at = 0;
  for (const block of blocks) {
    whole.set(block, at);
    at += block.length;
  }
  return whole;
}

/**
 * Records what a page plays, sample by sample, at the last place before the loudspeakers. The page has a single output
 * then, which needs no device.
 */
export async function listen(): Promise<Recording> {
  const context = new AudioContext({ sampleRate: RATE, sinkId: { type: 'none' } } as AudioContextOptions);
  await context.audioWorklet.addModule(URL.createObjectURL(new Blob([EAR], { type: 'text/javascript' })));
  const ear = new AudioWorkletNode(context, 'ear', { channelCount: 2, channelCountMode: 'explicit' });
  ear.connect(context.destination);
  let blocks: Float32Array[] = [];
  ear.port.onmessage = ({ data: [left] }: MessageEvent<Float32Array[]>) => {
    if (left && (blocks.length || left.some((sample) => sample !== 0))) blocks.push(left);
  };
  Object.defineProperty(context, 'destination', { value: ear });
  vi.stubGlobal('AudioContext', function () {
    return context;
  });
  return {
    heard() {
      const whole = joined(blocks);
      return whole.subarray(whole.findIndex((sample) => sample !== 0));
    },
    clear: () => void (blocks = []),
  };
}
