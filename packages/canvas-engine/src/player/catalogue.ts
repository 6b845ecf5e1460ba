import { ENTRANCES } from './kinds/entrances.ts';
import { EXITS } from './kinds/exits.ts';
import { LOOPS } from './kinds/loops.ts';
import { TEXTS } from './kinds/texts.ts';
import type { AnimationKind } from './records.ts';

/** Every animation that an element can have, in the order in which they are offered. A new one is a row in its family's file. */
export const ANIMATIONS: readonly AnimationKind[] = [...ENTRANCES, ...TEXTS, ...LOOPS, ...EXITS];

const byId = new Map(ANIMATIONS.map((kind) => [kind.id, kind]));

/** The animation of a stored name. One that is unknown fails: playing without it would show another film than was made. */
export function animationOf(id: string): AnimationKind {
  const kind = byId.get(id);
  if (!kind) throw new Error('This element animation type is unsupported');
  return kind;
}

/** The eases that are offered, by their stored names. */
export const EASINGS = [
  { id: 'none', name: 'Even' },
  { id: 'power1.out', name: 'Slows down' },
  { id: 'power1.in', name: 'Speeds up' },
  { id: 'power1.inOut', name: 'Gentle' },
  { id: 'power3.out', name: 'Quick start' },
  { id: 'sine.inOut', name: 'Sway' },
  { id: 'back.out(1.7)', name: 'Overshoots' },
  { id: 'elastic.out', name: 'Springs' },
  { id: 'bounce.out', name: 'Bounces' },
  { id: 'steps', name: 'In steps' },
] as const;
