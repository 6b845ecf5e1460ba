/*
 * Puts what is set on a clip into short lines of text, one function to a topic. A clip of a kind
 * that lacks the topic gives an empty string, while timing has its start and end to tell for any
 * clip. The small helpers at the top leave out parts that don't apply, so the functions can list
 * every possible part in order.
 */
import {
  clipEnd,
  CLIP_EFFECT_DEFAULTS,
  EMPHASIS_CHOICES,
  isDrawing,
  isTimedMedia,
  isVisual,
  MOTION_CHOICES,
  toSeconds,
  type Ticks,
  type VideoClip,
} from '@vantelle/design-format/video/index';
import { counted } from '../../../controls/words-and-numbers/counted.ts';
import { TRANSITION_NAMES } from './clip-names.ts';

/**
 * Dropping empty and false parts lets callers write a condition before a text, without stray dots
 * between the rest.
 */
const joined = (...parts: (string | false | undefined)[]): string => parts.filter(Boolean).join(' · ');
/**
 * Gives no text without a name, so that joined leaves out the title as well.
 */
const named = (title: string, name?: string): string | undefined => name && `${title}: ${name}`;
/**
 * At 120 ticks a second, 100 ticks are 0.83 seconds and read 0.8 s.
 */
const tenths = (ticks: Ticks): string => `${Math.round(toSeconds(ticks) * 10) / 10} s`;

/** How a clip comes in, what it does meanwhile and how it goes out. */
export function motionSummary(clip: VideoClip): string {
  if (!isVisual(clip)) return '';
  const motion = (side: 'in' | 'out') =>
    MOTION_CHOICES.find(({ preset }) => preset === clip[side]?.preset)?.name;
  const emphasis = EMPHASIS_CHOICES.find(({ preset }) => preset === clip.emphasis?.preset)?.name;
  return joined(named('In', motion('in')), named('Emphasis', emphasis), named('Out', motion('out')));
}

/**
 * A clip that has no speed counts as playing at 1, so it is neither summed up as sped up nor taken
 * for changed.
 */
const speedOf = (clip: VideoClip): number => (isTimedMedia(clip) && 'speed' in clip ? clip.speed : 1);

/**
 * Boolean turns a fade of 0 or none into false, which joined accepts and drops.
 */
export const timingSummary = (clip: VideoClip): string =>
  joined(
    `${tenths(clip.start)} to ${tenths(clipEnd(clip))}`,
    speedOf(clip) !== 1 && `${speedOf(clip)}× speed`,
    Boolean(clip.fadeIn) && `Fade in ${tenths(clip.fadeIn!)}`,
    Boolean(clip.fadeOut) && `Fade out ${tenths(clip.fadeOut!)}`,
  );

/** Where a clip lies is no change of it. */
export const isTimingChanged = (clip: VideoClip): boolean =>
  speedOf(clip) !== 1 || Boolean(clip.fadeIn) || Boolean(clip.fadeOut);

export function soundSummary(clip: VideoClip): string {
  // Full volume is the usual state and goes unmentioned, as does a clip without sound. Otherwise
  // 0.35 reads 35 %, and exactly 0 reads Silent.
  if (!('volume' in clip) || clip.volume === 1) return '';
  return clip.volume === 0 ? 'Silent' : `${Math.round(clip.volume * 100)} %`;
}

export const transitionSummary = (clip: VideoClip): string =>
  isVisual(clip) && clip.transition
    ? `${TRANSITION_NAMES[clip.transition.kind]} ${tenths(clip.transition.duration)}`
    : '';

export const strokesSummary = (clip: VideoClip): string =>
  isDrawing(clip) ? counted(clip.strokes.length, 'stroke') : '';

export function fillSummary(clip: VideoClip): string {
  if (clip.kind !== 'shape') return '';
  // A line has its colour in the stroke, other shapes in the fill.
  return (clip.shape === 'line' ? clip.stroke?.color : clip.fill) ?? 'No fill';
}

export const flipSummary = (clip: VideoClip): string =>
  isVisual(clip)
    ? joined(
        clip.rotation !== 0 && `${Math.round(clip.rotation)}°`,
        clip.flipX && 'Flipped across',
        clip.flipY && 'Flipped down',
      )
    : '';

export function cropSummary(clip: VideoClip): string {
  if (!('fit' in clip)) return '';
  // Only 'contain' is worth a word; any other fit is passed over.
  return joined(clip.crop && 'Cropped', clip.fit === 'contain' && 'Whole picture');
}

export function adjustSummary(clip: VideoClip): string {
  if (!isVisual(clip) || !clip.effects) return '';
  const keys = Object.keys(CLIP_EFFECT_DEFAULTS) as (keyof typeof CLIP_EFFECT_DEFAULTS)[];
  // An effect that is stored with its default value counts as unchanged, just like one that is
  // left out.
  const changed = keys.filter(
    (key) => (clip.effects![key] ?? CLIP_EFFECT_DEFAULTS[key]) !== CLIP_EFFECT_DEFAULTS[key],
  );
  // The words are the field names with a capital first letter, in the order of the defaults, so
  // renaming a field changes what is read here.
  return changed.map((key) => key[0]!.toUpperCase() + key.slice(1)).join(' · ');
}
