import { expect, test } from 'vitest';
import type { IText, Textbox } from '@vantelle/canvas-engine/scene';
import { board, box, words } from '../../../../testing/board.fixture.ts';
import { Choosing } from './choosing.ts';
import { TextSizes } from './text-size.ts';
import { TextLooks } from './text-looks.ts';
import { TextStyles } from './text-style.ts';
import { ElementEffects } from './effects.ts';
import { Placing } from './placing.ts';
import { Lines } from './lines.ts';
import { TableWords } from './table-words.ts';
import { Words } from './words.ts';
import { isTable } from '../table-cells.ts';

test('a size is that of the letters on the page, however the text was stretched', async () => {
  const styles = { 0: { 0: { fontSize: 40 } } };
  const { bridge } = await board([
    words('t', 'Hello', { scaleX: 2, scaleY: 2, styles }),
    words('u', 'You'),
    box('a'),
  ]);
  bridge.use(Choosing).selectLayer('t');
  expect(bridge.selection()!.textSize).toBe(40);
  bridge.use(TextSizes).setTextSize(20);
  const text = bridge.activeObject() as IText;
  expect([text.fontSize, text.styles[0]![0]!.fontSize, bridge.selection()!.textSize]).toEqual([10, 20, 20]);
  bridge.use(Choosing).selectAll();
  expect(bridge.selection()!.textSize).toBe(20);
  bridge.use(Choosing).selectLayer('u');
  bridge.use(TextSizes).setTextSize(30);
  bridge.use(Choosing).selectAll();
  expect(bridge.selection()!.textSize).toBeNull();
  bridge.use(Choosing).selectLayer('a');
  expect(bridge.selection()!.textSize).toBeNull();
});

test('texts of different sizes grow and shrink in proportion, and come back as they were', async () => {
  const { bridge } = await board([words('t', 'Hello', { fontSize: 40 }), words('u', 'You'), box('a')]);
  const sizes = () => ['t', 'u'].map((id) => (bridge.find(id) as IText).fontSize);
  bridge.use(Choosing).selectAll();
  bridge.use(TextSizes).growTexts(4);
  expect(sizes()).toEqual([44, 22]);
  bridge.use(TextSizes).growTexts(-4);
  expect(sizes()).toEqual([40, 20]);
});

test('words that have shrunk in their cells grow and shrink with the others, and are as large as those once they are short', async () => {
  const { bridge } = await board([]);
  bridge.use(Lines).addTable();
  const texts = () => bridge.pageElements().filter(bridge.isText) as unknown as IText[];
  const write = async (row: number, said: string): Promise<void> => {
    bridge.chooseElements([bridge.pageElements().find(isTable)!]);
    await bridge.use(TableWords).writeInTable({ x: 140, y: 114 + 36 * row });
    bridge.use(Words).insertText(said);
    (bridge.activeObject() as IText).exitEditing();
  };
  for (const [row, said] of ['Tee', 'Lachsbrötchen mit Dill', 'Eis'].entries()) await write(row, said);
  const sizes = () => texts().map(({ fontSize }) => fontSize);
  const before = sizes();
  expect(before[1]).toBeLessThan(before[0]!);
  bridge.use(Choosing).selectAll();
  const grow = (pixels: number) => bridge.use(TextSizes).growTexts(pixels);
  for (const step of [1, 1, -1, -1]) grow(step);
  sizes().forEach((size, at) => expect(size).toBeCloseTo(before[at]!));
  await write(1, 'Lachs');
  sizes().forEach((size) => expect(size).toBeCloseTo(before[0]!));
  bridge.use(Choosing).selectAll();
  for (let step = 0; step < 40; step++) grow(1);
  const [full] = sizes();
  expect(texts().every(({ height }) => height <= 36)).toBe(true);
  grow(-1);
  expect(sizes()[0]).toBeLessThan(full!);
});

test('a bent text grows as a whole, round its middle', async () => {
  const { bridge } = await board([words('t', 'Hello', { type: 'curvedText', radius: 100, spacing: 4 })]);
  bridge.use(Choosing).selectLayer('t');
  const text = bridge.activeObject()!;
  const { width } = text;
  const { x, y } = text.getCenterPoint();
  bridge.use(TextSizes).setTextSize(40);
  expect(text.width / width).toBeCloseTo(2, 1);
  expect(text.getCenterPoint().x).toBeCloseTo(x);
  expect(text.getCenterPoint().y).toBeCloseTo(y);
  bridge.use(TextStyles).setTextStyle('fontFamily', 'monospace');
  expect(text.width / width).not.toBeCloseTo(2, 1);
  expect(text.getCenterPoint().x).toBeCloseTo(x);
});

test('a box that large letters have widened gets its width and its place back with small ones', async () => {
  const { bridge } = await board([words('t', 'Nora & Finn', { textAlign: 'center', left: 100, top: 20 })]);
  bridge.use(Choosing).selectLayer('t');
  const text = bridge.activeObject() as Textbox;
  const span = () => [text.left, text.width].map(Math.round);
  bridge.use(TextSizes).setTextSize(120);
  expect(text.width).toBeGreaterThan(250);
  expect(text.getCenterPoint().x).toBeCloseTo(200);
  bridge.use(TextSizes).setTextSize(150, { live: true });
  bridge.use(TextSizes).setTextSize(20);
  expect(span()).toEqual([100, 200]);
  bridge.use(TextStyles).setTextStyle('fontSize', 120);
  bridge.use(TextStyles).setTextStyle('fontSize', 20);
  expect(span()).toEqual([100, 200]);
  bridge.use(TextSizes).setTextSize(120);
  bridge.use(Placing).setSize({ width: 380 });
  bridge.use(TextSizes).setTextSize(20);
  expect(text.width).toBe(380);
});

test.each(['outline', 'shadow', 'neon'])(
  'a look grows with the letters, in its colours, and what the person added or changed stays: %s',
  async (id) => {
    const { bridge } = await board([words('t', 'Hello', { fontSize: 100 }), words('u', 'Hello')]);
    const lengths = () => {
      const { strokes, shadows, glow } = bridge.selection()!.effects;
      return { strokes, shadows, glow };
    };
    const own = { color: '#203a72', width: 7, opacity: 1, enabled: true };
    const look = () => bridge.use(TextLooks).applyEffectPreset(id, 100, '#aa2200');
    bridge.use(Choosing).selectLayer('t');
    look();
    const large = lengths();
    bridge.use(Choosing).selectLayer('u');
    look();
    bridge.use(TextSizes).setTextSize(5);
    bridge.use(TextSizes).setTextSize(100);
    expect(lengths()).toEqual(large);
    expect(bridge.use(TextLooks).ownEffects()).toEqual([]);
    bridge.use(ElementEffects).setStrokes([...large.strokes, { ...own, width: 3 }]);
    bridge.use(TextSizes).setTextSize(50);
    expect(lengths().strokes.at(-1)!.width).toBe(3);
    bridge.use(ElementEffects).setStrokes([own]);
    bridge.use(TextSizes).setTextSize(100);
    expect(lengths().strokes).toEqual([own]);
  },
);
