import {
  seconds,
  type Box,
  type ClipMotion,
  type MediaEntry,
  type PictureClip,
  type ShapeClip,
  type SoundClip,
  type TextClip,
  type Ticks,
} from '@vantelle/design-format/video/index';
import { fontOf } from '../text-templates/dsl/fonts.ts';
import { contrast, PLAIN, readableOn } from './colours.ts';
import { fitSize, type Fitted } from './fit-size.ts';
import type { Footage, Look } from './look.ts';
import { coloursOf, footageRecipe, slotRecipe, stillRecipe } from './recipes.ts';
import type { Entrance } from './motions.table.ts';
import { Tracks } from './tracks.ts';

export type Shares = readonly [x: number, y: number, width: number, height: number];

export interface Span {
  start: Ticks;
  duration: Ticks;
}

/** The span without its first ticks. */
export const after = ({ start, duration }: Span, ticks: Ticks): Span => ({
  start: start + ticks,
  duration: duration - ticks,
});

/** A text's font, largest size and line height, and how it looks. */
export interface TextStyle {
  font?: string;
  max?: number;
  lineHeight?: number;
  color?: string;
  align?: TextClip['align'];
  background?: TextClip['background'];
  in?: ClipMotion | undefined;
}

type ShapeStyle = Partial<Pick<ShapeClip, 'fill' | 'stroke' | 'radius' | 'points' | 'inner' | 'in'>>;

/** How long footage and music can play, in ticks: longer than any video that is made of a template. */
export const ENDLESS = seconds(600);

export const comeIn = ({ seconds: time, ...how }: Entrance, stretch = 1): ClipMotion => ({
  ...how,
  duration: seconds(time * stretch),
  delay: 0,
});

const whole = ({ x, y, width, height }: Box): Box => ({
  x: Math.round(x),
  y: Math.round(y),
  width: Math.round(width),
  height: Math.round(height),
});

/** Narrows a box until its lines are even. A single line keeps its room for longer words. */
function balanced(box: Box, { lines, width }: Fitted, align: TextClip['align']): Box {
  if (lines === 1) return box;
  return { ...box, x: align === 'center' ? box.x + (box.width - width) / 2 : box.x, width };
}

/** A template while it is composed: the scenes put their clips into it. */
export class Build {
  readonly look: Look;
  readonly media: MediaEntry[] = [];
  readonly tracks = new Tracks();
  readonly #keywords: string[];
  readonly #stills: readonly string[];
  #ids = 0;
  #slots = 0;
  #photos = 0;

  constructor(look: Look, keywords: readonly string[], stills: readonly string[] = []) {
    this.look = look;
    this.#keywords = [...keywords];
    this.#stills = stills;
  }

  /** A share of the video's shorter side, in whole pixels. */
  share(part: number): number {
    return Math.round(part * Math.min(this.look.width, this.look.height));
  }

  get isWide(): boolean {
    return this.look.width > this.look.height;
  }

  /** The accent where it can be read on what moves behind the scenes, else the ink. */
  get strong(): string {
    const { palette, footage, seed } = this.look;
    const grounds = footage.flatMap((type) => coloursOf(footageRecipe(type, palette, seed)));
    return readableOn(grounds, palette.accent, palette.ink);
  }

  /** The colour of words on the accent: the background's, unless the second accent stands out far better. */
  get onAccent(): string {
    const { bg, accent, accent2, ink } = this.look.palette;
    const isLoud = contrast(bg, accent) < PLAIN && contrast(accent2, accent) >= PLAIN;
    return isLoud ? accent2 : readableOn([accent], bg, ink);
  }

  /** A box by its shares of the frame. */
  part([x, y, width, height]: Shares): Box {
    const { width: wide, height: high } = this.look;
    return { x: x * wide, y: y * high, width: width * wide, height: height * high };
  }

