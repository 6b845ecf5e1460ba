import { expect, test } from 'vitest';
import { importDesign, type ImportOptions } from './import-design.ts';
import { PACKAGE_LIMITS } from './package-record.ts';
import { pool } from './pool.ts';
import { sampleAsset, sampleDocument } from './sample-package.ts';

const [FONT, OTHER_FONT, LOST_FONT, UNKNOWN_FONT] = ['a', 'b', 'c', 'd'].map(
  (digit) => `qtvFont${digit.repeat(24)}`,
) as [string, string, string, string];

/** A web that holds these files, each a text. */
function web(files: Record<string, string>): ImportOptions['fetchAsset'] {
  return async (address) => {
    const content = files[address];
    if (content === undefined) throw new Error('no longer on the server');
    return { bytes: new TextEncoder().encode(content) };
  };
}

test('a design takes its pictures and fonts along, each content once', async () => {
  const document = sampleDocument([
    [
      { type: 'image', src: 'https://shop.example/a.png', url_thumb: '//shop.example/a-again.png' },
      { type: 'image', src: 'https://shop.example/a.png' },
      { type: 'image', src: ' ' },
      { type: 'textbox', fontFamily: `${FONT}, ${OTHER_FONT}` },
    ],
  ]);
  const given = structuredClone(document);
  const progress: unknown[] = [];
  const { pkg, report } = await importDesign({
    document,
    fetchAsset: web({
      'https://shop.example/a.png': 'a',
      'https://shop.example/a-again.png': 'a',
      'https://fonts.gstatic.com/f.ttf': 'f',
      'https://shop.example/g.woff2': 'a',
    }),
    fontUrls: { [FONT]: 'https://fonts.gstatic.com/f.ttf', [OTHER_FONT]: 'https://shop.example/g.woff2' },
    origin: { source: 'quorrin', designId: '7' },
    license: { resale: 'forbidden' },
    onProgress: (...step) => progress.push(step),
  });
  const picture = sampleAsset('a');
  const font = sampleAsset('f', 'fonts', 'ttf');
  expect(document).toEqual(given);
  expect([...pkg.assets]).toEqual([picture, font]);
  expect(pkg.document.pages[0]!.elements.slice(0, 2)).toEqual([
    { type: 'image', src: picture[0], url_thumb: picture[0] },
    { type: 'image', src: picture[0] },
  ]);
  expect(pkg.document.fonts).toEqual({ [FONT]: font[0], [OTHER_FONT]: picture[0] });
  expect(pkg.license).toEqual({
    resale: 'forbidden',
    fontRedistribution: { [FONT]: 'allowed', [OTHER_FONT]: 'unknown' },
  });
  expect(pkg.manifest).toMatchObject({
    id: expect.stringMatching(/^pellu_[0-9a-z]+$/),
    pageCount: 1,
    generator: 'Ostrelle importer (format v1)',
    origin: { source: 'quorrin', designId: '7' },
  });
  expect(report).toMatchObject({
    urls: 2,
    fetched: 2,
    deduped: 2,
    bytes: 2,
    refsRewritten: 3,
    fontsPackaged: 2,
    failures: [],
    selfContained: true,
  });
  expect(report.repaired).toHaveLength(1);
  expect(progress.at(-1)).toEqual([2, 2, expect.any(String)]);
});

test('what can not be fetched is reported once, and nothing of this computer is taken', async () => {
  const fetched: string[] = [];
  const { pkg, report } = await importDesign({
    document: sampleDocument([
      [
        { type: 'image', src: 'file:///etc/hosts' },
        { type: 'image', src: 'https://shop.example/gone.png' },
        { type: 'image', src: 'https://shop.example/huge.png' },
        { type: 'image', src: 'pictures/a.png' },
        { type: 'textbox', fontFamily: `${LOST_FONT},${UNKNOWN_FONT}` },
      ],
    ]),
    fontUrls: { [LOST_FONT]: 'file:///fonts/own.ttf' },
    fetchAsset: async (address) => {
      fetched.push(address);
      if (address.endsWith('gone.png')) throw new Error('no longer on the server');
      return { bytes: { length: PACKAGE_LIMITS.entryBytes + 1 } as Uint8Array };
    },
  });
  expect(fetched).toEqual(['https://shop.example/gone.png', 'https://shop.example/huge.png']);
  expect(report.failures).toEqual([
    { url: 'file:///etc/hosts', error: 'not a file on the web' },
    { url: 'https://shop.example/gone.png', error: 'no longer on the server' },
    { url: 'https://shop.example/huge.png', error: 'too large' },
    { url: 'file:///fonts/own.ttf', error: 'not a file on the web' },
    { url: 'pictures/a.png', error: 'relative reference; nothing to fetch' },
  ]);
  expect(report).toMatchObject({ fetched: 0, fontsMissing: [UNKNOWN_FONT, LOST_FONT], selfContained: false });
  expect(pkg.document.fonts).toEqual({});
});

test('downloads end as soon as they are more than a package may hold', async () => {
  let asked = 0;
  const pictures = Array.from({ length: 50 }, (_, index) => ({
    type: 'image',
    src: `https://shop.example/${index}`,
  }));
  const importing = importDesign({
    document: sampleDocument([pictures]),
    fetchAsset: async (_address, take) => {
      asked++;
      for (let piece = 0; piece < 5; piece++) {
        await Promise.resolve();
        take(PACKAGE_LIMITS.entryBytes / 5);
      }
      // One that fails is no longer in memory.
      if (asked === 1) throw new Error('too large');
      return { bytes: new Uint8Array([asked]) };
    },
  });
  await expect(importing).rejects.toThrow('refused: the package would unpack to more than 2 GB');
  expect(asked).toBeLessThan(13);
});

test('the pool runs as many tasks as allowed, and gives their outcomes in order', async () => {
  let running = 0;
  let most = 0;
  const outcomes = await pool([3, 1, 2, 0], 2, async (turns, index) => {
    most = Math.max(most, ++running);
    for (let turn = 0; turn < turns; turn++) await Promise.resolve();
    running--;
    if (turns === 1) throw new Error('one');
    return index;
  });
  expect(most).toBe(2);
  expect(outcomes).toEqual([
    { item: 3, value: 0 },
    { item: 1, error: new Error('one') },
    { item: 2, value: 2 },
    { item: 0, value: 3 },
  ]);
});
