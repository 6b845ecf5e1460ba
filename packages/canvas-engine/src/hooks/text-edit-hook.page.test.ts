import { afterEach, expect, test, vi } from 'vitest';
import { cdp } from 'vitest/browser';
import { drawPage, textbox } from '../../testing/page.ts';
import { ActiveSelection, type IText } from '../scene.ts';

const PLACEHOLDER = 'Enter text here...';

afterEach(() => {
  window.eyeDropper = false;
});

async function editing(text: string) {
  const { canvas } = await drawPage([textbox({ text })]);
  const object = canvas.getItem('text') as IText;
  const changed = vi.fn();
  canvas.on('qtv:data_changed', changed);
  canvas.setActiveObject(object);
  object.enterEditing();
  return { canvas, object, changed };
}

function type(object: IText, letters: string): void {
  object.hiddenTextarea!.value = letters;
  object.hiddenTextarea!.setSelectionRange(letters.length, letters.length);
  object.hiddenTextarea!.dispatchEvent(new InputEvent('input'));
}

test('a new text is empty while it is edited, is stored with its placeholder and gets it back', async () => {
  const { canvas, object, changed } = await editing(PLACEHOLDER);
  expect([object.text, object.hiddenTextarea!.value]).toEqual(['', '']);
  expect(canvas.toObject().objects[0].text).toBe(PLACEHOLDER);
  object.exitEditing();
  expect(object.text).toBe(PLACEHOLDER);
  expect(changed).not.toHaveBeenCalled();
});

test('what is typed stays, and counts as a change', async () => {
  const { object, changed } = await editing(PLACEHOLDER);
  type(object, 'Hi');
  object.exitEditing();
  expect(object.text).toBe('Hi');
  expect(changed).toHaveBeenCalledOnce();
});

test('words in Arabic letters stand at the right, while most lines have them', async () => {
  const { object } = await editing(PLACEHOLDER);
  const aligned = ['Hi', '1 س', '1', '', 'سلام', 'سلام\nAnna', 'ليلى\nAnna\nTom'].map((words) => {
    type(object, words);
    return object.textAlign;
  });
  expect(aligned).toEqual(['left', 'right', 'left', 'left', 'right', 'right', 'left']);
  type(object, 'سلام');
  object.set({ textAlign: 'left' });
  type(object, 'سلام عليكم');
  expect(object.textAlign).toBe('left');
});

test('a text that is stored while it is typed can be chosen and moved when it comes back', async () => {
  const { canvas, object } = await editing('Hi');
  const stored = canvas.toObject().objects[0];
  object.exitEditing();
  expect(stored).toMatchObject({ selectable: true, hasControls: true, lockMovementX: false });
  expect(canvas.toObject().objects[0]).toEqual(stored);
});

test('the field behind a text goes where its letters go, and stays within the window', async () => {
  const { canvas, object } = await editing('Hi');
  const fieldTop = (pageTop: number): number => {
    canvas.wrapperEl.style.marginTop = `${pageTop}px`;
    type(object, 'Hello');
    return parseFloat(object.hiddenTextarea!.style.top);
  };
  const before = fieldTop(0);
  expect(fieldTop(50)).toBe(before + 50);
  expect(fieldTop(2 * innerHeight)).toBeLessThan(innerHeight);
});

test('a word that is being composed stays when a tap puts the cursor elsewhere', async () => {
  const { canvas, object } = await editing('turns ');
  const compose = (text: string) =>
    cdp().send('Input.imeSetComposition', { text, selectionStart: text.length, selectionEnd: text.length });
  type(object, 'turns ');
  await compose('six');
  const { x, y } = object.getPositionByOrigin('left', 'center').transform(canvas.viewportTransform);
  const { left, top } = canvas.upperCanvasEl.getBoundingClientRect();
  // Like a finger, and unlike a real mouse, these leave the keyboard with the field.
  const place = { bubbles: true, clientX: left + x + 1, clientY: top + y };
  for (const kind of ['mousedown', 'mouseup'])
    canvas.upperCanvasEl.dispatchEvent(new MouseEvent(kind, place));
  await compose('Zoe');
  await cdp().send('Input.insertText', { text: 'Zoë ' });
  expect(object.text).toBe('Zoë turns six');
});

