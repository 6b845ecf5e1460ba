import {
  findClip,
  isVisual,
  secs,
  seconds,
  sourceTicks,
  type Ticks,
  type VideoClip,
  type VideoProject,
} from '@vantelle/design-format/video/index';

/** Less than this is no difference to anybody. */
const NEAR = seconds(0.05);

/** What there is to say of a clip that was to begin at a tick. */
export const startNote = ({ start }: VideoClip, asked: Ticks): string =>
  Math.abs(start - asked) < NEAR
    ? ''
    : `There is no room for the clip at ${secs(asked)}. It begins at ${secs(start)}.`;

/** What there is to say of a clip that was to last so long. */
export const lengthNote = ({ duration }: VideoClip, asked: Ticks): string =>
  asked - duration < NEAR ? '' : `The clip can last ${secs(duration)} here, and no longer.`;

/** What there is to say of a clip that got another speed: whether it has room for all that it showed of its file. */
export function speedNote(before: VideoClip, now: VideoClip): string {
  const lost = sourceTicks(before, before.duration) - sourceTicks(now, now.duration);
  return 'speed' in now && now.speed < ('speed' in before ? before.speed : 1) && lost / now.speed >= NEAR
    ? `There is no room for the whole shot at this speed: its last ${secs(lost / now.speed)} are cut off.`
    : '';
}

/** What there is to say of clips that show other files: a short one leaves a hole in its scene, and people look at its beginning. */
export function shorterNote(before: VideoProject, after: VideoProject, ids: readonly string[]): string {
  const gaps = ids.flatMap((id) => {
    const [old, now] = [before, after].map((project) => findClip(project, id)!.clip);
    return isVisual(now!) && now.duration < old!.duration ? old!.duration - now.duration : [];
  });
  if (!gaps.length) return '';
  return ids.length === 1
    ? `This clip ends ${secs(gaps[0]!)} earlier than what it replaced. At a lower speed it can be made longer.`
    : 'Not all clips are as long as what they replaced. At a lower speed they can be made longer.';
}
