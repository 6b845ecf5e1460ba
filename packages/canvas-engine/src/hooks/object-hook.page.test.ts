/*
 * Checks the defaults and operations that objects, texts and pictures share. Tests that need a
 * page draw it from records, take the objects back in the order of those records, call an
 * operation and compare the resulting properties. Others build a library object directly, where no
 * page is needed. Two groups go deeper: how one text takes over the look of another, and how a
 * looks record becomes a gradient.
 */
import { describe, expect, test } from 'vitest';
import { drawPage, pixel, rectangle, textbox } from '../../testing/page.ts';
import { picture } from '../../testing/records.ts';
import { VIDEO } from '../../testing/video.ts';
import { ActiveSelection, FabricImage, filters, type Gradient, Line, Rect, Textbox } from '../scene.ts';

test('a locked text can be neither selected nor edited, until it is unlocked', async () => {
  const { canvas } = await drawPage([textbox(), rectangle()]);
  const [text, shape] = canvas.getObjects() as Textbox[];
  text!.lock();
  shape!.lock();
  expect(text).toMatchObject({ locked: true, selectable: false, evented: false, editable: false });
  // Locking touches editable on texts alone, so a shape must not gain the property.
  expect(shape!.editable).toBeUndefined();
  text!.unlock();
  expect(text).toMatchObject({ locked: false, selectable: true, evented: true, editable: true });
});

test('a text that was stored locked cannot be typed into', async () => {
  // The record says locked but nothing about editable, so the refusal has to come from
  // enterEditing itself, which reads the lock each time it is called.
  const { canvas } = await drawPage([textbox({ locked: true })]);
  const [text] = canvas.getObjects() as Textbox[];
  text!.enterEditing();
  expect(text!.isEditing).toBe(false);
  text!.unlock();
  // The same call goes through now, because unlocking cleared the flag it looks at.
  text!.enterEditing();
  expect(text!.isEditing).toBe(true);
});

test('a hidden object is saved hidden and without handles', async () => {
  const { canvas } = await drawPage([rectangle()]);
  const [shape] = canvas.getObjects();
  shape!.hide();
  // Hiding also switches the handles off, and both flags go into the saved record, so a page that
  // is loaded again keeps them until show is called.
  expect(shape!.toObject()).toMatchObject({ visible: false, hasControls: false });
  shape!.show();
  expect(shape!.toObject()).toMatchObject({ visible: true, hasControls: true });
});

test('lines stretch along their length only, texts not in height, and other objects have all handles', () => {
  // Asks each handle through the library's own check, which is where the rule for the top and
  // bottom handles of texts applies.
  const shown = (object: Line | Rect | Textbox) =>
    Object.keys(object.controls).filter((key) => object.isControlVisible(key));
  // Four corners, top and bottom are hidden on a line, which leaves the two ends and the turning
  // handle.
  expect(shown(new Line())).toEqual(['ml', 'mr', 'mtr']);
  expect(shown(new Rect())).toHaveLength(9);
  expect(shown(new Textbox('Hi'))).toEqual(expect.not.arrayContaining(['mt', 'mb']));
  expect(shown(new Textbox('Hi', { qtvFullControl: true }))).toHaveLength(9);
  expect([new Line().padding, new Rect().padding]).toEqual([5, 0]);
});

test('a picture that is blended over another is placed by its own box', () => {
  const image = new FabricImage(new Image(), {
    width: 200,
    height: 100,
    left: 50,
    top: 20,
    scaleX: 2,
    scaleY: 4,
  });
  const blend = new filters.BlendImage({ image });
  // The scales are inverted, 1 / 2 and 1 / 4. The offsets are shares of the unscaled box, -50 /
  // 200 = -0.25 and -20 / 100 = -0.2.
  expect(blend.calculateMatrix()).toEqual([0.5, 0, 0, 0, 0.25, 0, -0.25, -0.2, 1]);
});

test('a picture keeps its colours when the one that is blended over it is missing', async () => {
  const photo = { type: 'image', src: picture(40, 40), width: 40, height: 40 };
  const blend = { type: 'BlendImage', mode: 'multiply', alpha: 1, image: { ...photo, src: '/none.png' } };
  const { canvas } = await drawPage([rectangle({ ...photo, filters: [blend] })]);
  // A blend whose picture has no pixels counts as neutral and is skipped, so the photo shows its
  // own orange instead of black.
  expect(pixel(canvas, 15, 25)).toEqual([255, 136, 0, 255]);
  // The filter is skipped in drawing but not removed: saving the page must keep it with its
  // address.
  expect(canvas.toObject().objects[0].filters).toMatchObject([{ image: { src: '/none.png' } }]);
});

