import type { SceneObject } from '../contracts.ts';
import { CurvedText } from '../lib/curved-text.ts';
import { TextboxPattern } from '../lib/textbox-pattern.ts';
import { FabricText, holding, hook } from '../scene.ts';
import type { Pose } from './poses.ts';
import type { Letter, Pivot } from './records.ts';

type Context = CanvasRenderingContext2D;
type Step = (...given: unknown[]) => void;

/** How a text looks while its letters move. */
export interface LetterScene {
  /** Where each letter is. */
  pose(letter: Letter): Pose;
  pivot?: Pivot;
  /** How much shows of what belongs to the whole text: its lines and the colour behind them. */
  share: number;
  /** Whether letters only show near their line. */
  isWindowed?: boolean;
}

/** Whether an object's letters can move one by one. */
export const hasLetters = (object: SceneObject): object is FabricText =>
  object instanceof FabricText && !(object instanceof TextboxPattern);

const DRAWING = [
  '_render',
  '_renderText',
  '_renderChar',
  '_renderTextStroke',
  '_renderTextDecoration',
  '_renderTextLinesBackground',
];

/** Moves the drawing to where a letter is. */
function enterPose(context: Context, letter: Letter, { pose, pivot }: LetterScene): void {
  const { x, y, angle, scaleX, scaleY, opacity } = pose(letter);
  const left = letter.left + (!pivot || pivot === 'corner' ? 0 : letter.width / 2);
  const top = letter.top + { corner: 0, centre: letter.height / 2, foot: letter.height }[pivot ?? 'corner'];
  context.translate(left + x, top + y);
  context.rotate((angle * Math.PI) / 180);
  context.scale(scaleX, scaleY);
  context.translate(-left, -top);
  context.globalAlpha *= Math.min(1, Math.max(0, opacity));
}

/**
 * Draws a text with each letter in a pose of its own. The letters stay part of their text: they keep their place in the
 * stack, and their gradient, outline and box are those of the whole.
 */
export class MovingLetters {
  readonly #text: FabricText;
  readonly #caching: Pick<FabricText, 'objectCaching'>;
  readonly #count: number;
  #scene: LetterScene | null = null;
  /** The share of the text that a block in its colour covers, in place of the letters. */
  #cover: number | null = null;

  constructor(text: FabricText) {
    this.#text = text;
    this.#caching = { objectCaching: text.objectCaching };
    this.#count = text instanceof CurvedText ? text.letters.length : text._textLines.flat().length;
  }

  /** Shows the text as this scene has it, or covered by a block; without either, as it is. */
  show(scene: LetterScene | null, cover: number | null = null): void {
    const wasPlaying = this.#scene !== null || this.#cover !== null;
    this.#scene = scene;
    this.#cover = cover;
    const isPlaying = scene !== null || cover !== null;
    if (isPlaying && !wasPlaying) this.#begin();
    if (wasPlaying && !isPlaying) this.#end();
  }

  #begin(): void {
    const text = this.#text;
    // A bitmap would cut off the letters that are on their way.
    Object.assign(text, { objectCaching: false, needsItsOwnCache: () => false });
    hook(text, '_render', (own, context: Context) => {
      context.save();
      if (this.#scene?.isWindowed) this.#openWindow(context);
      if (this.#cover === null) own.call(text, context);
      else this.#drawCover(context, this.#cover);
      context.restore();
    });
    if (text instanceof CurvedText) this.#hookCurved(text);
    else this.#hookLines(text);
  }

  #end(): void {
    for (const step of [...DRAWING, 'needsItsOwnCache']) Reflect.deleteProperty(this.#text, step);
    if (this.#text instanceof CurvedText)
      for (const letter of this.#text.letters) delete (letter as Partial<typeof letter>).inPlace;
    this.#text.set({ ...this.#caching, dirty: true });
  }

  #drawCover(context: Context, share: number): void {
    const text = this.#text;
    const { width, height } = text;
    // A gradient is measured from another place.
    const { offsetX, offsetY } = text._setFillStyles(context, text);
    context.fillRect(-width / 2 - offsetX, -0.6 * height - offsetY, width * share, 1.2 * height);
  }

  #hookCurved(text: CurvedText): void {
    text.letters.forEach((letter, index) => {
      const { width, height } = letter;
      const { x, y } = letter.getRelativeCenterPoint();
      const place = { left: x - width / 2, top: y - height / 2, width, height, index, count: this.#count };
      hook(letter, 'inPlace', (own, context: Context, draw: Step) => {
        context.save();
        if (this.#scene) enterPose(context, place, this.#scene);
        own.call(letter, context, draw);
        context.restore();
      });
    });
  }

  #hookLines(text: FabricText): void {
    // Any spacing makes the library draw letter by letter; this one is too small to be seen.
    hook(text, '_renderText', (own, context: Context) =>
      holding(text, { charSpacing: text.charSpacing || 1e-9 }, () => own.call(text, context)),
    );
    hook(text, '_renderChar', (own, method, context: Context, line: number, at: number, ...rest) => {
      context.save();
      if (this.#scene) enterPose(context, this.#letterAt(line, at, rest[1], rest[2]), this.#scene);
      own.call(text, method, context, line, at, ...rest);
      context.restore();
    });
    hook(text, '_renderTextStroke', (own, context: Context) => this.#drawOutlines(own, context));
    for (const step of ['_renderTextDecoration', '_renderTextLinesBackground'])
      hook(text, step, (own, context: Context, ...given) => {
        context.save();
        context.globalAlpha *= this.#scene?.share ?? 1;
        own.call(text, context, ...given);
        context.restore();
      });
  }

  /** Outlines take the shadow off that letters on top of them throw, so these are drawn with it beforehand. */
  #drawOutlines(own: Step, context: Context): void {
    const text = this.#text;
    if (text.paintFirst === 'stroke' && text.shadow && text.stroke && text.strokeWidth)
      text._renderTextFill(context);
    own.call(text, context);
  }

  #openWindow(context: Context): void {
    const { width, height } = this.#text;
    context.beginPath();
    context.rect(-width / 2, -height, width, 2 * height);
    context.clip();
  }

  #letterAt(line: number, at: number, left: number, baseline: number): Letter {
    const { _textLines: lines, _fontSizeFraction: below, _fontSizeMult: share } = this.#text;
    const { width, height: size } = this.#text.__charBounds[line]![at]!;
    const height = size * share;
    const index = lines.slice(0, line).flat().length + at;
    return { left, top: baseline - height * (1 - below), width, height, index, count: this.#count };
  }
}
