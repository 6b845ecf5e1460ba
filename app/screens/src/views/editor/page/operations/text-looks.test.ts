import { expect, test } from 'vitest';
import type { FabricText } from '@vantelle/canvas-engine/scene';
import { board, words } from '../../../../testing/board.fixture.ts';
import { EFFECT_PRESETS, TEXT_BOX_PRESETS } from '../text-looks.table.ts';
import { Choosing } from './choosing.ts';
import { TextLooks } from './text-looks.ts';
import { Gradients } from './gradients.ts';
import { ElementEffects } from './effects.ts';
import { LookPreviews } from './look-preview.ts';
import { TextBoxes } from './text-boxes.ts';
import { Styling } from './styling.ts';
import { Words } from './words.ts';
import { Placing } from './placing.ts';

const chosen = async (more: object = {}) => {
  const { bridge } = await board([words('t', 'Hello', { fontSize: 40, fill: '#102030', ...more })]);
  bridge.use(Choosing).selectLayer('t');
  const effects = () => bridge.selection()!.effects;
  return { bridge, text: bridge.activeObject()!, effects };
};

test.each([
  ['shadow', 50, [{ x: 2, y: 2, blur: 4, opacity: 0.55 }]],
  ['shadow', 0, [{ x: 1, y: 1, blur: 1 }]],
  ['echo', 50, [2, 4, 6].map((x, index) => ({ x, y: x, opacity: [0.5, 0.3, 0.15][index] }))],
  ['three-d', 0, [1, 1, 1.5].map((x) => ({ x, color: '#8c8c8c' }))],
])('%s at %i is %j', async (id, amount, shadows) => {
  const { bridge, effects } = await chosen();
  bridge.use(TextLooks).applyEffectPreset(id, amount);
  expect(effects().shadows).toMatchObject(shadows);
  expect(effects().shadows).toHaveLength(shadows.length);
  expect([bridge.use(TextLooks).appliedEffect(), bridge.use(TextLooks).ownEffects()]).toEqual([
    { id, amount, colour: null },
    [],
  ]);
});

test.each([{}, { gradient: true }])(
  'a look that empties the letters gives their fill back (%j)',
  async ({ gradient }) => {
    const { bridge, text, effects } = await chosen();
    if (gradient) bridge.use(Gradients).setGradient({ on: true });
    const before = bridge.serialisePage()!.elements[0]!['fill'];
    bridge.use(TextLooks).applyEffectPreset('hollow');
    bridge.use(TextLooks).applyEffectPreset('hollow', 80);
    expect([text.fill, effects().gradient!.on]).toEqual(['rgba(0,0,0,0)', false]);
    expect(effects().strokes[0]!.color).toBe(gradient ? '#000000' : '#102030');
    bridge.use(TextLooks).applyEffectPreset('outline');
    expect(bridge.serialisePage()!.elements[0]!['fill']).toEqual(before);
  },
);

test('a look shows its own colour, which changes nothing when it is chosen again, nor does that of its letters', async () => {
  const { bridge, text } = await chosen({ fill: '#66aaff' });
  bridge.use(TextLooks).applyEffectPreset('neon');
  const pale = text.fill;
  const { ink } = bridge.selection()!.textEffect!;
  bridge.use(TextLooks).applyEffectPreset('neon', 50, ink);
  bridge.use(TextLooks).applyEffectPreset('neon', 50, String(pale));
  expect([ink, text.fill, bridge.selection()!.textEffect!.ink]).toEqual(['#66aaff', pale, ink]);
});

test('a gradient shows on letters that had colours of their own', async () => {
  const { bridge, text } = await chosen({ styles: { 0: { 1: { fill: '#ff0000', fontSize: 20 } } } });
  bridge.use(Gradients).setGradient({ on: true });
  expect((text as FabricText).styles).toEqual({ 0: { 1: { fontSize: 20 } } });
});

