import { expect, test } from 'vitest';
import { drawPage, pixel } from '../../testing/page.ts';
import { picture } from '../../testing/records.ts';

const ORANGE = [255, 136, 0, 255];

test('a picture stands centred on the page, above the colour that stays', async () => {
  const { engine, canvas } = await drawPage([], {
    width: 1000,
    height: 1000,
    zoom: 0.5,
    background: '#00ff00',
  });
  const events: unknown[] = [];
  canvas.on('qtv:canvas_loading', ({ loading }) => void events.push(loading));
  canvas.on('qtv:data_changed', () => void events.push('changed'));
  const src = picture(400, 300);
  await engine.setBackground({ src, width: 400, height: 300, scaleX: 2, scaleY: 2, review_src: 'small' });
  expect(canvas.backgroundImage).toMatchObject({
    left: 100,
    top: 200,
    qtvReviewSrc: 'small',
    qtvElementType: 'image',
  });
  expect([pixel(canvas, 60, 110), pixel(canvas, 20, 20)]).toEqual([ORANGE, [0, 255, 0, 255]]);
  expect(events).toEqual([true, 'changed', false]);
  canvas.setAlignBackground('bottom');
  expect(canvas.backgroundImage).toMatchObject({ left: 100, top: 400 });
  canvas.deleteBackground('colour');
  expect([canvas.backgroundImage === undefined, canvas.backgroundColor]).toEqual([false, '']);
  canvas.deleteBackground('image');
  expect(canvas.backgroundImage).toBeUndefined();
});

test.each([
  [{ isTransparent: true, color: '#ff0000' }, 0],
  [{ color: '#ff0000' }, 255],
  [{}, 0],
])('the background %o', async (background, opacity) => {
  const { engine, canvas } = await drawPage();
  await engine.setBackground(background);
  expect(pixel(canvas, 5, 5)[3]).toBe(opacity);
});

test('a picture that cannot be had ends the loading, and the caller hears of it', async () => {
  const { engine, canvas } = await drawPage();
  const events: unknown[] = [];
  canvas.on('qtv:canvas_loading', ({ loading }) => void events.push(loading));
  await expect(engine.setBackground({ src: '/none.png' })).rejects.toThrow('none.png');
  expect(events).toEqual([true, false]);
});

test('a drawn background is drawn anew only when it or the view has changed, and looks the same', async () => {
  const { engine, canvas } = await drawPage();
  const drawing =
    '<svg xmlns="http://www.w3.org/2000/svg" width="40" height="30"><path fill="#f80" d="M0 0H40V30H0Z"/></svg>';
  const src = `data:image/svg+xml,${encodeURIComponent(drawing)}`;
  await engine.setBackground({ src, scaleX: 4, scaleY: 4 });
  const image = canvas.backgroundImage!;
  let drawn = 0;
  const { render } = image;
  image.render = (context) => {
    drawn += 1;
    render.call(image, context);
  };
  const after = (change: object): unknown[] => {
    image.set(change);
    drawn = 0;
    for (let times = 0; times < 4; times++) canvas.renderAll();
    return [drawn, pixel(canvas, image.left + 2, image.top + 2)];
  };
  after({});
  expect(after({})).toEqual([0, ORANGE]);
  expect(after({ left: 0, top: 0 })).toEqual([2, ORANGE]);
  expect(after({ opacity: 0 })[1]).not.toEqual(ORANGE);
});
