import type { Path } from '@vantelle/canvas-engine/scene';
import { expect, test } from 'vitest';
import { board, box, sceneText } from '../../../../testing/board.fixture.ts';
import { SHAPE_EFFECTS, SHAPE_STYLES } from './shape-looks.table.ts';
import { Choosing } from '../arranging/choosing.ts';
import { ShapeLooks } from './shape-looks.ts';
import { PatternFills } from './pattern-fills.ts';
import { LookPreviews } from '../looks/look-preview.ts';
import { Styling } from '../looks/styling.ts';
import { Gradients } from '../effects/gradients.ts';
import { Recolouring } from '../looks/recolouring.ts';
import { BorderLooks } from '../effects/border-looks.ts';
import { ElementEffects } from '../effects/element-effects.ts';
import { Corners } from './corners.ts';
import { Lines } from '../lines-and-tables/lines.ts';

const parts = (id: string, ...fills: string[]) =>
  box(id, {
    type: 'group',
    fill: null,
    objects: fills.map((fill, index) => box(`${id}${index}`, { left: index * 30, width: 20, fill })),
  });

const chosen = async (element = box('a', { fill: '#336699' })) => {
  const { openPage } = await board([element, box('other')]);
  const id = String(element.id);
  openPage.use(Choosing).selectLayers([id]);
  return { openPage, shape: () => openPage.find(id)! };
};

test('every style and effect starts from the shape’s own colour, and one undo takes it back', async () => {
  const { openPage, shape } = await chosen();
  await openPage.use(ShapeLooks).applyShapeStyle('soft');
  await openPage.use(ShapeLooks).applyShapeStyle('minimal');
  expect([shape().fill, openPage.use(ShapeLooks).shapeStyleOn()]).toEqual(['#336699', 'minimal']);
  for (const { id } of SHAPE_STYLES) {
    await openPage.use(ShapeLooks).applyShapeStyle(id);
    expect([openPage.use(ShapeLooks).shapeStyleOn(), shape().qtvStyles!.shapeStyle]).toEqual([
      id,
      { id, base: '#336699' },
    ]);
  }
  for (const { id } of SHAPE_EFFECTS) {
    await openPage.use(ShapeLooks).applyShapeEffect(id, 9);
    expect([openPage.use(ShapeLooks).shapeEffectOn(), openPage.use(ShapeLooks).shapeStyleOn()]).toEqual([
      { id, base: '#336699', strength: 3 },
      null,
    ]);
  }
  expect(openPage.use(PatternFills).patternFillOn()).toMatchObject({
    kind: 'tiny-dots',
    background: '#336699',
  });
  openPage.use(ShapeLooks).removeShapeEffect();
  expect([shape().fill, shape().shadow, shape().stroke, shape().opacity]).toEqual(['#336699', null, null, 1]);
  await openPage.undo();
  expect(openPage.use(ShapeLooks).shapeEffectOn()?.id).toBe('texture');
});

test('a look that is tried leaves no trace', async () => {
  const { openPage, shape } = await chosen();
  const before = sceneText(openPage);
  for (const { id } of [...SHAPE_EFFECTS, ...SHAPE_STYLES]) {
    openPage
      .use(LookPreviews)
      .preview(() => openPage.use(ShapeLooks).applyShapeEffect(id, 1, { live: true }));
    openPage.use(LookPreviews).preview(() => openPage.use(ShapeLooks).applyShapeStyle(id, { live: true }));
  }
  openPage
    .use(LookPreviews)
    .preview(() => openPage.use(PatternFills).setPatternFill({ preset: 'hearts' }, { live: true }));
  await expect.poll(() => typeof shape().fill).toBe('object');
  openPage.use(LookPreviews).endPreview();
  expect([sceneText(openPage) === before, openPage.dirty(), openPage.canUndo()]).toEqual([
    true,
    false,
    false,
  ]);
});

