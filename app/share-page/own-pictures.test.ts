/*
 * Checks that pictures which a person brings get names under which the design can be stored. The
 * file chooser and the check whether a picture shows are mocked, while PageFiles and
 * `storedDesign` do their real work.
 */
import { expect, test, vi } from 'vitest';
import { choosePictures } from './choose-pictures.ts';
import { ownPictures } from './own-pictures.ts';
import { PageFiles } from './page-files.ts';
import { showsPicture } from './shows-picture.ts';
import { storedDesign } from './shown-design.ts';

vi.mock('./choose-pictures.ts', () => ({ choosePictures: vi.fn() }));
// By default every picture counts as showable, so files with the content “x” come in.
vi.mock('./shows-picture.ts', () => ({ showsPicture: vi.fn(async () => true) }));

// The kind comes from the type first, so `image/svg+xml` gives svg. In the last case the name ends
// with a bare dot, which `nameIn` still accepts.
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

test('a photo that this browser can’t show is refused with the way out, and the others come in', async () => {
  const photos = ['IMG_0001.HEIC', 'Anna.jpg'].map((name) => new File(['x'], name));
  vi.mocked(choosePictures).mockResolvedValue(photos);
  // Holds for one call only. `addImages` checks the photos one after the other, so it is the first
  // that is refused.
  vi.mocked(showsPicture).mockResolvedValueOnce(false);
  const added = await ownPictures(new PageFiles()).addImages!('link');
  expect(added!.files).toMatchObject([{ name: 'Anna.jpg' }]);
  expect(added!.refused).toMatchObject([
    { name: 'IMG_0001.HEIC', why: expect.stringContaining('save it as JPEG') },
  ]);
});

test('the sheet that a GIF plays from is kept with the design', async () => {
  const kept = vi.fn();
  // A sheet isn't checked for showing, so three zero bytes will do.
  const { ref, url } = await ownPictures(new PageFiles(kept)).storeSprite!('link', new Uint8Array(3), 'a');
  expect(kept).toHaveBeenCalledWith(ref, expect.objectContaining({ size: 3, type: 'image/png' }));
  const playing = (spriteSrc: string): string => JSON.stringify({ pages: [{ elements: [{ spriteSrc }] }] });
  expect(storedDesign(playing(url))).toBe(playing(ref));
});
