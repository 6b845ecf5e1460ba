import { expect, test } from 'vitest';
import type { IText, Textbox } from '@vantelle/canvas-engine/scene';
import { isText } from '@vantelle/canvas-engine';
import { board, box, words } from '../../../../testing/board.fixture.ts';
import { Choosing } from '../arranging/choosing.ts';
import { TextSizes } from './text-size.ts';
import { TextLooks } from './text-looks.ts';
import { TextStyles } from './text-styles.ts';
import { ElementEffects } from '../effects/element-effects.ts';
import { Placing } from '../arranging/placing.ts';
import { Lines } from '../lines-and-tables/lines.ts';
import { TableWords } from '../lines-and-tables/table-words.ts';
import { Words } from './words.ts';
import { isTable } from '../elements/table-cells.ts';

test('a size is that of the letters on the page, however the text was stretched', async () => {
  const styles = { 0: { 0: { fontSize: 40 } } };
  const { openPage } = await board([
    words('t', 'Hello', { scaleX: 2, scaleY: 2, styles }),
    words('u', 'You'),
    box('a'),
  ]);
  openPage.use(Choosing).selectLayer('t');
  expect(openPage.selection()!.textSize).toBe(40);
  openPage.use(TextSizes).setTextSize(20);
  const text = openPage.activeObject() as IText;
  expect([text.fontSize, text.styles[0]![0]!.fontSize, openPage.selection()!.textSize]).toEqual([10, 20, 20]);
  openPage.use(Choosing).selectAll();
  expect(openPage.selection()!.textSize).toBe(20);
  openPage.use(Choosing).selectLayer('u');
  openPage.use(TextSizes).setTextSize(30);
  openPage.use(Choosing).selectAll();
  expect(openPage.selection()!.textSize).toBeNull();
  openPage.use(Choosing).selectLayer('a');
  expect(openPage.selection()!.textSize).toBeNull();
});

test('texts of different sizes grow and shrink in proportion, and come back as they were', async () => {
  const { openPage } = await board([words('t', 'Hello', { fontSize: 40 }), words('u', 'You'), box('a')]);
  const sizes = () => ['t', 'u'].map((id) => (openPage.find(id) as IText).fontSize);
  openPage.use(Choosing).selectAll();
  openPage.use(TextSizes).growTexts(4);
  expect(sizes()).toEqual([44, 22]);
  openPage.use(TextSizes).growTexts(-4);
  expect(sizes()).toEqual([40, 20]);
});

test('words that have shrunk in their cells grow and shrink with the others, and are as large as those once they are short', async () => {
  const { openPage } = await board([]);
  openPage.use(Lines).addTable();
  const texts = () => openPage.pageElements().filter(isText) as unknown as IText[];
  const write = async (row: number, said: string): Promise<void> => {
    openPage.choose([openPage.pageElements().find(isTable)!]);
    await openPage.use(TableWords).writeInTable({ x: 140, y: 114 + 36 * row });
    openPage.use(Words).insertText(said);
    (openPage.activeObject() as IText).exitEditing();
  };
  for (const [row, said] of ['Tee', 'Lachsbrötchen mit Dill', 'Eis'].entries()) await write(row, said);
  const sizes = () => texts().map(({ fontSize }) => fontSize);
  const before = sizes();
  expect(before[1]).toBeLessThan(before[0]!);
  openPage.use(Choosing).selectAll();
  const grow = (pixels: number) => openPage.use(TextSizes).growTexts(pixels);
  for (const step of [1, 1, -1, -1]) grow(step);
  sizes().forEach((size, at) => expect(size).toBeCloseTo(before[at]!));
  await write(1, 'Lachs');
  sizes().forEach((size) => expect(size).toBeCloseTo(before[0]!));
  openPage.use(Choosing).selectAll();
  for (let step = 0; step < 40; step++) grow(1);
  const [full] = sizes();
  expect(texts().every(({ height }) => height <= 36)).toBe(true);
  grow(-1);
  expect(sizes()[0]).toBeLessThan(full!);
});

test('a bent text grows as a whole, round its middle', async () => {
  const { openPage } = await board([words('t', 'Hello', { type: 'curvedText', radius: 100, spacing: 4 })]);
  openPage.use(Choosing).selectLayer('t');
  const text = openPage.activeObject()!;
  const { width } = text;
  const { x, y } = text.getCenterPoint();
  openPage.use(TextSizes).setTextSize(40);
  expect(text.width / width).toBeCloseTo(2, 1);
  expect(text.getCenterPoint().x).toBeCloseTo(x);
  expect(text.getCenterPoint().y).toBeCloseTo(y);
  openPage.use(TextStyles).setTextStyle('fontFamily', 'monospace');
  expect(text.width / width).not.toBeCloseTo(2, 1);
  expect(text.getCenterPoint().x).toBeCloseTo(x);
});

test('a box that large letters have widened gets its width and its place back with small ones', async () => {
  const { openPage } = await board([words('t', 'Nora & Finn', { textAlign: 'center', left: 100, top: 20 })]);
  openPage.use(Choosing).selectLayer('t');
  const text = openPage.activeObject() as Textbox;
  const span = () => [text.left, text.width].map(Math.round);
  openPage.use(TextSizes).setTextSize(120);
  expect(text.width).toBeGreaterThan(250);
  expect(text.getCenterPoint().x).toBeCloseTo(200);
  openPage.use(TextSizes).setTextSize(150, { live: true });
  openPage.use(TextSizes).setTextSize(20);
  expect(span()).toEqual([100, 200]);
  openPage.use(TextStyles).setTextStyle('fontSize', 120);
  openPage.use(TextStyles).setTextStyle('fontSize', 20);
  expect(span()).toEqual([100, 200]);
  openPage.use(TextSizes).setTextSize(120);
  openPage.use(Placing).setSize({ width: 380 });
  openPage.use(TextSizes).setTextSize(20);
  expect(text.width).toBe(380);
});

test.each(['outline', 'shadow', 'neon'])(
  'a look grows with the letters, in its colours, and what the person added or changed stays: %s',
  async (id) => {
    const { openPage } = await board([words('t', 'Hello', { fontSize: 100 }), words('u', 'Hello')]);
    const lengths = () => {
      const { strokes, shadows, glow } = openPage.selection()!.effects;
      return { strokes, shadows, glow };
    };
    const own = { color: '#203a72', width: 7, opacity: 1, enabled: true };
    const look = () => openPage.use(TextLooks).applyEffectPreset(id, 100, '#aa2200');
    openPage.use(Choosing).selectLayer('t');
    look();
    const large = lengths();
    openPage.use(Choosing).selectLayer('u');
    look();
    openPage.use(TextSizes).setTextSize(5);
    openPage.use(TextSizes).setTextSize(100);
    expect(lengths()).toEqual(large);
    expect(openPage.use(TextLooks).ownEffects()).toEqual([]);
    openPage.use(ElementEffects).setStrokes([...large.strokes, { ...own, width: 3 }]);
    openPage.use(TextSizes).setTextSize(50);
    expect(lengths().strokes.at(-1)!.width).toBe(3);
    openPage.use(ElementEffects).setStrokes([own]);
    openPage.use(TextSizes).setTextSize(100);
    expect(lengths().strokes).toEqual([own]);
  },
);
