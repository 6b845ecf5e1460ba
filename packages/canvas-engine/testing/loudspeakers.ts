import { vi } from 'vitest';

/** The page's own, also after somebody has begun to listen. */
const Output = AudioContext;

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
  /** Whether nothing sounds now. */
  isSilent(): boolean;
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
  const context = new Output({ sampleRate: RATE, sinkId: { type: 'none' } } as AudioContextOptions);
  await context.audioWorklet.addModule(URL.createObjectURL(new Blob([EAR], { type: 'text/javascript' })));
  const ear = new AudioWorkletNode(context, 'ear', { channelCount: 2, channelCountMode: 'explicit' });
  ear.connect(context.destination);
  let blocks: Float32Array[] = [];
  let isSilent = true;
  ear.port.onmessage = ({ data: [left] }: MessageEvent<Float32Array[]>) => {
    isSilent = !left?.some((sample) => sample !== 0);
    if (left && (blocks.length || !isSilent)) blocks.push(left);
  };
  // All players of the page share it, so none may close it.
  Object.defineProperties(context, { destination: { value: ear }, close: { value: async () => {} } });
  vi.stubGlobal('AudioContext', function () {
    return context;
  });
  return {
    heard() {
      const whole = joined(blocks);
      return whole.subarray(whole.findIndex((sample) => sample !== 0));
    },
    isSilent: () => isSilent,
    clear: () => void (blocks = []),
  };
}

/** How far what was heard lies from a sound at most, of which it began at a sample; its first and last moments fade. */
export function apart(heard: Float32Array, sound: Float32Array, from = 0): number {
  const edge = 0.03 * RATE;
  const at = (shift: number): number => {
    let most = 0;
    for (let sample = edge; sample < heard.length - edge; sample++)
      most = Math.max(most, Math.abs(heard[sample]! - sound[from + shift + sample]!));
    return most;
  };
  // What is silent at first begins to be heard a little later.
  return Math.min(...Array.from({ length: 64 }, (_, shift) => at(shift - 8)));
}