test('a look that takes long is dropped once another one is tried or something else is done', async () => {
  const { openPage, shape } = await chosen();
  const previews = openPage.use(LookPreviews);
  const trySlowly = () => {
    const tried = Promise.withResolvers<unknown>();
    previews.preview(() => {
      const worn = openPage.use(ShapeLooks).applyShapeEffect('texture', 1, { live: true });
      tried.resolve(worn);
      return worn;
    });
    return tried.promise;
  };
  const first = trySlowly();
  previews.preview(() => openPage.use(Styling).apply({ fill: '#00ff00' }, { live: true }));
  await first;
  expect(shape().fill).toBe('#00ff00');

  const second = trySlowly();
  previews.endPreview();
  const stroke = { color: '#ff0000', width: 5, opacity: 1, enabled: true };
  openPage.use(ElementEffects).setStrokes([stroke]);
  await second;
  expect(shape()).toMatchObject({ fill: '#336699', strokeWidth: 5 });
  expect(openPage.selection()!.effects.strokes).toMatchObject([{ width: 5 }]);
});

test('a look that was chosen stays, whatever the pointer rests on while it is drawn', async () => {
  const { openPage, shape } = await chosen();
  const previews = openPage.use(LookPreviews);
  const done = previews.commit(() => openPage.use(ShapeLooks).applyShapeEffect('texture'));
  previews.preview(() => openPage.use(Styling).apply({ fill: '#00ff00' }, { live: true }));
  await done;
  previews.endPreview();
  expect([typeof shape().fill, openPage.use(ShapeLooks).shapeEffectOn()?.id]).toEqual(['object', 'texture']);
});

test('a colour ends a pattern and a style; an effect takes it', async () => {
  const { openPage, shape } = await chosen(parts('g', '#111111', '#222222', 'none'));
  expect(await openPage.use(PatternFills).setPatternFill({ preset: 'polka' })).toBe(true);
  expect(await openPage.use(PatternFills).setPatternFill({ background: '#00ff00' })).toBe(true);
  expect(openPage.use(PatternFills).patternFillOn()).toMatchObject({ kind: 'dots', background: '#00ff00' });
  openPage.use(PatternFills).removePatternFill();
  expect([openPage.use(PatternFills).patternFillOn(), openPage.selection()!.svg!.colors]).toEqual([
    null,
    ['#e8557a'],
  ]);
  await openPage.use(ShapeLooks).applyShapeEffect('three-d');
  openPage.use(Styling).apply({ fill: '#abcdef' });
  expect(shape().qtvStyles!.shapeEffect).toEqual({ id: 'three-d', strength: 1, base: '#abcdef' });
});

test('a gradient ends a pattern and a style; the pattern’s colour comes back when it goes', async () => {
  const { openPage, shape } = await chosen();
  await openPage.use(ShapeLooks).applyShapeStyle('bold');
  openPage.use(Gradients).setGradientPreset('peach');
  expect([openPage.use(ShapeLooks).shapeStyleOn(), openPage.selection()!.effects.gradient!.on]).toEqual([
    null,
    true,
  ]);
  await openPage.use(PatternFills).setPatternFill({ preset: 'polka' });
  openPage.use(Gradients).setGradientPreset('mint');
  expect(shape().qtvStyles).not.toHaveProperty('patternFill');
  openPage.use(Gradients).setGradient({ on: false });
  expect(shape().fill).toBe('#e8557a');
});

test('a colour that is dragged over another one of the shape leaves that one alone', async () => {
  const { openPage } = await chosen(parts('g', '#ff0000', '#000000'));
  openPage.use(Recolouring).setShapeColor('#ff0000', '#000000', { live: true });
  openPage.use(Recolouring).setShapeColor('#ff0000', '#00ff00', { live: true });
  openPage.use(Recolouring).setShapeColor('#ff0000', '#0000ff');
  expect(openPage.selection()!.svg!.colors).toEqual(['#0000ff', '#000000']);
  await openPage.undo();
  expect(openPage.selection()!.svg!.colors).toEqual(['#ff0000', '#000000']);
});

test('shapes that are chosen together change a colour that they share, and keep the others', async () => {
  const { openPage } = await board([parts('a', '#ff0000', '#000000'), parts('b', '#ff0000', '#ffffff')]);
  openPage.use(Choosing).selectLayers(['a', 'b']);
  openPage.use(Recolouring).setShapeColor('#ff0000', '#ffffff', { live: true });
  openPage.use(Recolouring).setShapeColor('#ff0000', '#0000ff');
  expect(openPage.selection()!.svg!.colors).toEqual(['#0000ff', '#000000', '#ffffff']);
});

