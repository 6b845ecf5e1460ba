import fs from 'node:fs';
import path from 'node:path';
import { addPage, newCollage } from '@vantelle/design-format/collage/index';
import { emptyProject, type AspectRatio } from '@vantelle/design-format/video/index';
import { expect, test } from 'vitest';
import { chooseExportFile } from './export-file.ts';
import { exportHandlers } from '../exports.ts';
import { testHost } from '../../host/test-host.ts';

const film = (aspectRatio: AspectRatio) => ({
  ...emptyProject({ id: 'film', name: 'Concert', aspectRatio }),
});
const collage = {
  ...addPage(newCollage({ id: 'collage', name: 'Concert', size: 'print-4x6' }), () => 'two'),
};

test.each([
  ['Party / Invite: 5x7?', 'Party - Invite- 5x7-.pdf'],
  ['***', '-.pdf'],
  ['  ', 'design.pdf'],
  ['x'.repeat(100), `${'x'.repeat(80)}.pdf`],
  [`${'x'.repeat(79)}🎂🎂`, `${'x'.repeat(79)}.pdf`],
])('a design called %s is proposed as %s', async (name, fileName) => {
  const host = await testHost();
  expect(await chooseExportFile(host, { name }, 'pdf', 'PDF document')).toBeNull();
  expect(host.desktop.dialogsAsked).toEqual([
    {
      kind: 'saveFile',
      options: {
        title: 'Export PDF document',
        button: 'Export',
        folder: host.folder,
        fileName,
        filters: [{ name: 'PDF document', extensions: ['pdf'] }],
      },
    },
  ]);
  expect(host.lastExportDir).toBeNull();
});

test('a name without the right ending gets it, and never replaces a file that nobody was asked about', async () => {
  const host = await testHost();
  const at = (name: string) => path.join(host.folder, name);
  const choose = (...answers: unknown[]) => {
    host.desktop.dialogAnswers.push(...answers);
    return chooseExportFile(host, { name: 'Card' }, 'pdf', 'PDF document');
  };
  expect(await choose(at('Card.PDF'))).toBe(at('Card.PDF'));
  expect(await choose(at('card.txt'))).toBe(at('card.txt.pdf'));
  fs.writeFileSync(at('card.txt.pdf'), 'mine');
  host.mainWindow = null;
  expect(await choose(at('card.txt'), 0)).toBeNull();
  expect(await choose(at('card.txt'), 1)).toBe(at('card.txt.pdf'));
  expect(host.lastExportDir).toBe(host.folder);
  host.desktop.dialogAnswers.push(at('card.JPEG'));
  expect(await chooseExportFile(host, { name: 'Card' }, 'jpg', 'JPEG image')).toBe(at('card.jpg'));
});

test('designs are exported to the folder of the last file, whatever folder a pack went to, and a picture of any size has the plain name', async () => {
  const host = await testHost();
  const make = (name: string) => host.vault.createDesign({ name, width: 500, height: 700 }).id;
  const [card, flyer] = [make('Card'), make('Flyer')];
  const asked = async (id: string, scale: number, chosen: string | null = null) => {
    host.desktop.dialogAnswers.push(chosen);
    // There is no browser to draw it.
    const written = async () => exportHandlers(host)['export:file'](id, { format: 'png', scale });
    await written().catch(() => {});
    const { folder, fileName } = host.desktop.dialogsAsked.at(-1)!.options as Record<string, string>;
    return [path.relative(host.folder, folder!), fileName];
  };
  expect(await asked(card, 1, path.join(host.folder, 'cards/Card.png'))).toEqual(['', 'Card.png']);
  expect(await asked(flyer, 1, path.join(host.folder, 'flyers/Flyer.png'))).toEqual(['cards', 'Flyer.png']);
  host.desktop.dialogAnswers.push(path.join(host.folder, 'packs'));
  await expect(exportHandlers(host)['export:file'](card, { format: 'pack' })).rejects.toThrow();
  expect(host.desktop.dialogsAsked.at(-1)).toMatchObject({ options: { button: 'Export here' } });
  expect(await asked(card, 2)).toEqual(['flyers', 'Card.png']);
});

test.each([
  ['an upright film', { format: 'video' }, { timeline: film('9:16') }, 'Concert.mp4'],
  ['the same film for a wide screen', { format: 'video' }, { timeline: film('16:9') }, 'Concert-16x9.mp4'],
  ['the first page of a collage', { format: 'png', pages: '1' }, { collage }, 'Concert.png'],
  ['its second page', { format: 'png', pages: '2' }, { collage }, 'Concert-p2.png'],
])('%s gets a name of its own', async (_, options, work, fileName) => {
  const host = await testHost();
  const { id, document } = host.vault.createDesign({ name: 'Concert', width: 100, height: 100 });
  host.vault.updateDocument(id, { ...document, ...work });
  expect(await exportHandlers(host)['export:file'](id, options)).toBeNull();
  expect(host.desktop.dialogsAsked).toMatchObject([{ options: { fileName } }]);
});

test('pages that go into a file each replace none without a question', async () => {
  const host = await testHost();
  const { id, document } = host.vault.createDesign({ name: 'Card', width: 100, height: 100 });
  host.vault.updateDocument(id, { ...document, pages: [1, 2, 3].map(() => document.pages[0]!) });
  const at = (name: string) => path.join(host.folder, name);
  for (const name of ['Card-p1.png', 'Card-p2.png', 'Card-p3.png']) fs.writeFileSync(at(name), 'mine');
  host.mainWindow = null;
  host.desktop.dialogAnswers.push(at('Card.png'), 0);
  expect(await exportHandlers(host)['export:file'](id, { format: 'png', pages: '2-3' })).toBeNull();
  expect(host.desktop.dialogsAsked.at(-1)).toMatchObject({
    options: { message: expect.stringContaining('“Card-p2.png” and 1 more of the files already exist') },
  });
});

test('what can’t be exported is refused before anybody is asked for a file', async () => {
  const host = await testHost();
  const { id, document } = host.vault.createDesign({ name: 'Film', width: 100, height: 100 });
  const write = (format: string) => exportHandlers(host)['export:file'](id, { format, pages: '2' });
  await expect(write('constructor')).rejects.toThrow('can’t write “constructor” files');
  await expect(write('pdf')).rejects.toThrow('No pages in "2"');
  host.vault.updateDocument(id, { ...document, timeline: {} });
  await expect(write('png')).rejects.toThrow(
    'A video can’t be exported as “PNG image”. Open it in its studio',
  );
  expect(host.desktop.dialogsAsked).toEqual([]);
});

test('a picture of an element is saved under its design’s name and its own', async () => {
  const host = await testHost();
  const { id } = host.vault.createDesign({ name: 'Card', width: 100, height: 100 });
  const save = (picture: object) => exportHandlers(host)['export:object'](id, picture);
  const bytes = new Uint8Array([1, 2, 3]);
  const file = path.join(host.folder, 'chosen.jpg');
  host.desktop.dialogAnswers.push(file);
  expect(await save({ format: 'jpg', bytes, name: 'a/b.PNG' })).toMatchObject({
    file,
    bytes: 3,
    format: 'jpg',
  });
  expect(new Uint8Array(fs.readFileSync(file))).toEqual(bytes);
  expect(await save({ format: 'tiff', bytes, name: '.png' })).toBeNull();
  const names = host.desktop.dialogsAsked.map(({ options }) => (options as { fileName: string }).fileName);
  expect(names).toEqual(['Card - a-b.jpg', 'Card - element.png']);
  await expect(save({ format: 'png' })).rejects.toThrow('nothing to write');
});
