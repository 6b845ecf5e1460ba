import { expect, test } from 'vitest';
import { addTestStrokes, strokeReport } from './report.ts';

test('the report lists every stroke and shadow, those in groups and those that are off, too', () => {
  const layer = { width: 4, color: '#00f', enabled: false };
  const main = { strokeChecked: true, strokeValue: 3, strokeColor: '#f00' };
  const elements = [
    { type: 'rect' },
    {
      type: 'group',
      objects: [
        { type: 'textbox', text: 'Hello', qtvStyles: { ...main, strokeLayers: [layer] } },
        { type: 'rect', qtvName: 'Card', qtvStyles: { shadowLayers: [{ color: '#000', blur: 9 }] } },
      ],
    },
  ];
  const card = ['    Card', '      stroke 1: off', '      shadow 1: off', '      shadow 2: #000 blur 9'];
  expect(strokeReport(elements)).toEqual([
    '    Hello',
    '      stroke 1: 3px #f00',
    '      stroke 2: 4px #00f (off) opacity 1',
    '      shadow 1: off',
    ...card,
  ]);
  addTestStrokes(elements, [18, 28]);
  expect(strokeReport(elements)).toEqual([
    '    Hello',
    '      stroke 1: 3px #f00',
    '      stroke 2: 18px #00c853 opacity 1',
    '      stroke 3: 28px #2962ff opacity 1',
    '      shadow 1: off',
    ...card,
  ]);
});
