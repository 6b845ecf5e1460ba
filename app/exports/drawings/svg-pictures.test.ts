import sharp from 'sharp';
import { expect, test } from 'vitest';
import { withReadablePictures } from './svg-pictures.ts';

const image = (address: string): string => `<image x="1" xlink:href="${address}"/>`;
const inBase64 = (drawing: string): string =>
  image(`data:image/svg+xml;base64,${Buffer.from(drawing).toString('base64')}`);

test('SVG pictures with percent escapes become base64; what can not be read stays', async () => {
  const drawing = '<svg xmlns="http://www.w3.org/2000/svg"><text>é &amp; 5%</text></svg>';
  const escaped = encodeURIComponent(drawing);
  for (const address of [`;charset=utf-8,${escaped}`, `,${escaped.replaceAll('%26', '&amp;')}`])
    expect(await withReadablePictures(image(`data:image/svg+xml${address}`))).toBe(inBase64(drawing));
  const others = ['png;base64,AA', 'svg+xml,%E9', 'webp;base64,AA'].map((end) => image(`data:image/${end}`));
  expect(await withReadablePictures(others.join(''))).toBe(others.join(''));
});

test('what SVG pictures repeat is linked as older programs know it, in stored files too', async () => {
  const drawing = '<svg xmlns="http://www.w3.org/2000/svg"><g id="a"/><use href="#a"/></svg>';
  const older =
    '<svg xmlns:xlink="http://www.w3.org/1999/xlink" xmlns="http://www.w3.org/2000/svg"><g id="a"/><use xlink:href="#a"/></svg>';
  for (const written of [image(`data:image/svg+xml,${encodeURIComponent(drawing)}`), inBase64(drawing)])
    expect(await withReadablePictures(written)).toBe(inBase64(older));
});

test('photos in newer formats become JPEG, or PNG where something shows through', async () => {
  const written = async (background: string) => {
    const photo = sharp({ create: { width: 9, height: 9, channels: 4, background } });
    const address = `data:image/webp;base64,${(await photo.webp().toBuffer()).toString('base64')}`;
    const [, type, data] = /image\/(\w+);base64,([^"]*)/.exec(await withReadablePictures(image(address)))!;
    return [type, (await sharp(Buffer.from(data!, 'base64')).metadata()).format];
  };
  expect(await written('#ff0000')).toEqual(['jpeg', 'jpeg']);
  expect(await written('#ff000080')).toEqual(['png', 'png']);
});

test('photos with colours of their own show the same where nobody heeds that, and the right way round', async () => {
  const photo = sharp({ create: { width: 16, height: 8, channels: 3, background: '#e03020' } });
  const inSvg = async (file: Buffer) => {
    const address = `data:image/jpeg;base64,${file.toString('base64')}`;
    const [, data] = /base64,([^"]*)/.exec(await withReadablePictures(image(address)))!;
    return Buffer.from(data!, 'base64');
  };
  const wide = await photo.clone().withMetadata({ orientation: 6 }).withIccProfile('p3').jpeg().toBuffer();
  const inked = await photo.clone().toColourspace('cmyk').jpeg().toBuffer();
  for (const file of [wide, inked]) {
    const plain = await inSvg(file);
    const { icc, space, width } = await sharp(plain).metadata();
    expect([icc, space, width]).toEqual([undefined, 'srgb', file === wide ? 8 : 16]);
    const [red, green, blue] = (await sharp(plain).stats()).channels.map(({ mean }) => mean);
    expect([Math.abs(red! - 0xe0) < 12, Math.abs(green! - 0x30) < 16, Math.abs(blue! - 0x20) < 16]).toEqual(
      Array(3).fill(true),
    );
  }
  const usual = await photo.clone().withIccProfile('srgb').jpeg().toBuffer();
  expect((await inSvg(usual)).equals(usual)).toBe(true);
});

test('photos and drawings leave without what cameras and editors note in them', async () => {
  const photo = sharp({ create: { width: 9, height: 9, channels: 3, background: '#f00' } }).jpeg();
  const written = (file: Buffer): string => image(`data:image/jpeg;base64,${file.toString('base64')}`);
  const plain = written(await photo.toBuffer());
  const noted = written(await photo.withExif({ IFD0: { Artist: 'Ann' } }).toBuffer());
  expect(noted).not.toBe(plain);
  expect(await withReadablePictures(noted)).toBe(plain);
  expect(await withReadablePictures(inBase64('<svg><!-- Ann --></svg>'))).toBe(inBase64('<svg></svg>'));
});
