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

test.each([
  ['German', 'z', 'KeyY', '', 'mod+KeyZ'],
  ['German', '+', 'BracketRight', '', 'mod+Equal'],
  ['German', '-', 'Slash', '', 'mod+Minus'],
  ['German', 'ü', 'BracketLeft', '', 'mod+KeyÜ'],
  ['German', 'ß', 'Minus', '', 'mod+Keyß'],
  ['German', '/', 'Digit7', 'shift', 'mod+Slash'],
  ['Turkish', '-', 'Equal', '', 'mod+Minus'],
  ['Turkish', '+', 'Digit4', 'shift', 'mod+shift+Equal'],
  ['Turkish', 'ı', 'KeyI', '', 'mod+KeyI'],
  ['French', '-', 'Digit6', '', 'mod+Minus'],
  ['French', 'à', 'Digit0', '', 'mod+Digit0'],
  ['Russian', 'я', 'KeyZ', 'shift', 'mod+shift+KeyZ'],
  ['Russian', 'х', 'BracketLeft', '', 'mod+BracketLeft'],
  ['English', '}', 'BracketRight', 'shift', 'mod+shift+BracketRight'],
  ['English', '+', 'NumpadAdd', '', 'mod+NumpadAdd'],
])('on a %s keyboard, “%s” at %s %s is %s', (_language, key, code, shift, combination) => {
  expect(comboFromEvent(press({ key, code, ctrlKey: true, shiftKey: shift !== '' }))).toBe(combination);
});

test('on a German Mac, Option only writes the bracket', () => {
  const bracket = press({ key: '[', code: 'Digit5', metaKey: true, altKey: true });
  expect(keysOf(bracket, true)).toEqual({ mod: true, shift: false, alt: false, code: 'BracketLeft' });
});

test('a modifier alone is no combination', () => {
  expect(comboFromEvent(press({ key: 'Shift', code: 'ShiftLeft', shiftKey: true }))).toBeNull();
});

test('on a Mac Ctrl takes back and does nothing else', () => {
  expect(keysOf(press({ key: 'z', code: 'KeyZ', ctrlKey: true }), true)?.mod).toBe(true);
  expect(keysOf(press({ key: 'd', code: 'KeyD', ctrlKey: true }), true)).toBeNull();
});
