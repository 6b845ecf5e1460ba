/*
 * Describes how words come in and how one scene gives way to the next, as a table of named sets.
 * chooseLook takes one set for a whole template, so its title, body and transitions belong
 * together. The table is read by position, which makes its order part of every design.
 */
import type { Easing, MotionPreset, Side, TransitionKind } from '@vantelle/design-format/video/index';

/** How something comes in. */
export interface Entrance {
  preset: MotionPreset;
  /**
   * Absent for presets that are given no side, such as 'fade' and 'pop'.
   */
  direction?: Side;
  easing: Easing;
  seconds: number;
}

/**
 * Adds the direction key just when a side is given, so entrances without one don't carry an
 * undefined field.
 */
const entrance = (preset: MotionPreset, easing: Easing, seconds: number, direction?: Side): Entrance => ({
  preset,
  easing,
  seconds,
  ...(direction && { direction }),
});

export interface Motion {
  /**
   * Appears as animationStyle in the details of a template and among its tags, and counts when
   * twins are looked for.
   */
  id: string;
  /** Hooks, quotes, offers and calls. */
  title: Entrance;
  body: Entrance;
  /** From scene to scene. */
  transition: { kind: TransitionKind; seconds: number; direction?: Side };
}

/**
 * The index is 5 * kind + length of the category's id + variant, modulo 8. For 'travel', kind 1
 * and variant 0 that is 11 % 8 = 3, 'words'. Steps of 5 through eight sets give the four kinds of
 * a category different motions at the same variant. A set added or moved changes the motion of
 * existing templates, and their cards have to be drawn again.
 */
export const MOTIONS: readonly Motion[] = [
  {
    id: 'glide',
    title: entrance('slide', 'easeOut', 0.6, 'down'),
    body: entrance('fade', 'easeOut', 0.5),
    transition: { kind: 'fade', seconds: 0.5 },
  },
  {
    id: 'snap',
    title: entrance('pop', 'back', 0.4),
    body: entrance('slide', 'easeOut', 0.3, 'left'),
    transition: { kind: 'slide', seconds: 0.4, direction: 'left' },
  },
  {
    id: 'typed',
    title: entrance('typewriter', 'linear', 1.2),
    body: entrance('letter', 'linear', 1),
    transition: { kind: 'wipe', seconds: 0.5, direction: 'left' },
  },
  {
    id: 'words',
    title: entrance('word', 'linear', 1),
    body: entrance('word', 'linear', 0.9),
    transition: { kind: 'zoom', seconds: 0.5 },
  },
  {
    id: 'bounce',
    title: entrance('bounce', 'linear', 0.8, 'up'),
    body: entrance('pop', 'back', 0.4),
    transition: { kind: 'slide', seconds: 0.4, direction: 'up' },
  },
  {
    id: 'kinetic',
    title: entrance('kinetic', 'easeOut', 0.5),
    body: entrance('zoom', 'easeOut', 0.4),
    transition: { kind: 'wipe', seconds: 0.4, direction: 'up' },
  },
  {
    id: 'tracking',
    title: entrance('tracking', 'easeOut', 1),
    body: entrance('fade', 'easeInOut', 0.7),
    transition: { kind: 'blur', seconds: 0.7 },
  },
  {
    id: 'rise',
    title: entrance('slide', 'back', 0.6, 'up'),
    body: entrance('slide', 'easeOut', 0.5, 'up'),
    transition: { kind: 'wipe', seconds: 0.5, direction: 'down' },
  },
];
