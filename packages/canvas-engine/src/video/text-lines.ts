import type { TextClip } from '@vantelle/design-format/video/index';
import type { Context2D } from './host.ts';

/** A text without a place in a video. */
export type TextLook = Omit<TextClip, 'kind' | 'id' | 'start' | 'duration' | 'opacity'>;

export interface TextLine {
  text: string;
  /** Whether a paragraph ends with it. */
  last: boolean;
}

/** What stands between the letters of a text, with thousandths of its size that a motion adds. */
export const letterSpacing = ({ letterSpacing: own, size }: TextLook, more = 0): string =>
  `${((own + more) / 1000) * size}px`;

/** Sets the canvas to write a text in a family of fonts. */
export function setFont(g: Context2D, text: TextLook, family: string): void {
  const name = family.replace(/["\\\n]/g, '');
  g.font = `${text.italic ? 'italic ' : ''}${text.weight} ${text.size}px "${name}", sans-serif`;
  g.textBaseline = 'alphabetic';
  g.textAlign = 'left';
  g.direction = 'ltr';
  g.fontKerning = 'normal';
  g.letterSpacing = letterSpacing(text);
  g.wordSpacing = '0px';
}

function wrapParagraph(g: Context2D, paragraph: string, width: number): TextLine[] {
  const lines: TextLine[] = [];
  let line = '';
  for (const word of paragraph.split(/\s+/).filter(Boolean)) {
    const longer = line ? `${line} ${word}` : word;
    const isFull = line !== '' && g.measureText(longer).width > width;
    if (isFull) lines.push({ text: line, last: false });
    line = isFull ? word : longer;
  }
  return [...lines, { text: line, last: true }];
}

/** Breaks a text into lines between its words, as the font that is set on the canvas measures them. */
export const wrapLines = (g: Context2D, text: string, width: number): TextLine[] =>
  text.split('\n').flatMap((paragraph) => wrapParagraph(g, paragraph, width));

/** The height that a text's words take at its width, in project pixels. */
export function textHeight(g: Context2D, text: TextLook, family: string): number {
  g.save();
  setFont(g, text, family);
  const { length } = wrapLines(g, text.text, text.width);
  g.restore();
  return length * text.size * text.lineHeight;
}