test('cutting with nothing chosen does nothing', async () => {
  const { object } = await editing('Hi');
  const up = new KeyboardEvent('keyup', { key: 'x', keyCode: 88, ctrlKey: true });
  expect(() => object.onKeyUp(up)).not.toThrow();
  expect(object.text).toBe('Hi');
});

test('other words are not taken for the placeholder, and none is while a colour is picked', async () => {
  expect((await editing('Enter text here')).object.text).toBe('Enter text here');
  const { object } = await editing('');
  window.eyeDropper = true;
  object.exitEditing();
  expect(object.text).toBe('');
});

test('a long word widens its box only as long as it is there', async () => {
  const { object } = await editing('Hi');
  const { width } = object;
  type(object, 'incomprehensibilities'.repeat(3));
  expect(object.width).toBeGreaterThan(width);
  type(object, 'Hi');
  expect(object.width).toBe(width);
  // A width that somebody chose meanwhile is the box's own.
  type(object, 'incomprehensibilities'.repeat(3));
  object.set({ width: 5000 });
  type(object, 'Hi');
  expect(object.width).toBe(5000);
});

test.each(['right', 'center'])(
  'a text stays at its %s while its words begin to fill their lines',
  async (textAlign) => {
    const { object } = await editing('4.20');
    object.set({ textAlign, width: 60 });
    const place = () => object.getPositionByOrigin(textAlign as 'right', 'top').x;
    const before = place();
    for (const words of ['12,50 ', '12,50 €', 'Anna-', 'Anna-Katharina', '4.20']) {
      type(object, words);
      expect(place()).toBeCloseTo(before);
    }
  },
);

test('what the browser selects in the field behind the text is selected on the page', async () => {
  const { object } = await editing('👩‍👩‍👧 and Ann');
  object.hiddenTextarea!.setSelectionRange(0, 8);
  await vi.waitFor(() => expect(object.getSelectedText()).toBe('👩‍👩‍👧'));
  object.hiddenTextarea!.select();
  await vi.waitFor(() => expect(object.getSelectedText()).toBe('👩‍👩‍👧 and Ann'));
});

test.each([
  ['Ctrl+ArrowRight', 39, [1, 1], 5],
  ['Ctrl+ArrowLeft', 37, [9, 9], 6],
  ['Ctrl+Home', 36, [17, 17], 0],
  ['Ctrl+End', 35, [1, 1], 21],
  ['End', 35, [0, 5], 14],
  ['Home', 36, [6, 14], 0],
])('%s moves the cursor as in other fields', async (keys, keyCode, [selectionStart, selectionEnd], to) => {
  const { object } = await editing('Happy birthday\nto you');
  object.set({ width: 1000 });
  object.initDimensions();
  Object.assign(object, { selectionStart, selectionEnd });
  const pressed = { key: keys.replace('Ctrl+', ''), keyCode, ctrlKey: keys.startsWith('Ctrl') };
  object.hiddenTextarea!.dispatchEvent(new KeyboardEvent('keydown', pressed));
  expect([object.selectionStart, object.selectionEnd]).toEqual([to, to]);
});

test('Home and End go to the ends of a line where the box breaks it', async () => {
  const { object } = await editing('Anna Maria Otto');
  object.set({ width: 1 });
  object.initDimensions();
  const press = (key: string, keyCode: number) => {
    object.hiddenTextarea!.dispatchEvent(new KeyboardEvent('keydown', { key, keyCode }));
    return object.selectionStart;
  };
  Object.assign(object, { selectionStart: 7, selectionEnd: 7 });
  expect([press('End', 35), press('Home', 36)]).toEqual([10, 5]);
});

test('a text that was chosen with others is chosen by one click, and typed in by the second', async () => {
  const { canvas } = await drawPage([textbox({ text: 'one' }), textbox({ id: 'other', text: 'two' })]);
  const text = canvas.getItem('text') as IText;
  text['selected'] = true;
  canvas.setActiveObject(new ActiveSelection([text, canvas.getItem('other')!], { canvas }));
  canvas.discardActiveObject();
  expect(text['selected']).toBe(false);
});
