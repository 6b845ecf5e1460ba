import { expect, test, vi } from 'vitest';
import { choosePictures } from './choose-pictures.ts';
import { ownPictures } from './own-pictures.ts';
import { PageFiles } from './page-files.ts';
import { storedDesign } from './shown-design.ts';

vi.mock('./choose-pictures.ts', () => ({ choosePictures: vi.fn() }));

test.each([
  ['Anna at the lake', 'image/png', 'png'],
  ['drawing', 'image/svg+xml', 'svg'],
  ['Anna.jpg (1)', '', ''],
])('a picture called “%s” is kept with the design', async (name, type, extension) => {
  vi.mocked(choosePictures).mockResolvedValue([new File(['x'], name, { type })]);
  const files = new PageFiles();
  const { ref, url } = (await ownPictures(files).addImage!('link'))!;
  expect(ref).toMatch(new RegExp(`^o-[a-f0-9-]+\\.${extension}$`));
  const showing = (src: string): string => JSON.stringify({ pages: [{ elements: [{ src }] }] });
  expect(storedDesign(showing(url))).toBe(showing(ref));
});
