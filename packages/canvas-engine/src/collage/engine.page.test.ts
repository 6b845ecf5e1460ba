import { newCollage, type CollageProject, type FrameItem } from '@vantelle/design-format/collage/index';
import { expect, test, vi } from 'vitest';
import { CollageFilm } from './collage-film.ts';
import { createCollageEngine } from './engine.ts';

/** A photo of 3000 × 1500 pixels: red above, blue below. */
function photo(): string {
  const canvas = Object.assign(document.createElement('canvas'), { width: 3000, height: 1500 });
  const g = canvas.getContext('2d')!;
  g.fillStyle = '#ff0000';
  g.fillRect(0, 0, 3000, 750);
  g.fillStyle = '#0000ff';
  g.fillRect(0, 750, 3000, 750);
  return canvas.toDataURL('image/jpeg');
}

const frame = (id: string, x: number, media: string): FrameItem => ({
  kind: 'frame',
  id,
  shape: 'rounded',
  cell: { x, y: 0, w: 0.5, h: 1 },
  image: { media, zoom: 1.5, panX: 0.5, panY: -1, rotation: 20 },
});

const medium = (id: string) => ({ id, ref: `${id}.jpg`, name: 'Beach', width: 3000, height: 1500 });

function collage(): CollageProject {
  const media = [medium('a'), medium('gone')];
  return {
    ...newCollage({ id: 'c', size: 'custom', width: 300, height: 200 }),
    media,
    items: [frame('f', 0, 'a'), frame('g', 0.5, 'gone')],
  };
}

function engineWith(url = photo()) {
  const arrived = vi.fn();
  const mediaUrls = vi.fn(async () => ({ a: url }));
  const engine = createCollageEngine({
    fonts: async () => ({}),
    mediaUrls,
    registerFonts: async () => {},
    arrived,
  });
  return { engine, arrived, mediaUrls };
}

const stage = () => Object.assign(document.createElement('canvas'), { width: 300, height: 200 });
const pixels = (canvas: HTMLCanvasElement) =>
  canvas.getContext('2d')!.getImageData(0, 0, canvas.width, canvas.height).data;

/** The mean difference of two pictures' colours, of 255. */
const difference = (one: Uint8ClampedArray, other: Uint8ClampedArray): number =>
  one.reduce((sum, value, at) => sum + Math.abs(value - other[at]!), 0) / one.length;

test('the stage shows small copies as soon as they are there, and the file the same picture', async () => {
  const { engine, arrived, mediaUrls } = engineWith();
  const canvas = stage();
  const project = collage();
  engine.draw(canvas, project);
  const empty = pixels(canvas);
  await vi.waitFor(() => {
    engine.draw(canvas, project);
    expect(difference(pixels(canvas), empty)).toBeGreaterThan(20);
  });
  expect(arrived).toHaveBeenCalled();
  expect(mediaUrls).toHaveBeenCalledOnce();
  expect([...engine.missing]).toEqual(['gone']);
  const file = await engine.render(project, 1);
  expect(difference(pixels(canvas), pixels(file as HTMLCanvasElement))).toBeLessThan(1);
  engine.dispose();
});

test('a photo that is there but can’t be read is missing on the stage, and fails the file', async () => {
  const { engine, arrived } = engineWith('data:image/png;base64,AAAA');
  await vi.waitFor(() => {
    engine.draw(stage(), collage());
    expect([...engine.missing].toSorted()).toEqual(['a', 'gone']);
  });
  expect(arrived).toHaveBeenCalled();
  await expect(engine.render(collage(), 1)).rejects.toThrow('Beach can’t be read');
});

test('a film shows the moment that was asked for last, however long an earlier one takes', async () => {
  const motion = { seconds: 1, enter: 'none', oneByOne: false, transition: 'none' } as const;
  const content = { background: { kind: 'solid', color: '#00ff00' }, items: [] } as const;
  const pages = [
    { id: 'photos', motion },
    { id: 'plain', motion, content },
  ];
  const files = { family: () => 'sans-serif', urlOf: () => photo() };
  const film = new CollageFilm({ ...collage(), pages, pageId: 'photos' }, { id: 'c', scale: 1, ...files });
  const canvas = stage();
  const g = canvas.getContext('2d')!;
  await Promise.all([film.draw(g, 0), film.draw(g, 150)]);
  expect([...pixels(canvas).slice(0, 4)]).toEqual([0, 255, 0, 255]);
});
