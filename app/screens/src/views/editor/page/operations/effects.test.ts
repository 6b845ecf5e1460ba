/*
 * Checks the looks of an element, namely outlines, shadows, glow and gradients, and how they are
 * copied to another element or merely tried out. A test chooses an element, changes its look
 * through one of the operations, and compares two views of the result: the settings that the
 * selection reports and the properties that the object is drawn with. These differ on purpose, for
 * instance where sizes are converted by the element's scale or where an outline is listed but
 * switched off. The last test makes sure that a preview touches neither the stored page nor the
 * undo history.
 */
import { expect, test } from 'vitest';
import { board, box, words } from '../../../../testing/board.fixture.ts';
import { png } from '../pictures.fixture.ts';
import { Choosing } from './choosing.ts';
import { ElementEffects } from './effects.ts';
import { StyleClipboard } from './style-clipboard.ts';
import { Gradients } from './gradients.ts';
import { LookPreviews } from './look-preview.ts';

const STROKE = { color: '#112233', width: 4, opacity: 1, enabled: true };

test('an outline, its list and its neighbours are stored together and drawn by the first', async () => {
  const { bridge } = await board([box('a')]);
  bridge.use(Choosing).selectLayer('a');
  // There is no outline yet, so naming only `enabled` has to produce a whole one from the
  // defaults: black, 2 wide and opaque.
  bridge.use(ElementEffects).setStrokeAt(0, { enabled: true });
  expect(bridge.selection()!.effects.strokes).toEqual([{ ...STROKE, width: 2, color: '#000000' }]);
  bridge.use(ElementEffects).setStrokes([
    { ...STROKE, opacity: 0.5 },
    { ...STROKE, width: 9, enabled: false },
  ]);
  const element = bridge.find('a')!;
  // Colour and opacity are drawn as one value: #112233 is 17, 34, 51. The second outline is only
  // kept in the list.
  expect([element.stroke, element.strokeWidth]).toEqual(['rgba(17, 34, 51, 0.5)', 4]);
  // The outline that is switched off is now the first. As the first decides what the object itself
  // draws, its stroke is gone while both stay listed.
  bridge.use(ElementEffects).moveStroke(0, 1);
  expect([element.stroke, bridge.selection()!.effects.strokes.map(({ width }) => width)]).toEqual([
    null,
    [9, 4],
  ]);
  // An empty list doesn't read back as empty: the first outline, 9 wide and off, is still there
  // with its values.
  bridge.use(ElementEffects).setStrokes([]);
  expect(bridge.selection()!.effects.strokes).toEqual([{ ...STROKE, width: 9, enabled: false }]);
});

test('a photo shown small gets looks that can be seen, and its box ends where its outline does', async () => {
  const file = { type: 'image', qtvElementType: 'image', src: png(400, 200), width: 400, height: 200 };
  const { bridge } = await board([box('p', { ...file, left: 50, scaleX: 0.25, scaleY: 0.25 }), box('a')]);
  bridge.use(Choosing).selectLayer('p');
  bridge.use(ElementEffects).addStroke();
  bridge.use(ElementEffects).addStroke();
  bridge.use(ElementEffects).setGlow({ on: true });
  bridge.use(ElementEffects).addShadow();
  const { strokes, glow, shadows } = bridge.selection()!.effects;
  // At a scale of 0.25, sizes are stored four times as large as they look: an outline of 8 appears
  // as 2, a glow of 96 as 24, a shadow's distance of 32 as 8. The box without a scale gets those
  // page sizes when the look is pasted.
  expect([strokes.map(({ width }) => width), glow.size, shadows[0]!.x]).toEqual([[8, 24], 96, 32]);
  // On another element they are as large on the page.
  bridge.use(StyleClipboard).copyStyle();
  bridge.use(Choosing).selectLayer('a');
  bridge.use(StyleClipboard).pasteStyle();
  const pasted = bridge.selection()!.effects;
  expect([pasted.strokes[0]!.width, pasted.glow.size, pasted.shadows[0]!.x]).toEqual([2, 24, 8]);
  // Half of the outline lies beyond the photo.
  const { left, width } = bridge.find('p')!.getBoundingRect();
  // The photo is 100 wide from 50 on. Its first outline of 8 appears 2 wide, so 1 pixel lies
  // beyond either side: from 49, and 102 wide.
  expect([left, width]).toEqual([49, 102]);
});

