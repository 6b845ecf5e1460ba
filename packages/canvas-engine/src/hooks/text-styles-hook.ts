import { FabricText, holding, hook, IText, once, type TextStyle } from '../scene.ts';

type Fields = Record<string, unknown>;

const isFields = (value: unknown): value is Fields =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** The looks of single letters, line by line; what is none of them is left out. */
export function wholeStyles(styles: unknown): TextStyle {
  if (Array.isArray(styles)) return styles.filter((run) => isFields(run?.style)) as unknown as TextStyle;
  const lines = Object.entries(isFields(styles) ? styles : {}).filter(([, line]) => isFields(line));
  return Object.fromEntries(
    lines.map(([number, line]) => [
      number,
      Object.fromEntries(Object.entries(line as Fields).filter(([, look]) => isFields(look))),
    ]),
  ) as TextStyle;
}

/** Writes a text in one look without taking it apart letter by letter, which takes longer than all the rest. */
function writeText(this: FabricText, own: (...given: unknown[]) => object, ...given: unknown[]): object {
  const { text } = this;
  if (!this.isEmptyStyles()) return own.apply(this, given);
  return Object.assign(
    holding(this, { text: '' }, () => own.apply(this, given)),
    { text },
  );
}

/** Pasted letters bring every property along. What the text has anyway they leave to it, so that they follow when it changes. */
function leaveToText(text: IText): void {
  for (const [number, line] of Object.entries(text.styles)) {
    for (const [place, look] of Object.entries(line)) {
      const own = Object.entries(look).filter(([key, value]) => value !== text.get(key));
      if (own.length) line[place] = Object.fromEntries(own);
      else delete line[place];
    }
    if (!Object.keys(line).length) delete text.styles[number];
  }
}

/** Lets texts with damaged styles be drawn and saved: they lose these, where the whole page would be lost. */
export class TextStylesHook {
  static hook(): void {
    once(FabricText, '__qtvWritesPlainTexts', () => hook(FabricText.prototype, 'toObject', writeText));
    once(IText, '__qtvPastesOwnLooks', () =>
      hook(IText.prototype, 'insertNewStyleBlock', function (this: IText, own, letters, start, looks) {
        own.call(this, letters, start, looks);
        // Typed letters have only what their neighbour has of its own.
        if (looks?.some((look: object) => 'deltaY' in look)) leaveToText(this);
      }),
    );
    once(FabricText, '__qtvWholeStyles', () =>
      hook(FabricText, 'fromObject', function (own, record, ...more) {
        return own.call(this, { ...record, styles: wholeStyles(record.styles) }, ...more);
      }),
    );
  }
}
