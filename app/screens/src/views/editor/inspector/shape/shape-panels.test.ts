/*
 * Tests in a real browser which panels a shape is offered and what their tiles, sliders and
 * colours do to the page. Most tests open one panel on a small board, act with the pointer or
 * keyboard, and compare the page's elements or its whole scene with what was there before.
 * Previews must leave no trace, and undo must bring back the earlier state.
 */
import { TestBed } from '@angular/core/testing';
import type { Type } from '@angular/core';
import { expect, test, vi } from 'vitest';
import { page as screen, userEvent } from 'vitest/browser';
import { board, box, words, sceneText } from '../../../../testing/board.fixture.ts';
import { FocusPanel } from '../focus-panel.ts';
import { INSPECTOR_PANELS } from '../inspector-panels.ts';
import { CornersPanel } from './corners/corners-panel.component.ts';
import { ShapeBorder } from './border/shape-border.component.ts';
import { ShapeColourPanel } from './colour/colour-panel.component.ts';
import { ShapeColour } from './colour/shape-colour.ts';
import { ShapeStyles } from './looks/styles-panel.component.ts';
import { ShapeShadow } from './shadow/shape-shadow.component.ts';
import { Choosing } from '../../page/arranging/choosing.ts';
import { Stacking } from '../../page/groups/stacking.ts';
import { ShapeLooks } from '../../page/shapes/shape-looks.ts';
import { LookPreviews } from '../../page/looks/look-preview.ts';
import { PatternFills } from '../../page/shapes/pattern-fills.ts';
import { ElementEffects } from '../../page/effects/element-effects.ts';
import { readEffects } from '../../page/paint/effects-model.ts';

/**
 * Two parts with different fills, which make this a drawing of more than one colour.
 */
const parts = box('g', {
  type: 'group',
  fill: null,
  objects: [box('one', { fill: '#111111' }), box('two', { left: 60, fill: '#eeeeee' })],
});
const line = box('l', {
  type: 'line',
  x1: 0,
  x2: 90,
  y1: 0,
  y2: 0,
  fill: null,
  stroke: '#000000',
  strokeWidth: 4,
});
const table = box('t', {
  type: 'path',
  path: 'M0 0H90M0 30H90M0 0V30M90 0V30M0 15H90',
  fill: null,
  stroke: '#000000',
  strokeWidth: 2,
  qtvTable: { rows: 2, cols: 3 },
});

/**
 * Puts one panel beside a board of four elements. The box named a is 200 by 100, which the test of
 * the corners counts on.
 */
async function open(component: Type<unknown>, id: string) {
  const editor = await board([box('a', { width: 200, height: 100 }), parts, line, words('t', 'Hello')]);
  // The layer is chosen before the panel is created, so its first rendering already has a
  // selection to show.
  editor.openPage.use(Choosing).selectLayer(id);
  const fixture = TestBed.createComponent(component);
  document.body.append(fixture.nativeElement);
  await fixture.whenStable();
  const click = (selector: string) => userEvent.click(fixture.nativeElement.querySelector(selector));
  // The element is looked up anew on each call, so a test sees the one that is on the page now.
  return { ...editor, fixture, click, element: () => editor.openPage.find(id)! };
}

test('no shape offers what it can’t take', async () => {
  const { openPage } = await board([box('a'), parts, line, table]);
  const focus = TestBed.inject(FocusPanel);
  // The answer keeps the order of the keys asked for, not that of the panels, so the expected
  // lists follow the order of among.
  const offered = (ids: string[], among: string[]) => {
    openPage.use(Choosing).selectLayers(ids);
    const panels = INSPECTOR_PANELS.filter((panel) => focus.allowed(panel)).map(({ key }) => key);
    return among.filter((key) => panels.includes(key));
  };
  const looks = ['styles', 'border', 'effects', 'corners', 'line', 'table'];
  // The group is offered a border, so it counts as having an inside; what keeps styles and effects
  // from it is its two colours. The table gets its own panel and not the one for lines.
  expect(['a', 'g', 'l', 't'].map((id) => offered([id], looks))).toEqual([
    ['styles', 'border', 'effects', 'corners'],
    ['border'],
    ['line'],
    ['table'],
  ]);
  // Grouping a box with a line selects the new group, whose id is not known beforehand and is read
  // from the selection.
  openPage.use(Choosing).selectLayers(['a', 'l']);
  openPage.use(Stacking).group();
  // A line within has no edge of its own.
  expect(offered([openPage.selection()!.id], [...looks, 'colour', 'shadow'])).toEqual(['colour', 'shadow']);
  await openPage.undo();
  // Of the shape panels marked for several, colour and border are among the keys asked for here.
  // Shadow is not so marked and drops out, though the group alone was offered it.
  expect(offered(['a', 'g'], [...looks, 'colour', 'shadow', 'gaps'])).toEqual(['border', 'colour', 'gaps']);
});

test('a style is tried by pointing at it and chosen by a press, one step of undo', async () => {
  const { openPage, element } = await open(ShapeStyles, 'a');
  const before = sceneText(openPage);
  await userEvent.hover(screen.getByRole('button', { name: 'Retro' }));
  // The style is on the shape while the pointer rests on the tile, before any press.
  expect(element().shadow).not.toBeNull();
  // Moving to the hint takes the pointer off the row of tiles, which ends the preview.
  await userEvent.hover(screen.getByText('A style is the shape', { exact: false }));
  // The scene must be the same and the page must not count as changed either. It is polled because
  // the preview is taken back after the pointer has left.
  await expect.poll(() => sceneText(openPage) === before && !openPage.dirty()).toBe(true);
  await userEvent.click(screen.getByRole('button', { name: 'Retro' }));
  await expect.poll(() => openPage.use(ShapeLooks).shapeStyleOn()).toBe('retro');
  // A single undo has to take back fill, outline and shadow together.
  await openPage.undo();
  expect(sceneText(openPage)).toBe(before);
});