test('a shadow falls where its angle points, and keeps its opacity', async () => {
  const stored = { shadowChecked: true, shadowAngle: 45, shadowDistance: 10 };
  const { bridge } = await board([box('a', { qtvStyles: stored })]);
  bridge.use(Choosing).selectLayer('a');
  // Only the blur changes, so the offsets must come from the stored angle and distance: 10 at 45
  // degrees is about 7.07 both ways, rounded to 7.
  bridge.use(ElementEffects).setShadowAt(0, { blur: 1 });
  expect(bridge.find('a')!.shadow).toMatchObject({ offsetX: 7, offsetY: 7 });
  bridge
    .use(ElementEffects)
    .setShadows([{ color: '#000000', x: 0, y: 12, blur: 3, opacity: 0.25, enabled: true }]);
  expect(bridge.find('a')!.shadow).toMatchObject({ offsetX: 0, offsetY: 12, color: 'rgba(0, 0, 0, 0.25)' });
});

test('a shadow of a shape that was made very large lies whole pixels of the page away', async () => {
  const { bridge } = await board([box('a', { scaleX: 20, scaleY: 20 })]);
  bridge.use(Choosing).selectLayer('a');
  bridge.use(ElementEffects).setShadowAt(0, { enabled: true });
  // Enlarged 20 times, 10 pixels on the page are an offset of 0.5. Rounding in the element's own
  // units would give 0 or 20 pixels instead.
  expect(bridge.find('a')!.shadow!.offsetX * 20).toBe(10);
});

test('a gradient gives the plain colour back, and its ends can be recoloured alone', async () => {
  const { bridge } = await board([words('t', 'Hello', { fill: '#ff0000' })]);
  bridge.use(Choosing).selectLayer('t');
  // The index times 50 puts the three stops at 0, 50 and 100.
  bridge.use(Gradients).setGradient({
    on: true,
    stops: ['#111111', '#222222', '#333333'].map((color, at) => ({ color, pos: at * 50, opacity: 1 })),
  });
  // `end` reaches only the last stop; the middle one must not be lost on the way.
  bridge.use(Gradients).setGradient({ end: '#444444' });
  const { gradient } = bridge.selection()!.effects;
  expect(gradient!.stops.map(({ color }) => color)).toEqual(['#111111', '#222222', '#444444']);
  bridge.use(Gradients).setGradient({ style: 'radial' });
  expect([bridge.selection()!.fillKind, bridge.selection()!.effects.gradient!.angle]).toEqual([
    'gradient',
    90,
  ]);
  // The red from before the gradient has to be kept somewhere while the gradient is the fill, or
  // there would be nothing to return to.
  bridge.use(Gradients).setGradient({ on: false });
  expect(bridge.find('t')!.fill).toBe('#ff0000');
});

test('a copied look goes to another element in one step, and says what found no place', async () => {
  const { bridge } = await board([words('t', 'Hello', { fill: '#ff0000', opacity: 0.5 }), box('b')]);
  bridge.use(Choosing).selectLayer('t');
  bridge.use(ElementEffects).setStrokes([STROKE, STROKE]);
  expect(bridge.use(StyleClipboard).copyStyle()).toBe(true);
  bridge.use(Choosing).selectLayer('b');
  // Setting the outlines has already made history, so only the difference tells that the whole
  // paste is one step.
  const before = bridge.historyStep();
  expect(bridge.use(StyleClipboard).pasteStyle()).toEqual({
    applied: ['opacity', 'blend mode', '2 strokes'],
    skipped: ['colour', 'font'],
  });
  expect([bridge.find('b')!.opacity, bridge.find('b')!.strokeWidth, bridge.historyStep() - before]).toEqual([
    0.5, 4, 1,
  ]);
});

test('a look that is only tried leaves no trace, also when it comes late', async () => {
  const { bridge } = await board([box('a')]);
  bridge.use(Choosing).selectLayer('a');
  const page = bridge.serialise();
  bridge
    .use(LookPreviews)
    .preview(() => bridge.use(ElementEffects).setShadowAt(0, { enabled: true }, { live: true }));
  // The shadow is drawn on the object, while the selection still reports it as off: a live change
  // isn't written into the settings.
  expect([bridge.find('a')!.shadow, bridge.selection()!.effects.shadows[0]!.enabled]).toEqual([
    expect.anything(),
    false,
  ]);
  // Lets the test decide when the second look arrives, which here is after its preview has ended.
  let arrive = (): void => {};
  const late = new Promise<void>((resolve) => (arrive = resolve));
  bridge
    .use(LookPreviews)
    .preview(() => late.then(() => bridge.use(ElementEffects).setGlow({ on: true }, { live: true })));
  bridge.use(LookPreviews).endPreview();
  arrive();
  await late;
  // Waiting for `late` alone isn't enough, as what follows from it runs in further microtasks. A
  // timer fires only after those, so a look that was wrongly kept would be there by now.
  await new Promise((resolve) => setTimeout(resolve));
  // Holds for both previews: the first was never ended by itself, only followed by the second.
  expect([bridge.serialise() === page, bridge.dirty(), bridge.canUndo()]).toEqual([true, false, false]);
});
