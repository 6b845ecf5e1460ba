import {
  clamp,
  emphasisPlan,
  emphasisWindow,
  isVisual,
  type VideoClip,
} from '@vantelle/design-format/video/index';

/** A stretch of a clip, in hundredths of its length. */
export interface Phase {
  kind: 'in' | 'wait' | 'emph' | 'out';
  left: number;
  width: number;
}

/** Where a clip comes in, waits, is stressed and goes out. */
export function clipPhases(clip: VideoClip): Phase[] {
  if (!isVisual(clip) || !(clip.in || clip.out || clip.emphasis || clip.transition)) return [];
  const percent = (ticks: number): number => clamp((ticks / clip.duration) * 100, 0, 100);
  const phase = (kind: Phase['kind'], from: number, until: number): Phase => {
    const left = percent(from);
    return { kind, left, width: percent(until) - left };
  };
  const { start, end } = emphasisWindow(clip);
  const plan = emphasisPlan(clip);
  const stressed = plan?.ok
    ? [phase('wait', plan.windowStart, plan.windowStart + plan.delay), phase('emph', plan.start, plan.runEnd)]
    : [];
  return [phase('in', 0, start), ...stressed, phase('out', end, clip.duration)].filter(
    ({ width }) => width > 0,
  );
}
