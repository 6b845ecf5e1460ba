import { expect, test } from 'vitest';
import { BACKGROUND_GROUPS, seedOf, TEXTURE_GROUPS, textureSvg } from './catalogue.ts';

const ITEMS = [...TEXTURE_GROUPS, ...BACKGROUND_GROUPS].flatMap(({ items }) => items);

test('every texture is a sound drawing, the same each time, at any shape', () => {
  expect(new Set(ITEMS.map(({ id }) => id)).size).toBe(ITEMS.length);
  const broken = ITEMS.filter(({ id }) => {
    const svg = textureSvg(id, 300, 700)!;
    const drawing = new DOMParser().parseFromString(svg, 'image/svg+xml');
    const named = new Set([...drawing.querySelectorAll('[id]')].map((element) => element.id));
    const used = [...svg.matchAll(/url\(#(\w+)\)|href="#(\w+)"/g)].map((match) => match[1] ?? match[2]!);
    return (
      drawing.querySelector('parsererror') ||
      /NaN|undefined/.test(svg) ||
      used.some((id) => !named.has(id)) ||
      svg !== textureSvg(id, 300, 700)
    );
  });
  expect(broken.map(({ id }) => id)).toEqual([]);
});

test('a drawing has the shape of its picture, and a long banner is filled to its ends', () => {
  const rootOf = (width: number, height: number) =>
    /^<svg[^>]*>/.exec(textureSvg('bricks/0', width, height)!)![0];
  expect(rootOf(500, 1000)).toMatch(/viewBox="0 0 1000 2000">$/);
  expect(rootOf(1050, 600)).toMatch(/viewBox="0 0 1000 571" preserveAspectRatio="xMidYMid slice"/);
  expect(rootOf(3000, 200)).toMatch(/viewBox="0 0 1000 100" preserveAspectRatio="xMidYMid slice"/);
  expect(['bricks', 'bricks/99', 'gone/0'].map((id) => textureSvg(id, 9, 9))).toEqual([
    undefined,
    undefined,
    undefined,
  ]);
});

test('an id names its drawing for good', () => {
  expect(['', 'a', 'foobar'].map(seedOf)).toEqual([0x811c9dc5, 0xe40c292c, 0xbf9cf968]);
});

test('nothing shows through a background, however small its picture is', async () => {
  const context = new OffscreenCanvas(90, 130).getContext('2d', { willReadFrequently: true })!;
  const clear = [];
  for (const { id } of BACKGROUND_GROUPS.flatMap(({ items }) => items)) {
    const picture = new Image(90, 130);
    picture.src = `data:image/svg+xml,${encodeURIComponent(textureSvg(id, 90, 130)!)}`;
    await picture.decode();
    context.clearRect(0, 0, 90, 130);
    context.drawImage(picture, 0, 0);
    const { data } = context.getImageData(0, 0, 90, 130);
    if (data.some((value, at) => at % 4 === 3 && value < 250)) clear.push(id);
  }
  expect(clear).toEqual([]);
});
