/*
 * Turns short descriptions of music and effects into items whose audio is a recipe instead of a
 * file. Both kinds pass through `sound`, which makes two things from one id: the medium that holds
 * the recipe, and the clip that plays it and knows it only by that id. So a project needs the
 * medium as well as the clip. The tables below are evaluated once on loading, and no clip exists
 * until somebody calls `make` with an id and a start.
 */
import { seconds, type SoundRecipe } from '@vantelle/design-format/video/index';
import type { StudioGroup, StudioItem } from './studio-item.ts';
import { group } from './makers.ts';

interface Sound {
  /**
   * Also the tail of the medium's id, for music and effects alike: 'pop' becomes 'snd-pop'. Using
   * one id in both tables would give two different recipes the same medium id.
   */
  id: string;
  name: string;
  /**
   * Decides more than the place: 'audio' brings the long medium and the fades, 'sfx' neither. The
   * clip itself is of kind 'audio' in both cases.
   */
  track: 'audio' | 'sfx';
  /** Seconds of a new clip. */
  length: number;
  recipe: SoundRecipe;
  /**
   * Goes on the clip and not into the recipe, so a change of loudness leaves the medium as it is.
   */
  volume: number;
}

/**
 * Only the first length of a clip; the medium behind it lasts 600 seconds, which leaves 580 to
 * spare.
 */
const MUSIC_SECONDS = 20;

/** Music goes on for as long as a clip wants; an effect is heard once. */
const sound = ({ id, name, track, length, recipe, volume }: Sound): StudioItem => {
  const isMusic = track === 'audio';
  const media = `snd-${id}`;
  // The item's own `seconds` stays in plain seconds, while the medium and the clip take what
  // `seconds()` makes of it. An effect's medium lasts at least one second, however short its clip:
  // 'click' has a clip of 0.1 and a medium of 1, 'boom' has 1.2 for both.
  return {
    id,
    name,
    track,
    seconds: length,
    media: {
      id: media,
      name,
      kind: 'audio',
      source: 'generated',
      recipe,
      duration: seconds(isMusic ? 600 : Math.max(1, length)),
    },
    // `media` here is the id from above, and has to stay the same as the entry's. Music fades in
    // over half a second and out over one; for an effect the spread of `false` adds no fade keys
    // at all.
    make: (_project, clipId, start) => ({
      kind: 'audio',
      id: clipId,
      start,
      duration: seconds(length),
      media,
      trimIn: 0,
      speed: 1,
      volume,
      ...(isMusic && { fadeIn: seconds(0.5), fadeOut: seconds(1) }),
    }),
  };
};

/** Chords are written as their notes: "60 64 67 / 57 60 64". */
function music(
  id: string,
  name: string,
  chords: string,
  bpm: number,
  wave: NonNullable<SoundRecipe['wave']>,
  parts = '',
  volume = 0.7,
): StudioItem {
  // 'beat hats arp' becomes { beat: true, hats: true, arp: true }. Splitting an empty text still
  // gives one empty word, and the filter keeps that from becoming a nameless flag. The words are
  // plain strings here, so the type checker doesn't notice a misspelled one.
  const flags = Object.fromEntries(
    parts
      .split(' ')
      .filter(Boolean)
      .map((part) => [part, true]),
  );
  // '57 60 64 / 53 57 60' becomes [[57, 60, 64], [53, 57, 60]]. The spacing matters: a doubled
  // space inside a chord adds a note 0, and a slash without spaces gives NaN. A chord may have
  // more than three notes, as in 'lofi'.
  const notes = chords.split(' / ').map((chord) => chord.split(' ').map(Number));
  const recipe: SoundRecipe = { type: 'pads', chords: notes, bpm, wave, ...flags };
  return sound({ id, name, track: 'audio', length: MUSIC_SECONDS, recipe, volume });
}

/**
 * The length is given apart from the recipe, so new notes in a recipe don't make the clip any
 * longer.
 */
const sfx = (id: string, name: string, length: number, recipe: SoundRecipe, volume = 0.6): StudioItem =>
  sound({ id, name, track: 'sfx', length, recipe, volume });

/**
 * Pieces with a square or sawtooth wave set a volume of 0.45 to 0.55, since these waves sound
 * louder than a sine or triangle of the same height; the others keep 0.7.
 */
