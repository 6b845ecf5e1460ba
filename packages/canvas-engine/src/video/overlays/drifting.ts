import { OVERLAYS, TAU, type OverlayKind, type OverlaySettings } from '@vantelle/design-format/video/index';
import type { Context2D } from '../host.ts';
import { particles, type OverlayParticle } from './particles.ts';

/** An overlay at a moment. */
export interface OverlayMoment {
  settings: OverlaySettings;
  seed: number;
  w: number;
  h: number;
  /** Where in its loop it is, from 0 up to 1. */
  phase: number;
  /** The seconds of a loop. */
  period: number;
  /** Since the clip's start. */
  seconds: number;
}

export type DrawOverlay = (g: Context2D, moment: OverlayMoment) => void;

/** A particle at its place. */
export interface Drifter extends OverlayParticle {
  x: number;
  y: number;
  /** How far it has come across the picture, from 0 to 1. */
  way: number;
}

interface Drift {
  /** How far it sways to both sides, and how far beyond the box it is still seen; as shares of the shorter side. */
  sway: number;
  room: number;
}

/** A hump that goes up and down whole times in a loop, from −1 to 1. */
export const swing = (turns: number, at: number, phase: number): number =>
  Math.sin(TAU * (turns * phase + at));

/** The particles of an overlay on their way. They leave the picture before they begin anew. */
export function drifting(
  kind: OverlayKind,
  { settings: { density, direction }, seed, w, h, phase }: OverlayMoment,
  { sway, room }: Drift,
): Drifter[] {
  const angle = (direction / 360) * TAU;
  const cos = Math.cos(angle);
  const sin = Math.sin(angle);
  const side = Math.min(w, h);
  const beyond = 2 * (room + sway) * side;
  const len = Math.abs(w * cos) + Math.abs(h * sin) + beyond;
  const across = Math.abs(w * sin) + Math.abs(h * cos) + beyond;
  const count = Math.max(1, Math.round(OVERLAYS[kind].most * density ** 0.7));
  return particles(kind, seed, count).map((each) => {
    const way = (each.a + each.k * phase) % 1;
    const u = (way - 0.5) * len;
    const v = (each.b - 0.5) * across + sway * side * each.sway * swing(each.swayN, each.swayAt, phase);
    return { ...each, way, x: w / 2 + u * cos - v * sin, y: h / 2 + u * sin + v * cos };
  });
}
