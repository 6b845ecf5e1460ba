import { warpOf } from '@vantelle/canvas-engine/lib/warps';
import type { Block } from './block.ts';
import { faceOf, fontOf } from './fonts.ts';
import { BASELINE, INK, LINE } from './text.ts';

interface ArcOptions {
  size?: number;
  color?: string;
  /** Along the foot of the circle, to be read from left to right. */
  bottom?: boolean;
  /** Between the letters. */
  spacing?: number;
  /** Half the side of the block that the circle lies in the middle of. */
  frame?: number;
}

interface Curve {
  radius: number;
  spacing: number;
  reverse: boolean;
}

/** The box round the letters of a curved text, from the middle of its circle: set by the engine's own rule. */
function boxRound(words: string, font: string, size: number, curve: Curve) {
  const face = faceOf(font);
  const letters = Array.from(words, (character) => ({
    width: (face.letter(character).advance * size) / face.unitsPerEm,
    height: size * LINE,
    baseline: size * BASELINE,
  }));
  const corners = warpOf('curved')
    .arrange(letters, curve, size * BASELINE)
    .flatMap(({ x, y, angle }, index) => {
      const { width, height } = letters[index]!;
      const cos = Math.cos(angle);
      const sin = Math.sin(angle);
      return [
        [0, 0],
        [width, 0],
        [0, height],
        [width, height],
      ].map(([right, down]) => [x + right! * cos - down! * sin, y + right! * sin + down! * cos]);
    });
  const across = corners.map(([x]) => x!);
  const upright = corners.map(([, y]) => y!);
  const x = Math.min(...across);
  const y = Math.min(...upright);
  return { x, y, width: Math.max(...across) - x, height: Math.max(...upright) - y };
}

/**
 * A text round a circle, in a block about the whole circle. The radius goes to the outer edge of letters along the top,
 * and to the inner edge of letters along the bottom.
 */
export function arc(words: string, font: string, radius: number, options: ArcOptions = {}): Block {
  const {
    size = 60,
    color = INK,
    bottom: reverse = false,
    spacing = 0,
    frame = radius + size * 1.3,
  } = options;
  const curve = { radius, spacing, reverse };
  const { x, y, ...box } = boxRound(words, font, size, curve);
  const element = {
    kind: 'text',
    text: words,
    font,
    weight: fontOf(font).weight,
    size,
    lineHeight: 1,
    letterSpacing: 0,
    color,
    align: 'center',
    x: frame + x,
    y: frame + y,
    ...box,
    curve,
    lines: 1,
  };
  return { width: 2 * frame, height: 2 * frame, elements: [element] };
}

/** A text round a circle in a block of its own size. `inner` is how far down the letters in the middle of a top arc reach. */
export function arcBox(
  words: string,
  font: string,
  radius: number,
  options: ArcOptions = {},
): Block & { inner: number } {
  const [element] = arc(words, font, radius, { ...options, frame: 0 }).elements;
  const { width, height } = element!;
  return { width, height, elements: [{ ...element!, x: 0, y: 0 }], inner: (options.size ?? 60) * LINE };
}
