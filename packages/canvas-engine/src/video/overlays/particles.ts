import { OVERLAYS, stepRng, type OverlayKind, type Random } from '@vantelle/design-format/video/index';

/** What tells one particle of an overlay from the others. Without another word, a number is from 0 up to 1. */
export interface OverlayParticle {
  /** How near it is. */
  z: number;
  /** How often it crosses the picture in a loop; near ones are faster. */
  k: number;
  a: number;
  b: number;
  sway: number;
  /** Whole sways and turns in a loop, so that they repeat with it. */
  swayN: number;
  swayAt: number;
  turnN: number;
  turnAt: number;
  own: number;
}

/** The share of particles that stay where they are. */
const RESTING: Partial<Record<OverlayKind, number>> = { sparkles: 0.5, fireflies: 0.6 };

function particle(kind: OverlayKind, random: Random): OverlayParticle {
  const z = random();
  const most = OVERLAYS[kind].mostK;
  const resting = RESTING[kind];
  const k =
    resting === undefined ? 1 + Math.min(most - 1, Math.floor(z * most)) : Number(random() >= resting);
  const a = random();
  const b = random();
  const sway = random();
  const swayN = 1 + Math.floor(3 * random());
  const swayAt = random();
  const turnN = 1 + Math.floor(4 * random());
  const turnAt = random();
  const own = random();
  return { z, k, a, b, sway, swayN, swayAt, turnN, turnAt, own };
}

const MOST_KEPT = 32;
const kept = new Map<string, readonly OverlayParticle[]>();

/** The particles of an overlay, always the same for a seed. */
export function particles(kind: OverlayKind, seed: number, count: number): readonly OverlayParticle[] {
  const key = `${kind} ${seed} ${count}`;
  const known = kept.get(key);
  if (known) return known;
  const random = stepRng(seed, 23_063);
  const made = Array.from({ length: count }, () => particle(kind, random));
  if (kept.size >= MOST_KEPT) kept.delete(kept.keys().next().value!);
  kept.set(key, made);
  return made;
}
