import type { SoundRecipe } from '@vantelle/design-format/video/index';
import { SOUND_TYPES } from '@vantelle/design-format/video/values';
import { expect, test, vi } from 'vitest';
import { synthesise } from './sound.ts';

const RATE = 8000;
const MUSIC = {
  bpm: 120,
  chords: [
    [60, 64, 67],
    [57, 60, 64],
  ],
  arp: true,
  bass: true,
  hats: true,
  beat: true,
};
const NOTES = { notes: [72, 76, 79], step: 0.25 };

const loudest = (samples: Float32Array): number => Math.max(...samples.map(Math.abs));

test.each(SOUND_TYPES)('%s sounds, and its parts are those of the whole', (type) => {
  const recipe: SoundRecipe = { type, ...MUSIC, ...NOTES };
  const whole = synthesise(recipe, 3, RATE);
  expect(whole).toHaveLength(3 * RATE);
  expect(loudest(whole)).toBeGreaterThan(0.05);
  expect(loudest(whole)).toBeLessThan(1.2);
  const parts = [0, 1, 2].flatMap((from) => [...synthesise(recipe, 3, RATE, { from, until: from + 1 })]);
  expect(parts).toEqual([...whole]);
});

test.each<[string, object]>([
  ['an unknown type', { type: 'choir' }],
  ['music without chords', { type: 'pads', bpm: 90, chords: [] }],
  ['music with an empty chord only', { type: 'pads', bpm: 90, chords: [[]] }],
  ['music without a tempo', { type: 'pads', chords: [[60]] }],
  ['no notes', { type: 'notes' }],
  ['music with damaged chords', { type: 'pads', bpm: 90, chords: [5, 'C', [null]] }],
])('%s is silence', (_name, recipe) => {
  expect(loudest(synthesise(recipe as SoundRecipe, 1, RATE))).toBe(0);
  expect(synthesise(recipe as SoundRecipe, 0, RATE)).toHaveLength(1);
});

/** How often a sound goes up through zero in a second. */
const pitch = (samples: Float32Array): number =>
  samples.filter((value, at) => value >= 0 && (samples[at - 1] ?? 0) < 0).length;

test('notes have their pitch and their time', () => {
  const one: SoundRecipe = { type: 'notes', notes: [69], ring: 0.1 };
  expect(Math.abs(pitch(synthesise(one, 1, 48_000)) - 440)).toBeLessThan(3);
  const late = synthesise({ type: 'notes', notes: [69, 69], step: 0.5, ring: 60 }, 1, RATE);
  expect(loudest(late.slice(0.3 * RATE, 0.5 * RATE))).toBeLessThan(0.001);
  expect(loudest(late.slice(0.5 * RATE, 0.6 * RATE))).toBeGreaterThan(0.1);
});

test('however many notes there are, few ring at once', () => {
  const exp = vi.spyOn(Math, 'exp');
  const many: SoundRecipe = { type: 'notes', notes: Array(700).fill(60), step: 0.0001, ring: 0 };
  synthesise(many, 1, 1000);
  const made = exp.mock.calls.length;
  exp.mockRestore();
  expect(made).toBeLessThan(100_000);
});
