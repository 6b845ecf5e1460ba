import { beforeAll, expect, onTestFinished, test, vi } from 'vitest';
import { Canvas } from '../canvas.ts';
import { FabricImage, filters, util } from '../scene.ts';
import { filtering } from './filtering.ts';
import { ColourPop, CutOut, ImageStroke, Painted, Stylize } from './index.ts';
import { setStylePainter } from './styled-looks.ts';

beforeAll(() => Canvas.registerHooks());

type Colour = [red: number, green: number, blue: number, alpha?: number];

/** A picture of one colour, clear beyond a square in its middle when that is given. */
function picture(colour: Colour, side = 20, square = side): FabricImage {
  const canvas = Object.assign(document.createElement('canvas'), { width: side, height: side });
  const context = canvas.getContext('2d')!;
  context.fillStyle = `rgba(${colour.slice(0, 3).join()}, ${colour[3] ?? 1})`;
  context.fillRect((side - square) / 2, (side - square) / 2, square, square);
  return new FabricImage(canvas);
}

const pixel = (image: FabricImage, x = 10, y = 10): number[] => {
  const element = image.getElement() as HTMLCanvasElement;
  return [...element.getContext('2d')!.getImageData(x, y, 1, 1).data];
};

const filtered = (image: FabricImage, ...list: object[]): FabricImage => {
  image.filters = list as never;
  image.applyFilters();
  return image;
};

test.each<[Colour, object, Colour]>([
  [[200, 30, 30], {}, [200, 30, 30]],
  [[255, 170, 0], {}, [216, 173, 88]],
  [[0, 255, 0], {}, [150, 150, 150]],
  [[0, 255, 0], { strength: 0.5 }, [75, 202, 75]],
  [[255, 240, 240], {}, [250, 242, 242]],
  [[255, 0, 0], { hue: 350 }, [255, 0, 0]],
])('%j under a colour pop of %j is %j', (from, settings, to) => {
  const shown = pixel(filtered(picture(from), new ColourPop(settings)));
  for (const channel of [0, 1, 2]) expect(Math.abs(shown[channel]! - to[channel]!)).toBeLessThanOrEqual(1);
});

test('a cut-out hides what its mask leaves clear, a painted copy covers by its strength; both come back from a record', async () => {
  const half = picture([0, 0, 0, 128 / 255]);
  const cut = filtered(picture([200, 100, 0]), new CutOut({ image: half }));
  // Canvases keep see-through colours a step less exactly.
  expect(pixel(cut)).toEqual([199, 100, 0, 128]);
  const painted = new Painted({ style: 'crayon', strength: 0.5, image: picture([0, 0, 255], 4) });
  expect(pixel(filtered(picture([200, 100, 0]), painted))).toEqual([100, 50, 128, 255]);
  const [again] = await util.enlivenObjects<any>([JSON.parse(JSON.stringify(painted.toObject()))]);
  expect(pixel(filtered(picture([200, 100, 0]), again))).toEqual([100, 50, 128, 255]);
  // One whose picture is missing changes nothing.
  expect(pixel(filtered(picture([9, 9, 9]), new CutOut({}), new filters.Invert()))).toEqual([
    246, 246, 246, 255,
  ]);
});

test('an outline follows what a picture shows, inside its frame', () => {
  const sticker = filtered(
    picture([0, 0, 255], 40, 20),
    new ImageStroke({ stroke: '#ff0000', strokeWidth: 5 }),
  );
  // Picture and outline shrink together: 40 pixels stand for 50.
  expect([pixel(sticker, 20, 20), pixel(sticker, 20, 10), pixel(sticker, 20, 6)]).toEqual([
    [0, 0, 255, 255],
    [255, 0, 0, 255],
    [0, 0, 0, 0],
  ]);
  const faint = (alpha: number, x: number): number[] =>
    pixel(filtered(picture([0, 0, 255, alpha], 40, 20), new ImageStroke({ strokeWidth: 5 })), x, 20);
  expect([faint(0.8, 20), faint(0.2, 20), faint(0.2, 10)]).toEqual([
    [0, 0, 255, 204],
    [0, 0, 255, 51],
    [0, 0, 0, 51],
  ]);
  const thin = filtered(picture([0, 0, 255], 400, 200), new ImageStroke({ strokeWidth: 1 }));
  const across = Array.from({ length: 400 }, (_, x) => pixel(thin, x, 200)[3]! / 255);
  expect(across.reduce((sum, one) => sum + one)).toBeCloseTo((202 * 400) / 402, 0);
  for (const strokeWidth of [5000, 'wide'])
    expect(() => filtered(picture([0, 0, 255]), new ImageStroke({ strokeWidth }))).not.toThrow();
});

