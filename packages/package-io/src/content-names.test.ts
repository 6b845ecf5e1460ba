import type { ElementRecord } from '@vantelle/design-format';
import { expect, test } from 'vitest';
import { inferExtension, nameAssetsByContent, sha256Hex } from './content-names.ts';
import { sampleAsset, sampleDocument, samplePackage } from './sample-package.ts';

test('the digest is that of all bytes, however many pieces they are read in', async () => {
  expect(await sha256Hex(new Uint8Array())).toBe(
    'e3b0c44298fc1c149afbf4c8996fb92427ae41e4649b934ca495991b7852b855',
  );
  expect(await sha256Hex(new Uint8Array(10_000_000).fill(97))).toBe(
    '01f4a87c04b40af59aadc0e812293509709c9a8763a60b7f9e19303322f8b03c',
  );
});

test.each([
  ['https://shop.example/pic.php', 'IMAGE/PNG; charset=x', 'png'],
  ['https://shop.example/a/pic.JPEG?v=1.gif', null, 'jpeg'],
  ['https://shop.example/pic.tar.gz#top', 'image/avif', 'gz'],
  ['https://shop.example/pic', undefined, 'bin'],
  ['https://shop.example/pic.php?id=3', 'image/avif', 'bin'],
  ['https://shop.com', '', 'bin'],
])('%s of type %s is a file of type %s', (address, contentType, extension) => {
  expect(inferExtension(address, contentType)).toBe(extension);
});

test('a file that claims the name of another gets its own, everywhere in the document', async () => {
  const honest = sampleAsset('honest');
  const [trueName, bytes] = sampleAsset('planted');
  const claimed = sampleAsset('a file that is added later', 'images', 'PNG')[0];
  const document = sampleDocument(
    [
      [
        { type: 'image', src: claimed },
        { type: 'image', src: honest[0], label: `see ${claimed}` },
      ],
    ],
    { fonts: { qtvFont: claimed }, timeline: { media: [{ refs: [claimed] }] } },
  );
  const pkg = samplePackage(document, [honest, [claimed, bytes]]);

  const named = await nameAssetsByContent(pkg);
  expect([...named.assets]).toEqual([honest, [trueName, bytes]]);
  expect(named.document.pages[0]!.elements.map(({ src }) => src)).toEqual([trueName, honest[0]]);
  expect(named.document).toMatchObject({
    fonts: { qtvFont: trueName },
    timeline: { media: [{ refs: [trueName] }] },
  });
  expect(pkg.document).toBe(document);
  expect(await nameAssetsByContent(samplePackage(document, [honest]))).toMatchObject({ document });
});

test.each([
  'assets/images/photo',
  'assets/images/a.p ng',
  'assets/images/a.png/b',
  'assets/images/a.abcdefghijk',
])('the file type of %s is refused', async (name) => {
  const pkg = samplePackage(undefined, [[name, new Uint8Array(1)]]);
  await expect(nameAssetsByContent(pkg)).rejects.toThrow(
    `refused: a file inside the package has no usable file type (${name})`,
  );
});

test('groups without end are refused in words', async () => {
  let element: ElementRecord = { type: 'rect' };
  for (let depth = 0; depth < 20_000; depth++) element = { type: 'group', objects: [element] };
  const pkg = samplePackage(sampleDocument([[element]]), [['assets/images/a.png', new Uint8Array(1)]]);
  await expect(nameAssetsByContent(pkg)).rejects.toThrow('more groups within groups');
});
