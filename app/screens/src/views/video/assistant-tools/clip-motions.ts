import { isSame } from '@vantelle/design-format';
import {
  EMPHASIS_CHOICES,
  emphasisDefaults,
  emphasisPlan,
  findClip,
  MOTION_CHOICES,
  motionDefaults,
  motionsFor,
  patchClip,
  type ClipMotion,
  type ClipPatch,
  type MotionSide,
  type VisualClip,
} from '@vantelle/design-format/video/index';
import type { ToolAnswer } from '@vantelle/host-bridge';
import { textIn } from '../../../services/tool-calls/arguments.ts';
import { clamp } from '../../../controls/words-and-numbers/rounding.ts';
import { lengthIn } from './clip-tools.ts';
import type { VideoCall } from './video-call.ts';

const SIDES = { in: 'Comes in', out: 'Goes out' } as const;

const listed = (choices: readonly { preset: string; name: string }[]) =>
  choices.map(({ preset, name }) => ({ preset, name }));

export function listAnimations({ args, project }: VideoCall): ToolAnswer {
  const clip = findClip(project, textIn(args, 'id') ?? '')?.clip;
  const isVisible = clip && clip.kind !== 'audio';
  const motions = listed(isVisible ? motionsFor(clip) : MOTION_CHOICES.filter(({ textOnly }) => !textOnly));
  return {
    in: motions,
    out: motions,
    emphasis: listed(EMPHASIS_CHOICES),
    ...(!isVisible && {
      note: "Some Comes in / Goes out are for texts only: pass a text clip's id to see them too.",
    }),
  };
}

/** The choice that an assistant names, by its preset or by the name that people see. */
const find = <Choice extends { preset: string; name: string }>(choices: readonly Choice[], asked: string) =>
  choices.find(({ preset, name }) => preset === asked || name.toLowerCase() === asked.toLowerCase());

function emphasisOf(clip: VisualClip, asked: string): ClipPatch {
  const choice = find(EMPHASIS_CHOICES, asked);
  if (!choice) throw new Error(`There is no Emphasis "${asked}". Call list_animations.`);
  const delay = clip.emphasis?.delay;
  const emphasis = { ...emphasisDefaults(choice.preset), ...(delay && { delay }) };
  if (!emphasisPlan(clip, emphasis)?.ok)
    throw new Error('There is no time for an Emphasis between Comes in and Goes out.');
  return { emphasis };
}

function motionOf(clip: VisualClip, side: MotionSide, asked: string, length?: number): ClipPatch {
  const choice = find(motionsFor(clip), asked);
  if (!choice)
    throw new Error(`There is no ${SIDES[side]} "${asked}" for this clip. Call list_animations with its id.`);
  const own = clip[side];
  const motion: ClipMotion =
    own?.preset === choice.preset ? own : motionDefaults(choice.preset, side, clip.duration);
  if (length === undefined) return { [side]: motion };
  const duration = clamp(length, 1, clip.duration);
  return { [side]: { ...motion, duration, delay: clamp(motion.delay, 0, clip.duration - duration) } };
}

export function setAnimation(video: VideoCall): ToolAnswer {
  const { args } = video;
  const clip = video.clip();
  if (clip.kind === 'audio') throw new Error('A sound has no animations (it can fade in and out).');
  const side = args.side;
  if (side !== 'in' && side !== 'out' && side !== 'emphasis')
    throw new Error('side is "in" (Comes in), "out" (Goes out) or "emphasis".');
  const asked = textIn(args, 'preset') ?? 'none';
  const length = lengthIn(args);
  const patchTo = (): ClipPatch => {
    if (asked === 'none') return { [side]: undefined };
    return side === 'emphasis' ? emphasisOf(clip, asked) : motionOf(clip, side, asked, length);
  };
  const patch = patchTo();
  const isThere = isSame(clip[side], patch[side]);
  return video.change(
    clip.id,
    (project) => patchClip(project, clip.id, patch),
    isThere ? undefined : 'That animation does not fit in the clip.',
  );
}
