import { FabricText, holding, hook, once } from '../scene.ts';

type Paint = 'fill' | 'stroke';

/** Writes outlined texts as the canvas draws them: no letter's outline lies on another letter, or under its fill. */
export class SvgTextOutlineHook {
  static hook(): void {
    once(FabricText, '__qtvOutlineSvg', () => hook(FabricText.prototype, '_toSVG', writeOutlined));
  }
}

/** An SVG reader paints a run of letters after the other, each with both of its paints; within a run they lie right. */
function writeOutlined(this: FabricText, own: () => string[]): string[] {
  const whole = own.call(this);
  const isOutlined = (this.stroke && this.strokeWidth) || this.styleHas('stroke');
  const hasRuns = whole.some((piece) => piece.lastIndexOf('<tspan') > 0);
  if (!isOutlined || !hasRuns) return whole;
  const only = (paint: Paint) => writeWithout(this, paint === 'fill' ? 'stroke' : 'fill', own);
  const [ground = ''] = whole;
  const layers =
    this.paintFirst === 'stroke' ? [only('stroke'), only('fill')] : [only('fill'), only('stroke')];
  return [ground, ...layers.flatMap((layer) => layer.slice(1))];
}

function writeWithout(text: FabricText, paint: Paint, write: () => string[]): string[] {
  const letterWithout = (style: object) => ({ ...style, [paint]: '' });
  const styles = mapValues(text.styles, (line) => mapValues(line, letterWithout));
  return holding(text, { [paint]: '', styles }, () => write.call(text));
}

const mapValues = (record: object, change: (value: any) => object): object =>
  Object.fromEntries(Object.entries(record).map(([key, value]) => [key, change(value)]));
