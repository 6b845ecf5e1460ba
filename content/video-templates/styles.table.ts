// The colours, fonts and music of video templates: each takes one palette and one pair of fonts of its mood.
import type { SoundRecipe } from '@vantelle/design-format/video/index';

/**
 * The colours are told apart by their role, and scenes ask for a role rather than a colour.
 * Changing one value therefore reaches backgrounds, shapes, words and generated pictures at once.
 */
export interface Palette {
  /** Behind everything, and words on the accent. */
  bg: string;
  /**
   * For words on the moving background, such as the closing call when it isn't set on the accent,
   * so it has to stand out from both `bg` and `soft`.
   */
  ink: string;
  /**
   * The main signal colour: the closing button or its full ground, the outline of the frame
   * layout, and the tint of even photo places.
   */
  accent: string;
  /**
   * Used for the quote's bar, part of the confetti and the tint of odd photo places. Drawings try
   * it before `accent`, if it is strong enough.
   */
  accent2: string;
  /** Cards, bands, and what moves in the background. */
  soft: string;
}

/**
 * Keeps each palette on one line in the table. All five arguments are strings, so the compiler
 * doesn't notice two that are swapped; the order is ground, words, two accents, soft.
 */
const colours = (bg: string, ink: string, accent: string, accent2: string, soft: string): Palette => ({
  bg,
  ink,
  accent,
  accent2,
  soft,
});

/**
 * Palettes and font pairs are separate lists, and nothing in the type ties entries at the same
 * position to each other. The music belongs to the mood as a whole.
 */
export interface Mood {
  /**
   * Each mood below has four, but the type asks for no number, so code that picks one should go by
   * the list's length.
   */
  palettes: readonly Palette[];
  /**
   * The order within a pair matters, as both are plain strings: the face for large words first,
   * then the one for running text, which scenes take as `body` for captions and notes.
   */
  fonts: readonly (readonly [display: string, body: string])[];
  /**
   * The type is left out here, so whoever builds the full sound recipe has to add it. `wave` and
   * `beat` may be missing, and some moods below do without one or both.
   */
  music: Omit<SoundRecipe, 'type'>;
}

/**
 * Hands the table back as it is, but typed: the names stay exact while each value counts as a full
 * `Mood`. That is what lets `isLively` read `beat` on moods that don't set it; with the type
 * inferred from the bare object, that wouldn't compile.
 */
const mood = <Name extends string>(moods: Readonly<Record<Name, Mood>>): Readonly<Record<Name, Mood>> =>
  moods;

/**
 * `beat` does more than add to the music: it also decides which sceneries stand in for photos.
 * Four moods set it: bright, pop, night and bold. Tempo plays no part in that, so fresh at 112 - 8
 * = 104 bpm counts as calm while night at 96 counts as lively. The order of palettes and fonts
 * matters wherever one is picked by position, so putting a new one in the middle may change
 * existing videos.
 */