test('a picture and a video show another file', async () => {
  // The mime type alone decides that this is a video; the empty src plays no part.
  const video = { type: 'image', src: '', videoSrc: VIDEO, qtvMineType: 'video/mp4', width: 16, height: 16 };
  const still = { type: 'image', src: picture(4, 4), qtvMineType: 'image/png', width: 4, height: 4 };
  const { canvas } = await drawPage([rectangle(video), rectangle({ ...still, left: 200 })]);
  const [clip, photo] = canvas.getObjects() as FabricImage[];
  expect([clip!.isVideo(), photo!.isVideo()]).toEqual([true, false]);
  const next = picture(40, 20);
  await photo!.replaceSrc({ src: next, width: 40, height: 20 });
  // For a still picture the given size is not handed on: the library reads 40 by 20 from the
  // loaded file.
  expect(photo).toMatchObject({ width: 40, height: 20 });
  expect(photo!.getSrc()).toBe(next);
  const shown = clip!.getElement();
  await clip!.replaceSrc({ src: VIDEO, width: 16, height: 16 });
  // The file is the same, yet a new element is expected, since the old one may be in use by other
  // pictures.
  expect(clip!.getElement()).not.toBe(shown);
  // A failed load reaches the caller as a rejection, before the picture is marked dirty or a
  // callback is run.
  await expect(photo!.replaceSrc({ src: '/none.png', width: 1, height: 1 })).rejects.toThrow('none.png');
});

describe('a text that repeats another', () => {
  const own = {
    id: 'follower',
    qtvFlowObjectId: 'text',
    fill: '#00ff00',
    qtvStyles: { color: '#00ff00' },
    left: 200,
  };
  // Turning and scaling leave tiny fractions, so centres are compared in whole pixels.
  const centre = (object: Textbox) => [object.getCenterPoint().x, object.getCenterPoint().y].map(Math.round);

  // The percentage applies to the leader's scale of 2: 50 gives 2 * 0.5 = 1, and no percentage
  // counts as 100 and gives 2.
  test.each([
    [50, 1],
    [undefined, 2],
  ])('takes its words and look at %s %%, and keeps its own colour', async (qtvFlowObjectPercent, scaleX) => {
    const { canvas } = await drawPage([textbox(), textbox({ ...own, qtvFlowObjectPercent })]);
    const [leader, follower] = canvas.getObjects() as Textbox[];
    leader!.set({
      text: 'Changed',
      fontSize: 30,
      angle: 30,
      scaleX: 2,
      scaleY: 2,
      qtvAnimationParams: { intensity: 1 },
    });
    expect(leader!.qtvUpdateFlowObject()).toBe(true);
    // Following moves the text away from the left of 200 in its own record, so left is compared
    // with itself here and the place is checked by the centres.
    expect(follower).toMatchObject({
      ...own,
      left: follower!.left,
      text: 'Changed',
      fontSize: 30,
      angle: 30,
      scaleX,
    });
    expect(centre(follower!)).toEqual(centre(leader!));
    // The parameters must be a copy: with one shared object, a change to the leader's animation
    // would alter the follower's too.
    expect(follower!.qtvAnimationParams).not.toBe(leader!.qtvAnimationParams);
  });

  test('keeps the size of its own letters when it is curved', async () => {
    const { canvas } = await drawPage([
      textbox({ width: 300 }),
      textbox({ ...own, type: 'curvedText', text: 'Old' }),
    ]);
    const [leader, follower] = canvas.getObjects() as Textbox[];
    leader!.qtvUpdateFlowObject();
    // The size is noted before the text is measured again. If following had left it with the
    // leader's width of 300, the new measurement would differ.
    const { text, width, height } = follower!;
    follower!.initDimensions();
    expect({ text, width, height }).toEqual({
      text: 'Hello',
      width: follower!.width,
      height: follower!.height,
    });
  });

  test('follows when its leader is moved in a selection', async () => {
    const { canvas } = await drawPage([textbox(), textbox(own), rectangle({ left: 300 })]);
    const [leader, follower, other] = canvas.getObjects() as Textbox[];
    // Inside a selection the leader's own left, top and scale are relative to that selection, so
    // copying them as they stand would misplace the follower. Its scale must come out as 1 * 1.5.
    const selection = new ActiveSelection([leader!, other!], { canvas });
    canvas.setActiveObject(selection);
    selection.set({ left: selection.left + 70, scaleX: 1.5, scaleY: 1.5 });
    leader!.qtvUpdateFlowObject();
    expect(centre(follower!)).toEqual(centre(leader!));
    expect(follower!.scaleX).toBeCloseTo(1.5);
  });

  test('has its own gradient across its new size', async () => {
    const qtvStyles = { gradientChecked: true, gradientStyle: 'linear', gradientAngle: 180 };
    const { canvas } = await drawPage([textbox(), textbox({ ...own, qtvStyles, width: 300 })]);
    const [leader, follower] = canvas.getObjects();
    leader!.qtvUpdateFlowObject();
    // The gradient has to be made after the size is taken over: it ends at the new width of 100,
    // not at the 300 the follower was made with.
    expect((follower!.fill as Gradient<'linear'>).coords).toMatchObject({ x1: 0, x2: 100 });
  });

  test('nothing follows a text without followers or without an id, or a shape', async () => {
    // The second text has no id, and must not be matched with elements whose qtvFlowObjectId is
    // undefined as well.
    const { canvas } = await drawPage([textbox(), textbox({ id: undefined }), rectangle()]);
    expect(canvas.getObjects().map((object) => object.qtvUpdateFlowObject())).toEqual([false, false, false]);
  });
});

