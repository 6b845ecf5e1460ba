import { cache, FabricText, hook, once, Textbox } from '../scene.ts';

/** Each of these is a letter by itself. */
const PLAIN = /^[\n\x20-\x7e]*$/;

/** How wide words are with a look; a font that arrives later has another cache. */
interface Measured {
  font: object;
  look: string;
  widths: Map<string, number>;
}

const measured = new WeakMap<Textbox, Measured>();

function widthsIn(text: Textbox): Map<string, number> {
  const font = cache.getFontCache(text);
  const look = `${text.fontSize} ${text.charSpacing}`;
  const known = measured.get(text);
  if (known?.font === font && known.look === look) return known.widths;
  const widths = new Map<string, number>();
  measured.set(text, { font, look, widths });
  return widths;
}

/** Long texts are laid out anew with each typed letter: this takes plain letters apart in one go, and measures a word once. */
export class LongTextHook {
  static hook(): void {
    once(FabricText, '__qtvLongTexts', () => {
      hook(FabricText.prototype, 'graphemeSplit', function (own, text: string) {
        return PLAIN.test(text) ? text.split('') : own.call(this, text);
      });
      hook(
        Textbox.prototype,
        '_measureWord',
        function (this: Textbox, own, word: string[], line: number, offset?: number) {
          if (this.styles?.[line]) return own.call(this, word, line, offset);
          const widths = widthsIn(this);
          const key = word.join('');
          const width = widths.get(key) ?? (own.call(this, word, line, offset) as number);
          widths.set(key, width);
          return width;
        },
      );
    });
  }
}
