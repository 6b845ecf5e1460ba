import { secs, seconds, sourceTicks, type Ticks, type VideoClip } from '@vantelle/design-format/video/index';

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
