import { clearOutline, evenOutline } from '../looks/one-tone.ts';
import { FabricText, hook, once } from '../scene.ts';

/** Writes outlined texts as the canvas draws them: no letter's outline lies on another letter. */
export class SvgTextOutlineHook {
  static hook(): void {
    once(FabricText, '__qtvOutlineSvg', () => hook(FabricText.prototype, '_toSVG', writeOutlined));
  }
}

/**
 * An SVG reader paints the runs of a text one after the other, each with both of its paints. Where outlines that can be seen
 * through meet, many paint them twice.
 */
function writeOutlined(this: FabricText, own: () => string[]): string[] {
  const [ground = '', ...pieces] = own.call(this);
  const text = pieces.join('');
  const isFilled = this.fill || this.styleHas('fill');
  const isOutlined = (this.stroke && this.strokeWidth) || this.styleHas('stroke');
  const clear = isOutlined ? clearOutline(this) : undefined;
  if (!isOutlined || (!clear && (!isFilled || text.split('<tspan').length < 3))) return [ground, text];
  const outline = clear ? text.replaceAll(/stroke-opacity: [^;]*;/g, '') : text;
  const layers = [without('stroke', text), evenOutline(clear, without('fill', outline))];
  return [ground, ...(this.paintFirst === 'stroke' ? layers.toReversed() : layers)];
}

/** The same text with one of its paints only. */
function without(paint: 'fill' | 'stroke', text: string): string {
  const declaration = new RegExp(`(?<![\\w-])${paint}: [^;]*;`, 'g');
  return text.replace(/<(?:text|tspan)\s[^>]*>/g, (tag) => tag.replace(declaration, `${paint}: none;`));
}