test('a page may filter pictures smaller than they are; they keep their size and their crop', () => {
  const photo = picture([100, 100, 100], 400);
  filtering.longestSide = 100;
  filtered(photo, new filters.Invert());
  const small = (photo.getElement() as HTMLCanvasElement).width;
  expect([small, photo.width, photo['_filterScalingX'], pixel(photo)[0]]).toEqual([100, 400, 0.25, 155]);
  filtering.longestSide = Infinity;
  photo.applyFilters();
  expect([(photo.getElement() as HTMLCanvasElement).width, photo['_filterScalingX']]).toEqual([400, 1]);
  filtering.longestSide = 100;
  filtered(photo);
  expect(photo.getElement()).toBe(photo._originalElement);
  filtering.longestSide = Infinity;
});

test.each([
  ['a browser', () => {}],
  [
    'one whose canvas has no filters',
    () => {
      const kind = OffscreenCanvasRenderingContext2D.prototype;
      const own = Object.getOwnPropertyDescriptor(kind, 'filter')!;
      delete (kind as { filter?: string }).filter;
      onTestFinished(() => void Object.defineProperty(kind, 'filter', own));
    },
  ],
])(
  'in %s a blur leaves the edges of a picture solid, and a weaker one starts from the photo again',
  (_in, prepare) => {
    prepare();
    filtering.longestSide = 200;
    const photo = picture([0, 0, 0], 400, 200);
    const white = picture([255, 255, 255], 400).getElement() as HTMLCanvasElement;
    const context = (photo._originalElement as unknown as HTMLCanvasElement).getContext('2d')!;
    context.globalCompositeOperation = 'destination-over';
    context.drawImage(white, 0, 0);
    const shades = (blur: number): number[] => {
      filtered(photo, new filters.Blur({ blur }));
      return [0, 50, 100].map((x) => pixel(photo, x, 100)[0]!);
    };
    const [edge, border, middle] = shades(0.5);
    expect([edge, pixel(photo, 0, 0)[3], middle]).toEqual([255, 255, 0]);
    expect(Math.abs(border! - 128)).toBeLessThan(20);
    expect(shades(0.001)).toEqual([255, 0, 0]);
    filtering.longestSide = Infinity;
  },
);

test('a style is worked out once for the same pixels, shows when it is ready, and keeps what is clear', async () => {
  const asked: string[] = [];
  let finish = (): void => {};
  setStylePainter(({ data, width, height }, style) => {
    asked.push(style);
    return new Promise((resolve) => {
      finish = () =>
        resolve({ data: data.map((value, at) => (at % 4 === 3 ? 255 : 255 - value)), width, height });
    });
  });
  const photo = picture([200, 0, 0], 20, 10);
  const style = new Stylize({ style: 'comic', strength: 0.5 });
  filtered(photo, style);
  expect(pixel(photo)).toEqual([200, 0, 0, 255]);
  finish();
  await expect.poll(() => pixel(photo)).toEqual([128, 128, 128, 255]);
  expect(pixel(photo, 1, 1)[3]).toBe(0);
  style.strength = 1;
  photo.applyFilters();
  expect([pixel(photo), asked]).toEqual([[55, 255, 255, 255], ['comic']]);
  filtered(photo, new filters.Invert(), style);
  expect(asked.length).toBe(2);
});

test('a picture that leaves its page before its style is ready doesn’t get it, and keeps no other from getting theirs', async () => {
  const finish: (() => void)[] = [];
  setStylePainter((pixels) => {
    const painted = { ...pixels, data: pixels.data.map((value, at) => (at % 4 === 3 ? 255 : 255 - value)) };
    return new Promise((resolve) => finish.push(() => resolve(painted)));
  });
  const [gone, stays] = [20, 30].map((side) =>
    filtered(picture([200, 0, 0], side), new Stylize({ style: 'comic', strength: 1 })),
  );
  gone!.dispose();
  const apply = vi.spyOn(gone!, 'applyFilters').mockReturnValue();
  finish.forEach((end) => end());
  await expect.poll(() => pixel(stays!)).toEqual([55, 255, 255, 255]);
  expect(apply).not.toHaveBeenCalled();
});
