import { list } from '@vantelle/design-format';
import { eachSample, type Voice } from './voice.ts';
import { hz, sine, triangle, waveOf } from './waves.ts';

/** More notes at once than any music has, and more than ring on from before. */
const MOST_NOTES = 32;
const MOST_RINGING = 64;

const isNote = (value: unknown): value is number => Number.isFinite(value);

/** A tick of noise that follows from the sample's place alone. */
const hiss = (at: number): number => (Math.sin(at * 12.9898) * 43758.5453) % 1;

/** Chords that swell, one a bar, with what the recipe lays under them. */
export const pads: Voice = (samples, recipe, stretch) => {
  const { bpm = 0, arp, bass, hats, beat: kick } = recipe;
  // Strangers' videos may have anything here: what are no notes isn't heard.
  const chords = list(recipe.chords)
    .map((chord) => list(chord).filter(isNote).slice(0, MOST_NOTES).map(hz))
    .filter((chord) => chord.length);
  if (!(bpm > 0) || !chords.length) return;
  const wave = waveOf(recipe, triangle);
  const beat = 60 / bpm;
  const bar = 4 * beat;
  const parts = eachSample(() => (time, at) => {
    const chord = chords[Math.floor(time / bar) % chords.length]!;
    const inBar = time % bar;
    const inBeat = time % beat;
    let sum = 0;
    for (const tone of chord) sum += wave(tone * time);
    let value = (sum / chord.length) * 0.22 * Math.min(1, inBar / 0.25) * Math.min(1, (bar - inBar) / 0.25);
    if (arp) {
      const step = Math.floor(time / (beat / 2));
      value += wave(2 * chord[step % chord.length]! * time) * Math.exp(-9 * (time % (beat / 2))) * 0.12;
    }
    if (bass) value += sine((chord[0]! / 4) * time) * Math.min(1, 60 * inBeat) * Math.exp(-3 * inBeat) * 0.3;
    if (hats) value += hiss(at) * Math.exp(-90 * ((time + beat / 2) % beat)) * 0.12;
    if (kick) value += sine(60 * inBeat * (1 - inBeat)) * Math.exp(-18 * inBeat) * 0.35;
    return value;
  });
  parts(samples, recipe, stretch);
};

/** Notes that are struck one after the other and ring on. */
export const notes: Voice = (samples, recipe, { from, until, rate }) => {
  const { step = 0, ring = 6 } = recipe;
  const struck = list(recipe.notes).map((note) => (isNote(note) ? note : null));
  const wave = waveOf(recipe, sine);
  // By then nobody can hear it.
  const heard = ring > 0 ? Math.ceil((16 / ring) * rate) : Infinity;
  const startOf = (index: number): number => Math.round(index * step * rate);
  for (const [index, note] of struck.entries()) {
    if (note === null) continue;
    const start = startOf(index);
    const later = index + MOST_RINGING;
    const end = Math.min(until, start + heard, later < struck.length ? startOf(later) : Infinity);
    const tone = hz(note);
    for (let at = Math.max(start, from); at < end; at++) {
      const time = (at - start) / rate;
      const sound = wave(tone * time) + 0.3 * sine(2 * tone * time);
      samples[at - from]! += sound * Math.min(1, 400 * time) * Math.exp(-ring * time) * 0.25;
    }
  }
};
