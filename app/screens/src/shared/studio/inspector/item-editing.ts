import type { Signal, WritableSignal } from '@angular/core';
import type { ShapeClip, TextClip } from '@vantelle/design-format/video/index';

type Timing =
  | 'start'
  | 'duration'
  | 'in'
  | 'out'
  | 'transition'
  | 'emphasis'
  | 'fadeIn'
  | 'fadeOut'
  | 'groupId';

/** Words and shapes as every studio draws them. */
export type TextLook = Omit<TextClip, Timing | 'opacity'>;
export type ShapeLook = Omit<ShapeClip, Timing | 'opacity'>;

type Fields<Look> = { [Field in Exclude<keyof Look, 'id' | 'kind'>]?: Look[Field] | undefined };
export type TextChange = Fields<TextLook>;
/** New values for some fields of a text or a shape; an undefined one takes the field away. */
export type LookChange = TextChange | Fields<ShapeLook>;

/** What an effect is like when it is ticked, and how far its sliders go. */
export interface EffectHabits {
  fresh: {
    fill: string;
    stroke: NonNullable<TextLook['stroke']>;
    shadow: NonNullable<TextLook['shadow']>;
    glow: NonNullable<TextLook['glow']>;
    gradient: NonNullable<TextLook['gradient']>;
    background: NonNullable<TextLook['background']>;
  };
  most: Readonly<Record<'stroke' | 'shadow' | 'glow' | 'background', number>>;
}

/**
 * The one thing that is chosen, as the sections read and change it that studios share. An inspector provides its studio's
 * own.
 */
export abstract class ItemEditing<Change extends object = LookChange> {
  /** What the studio's documents are called, in a word. */
  abstract readonly work: string;
  abstract readonly habits: Signal<EffectHabits>;
  /** The font keys of all texts of the open document. */
  abstract readonly fontsInUse: Signal<readonly string[]>;
  /** The text that has just been added: it wants words at once. Whoever sees to that takes it back. */
  abstract readonly newText: WritableSignal<string | null>;

  /** The chosen thing if it is a text. */
  abstract readonly text: Signal<TextLook | null>;
  /** The chosen thing if it is a shape. */
  abstract readonly shape: Signal<ShapeLook | null>;

  /** Lets the words of a text be typed where they stand, for settings that are folded away. */
  typeInPlace?(id: string): void;

  /** Makes a change one step. */
  abstract set(change: Change): boolean;

  /** Shows a change at once, without a step: a slider that moves, words that are being typed. `settle` makes it one. */
  abstract preview(change: Change): void;
  abstract settle(): void;

  /** Settles once the font that a text would get can be drawn. */
  abstract fontReady(id: string, change: TextChange): Promise<unknown>;

  /** Waits; false when the person has gone on to another page or document meanwhile. */
  abstract isStillHere(wait: Promise<unknown>): Promise<boolean>;

  /** Changes a text that needn't be chosen any more, as one step. */
  abstract setText(id: string, change: TextChange): void;

  /** Ends what `preview` began, or makes a change at once: one step. */
  commit(change: Change): void {
    this.preview(change);
    this.settle();
  }
}