test.each([
  { panel: ShapeShadow, tile: '[data-shadow=soft]' },
  { panel: ShapeShadow, tile: '[data-shadow=coloured]' },
  { panel: ShapeBorder, tile: '[data-border]:last-child' },
])('$tile is tried by pointing at it', async ({ panel, tile }) => {
  const { openPage, fixture, element } = await open(panel, 'a');
  const plain = JSON.stringify(element().toObject());
  const before = sceneText(openPage);
  await userEvent.hover(fixture.nativeElement.querySelector(tile));
  await expect.poll(() => JSON.stringify(element().toObject())).not.toBe(plain);
  // Ends the preview directly, where the test above does it by moving the pointer away.
  openPage.use(LookPreviews).endPreview();
  await expect.poll(() => sceneText(openPage) === before && !openPage.dirty()).toBe(true);
});

test('a border gets its colour, width and dashes', async () => {
  const { openPage, fixture, click, element } = await open(ShapeBorder, 'a');
  await click('[data-border="double"]');
  // On its way to the colours the pointer tries another one.
  await userEvent.hover(fixture.nativeElement.querySelector('[data-border="thin"]'));
  await click('[data-border-colour="#e0322c"]');
  // A double border is three strokes, and the new colour goes to the outer two while the white
  // between them stays. The thin border tried on the way must have left nothing behind, or there
  // would not be three.
  expect(openPage.selection()!.effects.strokes.map(({ color }) => color)).toEqual([
    '#e0322c',
    '#ffffff',
    '#e0322c',
  ]);
  await click('[data-border-look="dashed"]');
  // Dashes turn the three strokes of the double border into a single one.
  expect([element().strokeDashArray, openPage.selection()!.effects.strokes.length]).toEqual([[6, 4], 1]);
});

test('a pattern and a colour take each other’s place; several shapes get one colour', async () => {
  const { openPage, click, element } = await open(ShapeColourPanel, 'a');
  await click('[data-fill="pattern"]');
  await click('[data-pattern-fill="hearts"]');
  const colour = TestBed.inject(ShapeColour);
  await expect.poll(() => colour.words()).toBe('Pattern');
  colour.set('#123456');
  // Setting a colour takes the pattern off altogether: the fill is a plain colour and no pattern
  // is reported as worn.
  expect([element().fill, colour.words(), openPage.use(PatternFills).patternFillOn()]).toEqual([
    '#123456',
    '#123456',
    null,
  ]);
  openPage.use(Choosing).selectLayers(['a', 'g']);
  // The box is #123456 by now and the parts of the group are #111111 and #eeeeee, so there is no
  // one colour to name.
  expect(colour.words()).toBe('Several colours');
  colour.set('#00ff00');
  expect(colour.words()).toBe('#00ff00');
});

test('corners are rounded by their share of the shorter side', async () => {
  const { openPage, click } = await open(CornersPanel, 'a');
  await click('[data-corners="pill"]');
  // The shorter side of the box is 100, so the largest radius is half of that, 50, and a pill uses
  // all of it.
  expect(openPage.selection()!.corners).toEqual({ radius: 50, max: 50 });
});

test('several borders get another thickness or colour together, and keep what else they have', async () => {
  const { openPage } = await board([box('a'), box('b', { left: 100, width: 200, height: 200 })]);
  // Each box is chosen alone to get its own border, so that the two differ in both width and
  // colour before they are changed together.
  for (const [id, width, color] of [
    ['a', 2, '#ff0000'],
    ['b', 8, '#0000ff'],
  ] as const) {
    openPage.use(Choosing).selectLayer(id);
    openPage.use(ElementEffects).setStrokeAt(0, { enabled: true, width, color });
  }
  const borders = () =>
    openPage.pageElements().map((element) => {
      const { width, color } = readEffects(element).strokes[0]!;
      return [width, color];
    });
  openPage.use(Choosing).selectLayers(['a', 'b']);
  const { nativeElement } = TestBed.createComponent(ShapeBorder);
  document.body.append(nativeElement);
  // The slider has to be rendered before it can take the focus.
  await vi.waitFor(() => expect(nativeElement.querySelector('[type=range]')).not.toBeNull());
  nativeElement.querySelector('[type=range]').focus();
  await userEvent.keyboard('{ArrowRight}');
  // The slider starts at the first box's width of 2, and one key press makes it 3. Both boxes get
  // that 3, so the second goes from 8 to 3, and each keeps its colour.
  expect(borders()).toEqual([
    [3, '#ff0000'],
    [3, '#0000ff'],
  ]);
  openPage.use(ElementEffects).setStrokeAt(0, { opacity: 0.5 });
  expect(borders().map(([, color]) => color)).toEqual(['#ff0000', '#0000ff']);
  // Two undos take back the opacity and then the thickness. Both boxes return to their own widths,
  // so each change was one step for the two of them.
  await openPage.undo();
  await openPage.undo();
  expect(borders()).toEqual([
    [2, '#ff0000'],
    [8, '#0000ff'],
  ]);
  await userEvent.click(nativeElement.querySelector('[title="#3fa34d"]'));
  // The colour is now shared while the widths stay 2 and 8.
  expect(borders()).toEqual([
    [2, '#3fa34d'],
    [8, '#3fa34d'],
  ]);
});
