import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import type { DesignDocument, ElementRecord } from '@vantelle/design-format';
import { readShareDesignPackage } from '@vantelle/design-format/share/share-design';
import type { DesignPackage } from '@vantelle/package-io';
import { sampleAsset, sampleDocument, samplePackage } from '@vantelle/package-io/sample-package';
import { Vault } from '@vantelle/vault';
import { expect, onTestFinished, test } from 'vitest';
import { compileDesign } from './compile-design.ts';
import { designRevision } from './design-revision.ts';

const [LISTED, FOUND, UNUSED] = ['a', 'b', 'c'].map((digit) => `qtvFont${digit.repeat(24)}`) as [
  string,
  string,
  string,
];
const photo = sampleAsset('photo');
const pattern = sampleAsset('pattern', 'images', 'jpeg');
const song = sampleAsset('song', 'images', 'm4a');
const clip = sampleAsset('clip', 'images', 'mp4');
const scan = sampleAsset('scan', 'images', 'tif');
const [listedFont, foundFont, unusedFont] = ['one', 'two', 'three'].map((content) =>
  sampleAsset(content, 'fonts', 'woff2'),
) as [typeof photo, typeof photo, typeof photo];
const lost = sampleAsset('lost')[0];
const ALL = [photo, pattern, song, clip, scan, listedFont, foundFont, unusedFont];

function library(): Vault {
  const folder = fs.mkdtempSync(path.join(os.tmpdir(), 'share-'));
  const vault = Vault.open(folder);
  onTestFinished(() => {
    vault.close();
    fs.rmSync(folder, { recursive: true });
  });
  return vault;
}

/** Stores a design of one page with every file of these tests, and packs it. */
async function share(
  vault: Vault,
  elements: ElementRecord[],
  rest: Partial<DesignDocument> = {},
  pkg: Partial<DesignPackage> = {},
) {
  await vault.importPackage({ ...samplePackage(sampleDocument([elements], rest), ALL), ...pkg });
  return compileDesign(vault, { designId: 'pellu_sample', title: 'For Ann', revision: 1 });
}

const textIn = (font: string): ElementRecord => ({
  type: 'textbox',
  text: 'Hi',
  fontFamily: `${font}, serif`,
});

test('a link carries the design and its files, and tells nothing of where they were', async () => {
  const vault = library();
  await vault.importPackage({
    ...samplePackage(sampleDocument([[]], { fonts: { [FOUND]: foundFont[0] } }), [foundFont]),
    manifest: { ...samplePackage().manifest, id: 'other' },
  });
  const picture = { type: 'image', src: photo[0], filters: [{ type: 'Blend', image: { src: photo[0] } }] };
  const mockup = { ...picture, qtvMockup: { mockup: 'mug', design: photo[0], name: 'Card for Bea' } };
  const odd = { type: 'rect', clipTo: 'function', url_thumb: photo[0], madeFrom: 'https://maker.example/1' };
  const fill = { type: 'pattern', source: pattern[0] };
  const elements = [
    picture,
    mockup,
    { ...odd, fill, qtvShapeSrc: 'data:image/svg+xml,<svg><!--/home/bea--><g/></svg>' },
    { type: 'image', src: lost, qtvName: 'beach.png' },
    { type: 'image', src: 'data:image/png;base64,aGk=' },
    { ...textIn(LISTED), qtvLink: 'https://ann.example' },
    textIn(FOUND),
  ];
  const fonts = { [LISTED]: listedFont[0], [UNUSED]: unusedFont[0] };
  const print = { width: 127, height: 177.8, unit: 'mm' } as const;
  const { package: made, files, report } = await share(vault, elements, { fonts, print, id: 'x' });

  const sent = await files[0]!.content.text();
  expect(sent).not.toMatch(/assets\/|clipTo|url_thumb|maker\.example|Birthday|Bea|home/);
  expect(files.map(({ name }) => name)).toEqual(['package.json', ...made.files]);
  const read = readShareDesignPackage(JSON.parse(sent));
  expect(read).toMatchObject({
    title: 'For Ann',
    formats: ['png', 'jpg', 'pdf'],
    physical: { width: 5, height: 7, unit: 'in' },
  });
  expect(read.fonts.map(({ id }) => id)).toEqual([LISTED, FOUND]);
  const [first, second, third, gone] = read.design.pages[0]!.elements;
  expect(first).toMatchObject({ src: second!.src, filters: [{ image: { src: second!.src } }] });
  expect(second!.qtvMockup).toMatchObject({ design: '' });
  expect(third!.fill).toMatchObject({ source: expect.stringMatching(/^a-\w{24}\.jpg$/) });
  expect(gone!.src).toBe('');
  expect(await files.find(({ name }) => name === first!.src)!.content.text()).toBe('photo');
  expect(report).toMatchObject({
    files: 5,
    fonts: 2,
    notes: ['1 file is no longer in your library and was left out: beach.png.'],
    sourceRevision: designRevision(vault, 'pellu_sample'),
  });
});

