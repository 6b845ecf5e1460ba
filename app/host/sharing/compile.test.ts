import fs from 'node:fs';
import path from 'node:path';
import type { DesignDocument, ElementRecord, ResolvedDocument } from '@vantelle/design-format';
import type { ShareSelection } from '@vantelle/design-format/share/types';
import { Vault } from '@vantelle/vault';
import sharp from 'sharp';
import { afterAll, beforeAll, expect, onTestFinished, test, vi } from 'vitest';
import { startExportDesktop, type ExportDesktop } from '../../testing/desktop.ts';
import { openSharePeer } from '../../testing/share-peer.ts';
import { putTogether } from '../../testing/shared-items.ts';
import { exportDesignImages } from '../../exports/pictures/export-images.ts';
import { resolveDesign } from '../../base/documents/resolve-design.ts';
import type { ShareFile } from './carried-files.ts';
import { cleanSelection } from './clean-selection.ts';
import { ShareClient } from './client.ts';
import { compileShare } from './compile.ts';
import { createShare } from './create-share.ts';
import type { SharingServices } from './services.ts';
import { ShareRecords } from './share-records.ts';
import { updateShare } from './update-share.ts';

const CARD = { width: 500, height: 700, print: { width: 2.5, height: 3.5, unit: 'in' } } as const;
const LOBSTER = 'node_modules/@fontsource/lobster/files/lobster-latin-400-normal.woff';
const GROUND = '#f1ede4';

let started: ExportDesktop;
let vault: Vault;
let font: string;

beforeAll(async () => {
  started = await startExportDesktop();
  vault = Vault.open(started.library);
  font = (await vault.addFont(fs.readFileSync(LOBSTER), 'woff', 'Lobster')).family;
}, 60_000);

afterAll(async () => {
  vault.close();
  await started.end();
});

interface Files {
  photo: string;
  /** Stores a file that nobody looks into. */
  add(extension: string): Promise<string>;
}

/** Stores a card with a page for each list of elements. */
async function makeCard(
  elementsOf: (files: Files) => Promise<ElementRecord[][]> | ElementRecord[][],
  rest: Partial<DesignDocument> = {},
): Promise<string> {
  const { id, document } = vault.createDesign({ name: 'Card', ...CARD });
  const noise = { type: 'gaussian', mean: 128, sigma: 60 } as const;
  const pixels = sharp({ create: { width: 300, height: 200, channels: 3, background: '#808080', noise } });
  const bytes = await pixels.blur(6).png().toBuffer();
  const { ref: photo } = await vault.addAsset(id, bytes, { ext: 'png' });
  const add = async (ext: string) => (await vault.addAsset(id, Buffer.from(ext), { ext })).ref;
  const pages = (await elementsOf({ photo, add })).map((elements, at) => ({
    page_num: at + 1,
    background: at === 0 ? GROUND : null,
    backgroundImage: null,
    elements,
  }));
  vault.updateDocument(id, { ...document, ...rest, pages });
  return id;
}

const items = (...ids: string[]) => ids.map((elementId) => ({ elementId, label: elementId }));

const share = (id: string, selection: Partial<ShareSelection>) =>
  compileShare({ vault, desktop: started.desktop }, vault.get(id)!, {
    title: 'Card',
    revision: 1,
    formats: ['png'],
    selection: cleanSelection(selection),
  });

async function pictures(doc: ResolvedDocument, scale: number): Promise<Buffer[]> {
  const outDir = fs.mkdtempSync(path.join(started.library, 'pictures-'));
  const wanted = { doc, outDir, baseName: 'page', format: 'png', scale, transparent: false } as const;
  const { files } = await exportDesignImages(started.desktop, wanted);
  const small = (file: string) => sharp(file).removeAlpha().resize(50, 70, { fit: 'fill' });
  return Promise.all(files.map((file) => small(file).raw().toBuffer()));
}

/** How far apart two pictures are where they differ most, looking at squares of some 15 pixels. */
const apart = (one: Buffer, other: Buffer): number =>
  Math.max(...one.map((value, at) => Math.abs(value - other[at]!)));

async function readPicture(files: readonly ShareFile[], name: string) {
  return sharp(await files.find((file) => file.name === name)!.content.arrayBuffer());
}

