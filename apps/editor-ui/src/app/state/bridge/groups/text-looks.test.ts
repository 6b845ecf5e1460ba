import { expect, test } from 'vitest';
import { board, words } from '../board.fixture.ts';
import { EFFECT_PRESETS, TEXT_BOX_PRESETS } from '../text-looks.table.ts';

const chosen = async (more: object = {}) => {
  const { bridge } = await board([words('t', 'Hello', { fontSize: 40, fill: '#102030', ...more })]);
  bridge.selectLayer('t');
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
  bridge.applyEffectPreset(id, amount);
  expect(effects().shadows).toMatchObject(shadows);
  expect(effects().shadows).toHaveLength(shadows.length);
  expect([bridge.appliedEffect(), bridge.ownEffects()]).toEqual([{ id, amount, colour: null }, []]);
});

test.each([{}, { gradient: true }])(
  'a look that empties the letters gives their fill back (%j)',
  async ({ gradient }) => {
    const { bridge, text, effects } = await chosen();
    if (gradient) bridge.setGradient({ on: true });
    const before = bridge.serialisePage()!.elements[0]!['fill'];
    bridge.applyEffectPreset('hollow');
    bridge.applyEffectPreset('hollow', 80);
    expect([text.fill, effects().gradient!.on]).toEqual(['rgba(0,0,0,0)', false]);
    expect(effects().strokes[0]!.color).toBe(gradient ? '#000000' : '#102030');
    bridge.applyEffectPreset('outline');
    expect(bridge.serialisePage()!.elements[0]!['fill']).toEqual(before);
  },
);

test('the same look anew keeps what the person added, another one takes its place', async () => {
  const { bridge, effects } = await chosen();
  bridge.applyEffectPreset('outline');
  bridge.addStroke();
  expect(bridge.ownEffects()).toEqual(['stroke']);
  bridge.applyEffectPreset('outline', 90);
  expect(effects().strokes).toHaveLength(2);
  bridge.setShadow({ on: true });
  expect(bridge.ownEffects()).toEqual(['stroke', 'shadow']);
  bridge.applyEffectPreset('glow');
  const layers = [...effects().strokes, ...effects().shadows];
  expect([layers.some(({ enabled }) => enabled), effects().glow.on]).toEqual([false, true]);
  bridge.applyEffectPreset('none');
  expect([bridge.appliedEffect(), effects().glow.on, bridge.ownEffects()]).toEqual([null, false, []]);
});

test('looks that are only pointed at leave the stored page as it was', async () => {
  const { bridge } = await chosen({ textBackgroundColor: '#ffffff' });
  const before = bridge.serialise();
  for (const { id } of EFFECT_PRESETS)
    bridge.previewLook(() => bridge.applyEffectPreset(id, 50, null, false));
  for (const { id } of TEXT_BOX_PRESETS) bridge.previewLook(() => bridge.applyTextBoxPreset(id, false));
  bridge.endPreview();
  expect([bridge.serialise(), bridge.dirty()]).toEqual([before, false]);
});

test('what lies behind a text keeps its colour from one look to the next', async () => {
  const { bridge } = await chosen();
  const background = () => bridge.selection()!.background!;
  bridge.applyTextBoxPreset('highlight');
  expect(background()).toEqual({ preset: 'highlight', highlight: '#ffe066', box: null });
  bridge.setHighlight('#00ff00');
  bridge.applyTextBoxPreset('pill');
  expect(background()).toMatchObject({ preset: 'pill', highlight: null, box: { color: '#00ff00' } });
  bridge.applyTextBoxPreset('label');
  expect(background().box!.color).toBe('#ffffff');
  bridge.applyTextBoxPreset('highlight');
  expect(background().highlight).toBe('#ffffff');
  bridge.applyTextBoxPreset('none');
  expect(background()).toEqual({ preset: 'none', highlight: null, box: null });
});

test('a box hugs the words of a single line, and grows with them', async () => {
  const { bridge } = await chosen({ text: 'Hi', width: 300, left: 50, textAlign: 'center' });
  const text = bridge.activeObject()!;
  const span = () => [text.left, text.left + text.width];
  bridge.applyTextBoxPreset('pill');
  const [left, right] = span() as [number, number];
  expect([left > 150, right < 250, Math.round(left + right)]).toEqual([true, true, 400]);
  bridge.apply({ text: 'Hello you' });
  expect([text.width > right - left, Math.round(span()[0]! + span()[1]!)]).toEqual([true, 400]);
  bridge.setSize({ width: 300 });
  bridge.applyTextBoxPreset('banner');
  expect(text.width).toBe(300);
});

test('a box from elsewhere reads as a plain one', async () => {
  const { bridge } = await chosen({ qtvStyles: { textBox: { color: '#ff0000' }, textBoxPreset: 'other' } });
  expect(bridge.textBoxPreset()).toBe('solid');
});
