import { easeOf } from './eases.ts';
import { type Pose, poseBetween, REST } from './poses.ts';

/** One movement from a pose to another. What a pose doesn't name is as it rests. */
export interface Tween {
  from: Partial<Pose>;
  to: Partial<Pose>;
  /** Seconds, counted from the start of the whole animation. */
  start?: number;
  duration: number;
  ease: string;
  /** How often it is played, one after the other. */
  plays?: number;
  /** Whether every second play runs backwards. */
  returns?: boolean;
}

/** How long a row of movements takes as a whole. */
export const lengthOf = (tweens: readonly Tween[]): number =>
  Math.max(0, ...tweens.map(({ start = 0, duration, plays = 1 }) => start + duration * plays));

function shareAt({ start = 0, duration, plays = 1, returns = false }: Tween, seconds: number): number {
  const played = duration > 0 ? Math.min(plays, Math.max(0, (seconds - start) / duration)) : plays;
  // The end of the last play belongs to it.
  const play = Math.min(plays - 1, Math.floor(played));
  const share = played - play;
  return returns && play % 2 === 1 ? 1 - share : share;
}

/** The pose at a moment of a row of movements: each holds its end until the next one begins. */
export function poseAt(tweens: readonly Tween[], seconds: number): Pose {
  const tween = tweens.findLast(({ start = 0 }) => seconds >= start) ?? tweens[0];
  return tween ? poseBetween(tween.from, tween.to, easeOf(tween.ease)(shareAt(tween, seconds))) : REST;
}