const words = (id: string, text: string, more: object = {}): ElementRecord => ({
  type: 'textbox',
  id,
  text,
  fontFamily: font,
  fontSize: 90,
  fill: '#b4235a',
  strokeWidth: 0,
  left: 20,
  top: 60,
  width: 460,
  height: 102,
  textAlign: 'center',
  ...more,
});
const photoOf = (src: string, id: string, more: object = {}): ElementRecord => ({
  type: 'image',
  id,
  src,
  left: 100,
  top: 400,
  width: 300,
  height: 200,
  strokeWidth: 0,
  ...more,
});
const shape = (id: string, more: object = {}): ElementRecord => ({
  type: 'rect',
  id,
  left: 380,
  top: 610,
  width: 60,
  height: 60,
  fill: '#28536b',
  strokeWidth: 0,
  ...more,
});

test('what customers may change is cut out of the pages, and together they look like the design', async () => {
  const hole = { type: 'circle', radius: 80, left: 170, top: 420, width: 160, height: 160 };
  const id = await makeCard(({ photo }) => [
    [
      shape('band', { left: 0, top: 300, width: 500 }),
      words('name', 'Anna'),
      photoOf(photo, 'face', { clipPath: { ...hole, fill: 'rgba(0,0,0,0.2)', absolutePositioned: true } }),
      photoOf(photo, 'stamp', { left: 60, top: 600, scaleX: 0.3, scaleY: 0.3, angle: 20, opacity: 0.6 }),
      shape('badge', { fill: '#ffd166' }),
      // Beside the letters, but within the box of the text.
      shape('dot', { left: 25, top: 65, width: 10, height: 10 }),
    ],
    [
      words('date', 'May'),
      shape('ring'),
      photoOf(photo, 'holed', { clipPath: { ...hole, absolutePositioned: true, inverted: true } }),
    ],
  ]);
  const selection = {
    fields: items('name', 'date'),
    slots: items('face', 'stamp', 'holed'),
    shapes: items('badge'),
  };
  const made = await share(id, selection);
  const { scale } = made.package.engine!;
  const own = await pictures(resolveDesign(vault, id)!, scale);
  const shared = await pictures(await putTogether(made, started.library), scale);
  const differences = own.map((picture, at) => apart(picture, shared[at]!));
  expect(Math.max(...differences)).toBeLessThan(5);
  expect(made.report.notes).toEqual([]);

  const { pages, slots } = made.package;
  // The second page can be seen through, and stays so.
  expect(pages.map(({ background }) => background.full)).toEqual(['page-1.jpg', 'page-2.png']);
  expect(slots).toMatchObject([
    { mask: { inverted: false, file: 'mask-1.png' } },
    { mask: null },
    { mask: { inverted: true } },
  ]);
  expect((await (await readPicture(made.files, 'mask-1.png')).stats()).channels[3]!.max).toBe(255);
});

test('pictures in letters travel beside them: one that fills them no larger than it shows, one that is cut to them whole', async () => {
  const patternTransform = [0.5, 0, 0, 0.5, 0, 0];
  const date = words('date', 'May', { top: 400 });
  const id = await makeCard(({ photo }) => [
    [
      words('name', 'Anna', { fill: { type: 'pattern', source: photo, repeat: 'repeat', patternTransform } }),
      date,
      photoOf(photo, 'glitter', { opacity: 0.5, clipPath: { ...date, absolutePositioned: true } }),
    ],
  ]);
  const made = await share(id, { fields: items('name', 'date') });
  const [name, cut] = made.package.fields;
  const fill = { kind: 'pattern', file: 'pattern-1.png', repeat: 'repeat', scale: 1 };
  expect(name!.style).toMatchObject({ fill });
  expect(await (await readPicture(made.files, 'pattern-1.png')).metadata()).toMatchObject({
    width: 225,
    height: 150,
  });
  const box = { x: 150, y: 600, w: 450, h: 300, angle: 0 };
  expect(cut!.overlay).toEqual({ file: 'overlay-2.png', box, opacity: 0.5 });
  expect((await (await readPicture(made.files, 'overlay-2.png')).stats()).isOpaque).toBe(true);
});

