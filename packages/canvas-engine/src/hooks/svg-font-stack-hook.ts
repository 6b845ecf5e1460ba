import { FabricObject, FabricText, hook, once, util } from '../scene.ts';
import { quotedStack, readableStack } from '../svg/font-stack.ts';
import { attr } from '../svg/markup.ts';

/** Writes font families into SVG so that a reader finds each of them. */
export class SvgFontStackHook {
  static hook(): void {
    once(FabricObject, '__qtvFontStackSvg', () => {
      hook(FabricText.prototype, 'getSvgSpanStyles', writeRunStyle);
      hook(FabricText.prototype, '_toSVG', writeText);
    });
  }
}

/** The library writes a stack as one name, or with the quotes that it came with. */
function writeRunStyle(
  this: FabricText,
  own: (...given: unknown[]) => string,
  style: { fontFamily?: string },
  keepSpaces?: boolean,
): string {
  const text = own.call(this, style, keepSpaces);
  const stack = style.fontFamily;
  if (!stack?.includes(',')) return text;
  const escaped = util.string.escapeXml(stack);
  const written = /["']/.test(stack) ? escaped : `'${escaped}'`;
  return text.replace(`font-family: ${written};`, () => `font-family: ${attr(quotedStack(stack))};`);
}

function writeText(this: FabricText, own: () => string[]): string[] {
  const family = `font-family="${attr(readableStack(this.fontFamily))}" `;
  return own.call(this).map((piece) => (piece.startsWith('font-family="') ? family : piece));
}
