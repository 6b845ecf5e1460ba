import type { ElementRecord } from '@vantelle/design-format';
import type { Textbox } from '@vantelle/canvas-engine/scene';
import { expect, test } from 'vitest';
import { board, box, words } from '../../../testing/board.fixture.ts';
import { letGrow } from './growing-texts.ts';
import { Choosing } from './operations/choosing.ts';
import { Words } from './operations/words.ts';
import { Styling } from './operations/styling.ts';
import { TextSizes } from './operations/text-size.ts';
import { Placing } from './operations/placing.ts';
import { TextStyles } from './operations/text-style.ts';
import { TextLooks } from './operations/text-looks.ts';
import { readEffects } from './effects-model.ts';

/** A text of 60 × 20 in the middle of the page, which grows from now on. */
const growing = async (more: object = {}, others: ElementRecord[] = []) => {
  const place = { left: 170, top: 100, width: 60, fontSize: 20, textAlign: 'center' };
  const page = await board([...others, words('t', 'Hi', { ...place, ...more })]);
  const text = page.bridge.find('t') as Textbox;
  letGrow(page.bridge.find('t')!);
  page.bridge.use(Choosing).selectLayer('t');
  const type = (typed: string): void => {
    text.enterEditing();
    text.selectAll();
    page.bridge.use(Words).insertText(typed);
    text.exitEditing();
  };
  return { ...page, text, type };
};

const LONG = 'so many words that no page could hold them in a line';
const left = { textAlign: 'left' };
const beside = (at: object) => box('other', { top: 90, ...at });

test.each<[string, object, ElementRecord[], number[]]>([
  ['the edges of the page', {}, [], [12, 388]],
  ['the edge before which its lines end', left, [], [170, 388]],
  ['a neighbour', left, [beside({ left: 300 })], [170, 295]],
  ['the nearer one of two neighbours', {}, [beside({ left: 300 }), beside({ left: 10 })], [105, 295]],
  ['the rim of what it lies on', {}, [beside({ left: 100, width: 200 })], [112, 288]],
  ['nothing below it', left, [beside({ left: 300, top: 130 })], [170, 388]],
])('a text grows with its words up to %s, and shrinks again', async (_limit, more, others, span) => {
  const { bridge, text, type } = await growing(more, others);
  type(LONG);
  expect([text.left, text.left + text.width].map(Math.round)).toEqual(span);
  expect(text.textLines.length).toBeGreaterThan(1);
  bridge.use(Styling).apply({ text: 'Ho' });
  expect([text.left, text.width, text.textLines.length]).toEqual([170, expect.closeTo(60, 0), 1]);
});

test('a word that is longer than the box makes it grow to both sides, letter by letter', async () => {
  const { bridge, text } = await growing();
  bridge.use(Words).startTyping();
  for (const letter of 'Wonderful days') bridge.use(Words).insertText(letter);
  expect([text.textLines, Math.round(text.left + text.width / 2)]).toEqual([['Wonderful days'], 200]);
  for (const letter of `${'W'.repeat(30)} `) bridge.use(Words).insertText(letter);
  expect([text.width > 370, Math.round(text.left + text.width / 2)]).toEqual([true, 200]);
  text.selectAll();
  bridge.use(Words).insertText('Ho');
  expect([text.left, text.width]).toEqual([expect.closeTo(170), 60]);
});

test('letters get smaller for a word without room, and are as large as before once it is shorter', async () => {
  const { bridge, text, type } = await growing();
  const before = [text.top, text.fontSize];
  const middle = text.getCenterPoint().y;
  type('W'.repeat(25));
  expect([text.left, text.left + text.width].map(Math.round)).toEqual([12, 388]);
  expect([text.textLines.length, text.fontSize < 20]).toEqual([1, true]);
  expect(text.getCenterPoint().y).toBeCloseTo(middle);
  bridge.use(TextSizes).setTextSize(18);
  expect(text.fontSize).toBe(18);
  await bridge.undo();
  const again = bridge.find('t') as Textbox;
  bridge.use(Choosing).selectLayer('t');
  bridge.use(Styling).apply({ text: 'Ho' });
  expect([again.top, again.fontSize]).toEqual([expect.closeTo(before[0]!), before[1]]);
});

test.each(['outline', 'echo', 'glow'])(
  'letters that get smaller by themselves take %s along',
  async (look) => {
    const { bridge, text, type } = await growing({ fontSize: 60, width: 100 });
    bridge.use(TextLooks).applyEffectPreset(look);
    const { width, left, top } = text;
    const lengths = () => {
      const { strokes, shadows, glow } = readEffects(text);
      return [strokes[0]?.width, shadows[2]?.x, glow.size].map((length = 0) => length / text.fontSize);
    };
    const before = lengths();
    type('W'.repeat(10));
    expect(text.fontSize).toBeLessThan(40);
    lengths().forEach((length, at) => expect(length).toBeCloseTo(before[at]!, 2));
    type('Hi');
    expect(text).toMatchObject({ fontSize: 60, width, left: expect.closeTo(left), top: expect.closeTo(top) });
    expect(lengths()).toEqual(before);
  },
);

test('a text of several lines keeps its width, and a word that is too long for it gets smaller letters', async () => {
  const { text, type } = await growing({ text: 'Two words or more', textAlign: 'left' });
  type('Celebration');
  expect([text.left, text.width, text.textLines.length, text.fontSize < 20]).toEqual([170, 60, 1, true]);
  type('Back to the words');
  expect([text.width, text.fontSize, text.textLines.length > 2]).toEqual([60, 20, true]);
});

test('in a box as wide as its sign, longer words keep off the edges of the sign', async () => {
  const { text, type } = await growing({ left: 100, width: 200 }, [beside({ left: 100, width: 200 })]);
  type('W'.repeat(12));
  expect([text.left, text.left + text.width].map(Math.round)).toEqual([112, 288]);
  expect([text.textLines.length, text.fontSize < 20]).toEqual([1, true]);
});

test('it keeps the width that a person gives it', async () => {
  const { bridge, text, type } = await growing();
  bridge.use(Placing).setSize({ width: 80 });
  type(LONG);
  expect(text.width).toBe(80);
});

test('a larger font that is only tried leaves no trace', async () => {
  const { bridge, text } = await growing();
  const before = bridge.serialise();
  bridge.use(TextStyles).previewTextStyle('fontSize', 80);
  expect([text.width > 70, text.textLines.length]).toEqual([true, 1]);
  bridge.endTryOuts();
  expect(bridge.serialise()).toBe(before);
});

test('it grows to both sides under the keys of a person as well', async () => {
  const { bridge, text } = await growing();
  bridge.use(Words).startTyping();
  const field = text.hiddenTextarea!;
  const press = (typed: string): void => {
    field.value = typed;
    field.dispatchEvent(new InputEvent('input'));
  };
  for (let length = 1; length <= 30; length++) press('W'.repeat(length));
  expect([text.width > 370, Math.round(text.left + text.width / 2)]).toEqual([true, 200]);
  press('Ho');
  expect([text.left, text.width]).toEqual([expect.closeTo(170), 60]);
});
