import { expect, test } from 'vitest';
import { drawPage, textbox } from '../../testing/page.ts';
import type { Textbox } from '../scene.ts';

const RED = { fill: '#ff0000' };

test.each([
  ['words', 'x', {}],
  ['a line that is nothing', { 0: null, 1: { 0: RED } }, { 1: { 0: RED } }],
  ['a letter that is nothing', { 0: { 0: null, 1: RED } }, { 0: { 1: RED } }],
  ['a run without looks', [null, { start: 0, end: 2 }], {}],
])(
  'a text with %s among its letters’ styles is drawn and saved without that',
  async (_what, styles, whole) => {
    const { canvas } = await drawPage([textbox({ text: 'Hi', styles })]);
    expect(canvas.toObject().objects).toMatchObject([{ text: 'Hi', styles: whole }]);
  },
);

test('pasted letters keep what was their own, and follow the text in everything else', async () => {
  const { canvas } = await drawPage([textbox({ text: 'Hi', styles: { 0: { 1: { underline: true } } } })]);
  const text = canvas.getObjects().find((object) => object.isType('textbox')) as Textbox;
  text.enterEditing();
  text.selectAll();
  const field = text.hiddenTextarea!;
  field.dispatchEvent(new Event('copy'));
  text.setSelectionStart(2);
  field.dispatchEvent(new Event('paste'));
  field.setRangeText('Hi', 2, 2, 'end');
  field.dispatchEvent(new InputEvent('input'));
  expect([text.text, text.styles]).toEqual([
    'HiHi',
    { 0: { 1: { underline: true }, 3: { underline: true } } },
  ]);
  text.exitEditing();
});
