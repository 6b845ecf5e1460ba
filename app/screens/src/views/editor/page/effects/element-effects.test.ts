import { expect, test } from 'vitest';
import { board, box, words, sceneText } from '../../../../testing/board.fixture.ts';
import { png } from '../../../../testing/pictures.fixture.ts';
import { Choosing } from '../arranging/choosing.ts';
import { ElementEffects } from './element-effects.ts';
import { StyleClipboard } from '../looks/style-clipboard.ts';
import { Gradients } from './gradients.ts';
import { LookPreviews } from '../looks/look-preview.ts';

const STROKE = { color: '#112233', width: 4, opacity: 1, enabled: true };

test('an outline, its list and its neighbours are stored together and drawn by the first', async () => {
  const { openPage } = await board([box('a')]);
  openPage.use(Choosing).selectLayer('a');
  openPage.use(ElementEffects).setStrokeAt(0, { enabled: true });
  expect(openPage.selection()!.effects.strokes).toEqual([{ ...STROKE, width: 2, color: '#000000' }]);
  openPage.use(ElementEffects).setStrokes([
    { ...STROKE, opacity: 0.5 },
    { ...STROKE, width: 9, enabled: false },
  ]);
  const element = openPage.find('a')!;
  expect([element.stroke, element.strokeWidth]).toEqual(['rgba(17, 34, 51, 0.5)', 4]);
  openPage.use(ElementEffects).moveStroke(0, 1);
  expect([element.stroke, openPage.selection()!.effects.strokes.map(({ width }) => width)]).toEqual([
    null,
    [9, 4],
  ]);
  openPage.use(ElementEffects).setStrokes([]);
  expect(openPage.selection()!.effects.strokes).toEqual([{ ...STROKE, width: 9, enabled: false }]);
});

test('a photo shown small gets looks that can be seen, and its box ends where its outline does', async () => {
  const file = { type: 'image', qtvElementType: 'image', src: png(400, 200), width: 400, height: 200 };
  const { openPage } = await board([box('p', { ...file, left: 50, scaleX: 0.25, scaleY: 0.25 }), box('a')]);
  openPage.use(Choosing).selectLayer('p');
  openPage.use(ElementEffects).addStroke();
  openPage.use(ElementEffects).addStroke();
  openPage.use(ElementEffects).setGlow({ on: true });
  openPage.use(ElementEffects).addShadow();
  const { strokes, glow, shadows } = openPage.selection()!.effects;
  expect([strokes.map(({ width }) => width), glow.size, shadows[0]!.x]).toEqual([[8, 24], 96, 32]);
  // On another element they are as large on the page.
  openPage.use(StyleClipboard).copyStyle();
  openPage.use(Choosing).selectLayer('a');
  openPage.use(StyleClipboard).pasteStyle();
  const pasted = openPage.selection()!.effects;
  expect([pasted.strokes[0]!.width, pasted.glow.size, pasted.shadows[0]!.x]).toEqual([2, 24, 8]);
  // Half of the outline lies beyond the photo.
  const { left, width } = openPage.find('p')!.getBoundingRect();
  expect([left, width]).toEqual([49, 102]);
});

test('a shadow falls where its angle points, and keeps its opacity', async () => {
  const stored = { shadowChecked: true, shadowAngle: 45, shadowDistance: 10 };
  const { openPage } = await board([box('a', { qtvStyles: stored })]);
  openPage.use(Choosing).selectLayer('a');
  openPage.use(ElementEffects).setShadowAt(0, { blur: 1 });
  expect(openPage.find('a')!.shadow).toMatchObject({ offsetX: 7, offsetY: 7 });
  openPage
    .use(ElementEffects)
    .setShadows([{ color: '#000000', x: 0, y: 12, blur: 3, opacity: 0.25, enabled: true }]);
  expect(openPage.find('a')!.shadow).toMatchObject({ offsetX: 0, offsetY: 12, color: 'rgba(0, 0, 0, 0.25)' });
});

test('a shadow of a shape that was made very large lies whole pixels of the page away', async () => {
  const { openPage } = await board([box('a', { scaleX: 20, scaleY: 20 })]);
  openPage.use(Choosing).selectLayer('a');
  openPage.use(ElementEffects).setShadowAt(0, { enabled: true });
  expect(openPage.find('a')!.shadow!.offsetX * 20).toBe(10);
});

test('a gradient gives the plain colour back, and its ends can be recoloured alone', async () => {
  const { openPage } = await board([words('t', 'Hello', { fill: '#ff0000' })]);
  openPage.use(Choosing).selectLayer('t');
  openPage.use(Gradients).setGradient({
    on: true,
    stops: ['#111111', '#222222', '#333333'].map((color, at) => ({ color, pos: at * 50, opacity: 1 })),
  });
  openPage.use(Gradients).setGradient({ end: '#444444' });
  const { gradient } = openPage.selection()!.effects;
  expect(gradient!.stops.map(({ color }) => color)).toEqual(['#111111', '#222222', '#444444']);
  openPage.use(Gradients).setGradient({ style: 'radial' });
  expect([openPage.selection()!.fillKind, openPage.selection()!.effects.gradient!.angle]).toEqual([
    'gradient',
    90,
  ]);
  openPage.use(Gradients).setGradient({ on: false });
  expect(openPage.find('t')!.fill).toBe('#ff0000');
});

test('a copied look goes to another element in one step, and says what found no place', async () => {
  const { openPage } = await board([words('t', 'Hello', { fill: '#ff0000', opacity: 0.5 }), box('b')]);
  openPage.use(Choosing).selectLayer('t');
  openPage.use(ElementEffects).setStrokes([STROKE, STROKE]);
  expect(openPage.use(StyleClipboard).copyStyle()).toBe(true);
  openPage.use(Choosing).selectLayer('b');
  const before = openPage.historyStep();
  expect(openPage.use(StyleClipboard).pasteStyle()).toEqual({
    applied: ['opacity', 'blend mode', '2 strokes'],
    skipped: ['colour', 'font'],
  });
  expect([
    openPage.find('b')!.opacity,
    openPage.find('b')!.strokeWidth,
    openPage.historyStep() - before,
  ]).toEqual([0.5, 4, 1]);
});

test('a look that is only tried leaves no trace, also when it comes late', async () => {
  const { openPage } = await board([box('a')]);
  openPage.use(Choosing).selectLayer('a');
  const page = sceneText(openPage);
  openPage
    .use(LookPreviews)
    .preview(() => openPage.use(ElementEffects).setShadowAt(0, { enabled: true }, { live: true }));
  expect([openPage.find('a')!.shadow, openPage.selection()!.effects.shadows[0]!.enabled]).toEqual([
    expect.anything(),
    false,
  ]);
  let arrive = (): void => {};
  const late = new Promise<void>((resolve) => (arrive = resolve));
  openPage
    .use(LookPreviews)
    .preview(() =>
      openPage.whenHere(late, () => openPage.use(ElementEffects).setGlow({ on: true }, { live: true })),
    );
  openPage.use(LookPreviews).endPreview();
  arrive();
  await late;
  await new Promise((resolve) => setTimeout(resolve));
  expect([sceneText(openPage) === page, openPage.dirty(), openPage.canUndo()]).toEqual([true, false, false]);
});
