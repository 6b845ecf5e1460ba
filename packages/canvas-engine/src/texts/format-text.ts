import type { IText, Textbox, TextStyleDeclaration } from '../scene.ts';

type Text = IText | Textbox;

/** Properties that are always set, and never switched off by being set again. */
const ALWAYS_SET = ['fontFamily', 'qtvElementId'];

/** Sets a text's looks on its selected characters or on the whole text. */
export class FormatText {
  /**
   * A change of the whole text takes the property off every character, so that no character hides it. On a part that is
   * selected while the text is edited, setting a value again switches it off, but for colours and fonts. With `isDirect`
   * it is always set, on the selected characters.
   */
  static setStyle(text: Text, property: string, value: unknown, isDirect = false): void {
    if (!text.isEditing) {
      setOnAll(text, property, value);
      if (property === 'fill') text.set({ qtvStyles: { ...text.qtvStyles, color: String(value) } });
    } else if (isDirect) text.setSelectionStyles({ [property]: value });
    else if (isAllSelected(text)) setOnAll(text, property, value);
    else setOnSelection(text, property, value);
    if (Object.keys(text.styles ?? {}).length === 0) text.styles = {};
  }
}

const isAllSelected = ({ selectionStart, selectionEnd, text }: Text): boolean =>
  selectionStart === selectionEnd || (selectionStart === 0 && selectionEnd === text.length);

function setOnAll(text: Text, property: string, value: unknown): void {
  text.removeStyle(property as keyof TextStyleDeclaration);
  text.set({ [property]: value, dirty: true });
}

function setOnSelection(text: Text, property: string, value: unknown): void {
  const { selectionStart, selectionEnd } = text;
  for (let position = selectionStart; position < selectionEnd; position++) {
    const current = text.getStyleAtPosition(position, true)[property as keyof TextStyleDeclaration];
    const isSwitchedOff = current === value && value !== 0 && ![...ALWAYS_SET, 'fill'].includes(property);
    text.setSelectionStyles({ [property]: isSwitchedOff ? '' : value }, position, position + 1);
  }
  text.set({ dirty: true });
  if (ALWAYS_SET.includes(property)) text.setCoords();
}