test('dots of a border keep their distance when it grows', async () => {
  const { openPage, shape } = await chosen(box('a', { width: 200, height: 100 }));
  openPage.use(BorderLooks).setBorderLook('dotted');
  expect([openPage.use(BorderLooks).borderLook(), shape().stroke, shape().strokeDashArray]).toEqual([
    'dotted',
    '#222222',
    [0.01, 8],
  ]);
  openPage.use(ElementEffects).setStrokeAt(0, { width: 20 });
  expect([shape().strokeDashArray, shape().strokeLineCap]).toEqual([[0.01, 40], 'round']);
  openPage.use(BorderLooks).setBorderLook('decorative');
  openPage.use(BorderLooks).setBorderLook('decorative');
  expect([openPage.use(BorderLooks).borderLook(), shape().strokeWidth]).toEqual(['decorative', 32]);
  openPage.use(ElementEffects).setStrokes([]);
  expect(openPage.use(BorderLooks).borderLook()).toBeNull();
  openPage.use(ElementEffects).setStrokeAt(0, { enabled: true });
  expect([openPage.use(BorderLooks).borderLook(), shape().strokeDashArray]).toEqual(['solid', null]);
});

test('corners are round on the page, of boxes and of paths that are boxes', async () => {
  const { openPage, shape } = await chosen(box('a', { width: 100, height: 100, scaleX: 2 }));
  openPage.use(Corners).setCornerRadius(20);
  expect([shape().get('rx'), shape().get('ry'), openPage.selection()!.corners]).toEqual([
    10,
    20,
    { radius: 20, max: 50 },
  ]);
});

test.each([
  ['M0 0H80V60H0Z', 0],
  ['M80 60V0H0V60Z', 0],
  ['M12 0H68A12 12 0 0 1 80 12V48A12 12 0 0 1 68 60H12A12 12 0 0 1 0 48V12A12 12 0 0 1 12 0Z', 12],
])('the path %s has corners to round', async (path, radius) => {
  const { openPage, shape } = await chosen(box('a', { type: 'path', path, left: 30 }));
  const place = shape().getBoundingRect();
  expect(openPage.selection()!.corners).toEqual({ radius, max: 30 });
  openPage.use(Corners).setCornerRadius(7);
  openPage.use(Corners).setCornerRadius(99);
  expect([openPage.selection()!.corners, shape().getBoundingRect()]).toEqual([
    { radius: 30, max: 30 },
    place,
  ]);
  openPage.use(Corners).setCornerRadius(0);
  expect((shape() as unknown as Path).path.some(([command]) => command === 'C')).toBe(false);
});

const BRACKETS = 'M0 20V0H20M60 0H80V20M80 40V60H60M20 60H0V40';

test.each(['M0 0H80V60L40 30Z', 'M40 0L80 60H0Z', 'M0 0Q40 40 80 0V60H0Z', 'M0 0V60H80V0', BRACKETS])(
  'the path %s has none',
  async (path) => {
    const { openPage } = await chosen(box('a', { type: 'path', path }));
    expect(openPage.selection()!.corners).toBeNull();
  },
);

test('lines get a width and dashes, tables their cells', async () => {
  const line = { type: 'line', x1: 0, y1: 0, x2: 90, y2: 0, fill: null, stroke: '#000000', strokeWidth: 4 };
  const { openPage, shape } = await chosen(box('a', line));
  openPage.use(Lines).setLineStyle('dashed');
  openPage.use(Lines).setLineWidth(10);
  expect([openPage.selection()!.line, shape().strokeDashArray]).toEqual([
    { width: 10, style: 'dashed', canBeDashed: true },
    [30, 20],
  ]);
  // 0.3 points on a sheet of A3.
  openPage.use(Lines).setLineWidth(0.125);
  expect([openPage.selection()!.line!.width, shape().strokeWidth]).toEqual([0.125, 0.125]);
});

test('a table takes up to 30 rows, and grows from the same corner', async () => {
  const looks = { fill: null, stroke: '#000000', strokeWidth: 2, qtvTable: { rows: 2, cols: 2 } };
  const { openPage, shape } = await chosen(box('a', { type: 'path', path: 'M0 0h90v60h-90Z', ...looks }));
  const { left, top, width } = shape().getBoundingRect();
  openPage.use(Lines).setTableGrid({ rows: 45 });
  expect(openPage.selection()!.table).toEqual({ rows: 30, cols: 2 });
  expect(shape().getBoundingRect()).toMatchObject({ left, top, width });
  expect((shape() as unknown as Path).path.filter(([command]) => command === 'M')).toHaveLength(31);
});
