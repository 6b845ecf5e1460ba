/** How far an object is from where and how it rests. Lengths are in page units, the rest are shares of its own values. */
export interface Pose {
  x: number;
  y: number;
  scaleX: number;
  scaleY: number;
  /** Degrees. */
  angle: number;
  opacity: number;
  /** The part of its outline that is drawn, from its start. */
  drawn: number;
}

/** As the object is stored. */
export const REST: Pose = { x: 0, y: 0, scaleX: 1, scaleY: 1, angle: 0, opacity: 1, drawn: 1 };

const KEYS = Object.keys(REST) as (keyof Pose)[];

/** The pose that lies this share of the way from one to another; an ease may lead past both. */
export function poseBetween(from: Partial<Pose>, to: Partial<Pose>, share: number): Pose {
  const pose = { ...REST };
  for (const key of KEYS) {
    const start = from[key] ?? REST[key];
    const end = to[key] ?? REST[key];
    pose[key] = share === 1 ? end : start + (end - start) * share;
  }
  return pose;
}