  /** The size and the lines of words in a box. */
  fit(words: string, { width, height }: Pick<Box, 'width' | 'height'>, style: TextStyle = {}): Fitted {
    const { font = this.look.display, max = 140, lineHeight = 1.12 } = style;
    return fitSize(words, { font, width, height, max, lineHeight });
  }

  /** The part of a box that its words fill; `anchor` 0 keeps them at its top, 1 at its bottom. */
  hug(words: string, box: Box, style: TextStyle = {}, anchor = 0.5): Box {
    const { size, lines } = this.fit(words, box, style);
    const height = size * lines * (style.lineHeight ?? 1.12);
    return { ...box, y: box.y + (box.height - height) * anchor, height };
  }

  text(words: string, span: Span, box: Box, style: TextStyle = {}): void {
    const { font = this.look.display, lineHeight = 1.12, background, in: motion } = style;
    const { color = this.look.palette.ink, align = this.look.align } = style;
    const fitted = this.fit(words, box, style);
    this.tracks.add('text', {
      kind: 'text',
      ...this.#own('t', span, balanced(box, fitted, align)),
      text: words,
      font,
      size: fitted.size,
      weight: fontOf(font).weight,
      color,
      align,
      letterSpacing: 0,
      lineHeight,
      ...(background && { background }),
      ...(motion && { in: motion }),
    });
  }

  shape(shape: ShapeClip['shape'], span: Span, box: Box, style: ShapeStyle = {}): void {
    const fill = style.fill === undefined ? this.look.palette.accent : style.fill;
    this.tracks.add('graphic', { kind: 'shape', ...this.#own('g', span, box), shape, ...style, fill });
  }

  /** A place for a photo or clip of the person's own. */
  slot(label: string, span: Span, box: Box, arrival: Pick<PictureClip, 'in' | 'transition'> = {}): void {
    const nth = this.#slots++;
    const still = this.#stills[nth % this.#stills.length];
    const recipe = still ? stillRecipe(this.look, still, nth) : slotRecipe(this.look, nth);
    const media = this.#draw({ kind: 'image', recipe });
    this.tracks.add('image', {
      kind: 'image',
      ...this.#own('i', span, box),
      media,
      trimIn: 0,
      speed: 1,
      volume: 0,
      fit: 'cover',
      slot: { label, keywords: this.#keywords, accepts: ['image', 'video', 'gif'] },
      ...arrival,
    });
  }

  /** The photo of a scene. They are numbered through. */
  scenePhoto(span: Span, box: Box, motion: ClipMotion): void {
    this.slot(`Scene ${++this.#photos} photo or clip`, span, box, { in: motion });
  }

  /** What moves behind the scenes. */
  backdrop(type: Footage, span: Span, motions: Pick<PictureClip, 'transition' | 'out'> = {}): void {
    const { palette, seed, width, height } = this.look;
    const media = this.#draw({
      kind: 'video',
      name: 'Background',
      recipe: footageRecipe(type, palette, seed),
      duration: ENDLESS,
    });
    this.tracks.add('video', {
      kind: 'video',
      ...this.#own('v', span, { x: 0, y: 0, width, height }),
      media,
      trimIn: span.start,
      speed: 1,
      volume: 0,
      fit: 'cover',
      ...motions,
    });
  }

  sound(
    lane: 'audio' | 'sfx',
    span: Span,
    played: Pick<SoundClip, 'media' | 'volume' | 'fadeIn' | 'fadeOut'>,
  ): void {
    this.tracks.add(lane, { kind: 'audio', id: this.#id('a'), ...span, trimIn: 0, speed: 1, ...played });
  }

  #id(letter: string): string {
    return `${letter}${++this.#ids}`;
  }

  #own(letter: string, { start, duration }: Span, box: Box) {
    return { id: this.#id(letter), start, duration, rotation: 0, opacity: 1, ...whole(box) };
  }

  #draw(entry: Omit<MediaEntry, 'id' | 'source'>): string {
    const id = this.#id('m');
    this.media.push({ id, source: 'generated', ...entry });
    return id;
  }
}