export const MUSIC_GROUPS: readonly StudioGroup[] = [
  group('calm', 'Calm & ambient', [
    music('calm', 'Calm pads', '60 64 67 / 57 60 64 / 65 69 72 / 55 59 62', 72, 'sine'),
    music('dreamy', 'Dreamy', '53 57 60 / 60 64 67 / 57 60 64 / 55 59 62', 60, 'sine', 'bass'),
    music('soft-keys', 'Soft keys', '60 64 67 / 55 59 62 / 57 60 64 / 53 57 60', 70, 'triangle', 'arp'),
    music('mist', 'Morning mist', '52 55 59 / 60 64 67 / 55 59 62 / 62 66 69', 64, 'sine'),
  ]),
  group('upbeat', 'Upbeat & pop', [
    music('bright', 'Bright pop', '60 64 67 / 67 71 74 / 69 72 76 / 65 69 72', 112, 'triangle', 'beat'),
    music(
      'sunny',
      'Sunny day',
      '60 64 67 / 55 59 62 / 57 60 64 / 53 57 60',
      118,
      'triangle',
      'beat hats arp',
    ),
    music(
      'feel-good',
      'Feel good',
      '55 59 62 / 62 66 69 / 52 55 59 / 60 64 67',
      124,
      'triangle',
      'beat bass',
    ),
    music(
      'summer',
      'Summer pop',
      '62 66 69 / 57 61 64 / 59 62 66 / 55 59 62',
      116,
      'square',
      'beat hats',
      0.5,
    ),
  ]),
  group('energetic', 'Energetic', [
    music(
      'drive',
      'Driving beat',
      '57 60 64 / 53 57 60 / 60 64 67 / 55 59 62',
      128,
      'sawtooth',
      'beat',
      0.55,
    ),
    music(
      'workout',
      'Workout',
      '57 60 64 / 53 57 60 / 60 64 67 / 55 59 62',
      140,
      'sawtooth',
      'beat bass hats',
      0.5,
    ),
    music('race', 'Race', '52 55 59 / 60 64 67 / 62 66 69 / 59 62 66', 150, 'square', 'beat hats', 0.45),
    music('hype', 'Hype', '57 60 64 / 57 60 64 / 53 57 60 / 55 59 62', 132, 'sawtooth', 'beat bass arp', 0.5),
  ]),
  group('cinematic', 'Cinematic', [
    music('epic', 'Epic rise', '62 65 69 / 58 62 65 / 53 57 60 / 60 64 67', 80, 'sawtooth', 'bass', 0.55),
    music('mystery', 'Mystery', '57 60 64 / 52 56 59 / 57 60 64 / 62 65 69', 66, 'sine', 'bass'),
    music('suspense', 'Suspense', '52 55 59 / 52 55 60 / 52 55 59 / 51 54 59', 90, 'triangle', 'arp'),
    music('heroic', 'Heroic', '60 64 67 / 53 57 60 / 55 59 62 / 60 64 67', 96, 'sawtooth', 'beat bass', 0.5),
  ]),
  group('business', 'Business & tech', [
    music(
      'corporate',
      'Clean corporate',
      '60 64 67 / 55 59 62 / 57 60 64 / 53 57 60',
      100,
      'triangle',
      'beat arp',
    ),
    music('startup', 'Startup', '53 57 60 / 60 64 67 / 55 59 62 / 57 60 64', 110, 'triangle', 'beat hats'),
    music('tech', 'Tech pulse', '57 60 64 / 55 59 62 / 53 57 60 / 52 55 59', 120, 'square', 'arp hats', 0.45),
    music(
      'presentation',
      'Presentation',
      '60 64 67 / 57 60 64 / 53 57 60 / 55 59 62',
      92,
      'sine',
      'bass arp',
    ),
  ]),
  group('kids', 'Kids & playful', [
    music(
      'playground',
      'Playground',
      '60 64 67 / 53 57 60 / 55 59 62 / 60 64 67',
      130,
      'square',
      'arp',
      0.45,
    ),
    music('bouncy', 'Bouncy', '55 59 62 / 60 64 67 / 62 66 69 / 55 59 62', 140, 'triangle', 'beat'),
    music('lullaby', 'Lullaby', '60 64 67 / 57 60 64 / 53 57 60 / 55 59 62', 60, 'sine', 'arp'),
    music(
      'silly',
      'Silly walk',
      '60 64 67 / 61 65 68 / 62 65 69 / 55 59 62',
      120,
      'square',
      'beat bass',
      0.45,
    ),
  ]),
  group('chill', 'Chill & lo-fi', [
    music('warm', 'Warm morning', '62 66 69 / 59 62 66 / 67 71 74 / 64 67 71', 90, 'triangle'),
    music(
      'lofi',
      'Lo-fi study',
      '62 65 69 72 / 55 59 62 65 / 60 64 67 71 / 57 60 64 67',
      80,
      'triangle',
      'beat hats',
    ),
    music('coffee', 'Coffee shop', '53 57 60 / 52 55 59 / 62 65 69 / 60 64 67', 85, 'sine', 'bass arp'),
    music('late-night', 'Late night', '57 60 64 / 62 65 69 / 52 55 59 / 57 60 64', 72, 'sine', 'bass'),
  ]),
  group('celebration', 'Holiday & celebration', [
    music(
      'birthday-party',
      'Birthday party',
      '60 64 67 / 55 59 62 / 55 59 62 / 60 64 67',
      120,
      'triangle',
      'beat arp',
    ),
    music('festive', 'Festive bells', '55 59 62 / 60 64 67 / 62 66 69 / 55 59 62', 110, 'sine', 'arp hats'),
    music(
      'celebrate',
      'Celebration',
      '62 66 69 / 55 59 62 / 57 61 64 / 62 66 69',
      128,
      'triangle',
      'beat bass hats',
    ),
    music('romantic', 'Romantic', '60 64 67 / 52 55 59 / 57 60 64 / 53 57 60', 68, 'sine', 'arp'),
  ]),
];

