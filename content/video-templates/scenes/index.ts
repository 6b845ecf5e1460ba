/*
 * Gathers the scene makers in one table, keyed by the name of their kind.
 */
import { collage } from './collage.ts';
import { compare } from './compare.ts';
import { cta } from './cta.ts';
import { hook } from './hook.ts';
import { kinetic } from './kinetic.ts';
import { line } from './line.ts';
import { list } from './list.ts';
import { offer } from './offer.ts';
import { quote } from './quote.ts';
import type { SceneMaker } from './scene.ts';
import { split } from './split.ts';
import { stat } from './stat.ts';
import { steps } from './steps.ts';

/**
 * Returns its argument unchanged; it is there for the types, checking every entry as a
 * `SceneMaker` while keeping the exact keys.
 */
const scenes = <Kind extends string>(makers: Readonly<Record<Kind, SceneMaker>>) => makers;

/** Every kind of scene that stories are made of. */
export const SCENES = scenes({
  hook,
  line,
  split,
  list,
  steps,
  quote,
  kinetic,
  stat,
  collage,
  compare,
  offer,
  cta,
});

/**
 * Follows from the table, so a maker added there is a valid kind at once.
 */
export type SceneKind = keyof typeof SCENES;
