import type { ElementSetting, Form } from './element-setting.ts';
import type { RecipeText } from './types.ts';

/** The scene library counts the space between lines in its own lines, which are higher than the letters. */
export const LINE = 1.13;

/** The size in which the longest word stands in its box: one that sticks out would push the text off its place. */
function fittingSize({ point, unit, widthOf }: ElementSetting, object: RecipeText, family: string): number {
  const { text, size, width, letterSpacing = 0 } = object;
  const room = width * unit;
  let fitting = size * point;
  for (const word of new Set(text.split(/\s+/))) {
    // Few letters are wider than high.
    if (!room || word.length * fitting < room) continue;
    const wide = (widthOf(family, word) + (letterSpacing / size) * word.length) * fitting;
    // Letters that stand closer together in some words make them a little narrower.
    if (wide > room * 1.02) fitting *= (room * 0.99) / wide;
  }
  return fitting;
}

export function textForm(setting: ElementSetting, object: RecipeText): Form {
  const { text, size, width, color = '#000000', letterSpacing = 0, lineHeight = 1.2 } = object;
  const { family, bold, slanted } = setting.font(object.font, object);
  return {
    type: 'textbox',
    text,
    width: width * setting.unit,
    fontFamily: family,
    fontSize: Math.round(fittingSize(setting, object, family) * 100) / 100,
    fontWeight: bold ? 'bold' : 'normal',
    fontStyle: slanted ? 'italic' : 'normal',
    lineHeight: lineHeight / LINE,
    charSpacing: Math.round((1000 * letterSpacing) / size),
    textAlign: object.align ?? 'left',
    fill: color,
    stroke: null,
    strokeWidth: 0,
    qtvStyles: { color },
    qtvElementType: 'text',
    qtvSelectionControl: 'turn_off_middle_point',
    perPixelTargetFind: true,
  };
}
