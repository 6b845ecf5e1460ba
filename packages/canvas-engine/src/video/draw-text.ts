import type { ClipLayer } from '@vantelle/design-format/video/index';
import { linearGradient } from './gradient.ts';
import type { Context2D, DrawHost } from './host.ts';
import { placeLines, shareLeft, type PlacedLine } from './placed-lines.ts';
import { setShadow } from './shadow.ts';
import { letterSpacing, linesInBox, setFont, type TextLook } from './text-lines.ts';

/** The box that all lines of a text take together. */
interface Block {
  width: number;
  top: number;
  height: number;
}

function drawPlate(g: Context2D, text: TextLook, lines: readonly PlacedLine[], block: Block): void {
  if (!text.background) return;
  const { color, padding, radius } = text.background;
  const widest = text.align === 'justify' ? block.width : Math.max(...lines.map(({ width }) => width));
  const left = (block.width - widest) * shareLeft(text.align) - padding;
  const height = block.height + 2 * padding;
  g.fillStyle = color;
  g.beginPath();
  g.roundRect(left, block.top - padding, widest + 2 * padding, height, Math.max(0, radius));
  g.fill();
}

function setInk(g: Context2D, { color, gradient, stroke }: TextLook, { width, top, height }: Block): void {
  const box = { x: 0, y: top, width, height };
  g.fillStyle = gradient ? linearGradient(g, box, gradient.angle, [color, gradient.color]) : color;
  g.lineJoin = 'round';
  if (stroke) Object.assign(g, { strokeStyle: stroke.color, lineWidth: stroke.width });
}

/** Draws letters with their outline and the line below them. */
function ink(g: Context2D, look: TextLook, text: string, x: number, y: number, width: number): void {
  if (look.stroke && look.stroke.width > 0) g.strokeText(text, x, y);
  g.fillText(text, x, y);
  if (look.underline) g.fillRect(x, y + 0.12 * look.size, width, Math.max(1, 0.06 * look.size));
}

function drawLines(g: Context2D, look: TextLook, lines: readonly PlacedLine[]): void {
  const alpha = g.globalAlpha;
  for (const { left, base, stretch, pieces } of lines) {
    g.wordSpacing = `${stretch}px`;
    for (const piece of pieces) {
      if (piece.share <= 0) continue;
      g.globalAlpha = alpha * piece.share;
      g.direction = piece.direction;
      const y = base + (1 - piece.share) * 0.3 * look.size;
      ink(g, look, piece.text, left + piece.left, y, piece.width);
    }
  }
  g.globalAlpha = alpha;
}

/** Draws a text into its box. The lengths of its shadow and glow are canvas pixels. */
export function drawText(
  g: Context2D,
  text: TextLook,
  { tracking, reveal }: Pick<ClipLayer, 'tracking' | 'reveal'>,
  w: number,
  h: number,
  host: Pick<DrawHost, 'family'>,
): void {
  setFont(g, text, host.family(text.font));
  // Lines break where they do at rest: a title that spreads its letters would jump from one line to two.
  const broken = linesInBox(g, text, w, h);
  g.letterSpacing = letterSpacing(text, tracking);
  const height = broken.length * text.size * text.lineHeight;
  const block = { width: w, top: (h - height) / 2, height };
  const lines = placeLines(g, text, broken, block, reveal);
  drawPlate(g, text, lines, block);
  setInk(g, text, block);
  if (text.glow && text.glow.blur > 0) {
    setShadow(g, { ...text.glow, x: 0, y: 0 });
    drawLines(g, text, lines);
  }
  setShadow(g, text.shadow);
  drawLines(g, text, lines);
  setShadow(g, undefined);
}
