import type { Size } from '@vantelle/design-format';
import type { SceneObject } from '../contracts.ts';
import { Actor } from './actor.ts';
import { hasLetters, type LetterScene, MovingLetters } from './letters.ts';
import { type Pose, REST } from './poses.ts';
import type { AnimationKind, Letter, LetteredText, LetterMotion } from './records.ts';
import type { Move } from './schedule.ts';
import { poseAt, lengthOf, type Tween } from './tweens.ts';

/** The same number from 0 to 1 for the same letter and purpose, in the preview and in the file. */
function chance({ index }: Letter, purpose: number): number {
  const noise = Math.sin((index + 1) * 12.9898 + (purpose + 1) * 78.233) * 43758.5453;
  return noise - Math.floor(noise);
}

/** An entrance that plays letter by letter: each letter has half of the time, and they start over the other half. */
function letterByLetter(kind: AnimationKind, whole: Actor['rest'], ease: string): LetterMotion {
  const { scaleX, scaleY } = whole;
  return {
    tweens: (_letter, _text, span) => {
      const within = (pose: Partial<Pose>): Partial<Pose> => ({
        ...pose,
        x: (pose.x ?? 0) / scaleX,
        y: (pose.y ?? 0) / scaleY,
      });
      const tweens = kind.tweens(whole, span / 2, ease);
      return tweens.map((tween) => ({ ...tween, from: within(tween.from), to: within(tween.to) }));
    },
    spread: (span) => span / 2,
  };
}

/** Plays one element's part: where it is, and how it looks, at any moment of its page. */
export class Part {
  readonly #actor: Actor;
  readonly #move: Move;
  readonly #tweens: readonly Tween[];
  readonly #letters?: MovingLetters;
  readonly #motion?: LetterMotion;
  readonly #text: LetteredText;
  /** Seconds from the start of its page until the element rests or is gone. */
  readonly length: number;

  constructor(object: SceneObject, page: Size, move: Move, photos: readonly SceneObject[] = []) {
    const { kind, duration, easing, splitText } = move;
    this.#actor = new Actor(object, page, photos);
    this.#move = move;
    this.#tweens = kind.tweens(this.#actor.rest, duration, easing);
    const { width, height, scaleX, scaleY } = object;
    this.#text = { width, height, scaleX, scaleY, chance };
    if (hasLetters(object)) {
      const isSplit = splitText && kind.family === 'entrance';
      this.#motion = isSplit ? letterByLetter(kind, this.#actor.rest, easing) : kind.letters?.(easing);
      if (this.#motion || kind.cover) this.#letters = new MovingLetters(object);
    }
    this.length = move.startTime + (this.#motion ? this.#lettersTake(this.#motion) : lengthOf(this.#tweens));
  }

  #lettersTake({ tweens, spread, endsAt }: LetterMotion): number {
    const { duration } = this.#move;
    const only = { left: 0, top: 0, width: 0, height: 0, index: 0, count: 1 };
    return endsAt ? endsAt * duration : spread(duration) + lengthOf(tweens(only, this.#text, duration));
  }

  /** Seconds after the start of its page at which the element comes in; what leaves or stays is there from the start. */
  get entersAt(): number {
    const { kind, startTime } = this.#move;
    return kind.family === 'exit' || kind.family === 'loop' ? 0 : startTime;
  }

  /** Puts the element where it is at a moment of its page. */
  advance(seconds: number): void {
    const { kind, startTime, duration, easing } = this.#move;
    const since = seconds - startTime;
    if (this.#letters) {
      const isOver = since < 0 || seconds >= this.length;
      const cover = isOver ? null : (kind.cover?.(since / duration, easing) ?? null);
      this.#letters.show(isOver || !this.#motion ? null : this.#sceneAt(since, this.#motion), cover);
    } else this.#actor.pose(this.#poseAt(since), kind.pivot);
  }

  #poseAt(since: number): Pose {
    const isThere = this.#move.kind.family === 'entrance' || this.#move.kind.family === 'text';
    if (isThere ? since >= lengthOf(this.#tweens) : since < 0) return REST;
    return poseAt(this.#tweens, since);
  }

  #sceneAt(since: number, motion: LetterMotion): LetterScene {
    const { kind, duration } = this.#move;
    const spread = motion.spread(duration);
    const pose = (letter: Letter): Pose => {
      const place = motion.fromEnd ? letter.count - 1 - letter.index : letter.index;
      const late = letter.count > 1 ? (spread * place) / (letter.count - 1) : 0;
      return poseAt(motion.tweens(letter, this.#text, duration), since - late);
    };
    const share = Math.min(1, since / (this.length - this.#move.startTime));
    return { pose, pivot: kind.pivot, share, isWindowed: motion.isWindowed };
  }

  /** Puts the element back as it is stored. */
  end(): void {
    this.#letters?.show(null);
    this.#actor.back();
  }
}
