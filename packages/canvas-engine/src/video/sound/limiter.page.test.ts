import { expect, test } from 'vitest';
import { MIX_RATE } from '../sound.ts';
import { limited, LOUDEST } from './limiter.ts';

const isLoud = (second: number): boolean => second < 0.1 || (second >= 1 && second < 1.5);

/** A tone that begins loud, and is so again between 1 and 1.5 s. */
const tone = (second: number): number => (isLoud(second) ? 1.5 : 0.5) * Math.cos(2800 * second);

const play = async (from: number, seconds: number): Promise<AudioBuffer> => {
  const sound = new AudioBuffer({ length: Math.round(seconds * MIX_RATE), sampleRate: MIX_RATE });
  const samples = Float32Array.from({ length: sound.length }, (_, at) => tone(from + at / MIX_RATE));
  sound.copyToChannel(samples, 0);
  return sound;
};

test('what is too loud is turned down gently, all else stays as it is, and parts join', async () => {
  const heard = (await limited(play)(0, 3)).getChannelData(0);
  const volumes = Array.from(heard, (value, at) => ({ at, volume: value / tone(at / MIX_RATE) })).filter(
    ({ at }) => Math.abs(tone(at / MIX_RATE)) > 0.1,
  );
  expect(heard.reduce((most, value) => Math.max(most, Math.abs(value)), 0)).toBeLessThanOrEqual(
    LOUDEST + 1e-6,
  );
  for (const { at, volume } of volumes)
    if (at > 0.31 * MIX_RATE && Math.abs(at / MIX_RATE - 1.25) > 0.46)
      expect(Math.abs(volume - 1)).toBeLessThan(1e-5);
  // No step is larger than a listener takes for a change of the music itself.
  for (const [index, { at, volume }] of volumes.slice(1).entries())
    expect(Math.abs(volume - volumes[index]!.volume) / (at - volumes[index]!.at)).toBeLessThan(1e-4);
  for (const [from, seconds] of [
    [0, 1.1],
    [1.1, 0.3],
    [1.4, 1.6],
  ] as const) {
    const part = (await limited(play)(from, seconds)).getChannelData(0);
    const off = part.map((value, at) => Math.abs(value - heard[Math.round(from * MIX_RATE) + at]!));
    expect(Math.max(...off)).toBeLessThan(1e-5);
  }
});
