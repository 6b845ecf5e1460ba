import { TestBed } from '@angular/core/testing';
import { adjustable } from '@vantelle/design-format/shapes/adjustable';
import { ALL_SHAPES, type BuiltInShape } from '@vantelle/design-format/shapes/built-in-shapes';
import { polygon } from '@vantelle/design-format/shapes/outlines';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { page as screen, userEvent } from 'vitest/browser';
import { board, box } from '../../../../../testing/board.fixture.ts';
import { Choosing } from '../../../page/arranging/choosing.ts';
import { SvgShapes } from '../../../page/shapes/svg-shapes.ts';
import { FocusPanel } from '../../focus-panel.ts';
import { INSPECTOR_PANELS } from '../../inspector-panels.ts';
import { ShapeSlidersPanel } from './shape-sliders.component.ts';

const outline = adjustable({ sides: { label: 'Sides', min: 3, max: 12, value: 4 } }, ({ sides }) =>
  polygon(sides),
);
const shape: BuiltInShape = { id: 'of-sides', name: 'Of sides', d: outline.d, outline };
const shapes = ALL_SHAPES as BuiltInShape[];

beforeEach(() => void shapes.push(shape));
afterEach(() => void shapes.pop());

const panel = INSPECTOR_PANELS.find(({ subject, key }) => subject === 'shape' && key === 'sliders')!;

test('a shape that comes with a slider follows it, and undo brings both back', async () => {
  const { openPage } = await board([box('plain')]);
  openPage.use(Choosing).selectLayer('plain');
  expect(TestBed.inject(FocusPanel).allowed(panel)).toBe(false);

  await openPage.use(SvgShapes).addBuiltInShape(shape);
  expect(TestBed.inject(FocusPanel).allowed(panel)).toBe(true);
  const fixture = TestBed.createComponent(ShapeSlidersPanel);
  document.body.append(fixture.nativeElement);
  await fixture.whenStable();
  const sides = screen.getByRole('textbox', { name: 'Sides' });
  const corners = () =>
    (openPage.activeObject()!.toObject() as { path: [string][] }).path.filter(([command]) => command !== 'Z')
      .length;
  const centre = () => openPage.activeObject()!.getCenterPoint();
  const before = centre();
  expect(corners()).toBe(4);

  const set = async (value: string) => {
    await sides.fill(value);
    await userEvent.keyboard('{Enter}');
  };
  await set('6');
  await expect.poll(corners).toBe(6);
  expect(centre().distanceFrom(before)).toBeLessThan(0.5);
  await set('8');
  await expect.poll(corners).toBe(8);

  await openPage.undo();
  await expect.element(sides).toHaveValue('6');
  expect(corners()).toBe(6);
});

test('a stored design can’t ask for more than the slider has', () =>
  expect([1e9, -1, NaN].map((sides) => outline.with({ sides }).d)).toEqual(
    [12, 3, 4].map((n) => polygon(n)),
  ));
