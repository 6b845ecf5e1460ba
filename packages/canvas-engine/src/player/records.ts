import type { Page, Size } from '@vantelle/design-format';
import type { Pose } from './poses.ts';
import type { Tween } from './tweens.ts';

/** A page as it is played: it has a length of its own. */
export interface FilmPage extends Page {
  /** Seconds. */
  time: number;
}

/** What is played: pages, one after the other, and their size in page units. */
export interface Film extends Size {
  pages: readonly FilmPage[];
}

export type Direction = 'left' | 'right' | 'up' | 'down';

/** What a person may choose for an animation, besides its timing. */
export interface AnimationChoices {
  direction: Direction;
  /** 1 is the usual strength. */
  intensity: number;
}

/** An object as it rests on its page, for the animations to measure from. */
export interface Rest extends AnimationChoices {
  /** The upright box around it. */
  box: { left: number; top: number; width: number; height: number };
  /** Its own size, however it is turned. */
  width: number;
  height: number;
  scaleX: number;
  scaleY: number;
  opacity: number;
  page: Size;
  /** Whether its outline can be drawn from its start to its end. */
  canDraw: boolean;
}

/** A letter in the frame of its text, whose middle is at 0. */
export interface Letter {
  left: number;
  top: number;
  width: number;
  height: number;
  /** Its place among the text's letters, from 0, and how many there are. */
  index: number;
  count: number;
}

/** A text whose letters move, as it rests, in its own frame. */
export interface LetteredText extends Size {
  scaleX: number;
  scaleY: number;
  /** A number from 0 to 1 for this letter and purpose, the same at every play. */
  chance(letter: Letter, purpose: number): number;
}

/** How the letters of a text come in, one after the other. */
export interface LetterMotion {
  tweens(letter: Letter, text: LetteredText, span: number): Tween[];
  /** The seconds over which the letters' starts are spread. */
  spread(span: number): number;
  fromEnd?: boolean;
  /** After this part of its whole time the text stands as it is; 1 without it. */
  endsAt?: number;
  /** Whether letters only show near their line. */
  isWindowed?: boolean;
}

/** The point of an object that stays where it is while the object turns and grows. */
export type Pivot = 'corner' | 'centre' | 'foot';

/** Entrances and text animations bring an element onto its page; loops move it while it is there. */
export type Family = 'entrance' | 'text' | 'exit' | 'loop';

/** One animation that an element can have. */
export interface AnimationKind {
  /** As it is stored in `qtvAnimationType`. */
  id: string;
  name: string;
  family: Family;
  /** Its ease where the person has chosen none. */
  ease: string;
  pivot?: Pivot;
  /** The directions that a person can choose from. */
  directions?: readonly Direction[];
  hasIntensity?: boolean;
  tweens(rest: Rest, span: number, ease: string): Tween[];
  /** Texts only: the letters move in place of the whole. */
  letters?(ease: string): LetterMotion;
  /** Texts only: the share of the text that a block in its colour covers, after a share of the time; none once the text shows. */
  cover?(share: number, ease: string): number | null;
}

export type { Pose, Tween };