test('whoever opens a link reads an example where buyers tell their own words', async () => {
  const variables = [{ id: 'baby_name', label: 'Name', type: 'text' as const, default_value: 'Emma' }];
  const words = { ...textIn(LISTED), text: 'For {{baby_name}}' };
  const { package: made } = await share(library(), [words], { variables });
  expect(made.design.pages[0]!.elements).toMatchObject([{ text: 'For Emma' }]);
});

test('a video takes its clip and its song along', async () => {
  const elements = [{ type: 'image', src: '', videoSrc: clip[0] }];
  const { package: made } = await share(library(), elements, { music: { url: song[0] } });
  expect(made).toMatchObject({ video: true, formats: ['mp4', 'png'] });
  expect(made.design.music!.url).toMatch(/^a-\w{24}\.m4a$/);
  const silent = await share(library(), [], { music: { url: 'https://songs.example/1.mp3' } });
  expect(silent.package.design).not.toHaveProperty('music');
  expect(silent.report.notes).toHaveLength(2);
});

const { manifest } = samplePackage();
const forbidden = { license: { fontRedistribution: { [LISTED]: 'forbidden' } } } as const;
const bought = { manifest: { ...manifest, origin: { source: 'quorrin' } } };

test.each([
  ['a font that its licence keeps', textIn(LISTED), forbidden, /^The font .* may not be passed on/],
  ['a font of the web shop’s', textIn(LISTED), bought, /^The font .* may not be passed on/],
  ['a picture that browsers don’t show', { type: 'image', src: scan[0] }, {}, /\.tif file.*cannot show/],
  [
    'a picture without a known type',
    { type: 'image', src: 'data:image/x;base64,aGk=' },
    {},
    /\.unknown file/,
  ],
])('%s keeps a design from being shared, until it is replaced', async (_what, element, pkg, problem) => {
  const vault = library();
  const fonts = { [LISTED]: listedFont[0] };
  await expect(share(vault, [element], { fonts }, pkg)).rejects.toMatchObject({
    code: 'selection',
    detail: [expect.stringMatching(problem)],
  });
  const { document } = vault.get('pellu_sample')!;
  vault.updateDocument('pellu_sample', { ...document, pages: [{ ...document.pages[0]!, elements: [] }] });
  const { package: made } = await compileDesign(vault, { designId: 'pellu_sample', revision: 2 });
  expect(made).toMatchObject({ revision: 2, title: 'Birthday card', files: [], fonts: [] });
});

test('what no browser could open is refused in words', async () => {
  const vault = library();
  await expect(share(vault, [], { collage: { frames: [] } })).rejects.toThrow('Export it and send the file.');
  await expect(share(vault, [], { width: 30_000 })).rejects.toThrow('(the design has no size)');
  const { ref } = await vault.addAsset(null, new Uint8Array(41 * 1024 * 1024), { ext: 'png' });
  await expect(share(vault, [{ type: 'image', src: ref }])).rejects.toThrow(
    'would be 41.0 MB; the most is 40 MB',
  );
  await expect(compileDesign(vault, { designId: 'gone', revision: 1 })).rejects.toThrow('no longer in your');
});