/**
 * A `ring` that is left out is still written into the recipe: chime([72, 79], 0.12, 'triangle')
 * carries a ring of 0.6.
 */
const chime = (
  notes: number[],
  step: number,
  wave: NonNullable<SoundRecipe['wave']>,
  ring = 0.6,
): SoundRecipe => ({
  type: 'notes',
  notes,
  step,
  wave,
  ring,
});

export const EFFECT_GROUPS: readonly StudioGroup[] = [
  group('moves', 'Moves', [
    sfx('whoosh', 'Whoosh', 0.6, { type: 'whoosh' }),
    sfx('rise', 'Rising whoosh', 0.9, { type: 'whoosh', rise: true }),
    sfx('long-rise', 'Long rise', 1.8, { type: 'whoosh', rise: true }, 0.5),
    sfx('zap', 'Zap', 0.4, { type: 'zap' }),
    sfx('boing', 'Boing', 0.6, { type: 'boing' }),
  ]),
  group('taps', 'Taps', [
    sfx('pop', 'Pop', 0.2, { type: 'pop' }),
    sfx('click', 'Click', 0.1, { type: 'click' }),
    sfx('boom', 'Boom', 1.2, { type: 'boom' }, 0.8),
    sfx('double-pop', 'Two small notes', 0.4, chime([72, 76], 0.1, 'sine', 0.15)),
  ]),
  group('bells', 'Bells', [
    sfx('ding', 'Ding', 0.8, { type: 'ding', note: 84 }),
    sfx('low-bell', 'Low bell', 1.4, { type: 'ding', note: 67 }),
    sfx('doorbell', 'Doorbell', 1.2, chime([76, 72], 0.35, 'sine', 0.8)),
    sfx('chimes', 'Chimes', 1.6, chime([72, 76, 79, 84, 88], 0.12, 'sine', 1)),
    sfx('news', 'News', 1, chime([67, 72, 76], 0.14, 'triangle', 0.5)),
  ]),
  group('signs', 'Good and bad', [
    sfx('right', 'Right answer', 0.7, chime([72, 79], 0.12, 'triangle')),
    sfx('wrong', 'Wrong answer', 0.8, chime([58, 55], 0.2, 'square', 0.3), 0.4),
    sfx('level-up', 'Level up', 0.9, chime([60, 64, 67, 72], 0.09, 'square', 0.3), 0.4),
    sfx('fanfare', 'Fanfare', 1.4, chime([67, 67, 67, 72, 76], 0.15, 'sawtooth', 0.6), 0.4),
    sfx('sad', 'What a pity', 1.6, chime([62, 61, 60, 59], 0.3, 'triangle', 0.5)),
    sfx('magic', 'Magic', 1.4, chime([84, 88, 91, 96, 100], 0.08, 'sine', 1), 0.5),
    sfx('coin', 'Coin', 0.5, chime([83, 88], 0.07, 'square', 0.35), 0.35),
  ]),
];
