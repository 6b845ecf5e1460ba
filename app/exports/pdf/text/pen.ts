import { PDFString } from '@cantoo/pdf-lib';
import type { PdfFont } from './fonts.ts';
import { IDENTITY, moved, times, type Matrix } from './matrix.ts';

/** A letter in its place. */
export interface Letter {
  /** As the drawing names it, in hexadecimal digits. */
  code: string;
  /** What it stands for. */
  text: string;
  font: PdfFont;
  /** The font's name in the drawing. */
  fontName: string;
  size: number;
  /** The frame that it is set in: its base line begins at 0, 0. */
  frame: Matrix;
  /** The same in the frame of the whole drawing. */
  place: Matrix;
  /** How far it moves the pen in its frame. */
  advance: number;
  /** Its path, where it is a small drawing. */
  outline?: string;
}

/** The codes of a text's letters, which a drawing writes as "<0048 0049>" or "(HI)". */
const digitsIn = (text: string): string =>
  text.startsWith('(')
    ? Buffer.from(PDFString.of(text.slice(1, -1)).asBytes()).toString('hex')
    : text.replace(/[^\da-f]/gi, '');

/** Follows a text's steps, and so knows where each of its letters stands. */
export class Pen {
  private readonly fontOf: (name: string) => PdfFont;
  private readonly around: Matrix;
  private font?: PdfFont;
  private fontName = '';
  private size = 1;
  private line = IDENTITY;
  private frame = IDENTITY;

  constructor(fontOf: (name: string) => PdfFont, around: Matrix) {
    this.fontOf = fontOf;
    this.around = around;
  }

  take(name = '', size = ''): void {
    this.font = this.fontOf(name.slice(1));
    [this.fontName, this.size] = [name, Number(size)];
  }

  place(line: Matrix): void {
    this.frame = this.line = line;
  }

  step(right = '', up = ''): void {
    this.place(moved(this.line, Number(right), Number(up)));
  }

  write(text = ''): Letter[] {
    if (!this.font) throw new Error('A text has no font.');
    const codes = digitsIn(text).match(new RegExp(`.{${this.font.digits}}`, 'g')) ?? [];
    return codes.map((code) => this.set(code, this.font!));
  }

  private set(code: string, font: PdfFont): Letter {
    const { fontName, size, frame, around } = this;
    const number = parseInt(code, 16);
    const advance = (font.widths[number] ?? 0) * size;
    this.frame = moved(frame, advance);
    const text = font.textOf(number);
    const outline = font.outlines?.[number];
    return { code, text, font, fontName, size, frame, place: times(frame, around), advance, outline };
  }
}