describe('the fill of a looks record', () => {
  const fillOf = async (qtvStyles: object) => {
    const { canvas } = await drawPage([rectangle({ width: 400, height: 100, qtvStyles })]);
    const [shape] = canvas.getObjects();
    // The gradient is asked for explicitly, so the result depends on the looks record and the box
    // of 400 by 100.
    shape!.qtvUpdateGradient();
    return shape!.fill as Gradient<'linear' | 'radial'>;
  };
  const named = {
    gradientStartColor: '#ff0000',
    gradientMiddleColor: '#00ff00',
    gradientEndColor: '#0000ff',
  };
  // Positions are percentages from 0 to 100, while the finished gradient counts offsets from 0 to
  // 1.
  const stop = (pos: number, color: string, opacity?: number) => ({ pos, color, opacity });

  // A second stop at 50 is moved on by 0.0001 to keep the order. At 100 there is no room behind,
  // so one stop remains. A single stop makes no gradient, so the named start and end colours are
  // used instead.
  test.each([
    [
      'two at one place',
      { gradientStops: [stop(0, '#f00'), stop(50, '#0f0'), stop(50, '#00f')] },
      [0, 0.5, 0.5001],
    ],
    ['two at the end', { gradientStops: [stop(100, '#f00'), stop(100, '#0f0')] }, [1]],
    ['one alone', { gradientStops: [stop(30, '#f00')], ...named }, [0, 1]],
    ['three named colours', { gradientStyle: 'linear_3_colors', ...named }, [0, 0.5, 1]],
  ])('has its stops in order: %s', async (_name, styles, offsets) => {
    const fill = await fillOf({
      gradientChecked: true,
      gradientStyle: 'linear',
      gradientAngle: 180,
      ...styles,
    });
    expect(fill.colorStops.map(({ offset }) => offset)).toEqual(offsets);
    // An angle of 180 runs level from left to right, at half the height: 100 / 2 = 50.
    expect(fill.coords).toMatchObject({ x1: 0, y1: 50, x2: 400, y2: 50 });
  });

  test('runs from outside to inside when it is radial', async () => {
    const fill = await fillOf({
      gradientChecked: true,
      gradientStyle: 'radial',
      gradientAngle: 90,
      ...named,
    });
    // Both the centre, 200 and 50, and the radii come from the box. The first circle is the larger
    // one, so the first stop lies outside.
    expect(fill.toObject()).toMatchObject({ type: 'radial', coords: { x1: 200, y1: 50, r1: 400, r2: 100 } });
  });

  test('keeps the opacity of a stop, as it is stored', async () => {
    const gradientStops = [stop(0, '#ff0000', 0.5), stop(100, '#0000ff')];
    const fill = await fillOf({ gradientChecked: true, gradientStyle: 'linear', gradientStops });
    // The opacity stays a value of its own and is not mixed into the colour, which is rewritten as
    // rgb.
    expect(fill.colorStops[0]).toEqual({ offset: 0, color: 'rgb(255,0,0)', opacity: 0.5 });
  });

  test('stays as it is while the gradient is off', async () => {
    // With the gradient off no gradient is made and the fill is not set, so the plain colour
    // string remains.
    expect(await fillOf({ gradientChecked: false, ...named })).toBe('#ff0000');
  });
});
