/** Videos as a hand makes them that tries everything: random clips, motions and overlays, then random edits. */
import {
  ANIMATION_PRESETS,
  BLEND_MODES,
  convertAspect,
  EMPHASIS_PRESETS,
  motionDefaults,
  moveClips,
  OVERLAY_BLEND,
  OVERLAY_KINDS,
  patchClip,
  seconds,
  splitClip,
  trimClip,
  type ClipPatch,
  type MediaEntry,
  type VideoClip,
  type VideoProject,
} from '@vantelle/design-format/video/index';
import { picture, shape, text, track, video } from '@vantelle/design-format/video/video.fixture';
import { Dice } from './dice.ts';

/**
 * One length for clips, motions and the whole video, so that the clips fill it before the edits
 * begin.
 */
const LENGTH = seconds(3);
export const VIDEO_FONTS = ['poppins-800', 'lobster', 'dm-serif-display'];
const WORDS = ['Fresh bread', 'Open on Sunday\nfrom eight', 'مرحبا بكم', 'Grüße 👩‍🍳 & Küsse'];
const SHAPES = ['rect', 'ellipse', 'star', 'line'] as const;

/** A box that may hang over the edge of the picture. */
const box = (dice: Dice) => ({
  x: dice.between(-200, 700),
  y: dice.between(-200, 1600),
  width: dice.between(200, 900),
  height: dice.between(120, 700),
  rotation: dice.next() < 0.3 ? dice.between(-180, 180) : 0,
  opacity: dice.next() < 0.3 ? dice.between(0.2, 1) : 1,
});

/**
 * The parts are thrown for independently and can all be missing: 0.4 * 0.6 * 0.7 * 0.8 leaves
 * about 13 patches in a hundred empty.
 */
function look(dice: Dice): ClipPatch {
  const emphasis = {
    intensity: dice.between(20, 100),
    cycle: 60,
    repeat: 'fill',
    easing: 'easeInOut',
  } as const;
  return {
    ...(dice.next() < 0.6 && { in: motionDefaults(dice.one(ANIMATION_PRESETS), 'in', LENGTH) }),
    ...(dice.next() < 0.4 && { out: motionDefaults(dice.one(ANIMATION_PRESETS), 'out', LENGTH) }),
    ...(dice.next() < 0.3 && { emphasis: { ...emphasis, preset: dice.one(EMPHASIS_PRESETS) } }),
    ...(dice.next() < 0.2 && { blend: dice.one(BLEND_MODES) }),
  };
}

/**
 * The kinds are functions, and just the chosen one runs, so the others neither throw dice nor take
 * anything from media.
 */
function clip(dice: Dice, id: string, media: readonly MediaEntry[]): VideoClip {
  // Start and duration, in this order, as the overlay below takes them apart.
  const times = [0, LENGTH] as const;
  const kinds: (() => VideoClip)[] = [
    () =>
      text(id, times, {
        ...box(dice),
        text: dice.one(WORDS),
        font: dice.one(VIDEO_FONTS),
        color: dice.colour(),
      }),
    () => shape(id, times, { ...box(dice), shape: dice.one(SHAPES), fill: dice.colour() }),
    () => {
      // The cast quiets the type checker alone: the clip keeps the kind that its media entry has.
      const { id: file, kind } = dice.one(media);
      const fit = dice.one(['cover', 'contain'] as const);
      return picture(id, times, { ...box(dice), kind: kind as 'image', media: file, fit });
    },
    () => {
      // An overlay covers the whole upright picture instead of taking a random box. Its blend
      // belongs to the overlay's kind, and the seed is a whole number below a thousand million.
      const overlay = dice.one(OVERLAY_KINDS);
      const whole = { x: 0, y: 0, width: 1080, height: 1920, rotation: 0, opacity: 1 };
      const [start, duration] = times;
      const blend = OVERLAY_BLEND[overlay];
      const seed = Math.floor(dice.next() * 1e9);
      return { kind: 'overlay', id, start, duration, ...whole, overlay, blend, seed };
    },
  ];
  return dice.one(kinds)();
}

/**
 * One random change to one random clip. The clip is looked up in the project as it is now, because
 * earlier edits may have split or moved clips; at least one has to be left.
 */
function edited(project: VideoProject, dice: Dice, newId: () => string): VideoProject {
  const { id, start } = dice.one(project.tracks.flatMap(({ clips }) => clips));
  // The cut is counted from the clip's start. In a clip that still has its three seconds, it
  // leaves at least half a second on both sides.
  const edits: (() => VideoProject)[] = [
    () => splitClip(project, id, start + seconds(dice.between(0.5, 2.5)), newId),
    () => trimClip(project, id, dice.one(['start', 'end']), seconds(dice.between(-1, 1))),
    () => moveClips(project, [id], seconds(dice.between(-1, 1))),
    () => patchClip(project, id, { speed: dice.one([0.5, 1, 1.1, 2]) }),
    () => convertAspect(project, dice.one(['9:16', '16:9', '1:1'])),
  ];
  return dice.one(edits)();
}

export function randomVideo(seed: number, media: readonly MediaEntry[]): VideoProject {
  const dice = new Dice(seed + 1);
  let count = 0;
  const newId = (): string => `n${count++}`;
  // The clip takes its id before its track does: n0 is in n1, n2 in n3, and so on to n11, so that
  // the first id for a split is n12. The tracks are of the kind 'text' whatever their clip is.
  const tracks = Array.from({ length: 6 }, () => {
    const made = clip(dice, newId(), media);
    return track('text', [made], { id: newId() });
  });
  let project = video(tracks, { media: [...media], duration: LENGTH, background: dice.colour() });
  // Looks come before the edits, while the ids of the six clips in tracks are sure to be those of
  // the project.
  for (const { id } of tracks.flatMap(({ clips }) => clips)) project = patchClip(project, id, look(dice));
  // Every edit works on the result of the one before, so edits pile up.
  for (let step = 0; step < 6; step++) project = edited(project, dice, newId);
  return project;
}
