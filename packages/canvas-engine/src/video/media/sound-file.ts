import type { InputAudioTrack, WrappedAudioBuffer } from 'mediabunny';
import type { HostSound } from '../host.ts';
import { MIX_RATE, STEPS } from '../sound.ts';
import { atMixRate } from './mix-rate.ts';
import { secondsOfSound } from './sound-end.ts';

/** Seconds round a part that are converted with it: at the ends of what it gets, a converter hears silence. */
const MARGIN = 1 / STEPS;

/** Seconds after its beginning at which a packet is surely found. */
const INSIDE = 1e-6;

function silence(channels: number, seconds: number, sampleRate: number): AudioBuffer {
  const length = Math.round(seconds * sampleRate);
  return new AudioBuffer({ length, numberOfChannels: channels, sampleRate });
}

/**
 * The sound of a file between two seconds. Packets that are damaged are left out, as players do. No file is ever decoded as a
 * whole: a few kilobytes may hold hours, which take gigabytes.
 */
export async function* readableParts(
  track: InputAudioTrack,
  from: number,
  until: number,
): AsyncGenerator<WrappedAudioBuffer> {
  const { AudioBufferSink, EncodedPacketSink } = await import('./open-file.ts');
  const packets = new EncodedPacketSink(track);
  let reached = from;
  while (reached < until)
    try {
      for await (const part of new AudioBufferSink(track).buffers(reached, until)) {
        yield part;
        reached = Math.max(reached, part.timestamp + part.duration + INSIDE);
      }
      return;
    } catch (failure) {
      if (!(failure instanceof DOMException) || failure.name !== 'EncodingError') throw failure;
      const damaged = (await packets.getPacket(reached)) ?? (await packets.getFirstPacket());
      const next = damaged && (await packets.getNextPacket(damaged));
      if (!next) return;
      reached = next.timestamp + INSIDE;
    }
}

/** Packets that tell where a stretch lies: more wouldn't tell it better. */
const TELLING = 50;

/**
 * Seconds by which a stretch belongs later than its first packet says. Many files keep only whole milliseconds, which the
 * packets after it make up for: so a sound lies at the same place wherever its reading began.
 */
async function lateness(track: InputAudioTrack, parts: readonly WrappedAudioBuffer[]): Promise<number> {
  const { EncodedPacketSink } = await import('./open-file.ts');
  const packets = new EncodedPacketSink(track);
  const late: number[] = [];
  // The first one lacks what a decoder leaves out when it starts.
  for (const { timestamp, duration } of parts.slice(1, 1 + TELLING)) {
    const packet = await packets.getPacket(timestamp + duration / 2, { metadataOnly: true });
    if (packet) late.push(packet.timestamp - timestamp);
  }
  return late.toSorted((one, other) => one - other)[late.length >> 1] ?? 0;
}

/** What a file has for a stretch of time, with the samples a second that it is stored with. */
async function decode(track: InputAudioTrack, from: number, seconds: number): Promise<AudioBuffer> {
  const parts = await Array.fromAsync(readableParts(track, Math.max(0, from), from + seconds));
  const late = await lateness(track, parts);
  let result: AudioBuffer | undefined;
  for (const { buffer, timestamp } of parts) {
    result ??= silence(buffer.numberOfChannels, seconds, buffer.sampleRate);
    const at = Math.round((timestamp + late - from) * result.sampleRate);
    if (at >= result.length || at <= -buffer.length) continue;
    for (let channel = 0; channel < result.numberOfChannels; channel++)
      result.copyToChannel(
        buffer.getChannelData(channel).subarray(Math.max(0, -at)),
        channel,
        Math.max(0, at),
      );
  }
  return result ?? silence(1, seconds, MIX_RATE);
}

/** A part of a sound that has the rate of the mix. */
function cut(sound: AudioBuffer, from: number, seconds: number): AudioBuffer {
  const result = silence(sound.numberOfChannels, seconds, MIX_RATE);
  for (let channel = 0; channel < result.numberOfChannels; channel++)
    result.copyToChannel(sound.getChannelData(channel).subarray(Math.round(from * MIX_RATE)), channel);
  return result;
}

/** So many channels the browser mixes down by itself. Of any other number it plays the first two, and voices are in the third. */
const MIXED_DOWN = new Set([1, 2, 4, 6]);

/** A sound of which every channel is heard: those that the browser would leave out come to both sides. */
function allHeard(sound: AudioBuffer): AudioBuffer {
  if (MIXED_DOWN.has(sound.numberOfChannels)) return sound;
  const result = silence(2, sound.duration, sound.sampleRate);
  for (const side of [0, 1]) {
    const samples = result.getChannelData(side);
    samples.set(sound.getChannelData(side));
    for (let channel = 2; channel < sound.numberOfChannels; channel++)
      sound.getChannelData(channel).forEach((value, at) => (samples[at]! += Math.SQRT1_2 * value));
  }
  return result;
}

/** The sound of an open file, which lies at this address. */
export const soundOf = async (url: string, track: InputAudioTrack): Promise<HostSound> => ({
  seconds: await secondsOfSound(url, track),
  async part(from, seconds) {
    const wider = allHeard(await decode(track, from - MARGIN, seconds + 2 * MARGIN));
    return cut(wider.sampleRate === MIX_RATE ? wider : await atMixRate(wider), MARGIN, seconds);
  },
});
