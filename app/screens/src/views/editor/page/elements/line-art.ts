import type { LineBody, LineParts, LineStyle } from '@vantelle/artwork';
import type { Place } from '@vantelle/design-format/ink/points';
import { clamp, roundTo } from '../../../../controls/words-and-numbers/rounding.ts';
import { dashesOf } from '../paint/border-dashes.ts';
import { at, endMark, type EndPoint } from './line-ends.ts';

interface Course {
  /** How high the line is when it is made, in parts of its width. */
  height: number;
  draw(width: number, height: number): { d: string; start: EndPoint; end: EndPoint };
}

const ending = ({ x, y }: Place, dx: number, dy: number): EndPoint => ({ x, y, dx, dy });

/** A bow towards a point, as a curve with two such points: the scene library measures those exactly. */
function bow(from: Place, towards: Place, to: Place): string {
  const near = ({ x, y }: Place): string =>
    at({ x: x + ((towards.x - x) * 2) / 3, y: y + ((towards.y - y) * 2) / 3 });
  return `C ${near(from)} ${near(to)} ${at(to)}`;
}

const WAVES = 6;
const TEETH = 8;

const COURSES: Record<LineBody, Course> = {
  straight: {
    height: 0,
    draw: (width) => ({
      d: `M 0 0 L ${at({ x: width, y: 0 })}`,
      start: ending({ x: 0, y: 0 }, -1, 0),
      end: ending({ x: width, y: 0 }, 1, 0),
    }),
  },
  curve: {
    height: 0.3,
    draw(width, height) {
      const start = { x: 0, y: height };
      const end = { x: width, y: height };
      return {
        d: `M ${at(start)} ${bow(start, { x: width / 2, y: -height }, end)}`,
        start: ending(start, -width / 2, 2 * height),
        end: ending(end, width / 2, 2 * height),
      };
    },
  },
  wave: {
    height: 0.14,
    draw(width, height) {
      const step = width / WAVES;
      const middle = height / 2;
      const crossing = (index: number): Place => ({ x: index * step, y: middle });
      const waves = Array.from({ length: WAVES }, (_, index) => {
        const crest = { x: (index + 0.5) * step, y: middle + (index % 2 ? height : -height) };
        return bow(crossing(index), crest, crossing(index + 1));
      });
      return {
        d: `M ${at({ x: 0, y: middle })} ${waves.join(' ')}`,
        start: ending({ x: 0, y: middle }, -step / 2, height),
        end: ending({ x: width, y: middle }, step / 2, -height),
      };
    },
  },
  zigzag: {
    height: 0.12,
    draw(width, height) {
      const step = width / TEETH;
      const corners = Array.from({ length: TEETH + 1 }, (_, index) =>
        at({ x: index * step, y: index % 2 ? 0 : height }),
      );
      return {
        d: `M ${corners.join(' L ')}`,
        start: ending({ x: 0, y: height }, -step, height),
        end: ending({ x: width, y: height }, step, height),
      };
    },
  },
  elbow: {
    height: 0.45,
    draw: (width, height) => ({
      d: `M 0 0 L ${at({ x: width / 2, y: 0 })} L ${at({ x: width / 2, y: height })} L ${at({ x: width, y: height })}`,
      start: ending({ x: 0, y: 0 }, -1, 0),
      end: ending({ x: width, y: height }, 1, 0),
    }),
  },
  loop: {
    height: 1,
    draw(width) {
      const radius = width / 2;
      const sine = Math.sin(Math.PI / 3);
      const cosine = Math.cos(Math.PI / 3);
      const start = { x: radius - radius * cosine, y: radius + radius * sine };
      const end = { x: radius + radius * cosine, y: start.y };
      return {
        d: `M ${at(start)} A ${at({ x: radius, y: radius })} 0 1 1 ${at(end)}`,
        start: ending(start, sine, cosine),
        end: ending(end, -sine, cosine),
      };
    },
  },
};

export const isLineBody = (body: unknown): body is LineBody =>
  typeof body === 'string' && Object.hasOwn(COURSES, body);

export const bodyHeight = (body: LineBody, width: number): number => COURSES[body].height * width;

/** In widths of the line: the marks at its ends are drawn of pieces, so that they have no gaps. */
const PIECES: Record<LineStyle, number> = { solid: Infinity, dashed: 2.9, dotted: 0.33 };

/** The path of a piece of line art: its course, and the marks at its ends, all drawn with one line. */
export function lineArtPath(
  { body, start, end }: LineParts,
  { width, height }: { width: number; height: number },
  line: { width: number; style: LineStyle },
): string {
  const course = COURSES[body].draw(width, height);
  const size = Math.max(10, line.width * 3.6, Math.min(width, 400) * 0.05);
  const mark = { width: line.width, piece: line.width * PIECES[line.style] };
  return [course.d, endMark(start, course.start, size, mark), endMark(end, course.end, size, mark)]
    .filter(Boolean)
    .join(' ');
}

const TILE = { width: 80, height: 40, line: 2.4 };

/** A small picture of a piece, in the middle of a box of 80 by 40. */
export function lineArtTile(
  parts: LineParts,
  style: LineStyle,
): { d: string; transform: string; dash: string | null } {
  const width = parts.body === 'loop' ? 30 : 64;
  const height = bodyHeight(parts.body, width);
  const left = (TILE.width - width) / 2;
  const top = (TILE.height - height) / 2;
  return {
    d: lineArtPath(parts, { width, height }, { width: TILE.line, style }),
    transform: `translate(${roundTo(left, 2)} ${roundTo(top, 2)})`,
    dash:
      dashesOf(style, TILE.line)
        ?.map((length) => roundTo(length, 2))
        .join(' ') ?? null,
  };
}

/** The size that a line is drawn at anew after it was stretched. */
export function stretched(
  before: { body: LineBody; width: number; height: number },
  body: LineBody,
  across: number,
  down: number,
): { width: number; height: number } {
  // A circle stays one, whichever side was pulled.
  const growth = before.body === 'loop' && across === 1 ? down : across;
  const width = clamp(before.width * growth, 10);
  if (body !== before.body || body === 'loop' || body === 'straight')
    return { width, height: bodyHeight(body, width) };
  return { width, height: clamp(before.height * down, 4) };
}
