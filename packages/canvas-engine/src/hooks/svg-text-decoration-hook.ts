import type { Letter } from '../lib/letter.ts';
import { livePaint } from '../lib/letter-paint.ts';
import { num } from '../maths.ts';
import { FabricText, holding, hook, once, util } from '../scene.ts';

type Line = 'underline' | 'overline' | 'linethrough';

/** Writes the lines under, above and through a text, and the marks behind its words, where the canvas draws them. */
export class SvgTextDecorationHook {
  static hook(): void {
    once(FabricText, '__qtvDecorationSvg', () => {
      hook(FabricText.prototype, '_toSVG', writeDecorated);
      // An SVG reader's own lines lie elsewhere, and the library's marks don't follow a path.
      hook(FabricText.prototype, 'getSvgTextDecoration', () => '');
      hook(FabricText.prototype, '_setSVGTextLineBg', () => {});
      hook(FabricText.prototype, '_renderTextDecoration', drawInPaint);
    });
  }
}

/** Only a live paint lets the library draw its lines in a gradient or a pattern; with any other they come out black. */
function drawInPaint(
  this: FabricText & Partial<Letter>,
  own: (context: CanvasRenderingContext2D, line: Line) => void,
  context: CanvasRenderingContext2D,
  line: Line,
): void {
  const { fill, path, owner } = this;
  const isLive = context instanceof CanvasRenderingContext2D;
  const part = owner ? this.calcOwnMatrix() : util.createTranslateMatrix(0);
  const paint = isLive && fill && typeof fill !== 'string' && livePaint(context, fill, owner ?? this, part);
  // Along a path every letter has its own line, and what follows is as long as the space between two.
  const changes = { ...(paint && { fill: paint }), ...(path && { charSpacing: 0 }) };
  holding(this, changes, () => own.call(this, context, line));
}

function writeDecorated(this: FabricText & Partial<Letter>, own: () => string[]): string[] {
  const lines = (line: Line) => filledSvg(this, (context) => this._renderTextDecoration(context, line));
  const marked = () => filledSvg(this, (context) => this._renderTextLinesBackground(context));
  if (this.written === 'letters') return own.call(this);
  if (this.written) return [this.written === 'marks' ? marked() : lines(this.written)];
  const write = () => {
    const [background = '', ...pieces] = own.call(this);
    return [background, marked(), lines('underline'), ...pieces, lines('overline'), lines('linethrough')];
  };
  if (!(this.opacity < 1)) return write();
  // The letters of a faint text hide its marks all the same.
  return [`<g opacity="${num(this.opacity)}">\n`, ...holding(this, { opacity: 1 }, write), '</g>\n'];
}

/** What a drawing step of the canvas fills, as rectangles. */
function filledSvg(text: FabricText, draw: (context: CanvasRenderingContext2D) => void): string {
  const filled: string[] = [];
  let place = '';
  const recorder = {
    fillStyle: null as unknown,
    save: () => {},
    translate: (x: number, y: number) => (place = `translate(${x} ${y})`),
    rotate: (angle: number) => (place += ` rotate(${util.radiansToDegrees(angle)})`),
    restore: () => (place = ''),
    fillRect(x: number, y: number, width: number, height: number) {
      const fill = typeof this.fillStyle === 'string' ? this.fillStyle : text.fill;
      const style = holding(text, { fill, stroke: null }, () => text.getSvgStyles(true));
      const transform = place && ` transform="${place}"`;
      filled.push(
        `\t\t<rect${transform} x="${x}" y="${y}" width="${width}" height="${height}" style="${style}"></rect>\n`,
      );
    },
  };
  draw(recorder as unknown as CanvasRenderingContext2D);
  return filled.join('');
}
