import { num } from '../maths.ts';
import { FabricText, holding, hook, once, util } from '../scene.ts';

type Line = 'underline' | 'overline' | 'linethrough';

/** Writes the lines under, above and through a text where the canvas draws them: an SVG reader's own lie elsewhere. */
export class SvgTextDecorationHook {
  static hook(): void {
    once(FabricText, '__qtvDecorationSvg', () => {
      hook(FabricText.prototype, '_toSVG', writeWithLines);
      hook(FabricText.prototype, 'getSvgTextDecoration', () => '');
    });
  }
}

function writeWithLines(this: FabricText, own: () => string[]): string[] {
  const [background = '', ...pieces] = own.call(this);
  // The library writes a text's opacity on its letters alone.
  const faded = `<rect opacity="${num(this.opacity)}" `;
  return [
    this.opacity < 1 ? background.replaceAll('<rect ', faded) : background,
    linesSvg(this, 'underline'),
    ...pieces,
    linesSvg(this, 'overline'),
    linesSvg(this, 'linethrough'),
  ];
}

/** What the canvas's own drawing of the lines fills, as rectangles. */
function linesSvg(text: FabricText, line: Line): string {
  const lines: string[] = [];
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
      lines.push(
        `\t\t<rect${transform} x="${x}" y="${y}" width="${width}" height="${height}" style="${style}"></rect>\n`,
      );
    },
  };
  text._renderTextDecoration(recorder as unknown as CanvasRenderingContext2D, line);
  return lines.join('');
}
