import {
  clipEnd,
  EMPHASIS_CHOICES,
  isVisual,
  MOTION_CHOICES,
  toSeconds,
  type ClipMotion,
  type FoundClip,
  type TextClip,
  type VideoClip,
  type VisualClip,
} from '@vantelle/design-format/video/index';
import type { ToolAnswer } from '@vantelle/host-bridge';
import { roundTo } from '../../../controls/words-and-numbers/rounding.ts';

/** What can't be read from a clip alone. */
export interface ClipEyes {
  fontName(key: string): string;
  /** Whether a text's words are taller than its box. */
  overflows(clip: VideoClip): boolean;
}

/** Ticks as an assistant sees them. */
export const inSeconds = (ticks: number): number => roundTo(toSeconds(ticks), 2);

/** The preset's name, as people see it. */
const nameOf = (choices: readonly { preset: string; name: string }[], preset: string): string =>
  choices.find((choice) => choice.preset === preset)?.name ?? preset;

const motionFacts = ({ preset, duration, delay }: ClipMotion): ToolAnswer => ({
  preset,
  name: nameOf(MOTION_CHOICES, preset),
  duration: inSeconds(duration),
  delay: inSeconds(delay),
});

const textFacts = (clip: TextClip, eyes: ClipEyes): ToolAnswer => ({
  text: clip.text,
  fontFamily: eyes.fontName(clip.font),
  fontSize: clip.size,
  weight: clip.weight,
  fill: clip.color,
  textAlign: clip.align,
  ...(clip.italic && { italic: true }),
  ...(clip.background && { background: clip.background.color }),
  ...(eyes.overflows(clip) && { overflows: true }),
});

const visualFacts = (clip: VisualClip, eyes: ClipEyes): ToolAnswer => ({
  left: Math.round(clip.x),
  top: Math.round(clip.y),
  width: Math.round(clip.width),
  height: Math.round(clip.height),
  ...(clip.rotation && { angle: roundTo(clip.rotation, 1) }),
  ...(clip.opacity !== 1 && { opacity: roundTo(clip.opacity, 2) }),
  ...(clip.kind === 'text' && textFacts(clip, eyes)),
  ...(clip.kind === 'shape' && { shape: clip.shape, fill: clip.fill }),
  ...(clip.in && { in: motionFacts(clip.in) }),
  ...(clip.emphasis && {
    emphasis: { preset: clip.emphasis.preset, name: nameOf(EMPHASIS_CHOICES, clip.emphasis.preset) },
  }),
  ...(clip.out && { out: motionFacts(clip.out) }),
});

/** A clip as an assistant sees it. */
export const clipFacts = ({ clip, track }: FoundClip, eyes: ClipEyes): ToolAnswer => ({
  id: clip.id,
  kind: clip.kind,
  start: inSeconds(clip.start),
  end: inSeconds(clipEnd(clip)),
  ...(track.locked && { locked: true }),
  ...(isVisual(clip) && visualFacts(clip, eyes)),
});