test('the same look anew keeps what the person added, another one takes its place', async () => {
  const { bridge, effects } = await chosen();
  bridge.use(TextLooks).applyEffectPreset('outline');
  bridge.use(ElementEffects).addStroke();
  expect(bridge.use(TextLooks).ownEffects()).toEqual(['stroke']);
  bridge.use(TextLooks).applyEffectPreset('outline', 90);
  expect(effects().strokes).toHaveLength(2);
  bridge.use(ElementEffects).setShadowAt(0, { enabled: true });
  expect(bridge.use(TextLooks).ownEffects()).toEqual(['stroke', 'shadow']);
  bridge.use(TextLooks).applyEffectPreset('glow');
  const layers = [...effects().strokes, ...effects().shadows];
  expect([layers.some(({ enabled }) => enabled), effects().glow.on]).toEqual([false, true]);
  bridge.use(TextLooks).applyEffectPreset('none');
  expect([
    bridge.use(TextLooks).appliedEffect(),
    effects().glow.on,
    bridge.use(TextLooks).ownEffects(),
  ]).toEqual([null, false, []]);
});

test('looks that are only pointed at leave the stored page as it was', async () => {
  const { bridge } = await chosen({ textBackgroundColor: '#ffffff' });
  const before = bridge.serialise();
  for (const { id } of EFFECT_PRESETS)
    bridge
      .use(LookPreviews)
      .preview(() => bridge.use(TextLooks).applyEffectPreset(id, 50, null, { live: true }));
  for (const { id } of TEXT_BOX_PRESETS)
    bridge.use(LookPreviews).preview(() => bridge.use(TextBoxes).applyTextBoxPreset(id, { live: true }));
  bridge.use(LookPreviews).endPreview();
  expect([bridge.serialise(), bridge.dirty()]).toEqual([before, false]);
});

test('words that are typed while a look is only tried keep the room that they take', async () => {
  const { bridge, text } = await chosen({ text: 'Hi' });
  bridge.use(TextBoxes).applyTextBoxPreset('pill');
  for (const typed of ['Hello', ' everybody']) {
    bridge.use(LookPreviews).preview(() => bridge.use(TextLooks).applyEffectPreset('hollow'));
    bridge.use(Words).insertText(typed);
    bridge.use(LookPreviews).endPreview();
    expect([(text as FabricText).textLines.length, text.fill]).toEqual([1, '#102030']);
  }
});

test('what lies behind a text keeps its colour from one look to the next', async () => {
  const { bridge } = await chosen();
  const background = () => bridge.selection()!.background!;
  bridge.use(TextBoxes).applyTextBoxPreset('highlight');
  expect(background()).toEqual({ preset: 'highlight', highlight: '#ffe066', box: null });
  bridge.use(TextBoxes).setHighlight('#00ff00');
  bridge.use(TextBoxes).applyTextBoxPreset('pill');
  expect(background()).toMatchObject({ preset: 'pill', highlight: null, box: { color: '#00ff00' } });
  bridge.use(TextBoxes).applyTextBoxPreset('label');
  expect(background().box!.color).toBe('#ffffff');
  bridge.use(TextBoxes).applyTextBoxPreset('highlight');
  expect(background().highlight).toBe('#ffffff');
  bridge.use(TextBoxes).applyTextBoxPreset('none');
  expect(background()).toEqual({ preset: 'none', highlight: null, box: null });
});

test('a box hugs the words of a single line, and grows with them', async () => {
  const { bridge } = await chosen({ text: 'Hi', width: 300, left: 50, textAlign: 'center' });
  const text = bridge.activeObject()!;
  const span = () => [text.left, text.left + text.width];
  bridge.use(TextBoxes).applyTextBoxPreset('pill');
  const [left, right] = span() as [number, number];
  expect([left > 150, right < 250, Math.round(left + right)]).toEqual([true, true, 400]);
  bridge.use(Styling).apply({ text: 'Hello you' });
  expect([text.width > right - left, Math.round(span()[0]! + span()[1]!)]).toEqual([true, 400]);
  bridge.use(Placing).setSize({ width: 300 });
  bridge.use(TextBoxes).applyTextBoxPreset('banner');
  expect(text.width).toBe(300);
});

test('a box from elsewhere reads as a plain one', async () => {
  const { bridge } = await chosen({ qtvStyles: { textBox: { color: '#ff0000' }, textBoxPreset: 'other' } });
  expect(bridge.use(TextBoxes).textBoxPreset()).toBe('solid');
});
