import { CurvedText } from '../lib/curved-text.ts';
import { num } from '../maths.ts';
import { FabricObject, FabricText, Group, hook, once } from '../scene.ts';
import { attr } from '../svg/markup.ts';

/** Writes the colour behind an object into SVG. The library knows it for texts only, and fails on that of a group. */
export class SvgBackgroundHook {
  static hook(): void {
    once(FabricObject, '__qtvBackgroundSvg', () => {
      hook(FabricObject.prototype, '_createBaseSVGMarkup', writeOnBackground);
      hook(Group.prototype, '_createSVGBgRect', () => '');
    });
  }
}

function writeOnBackground(
  this: FabricObject,
  own: (...given: unknown[]) => string,
  pieces: string[],
  options: unknown,
): string {
  const isWritten = this instanceof FabricText && !(this instanceof CurvedText);
  if (!this.backgroundColor || isWritten) return own.call(this, pieces, options);
  const { x: width, y: height } = this._getNonTransformedDimensions();
  const place = `x="${num(-width / 2)}" y="${num(-height / 2)}" width="${num(width)}" height="${num(height)}"`;
  const paint = `fill="${attr(this.backgroundColor)}" opacity="${num(this.opacity)}"`;
  return own.call(this, [`<rect ${place} ${paint}></rect>\n`, ...pieces], options);
}
