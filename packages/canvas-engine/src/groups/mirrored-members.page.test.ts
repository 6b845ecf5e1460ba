/*
 * Checks that entering and leaving a choice or a group keeps an object's flips and angle, not just
 * its look. Both have to be compared, since a flip in x at 30 degrees gives the same matrix as a
 * flip in y at 210.
 */
import { expect, test } from 'vitest';
import { drawPage, rectangle } from '../../testing/page.ts';
import type { SceneObject } from '../contracts.ts';
import { ActiveSelection, Group } from '../scene.ts';

/**
 * Adding 0 turns a rounded -0 into 0, which toEqual would otherwise tell apart.
 */
const rounded = (object: SceneObject): number[] =>
  object.calcTransformMatrix().map((value) => Math.round(value * 1000) / 1000 + 0);

test.each([
  { flipX: true, flipY: false, angle: 30 },
  { flipX: false, flipY: true, angle: 20 },
  { flipX: true, flipY: true, angle: 0 },
])('an object stays mirrored and turned as it was, in a choice and in a group: %o', async (looks) => {
  const { canvas } = await drawPage([rectangle(looks), rectangle({ id: 'other', left: 200 })]);
  const [object, other] = canvas.getObjects() as [SceneObject, SceneObject];
  const place = rounded(object);
  const isAsBefore = (): void => {
    const { flipX, flipY, angle } = object;
    expect({ flipX, flipY, angle: Math.round(angle) }).toEqual(looks);
    expect(rounded(object)).toEqual(place);
  };
  canvas.setActiveObject(new ActiveSelection([object, other], { canvas }));
  const { angle } = looks;
  // The record is made while the choice is active, yet has to give the turn the object has without
  // it.
  expect((canvas.toObject() as { objects: object[] }).objects[0]).toMatchObject({
    ...looks,
    angle: expect.closeTo(angle),
  });
  canvas.discardActiveObject();
  isAsBefore();
  const group = new Group([other], { angle: 45 });
  canvas.remove(object);
  group.add(object);
  group.remove(object);
  isAsBefore();
});

test('a mirrored choice mirrors what is in it', async () => {
  const { canvas } = await drawPage([rectangle(), rectangle({ id: 'other', left: 200 })]);
  const [object, other] = canvas.getObjects() as [SceneObject, SceneObject];
  // Leaving the choice could as well give a flip in y with a turn of 180, which looks the same but
  // reads differently.
  canvas.setActiveObject(new ActiveSelection([object, other], { canvas, flipX: true }));
  canvas.discardActiveObject();
  expect([object, other].map(({ flipX, flipY, angle }) => [flipX, flipY, angle])).toEqual([
    [true, false, 0],
    [true, false, 0],
  ]);
});
