import { expect, test } from 'vitest';
import { comboFromEvent, comboLabel, keysOf } from './keys.ts';

const press = (init: KeyboardEventInit): KeyboardEvent => new KeyboardEvent('keydown', init);

test.each([
  ['mod+shift+KeyZ', '⇧⌘Z', 'Ctrl+Shift+Z'],
  ['alt+Minus', '⌥−', 'Alt+−'],
  ['mod+Equal', '⌘+', 'Ctrl++'],
  ['Backspace', '⌫', 'Backspace'],
  ['Numpad5', '5', '5'],
  ['alt+Digit1', '⌥1', 'Alt+1'],
])('%s reads %s on a Mac and %s elsewhere', (combination, mac, other) => {
  expect([comboLabel(combination, true), comboLabel(combination, false)]).toEqual([mac, other]);
});

test('letters go by what is printed on the key, other keys by their place', () => {
  const german = press({ key: 'z', code: 'KeyY', ctrlKey: true });
  const russian = press({ key: 'я', code: 'KeyZ', ctrlKey: true, shiftKey: true });
  const french = press({ key: '&', code: 'Digit1' });
  expect([german, russian, french].map(comboFromEvent)).toEqual(['mod+KeyZ', 'mod+shift+KeyZ', 'Digit1']);
  expect(comboFromEvent(press({ key: 'Shift', code: 'ShiftLeft', shiftKey: true }))).toBeNull();
});

test('on a Mac Ctrl takes back and does nothing else', () => {
  expect(keysOf(press({ key: 'z', code: 'KeyZ', ctrlKey: true }), true)?.mod).toBe(true);
  expect(keysOf(press({ key: 'd', code: 'KeyD', ctrlKey: true }), true)).toBeNull();
});
