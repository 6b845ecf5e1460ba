import { hasLeftward } from '@vantelle/canvas-engine/text-order/line-order';
import type { Font, Glyph, Outline, PathCommand } from 'opentype.js';

/** The outlines of a run of text, and how far it moves the pen. */
export interface Run extends Outline {
  advance: number;
}

/**
 * Whether a font gives no outlines for some letter of a text. Browsers take missing letters from another font of the
 * computer; those of Hebrew and Arabic the parser would set from left to right, and unjoined.
 */
export function lacksLetters(font: Font, text: string): boolean {
  const letters = Array.from(text.replace(/\s/g, ''));
  return hasLeftward(letters) || letters.some((letter) => font.charToGlyph(letter).index === 0);
}

/** Lays a text out over its font's glyphs, from `x` on the baseline `y`, kerned, at a size in pixels. */
export function layoutRun(font: Font, text: string, x: number, y: number, size: number): Run {
  const kerned = { kerning: true };
  try {
    const { commands } = font.getPath(text, x, y, size, kerned);
    return { commands, advance: font.getAdvanceWidth(text, size, kerned) };
  } catch {
    // The parser gives up on some fonts' contextual substitutions, for any two letters.
    return layoutLetters(font, text, x, y, size);
  }
}

function layoutLetters(font: Font, text: string, x: number, y: number, size: number): Run {
  const scale = size / font.unitsPerEm;
  const glyphs = Array.from(text, (character) => font.charToGlyph(character));
  const kerningOf = kerningIn(font);
  const commands: PathCommand[] = [];
  let pen = x;
  glyphs.forEach((glyph, index) => {
    commands.push(...glyph.getPath(pen, y, size).commands);
    const next = glyphs[index + 1];
    pen += ((glyph.advanceWidth ?? 0) + (next ? kerningOf(glyph, next) : 0)) * scale;
  });
  return { commands, advance: pen - x };
}

const orNothing = <Value>(read: () => Value): Value | undefined => {
  try {
    return read();
  } catch {
    return undefined;
  }
};

/** The kerning of a pair of glyphs in font units; 0 where the font's tables can't be read. */
export function kerningIn(font: Font): (left: Glyph, right: Glyph) => number {
  const { position } = font;
  const tables = orNothing(() => position.getKerningTables(position.getDefaultScriptName()));
  return (left, right) =>
    orNothing(() =>
      tables ? position.getKerningValue(tables, left.index, right.index) : font.getKerningValue(left, right),
    ) || 0;
}

/** The same outlines in another place. */
export function movedOutline({ commands }: Outline, matrix: DOMMatrix): Outline {
  const move = (x: number | undefined, y: number | undefined): DOMPoint => matrix.transformPoint({ x, y });
  const moved = commands.map((command): PathCommand => {
    const [end, first, second] = [
      move(command.x, command.y),
      move(command.x1, command.y1),
      move(command.x2, command.y2),
    ];
    return {
      type: command.type,
      ...{ x: end.x, y: end.y, x1: first.x, y1: first.y, x2: second.x, y2: second.y },
    };
  });
  return { commands: moved };
}

/** Rounded as a number, never through its text: the parser's own writer makes "NaN" of 1e-14. */
const coordinate = (value: number | undefined): number => Math.round((value ?? NaN) * 1000) / 1000 || 0;

const POINTS: Readonly<Record<string, (command: PathCommand) => (number | undefined)[]>> = {
  M: ({ x, y }) => [x, y],
  L: ({ x, y }) => [x, y],
  Q: ({ x1, y1, x, y }) => [x1, y1, x, y],
  C: ({ x1, y1, x2, y2, x, y }) => [x1, y1, x2, y2, x, y],
  Z: () => [],
};

/** Outlines as SVG path data. */
export const pathData = ({ commands }: Outline): string =>
  commands
    .filter(({ type }) => type in POINTS)
    .map((command) => command.type + POINTS[command.type]!(command).map(coordinate).join(' '))
    .join('');