export const MOODS = mood({
  bright: {
    palettes: [
      colours('#fff4d6', '#1f2933', '#e0401a', '#2ec4b6', '#ffd97a'),
      colours('#e8f6ff', '#10243e', '#ff3d81', '#ffc400', '#a6dcff'),
      colours('#fdf0ff', '#2b1a3f', '#7a3cff', '#ffb000', '#f1c6ff'),
      colours('#f2ffe9', '#1d3324', '#00885a', '#ff7a00', '#c6f2b1'),
    ],
    fonts: [
      ['poppins-800', 'poppins-500'],
      ['baloo-800', 'dm-sans-400'],
      ['lilita-one', 'inter-400'],
      ['righteous', 'work-sans-500'],
    ],
    music: {
      bpm: 112,
      beat: true,
      chords: [
        [60, 64, 67],
        [65, 69, 72],
        [67, 71, 74],
        [60, 64, 67],
      ],
    },
  },
  pop: {
    palettes: [
      colours('#ffe600', '#111111', '#d6003c', '#08d9d6', '#fff6a3'),
      colours('#ff2e63', '#ffffff', '#fff7b0', '#111111', '#c70039'),
      colours('#00e0c6', '#10131a', '#b32d00', '#ffffff', '#a5fff2'),
      colours('#7b2ff7', '#ffffff', '#f9f871', '#00f5d4', '#5a18c9'),
    ],
    fonts: [
      ['bowlby-one', 'poppins-500'],
      ['titan-one', 'dm-sans-700'],
      ['bungee', 'inter-700'],
      ['chango', 'work-sans-500'],
    ],
    music: {
      bpm: 124,
      beat: true,
      chords: [
        [62, 65, 69],
        [60, 64, 67],
        [65, 69, 72],
        [67, 71, 74],
      ],
    },
  },
  night: {
    palettes: [
      colours('#0d1021', '#f5f7ff', '#5ee7ff', '#ff4ecd', '#222a55'),
      colours('#101010', '#fafafa', '#f7c948', '#ef476f', '#2a2a2a'),
      colours('#14092b', '#f4ecff', '#b388ff', '#ffb86b', '#2a1a55'),
      colours('#04201f', '#e9fffb', '#22d3a7', '#ffd166', '#0f3b39'),
    ],
    fonts: [
      ['anton', 'inter-400'],
      ['oswald-700', 'dm-sans-400'],
      ['staatliches', 'jost-300'],
      ['bebas-neue', 'raleway-300'],
    ],
    music: {
      bpm: 96,
      wave: 'sawtooth',
      beat: true,
      chords: [
        [57, 60, 64],
        [53, 57, 60],
        [55, 59, 62],
        [52, 55, 59],
      ],
    },
  },
  bold: {
    palettes: [
      colours('#111827', '#ffffff', '#ef4444', '#f59e0b', '#374151'),
      colours('#ffffff', '#0a0a0a', '#e11d48', '#0a0a0a', '#f1f1f1'),
      colours('#0b3d91', '#ffffff', '#ffd400', '#ff5a1f', '#2a5fb8'),
      colours('#e8590c', '#1a0a00', '#ffffff', '#1a0a00', '#f47b36'),
    ],
    fonts: [
      ['archivo-black', 'inter-400'],
      ['league-spartan-800', 'dm-sans-400'],
      ['montserrat-900', 'montserrat-400'],
      ['passion-one-900', 'barlow-condensed-600'],
    ],
    music: {
      bpm: 128,
      wave: 'square',
      beat: true,
      chords: [
        [52, 59, 64],
        [55, 62, 67],
        [57, 64, 69],
        [50, 57, 62],
      ],
    },
  },
  clean: {
    palettes: [
      colours('#ffffff', '#111827', '#2563eb', '#10b981', '#eef2f7'),
      colours('#f6f5f1', '#1f1f1f', '#c2410c', '#0f766e', '#e8e5dc'),
      colours('#0f172a', '#f8fafc', '#38bdf8', '#a3e635', '#1e293b'),
      colours('#eef6f3', '#12332b', '#0e7c66', '#e0a100', '#d3e8e1'),
    ],
    fonts: [
      ['inter-700', 'inter-400'],
      ['dm-sans-700', 'dm-sans-400'],
      ['jost-600', 'jost-300'],
      ['poppins-500', 'poppins-300'],
    ],
    music: {
      bpm: 92,
      chords: [
        [60, 67, 72],
        [57, 64, 69],
        [65, 72, 77],
        [55, 62, 67],
      ],
    },
  },
  soft: {
    palettes: [
      colours('#f7efe6', '#4a3b32', '#a8643c', '#8fa58a', '#ebdccb'),
      colours('#eef0ea', '#3d4639', '#66785a', '#c9a27e', '#dce1d5'),
      colours('#f6e9ec', '#533a42', '#b0506a', '#9a8fb5', '#efd5db'),
      colours('#e9eff4', '#33424f', '#4f7694', '#c2a48a', '#d4e0e9'),
    ],
    fonts: [
      ['playfair-italic', 'jost-300'],
      ['cormorant-italic', 'raleway-300'],
      ['caveat-700', 'dm-sans-400'],
      ['sacramento', 'poppins-300'],
    ],
    music: {
      bpm: 76,
      wave: 'sine',
      chords: [
        [60, 64, 71],
        [57, 60, 67],
        [65, 69, 76],
        [62, 65, 72],
      ],
    },
  },
  warm: {
    palettes: [
      colours('#fff3e0', '#3e2312', '#d9480f', '#f59f00', '#ffe0b2'),
      colours('#3a1c0f', '#fff1dc', '#ffb347', '#e4572e', '#5a3320'),
      colours('#fdf2d0', '#3c3a12', '#a44a3f', '#6b8e23', '#f5e3a6'),
      colours('#fbe4d6', '#4b1f1a', '#c8553d', '#28536b', '#f4c9b3'),
    ],
    fonts: [
      ['lobster', 'poppins-300'],
      ['shrikhand', 'dm-sans-400'],
      ['caprasimo', 'work-sans-500'],
      ['fraunces-900', 'lora'],
    ],
    music: {
      bpm: 88,
      wave: 'triangle',
      chords: [
        [60, 65, 69],
        [62, 65, 70],
        [60, 64, 69],
        [58, 62, 65],
      ],
    },
  },
  fresh: {
    palettes: [
      colours('#e6fffa', '#0b3b3c', '#008a7e', '#ff8552', '#b2f5ea'),
      colours('#f0fff4', '#14342b', '#2f9e44', '#f08c00', '#c3fae8'),
      colours('#e7f5ff', '#0b2e4f', '#1c7ed6', '#fcc419', '#a5d8ff'),
      colours('#104f55', '#ecfeff', '#32d6c5', '#ffd23f', '#1d6e75'),
    ],
    fonts: [
      ['montserrat-600', 'montserrat-400'],
      ['raleway-800', 'raleway-300'],
      ['barlow-condensed-600', 'work-sans-500'],
      ['oswald-400', 'open-sans'],
    ],
    music: {
      bpm: 104,
      chords: [
        [64, 67, 71],
        [60, 64, 67],
        [62, 66, 69],
        [59, 62, 66],
      ],
    },
  },
  luxe: {
    palettes: [
      colours('#0c0c0c', '#f4eee1', '#c9a227', '#8c6d1f', '#1f1c15'),
      colours('#f4efe6', '#1c1a17', '#8a6d3b', '#3a3226', '#e6dccb'),
      colours('#1b1320', '#f6edf7', '#d4af7a', '#9b6a9e', '#2e2236'),
      colours('#0f2a24', '#f1ece0', '#c8ad7f', '#6f8f7f', '#1b3d35'),
    ],
    fonts: [
      ['cinzel-500', 'tenor-sans'],
      ['bodoni-500', 'jost-300'],
      ['italiana', 'raleway-300'],
      ['playfair-500', 'cormorant-500'],
    ],
    music: {
      bpm: 72,
      wave: 'sine',
      chords: [
        [50, 57, 65],
        [48, 55, 64],
        [53, 60, 69],
        [45, 52, 60],
      ],
    },
  },
});

/**
 * Taken from the table, so a mood that is added or renamed there changes this type, and uses of an
 * old name stop compiling.
 */
export type MoodName = keyof typeof MOODS;

/**
 * A mood that leaves `beat` out gives undefined, which the comparison turns into false.
 * `slotRecipe` uses the answer to choose between its lively and calm sceneries.
 */
export const isLively = (mood: MoodName): boolean => MOODS[mood].music.beat === true;