test('a product is shared with what its buyers are asked for, and tells nothing of itself', async () => {
  const folder = fs.mkdtempSync(path.join(started.library, 'service-'));
  const peer = await openSharePeer({ folder });
  vi.stubEnv('PELLU_SHARE_API', peer.base);
  onTestFinished(() => {
    vi.unstubAllEnvs();
    peer.close();
  });
  const variables = [{ id: 'baby_name', label: 'Name', type: 'text' as const, default_value: 'Emma' }];
  const id = await makeCard(() => [[words('name', '{{baby_name}}')], [words('other', 'Hi')]], { variables });
  const product = {
    id: 'prod_1',
    name: 'Baby card',
    artwork: [{ designId: id }],
    variants: [{ price: 5 }],
    personalization: { variableIds: ['baby_name'] },
  };
  const services = {
    host: { vault, desktop: started.desktop },
    products: { get: () => product },
    client: new ShareClient(() => ({ key: 'mine' }), '0'),
    making: new Set(),
    records: new ShareRecords(path.join(folder, 'shares.json')),
  } as unknown as SharingServices;
  const source = { kind: 'product', id: 'prod_1' };
  const { shareId, report } = await createShare(services, { source, formats: ['pdf'] });
  expect(report.notes).toEqual([]);
  await updateShare(services, { shareId });
  const made = fs.readFileSync(path.join(folder, shareId, '2', 'package.json'), 'utf8');
  expect(JSON.parse(made)).toMatchObject({
    schema: 'vantelle.share.v3',
    revision: 2,
    formats: ['pdf'],
    pages: [{ index: 0 }],
    fields: [{ id: 'baby_name', default: 'Emma' }],
  });
  expect(made).not.toMatch(/prod_1|variant|price|fulfil/i);
});

const clip = (src: string, id: string): ElementRecord => photoOf(src, id, { videoSrc: src });

test('what customers don’t change of a video plays as it was made', async () => {
  const id = await makeCard(async ({ photo, add }) => {
    const first = await add('mp4');
    const second = await add('mov');
    const song = photo;
    const gif = photoOf(song, 'gif', { qtvMineType: 'image/gif', spriteSrc: photo });
    const moving = { qtvAnimationType: 'fade', qtvAnimationParams: { direction: 'up' } };
    const others = [shape('gone', { opacity: 0 }), shape('moving', moving)];
    return [[clip(first, 'a'), clip(second, 'b'), clip(first, 'c'), gif, ...others, words('name', 'Anna')]];
  });
  const made = await share(id, { fields: items('name') });
  const [layers] = made.package.engine!.video!.layers;
  expect(layers!.map((layer) => [layer.id, layer.src])).toEqual([
    ['kept_1_1', 'clip-1.mp4'],
    ['kept_1_2', 'clip-2.mov'],
    ['kept_1_3', 'clip-1.mp4'],
    ['kept_1_4', 'sprite-3.png'],
    ['kept_1_6', 'layer-1-6.png'],
  ]);
  expect(layers!.at(-1)).toMatchObject({ left: 380, top: 610, qtvAnimationParams: { direction: 'up' } });
  expect(made.report.video).toBe(true);
});

test('whoever shares something that is covered hears that customers have it on top', async () => {
  // The words were never on the board, so nobody knows how high they are.
  const greeting = words('greeting', 'Hi', { top: 450, height: undefined });
  const id = await makeCard(({ photo }) => [[photoOf(photo, 'face'), greeting]]);
  const { report } = await share(id, { slots: items('face') });
  expect(report.notes).toEqual(['“face” will lie above what covers it in the design.']);
});

test('what can’t be drawn or carried is refused by name', async () => {
  const clear = await makeCard(({ photo }) => [[photoOf(photo, 'face', { opacity: 0 })]]);
  await expect(share(clear, { slots: items('face') })).rejects.toMatchObject({
    detail: ['“face” could not be drawn. Check it shows in Vantelle, then try again.'],
  });
  const old = await makeCard(async ({ add }) => [[clip(await add('avi'), 'a'), words('name', 'Anna')]]);
  await expect(share(old, { fields: items('name') })).rejects.toMatchObject({
    detail: ['A clip is a .avi file, which a share cannot carry.'],
  });
});
