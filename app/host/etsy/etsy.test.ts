import fs from 'node:fs';
import files from 'node:fs/promises';
import path from 'node:path';
import type { Validation } from '@vantelle/selling/listing/issues';
import { refused, type OpenedListing } from '@vantelle/host-bridge';
import { beforeEach, expect, test, vi } from 'vitest';
import { testHost, type TestHost } from '../test-host.ts';
import { pressing } from '../../harness/given-answers.ts';
import { designFacts } from './design-facts.ts';
import { EtsyFolder, type Place } from './etsy-folder.ts';
import { etsyServices } from './etsy-services.ts';
import { notePhotos, photosMark, stagedFiles, stagedImages, writePrepared } from './staged.ts';
import { videosOf } from './videos.ts';

let host: TestHost;
let folder: EtsyFolder;
let id: string;
beforeEach(async () => {
  host = await testHost();
  folder = new EtsyFolder(host.vault.root);
  id = host.vault.createDesign({ width: 500, height: 700, name: 'Tulips', print: FIVE_BY_SEVEN }).id;
});
const FIVE_BY_SEVEN = { width: 5, height: 7, unit: 'in' } as const;

const open = (): Promise<OpenedListing> => host.desktop.call('etsy:open', id);
const save = (draft: object): Promise<{ validation: Validation }> =>
  host.desktop.call('etsy:draft:save', id, draft);
const codeOf = async (channel: string, ...args: unknown[]): Promise<string | null> => {
  const answer = await host.desktop.call(channel, ...args);
  return refused(answer) ? answer.error.code : null;
};

test('A listing begins with what is known of the design, and is kept as it was written', async () => {
  const { draft, files, facts } = await open();
  expect(draft).toMatchObject({
    facts: { size: '5 x 7', format: 'Printable' },
    packageOptions: { printPdf: true },
  });
  expect([files, facts.refusal]).toEqual([null, null]);
  const { validation } = await save({ ...draft, title: 'Tulip card', price: 6.5 });
  expect(validation.canCreateDraft).toBe(false);
  expect((await open()).draft).toMatchObject({ title: 'Tulip card', price: 6.5, designId: id });
  const { digital } = await host.desktop.call<{ digital: object[] }>('products:list');
  expect(digital).toMatchObject([{ designId: id, state: 'draft', filesReady: false }]);
});

/** The texts of other versions that the seller is told of from now on. */
function toldVersions(): string[] {
  const texts: string[] = [];
  host.questions.askInApp = async ({ detail = '' }) => {
    texts.push(fs.readFileSync(detail.split('\n').at(-1)!, 'utf8'));
    return { response: 1 };
  };
  return texts;
}

test('What another computer has stored while the form was open stays; what was changed here, too, is kept as a text', async () => {
  const told = toldVersions();
  await save({ title: 'Tulips', description: 'A card', tags: ['spring'], price: 5, currency: 'USD' });
  const saveOver = async (theirs: object, mine: object): Promise<unknown> => {
    const { draft } = await open();
    folder.saveDraft(id, { ...draft, ...theirs });
    return host.desktop.call('etsy:draft:save', id, { ...draft, ...mine }, draft);
  };
  const theirs = { description: 'An evening’s work', price: 9, sku: 'T-1' };
  expect(await saveOver(theirs, { title: 'Mine', tags: [] })).toHaveProperty('theirs', theirs);
  expect([(await open()).draft, told]).toMatchObject([{ title: 'Mine', tags: [], ...theirs }, []]);
  // Their money isn't put to a number that was typed here.
  await saveOver({ title: 'Their tulips', currency: 'JPY', price: 900 }, { title: 'My tulips', price: 7 });
  expect((await open()).draft).toMatchObject({ title: 'My tulips', currency: 'USD', price: 7 });
  expect(told).toEqual([expect.stringMatching(/Their tulips[^]*900 JPY/)]);
});

test('A form that only looks for changes makes no listing, but brings back one whose file has gone', async () => {
  const draft = { ...(await open()).draft, currency: 'EUR' };
  await host.desktop.call('etsy:draft:save', id, draft, draft);
  expect(folder.hasDraft(id)).toBe(false);
  const written = { ...draft, title: 'Tulips' };
  await host.desktop.call('etsy:draft:save', id, written, written);
  expect(folder.storedDraft(id)?.title).toBe('Tulips');
});

test('A draft that a job has begun takes nothing from the form’s money, and is no other version', async () => {
  const told = toldVersions();
  const { draft } = await open();
  const shown = { ...draft, currency: 'EUR' };
  folder.saveDraft(id, draft);
  expect(await host.desktop.call('etsy:draft:save', id, shown, shown)).not.toHaveProperty('theirs');
  expect([(await open()).draft.currency, told]).toEqual(['EUR', []]);
});

test('A photo that is added while words for another are on their way stays, and is no other version', async () => {
  const told = toldVersions();
  const jar = { kind: 'own', name: 'Own_Jar.jpg', include: true, rank: 1, altText: '' };
  const lit = { ...jar, name: 'Own_Lit.jpg', rank: 2 };
  await save({ images: [jar] });
  const { draft } = await open();
  folder.saveDraft(id, { ...draft, images: [jar, lit] });
  const typed = { ...jar, altText: 'A jar' };
  await host.desktop.call('etsy:draft:save', id, { ...draft, images: [typed] }, draft);
  expect([(await open()).draft.images, told]).toEqual([[typed, lit], []]);
});

test('A draft that another program has set aside is told of once, also while the form is open', async () => {
  const told = toldVersions();
  await save({ title: 'Tulips' });
  const { draft } = await open();
  const setAside = (ending: string, fields: object): void =>
    fs.writeFileSync(folder.draftPath(id + ending), JSON.stringify({ ...draft, ...fields }));
  setAside(' (conflicted copy)', { facts: { theme: 'Dutch fields' } });
  setAside(' 2', {});
  setAside('-newer', { version: 99, title: 'Newer' });
  setAside('0', { designId: `${id}0`, title: 'Another design' });
  await open();
  setAside('.sync-conflict-2031', { description: 'An evening’s work' });
  await host.desktop.call('etsy:draft:save', id, draft, draft);
  expect(told).toEqual([
    expect.stringContaining('Dutch fields'),
    expect.stringContaining('An evening’s work'),
  ]);
  expect(
    folder
      .drafts()
      .map(({ designId }) => designId.replace(id, ''))
      .toSorted(),
  ).toEqual(['', '-newer', '0']);
  fs.renameSync(folder.draftPath(id), folder.draftPath(`${id} (conflicted copy)`));
  expect((await open()).draft.title).toBe('Tulips');
});

test('A listing on Etsy is still known when its link was set aside for a design that was changed elsewhere', async () => {
  await save({ title: 'Tulips' });
  const manifest = path.join(host.vault.root, 'designs', id, 'manifest.json');
  const theirs = fs.readFileSync(manifest);
  host.vault.setEtsyLink(id, { shopId: 1, listingId: 2 });
  fs.renameSync(manifest, manifest.replace('.json', ' (conflicted copy).json'));
  fs.writeFileSync(manifest.replace('.json', ' 2.json'), '{');
  fs.writeFileSync(manifest, theirs);
  host.vault.rename(id, 'Red tulips');
  const { digital } = await host.desktop.call<{ digital: object[] }>('products:list');
  expect([digital, (await open()).link]).toMatchObject([[{ state: 'listed' }], { listingId: 2 }]);
  await host.desktop.call('etsy:listing:remove', id);
  expect((await open()).link).toBeNull();
});

test('A listing that another computer has published meanwhile is known, though its notes were set aside', async () => {
  const { journal } = etsyServices(host);
  const notes = path.join(folder.root, 'sent', `${id}.json`);
  const theirs = journal.change(journal.start(id, 1), { state: 'linked', listingId: 2, isPublished: true });
  fs.renameSync(notes, notes.replace('.json', ' (conflicted copy).json'));
  const mine = { ...theirs, operationId: 'op_mine', listingId: 3, isPublished: false };
  fs.writeFileSync(notes, JSON.stringify([mine]));
  expect([journal.ofLink(id, 3), journal.ofLink(id, 2)]).toEqual([mine, theirs]);
  expect(journal.noted(id, 3).alsoLive).toEqual([2]);
});

test('A photo for which the disk has no room leaves no half of it among the listing’s photos', async () => {
  const file = path.join(host.folder, 'Jar.jpg');
  fs.writeFileSync(file, 'ÿØÿÚ\0\x02..ÿÙ', 'latin1');
  host.desktop.dialogAnswers.push([file]);
  const write = vi.spyOn(files, 'writeFile').mockImplementation(async (place) => {
    fs.writeFileSync(place as string, 'half');
    throw Object.assign(new Error('ENOSPC'), { code: 'ENOSPC', syscall: 'write' });
  });
  const answer = await host.desktop.call('etsy:images:add', id);
  write.mockRestore();
  expect(answer).toMatchObject({ images: [], draftImages: [], refused: [{ name: 'Jar.jpg' }] });
  expect(fs.readdirSync(folder.place(id, 'own-photos'))).toEqual([]);
});

test.each(['../drafts', '', 'x'.repeat(101), null, 'gone'])('The design %s has no listing', async (other) => {
  expect(await codeOf('etsy:open', other)).toBe('INVALID_LISTING');
  expect(fs.existsSync(folder.root)).toBe(false);
});

test('A damaged draft is listed and put aside once it is opened, and one that can’t be read isn’t replaced', async () => {
  await save({ title: 'Kept' });
  const file = folder.draftPath(id);
  fs.writeFileSync(file, '{"title": "Ke');
  expect(folder.drafts()).toMatchObject([{ designId: id, physical: false, savedAt: expect.any(String) }]);
  expect((await open()).draft.title).toBe('');
  const [aside] = fs.readdirSync(path.dirname(file));
  expect(fs.readFileSync(path.join(path.dirname(file), aside!), 'utf8')).toBe('{"title": "Ke');
  fs.mkdirSync(file);
  expect(await codeOf('etsy:open', id)).toBe('UNKNOWN');
  expect(fs.existsSync(file)).toBe(true);
});

test('A draft of a newer version asks for an update, and is not saved over', async () => {
  await save({ title: 'Kept' });
  const file = folder.draftPath(id);
  const newer = JSON.stringify({ ...JSON.parse(fs.readFileSync(file, 'utf8')), version: 9, bundle: ['a'] });
  fs.writeFileSync(file, newer);
  for (const answer of [await open(), await save({ title: 'Cut' })])
    expect(answer).toMatchObject({ error: { message: expect.stringContaining('Update Vantelle') } });
  expect(() => folder.changeDraft(id, designFacts(host, id), () => ({ title: 'Cut' }))).toThrow('newer');
  expect(fs.readFileSync(file, 'utf8')).toBe(newer);
});

test('A listing shows and sells no file from elsewhere, to which a link leads', async () => {
  const elsewhere = path.join(host.folder, 'key');
  fs.writeFileSync(elsewhere, 'secret');
  const places = { files: 'Card.pdf', 'own-photos': 'Own_Tulip.jpg', videos: 'Tulip.mp4' } as const;
  const placed = Object.entries(places).map(([place, name]) => {
    fs.mkdirSync(folder.place(id, place as Place), { recursive: true });
    return path.join(folder.place(id, place as Place), name);
  });
  const files = [{ name: 'Card.pdf', kind: 'homePdf', bytes: 6, path: placed[0]! }];
  writePrepared(folder.place(id, 'files'), { preparedAt: '', notes: [], madeFrom: '', files });
  const { draft } = await open();
  const videos = [{ name: 'Tulip.mp4', bytes: 6 }];
  const there = (): number[] => [
    stagedFiles(folder, id)!.files.length,
    stagedImages(folder, id).length,
    videosOf(folder, { ...draft, videos }).length,
  ];
  for (const file of placed) fs.writeFileSync(file, 'own');
  expect(there()).toEqual([1, 1, 1]);
  for (const file of placed) {
    fs.rmSync(file);
    fs.symlinkSync(elsewhere, file);
  }
  expect(there()).toEqual([0, 0, 0]);
});

test('Files and photos are stale once they would show something else', async () => {
  const place = folder.place(id, 'files');
  for (const made of [place, folder.place(id, 'images')]) fs.mkdirSync(made, { recursive: true });
  fs.writeFileSync(path.join(place, 'Card.pdf'), 'pdf');
  fs.writeFileSync(path.join(folder.place(id, 'images'), 'Design.jpg'), 'jpg');
  const facts = designFacts(host, id);
  const file = { name: 'Card.pdf', kind: 'homePdf', bytes: 3, path: path.join(place, 'Card.pdf') };
  writePrepared(place, { preparedAt: '2026-01-01', notes: [], files: [file], madeFrom: facts.mark });
  const { draft } = await open();
  notePhotos(folder, id, photosMark(draft, facts, [file]));
  const { document } = host.vault.get(id)!;
  host.vault.updateDocument(id, document);
  host.vault.rename(id, 'Roses');
  expect((await open()).stale).toEqual({ images: false, files: false });
  await save({ ...draft, files: [{ name: 'Card.pdf', include: false }] });
  expect((await open()).stale).toEqual({ images: true, files: false });
  host.vault.updateDocument(id, { ...document, bleed: !document.bleed });
  expect((await open()).stale).toEqual({ images: true, files: true });
});

test('Forgetting a listing leaves nothing of it here, and nothing else is touched', async () => {
  const other = host.vault.createDesign({ width: 500, height: 700, name: 'Other' }).id;
  folder.saveDraft(other, {});
  await save({ title: 'Tulips' });
  fs.copyFileSync(folder.draftPath(id), folder.draftPath(`${id} (conflicted copy)`));
  host.vault.setEtsyLink(id, { shopId: 1, listingId: 2 });
  fs.mkdirSync(folder.place(id, 'files'), { recursive: true });
  await host.desktop.call('etsy:open-listing', id);
  expect(await host.desktop.call('etsy:listing:remove', id)).toEqual({
    removed: true,
    wasOnEtsy: true,
    listingId: 2,
  });
  expect([fs.existsSync(folder.staging(id)), host.vault.etsyLink(id)]).toEqual([false, null]);
  expect(folder.drafts().map(({ designId }) => designId)).toEqual([other]);
  expect((await open()).draft.title).toBe('');
  expect(await host.desktop.call('etsy:listing:remove', id)).toMatchObject({ removed: false });
  expect(await codeOf('etsy:open-listing', id)).toBe('LISTING_NOT_FOUND');
});

test('A listing goes with its design, and the question says so', async () => {
  await save({ title: 'Kept' });
  host.questions.askInApp = async ({ detail }) => {
    expect(detail).toContain('Its Etsy listing goes as well');
    return { response: 0 };
  };
  expect(await host.desktop.call('design:delete', id)).toEqual({ removed: false });
  expect(folder.storedDraft(id)?.title).toBe('Kept');
  fs.mkdirSync(folder.place(id, 'files'), { recursive: true });
  host.questions.askInApp = pressing(/^Delete/);
  await host.desktop.call('design:delete', id);
  expect([fs.existsSync(folder.staging(id)), folder.storedDraft(id)]).toEqual([false, null]);
  expect(await host.desktop.call('products:list')).toMatchObject({ digital: [] });
});

test('Jobs of a design run one after the other, and a title typed meanwhile stays', async () => {
  const facts = designFacts(host, id);
  const steps: string[] = [];
  const first = folder.inTurn(id, async () => {
    steps.push('begins');
    await save({ title: 'Typed' });
    folder.changeDraft(id, facts, () => ({ files: [] }));
    steps.push('ends');
    throw new Error('full disk');
  });
  const second = folder.inTurn(id, async () => steps.push('next'));
  await expect(first).rejects.toThrow('full disk');
  await second;
  expect(steps).toEqual(['begins', 'ends', 'next']);
  expect((await open()).draft.title).toBe('Typed');
});

test('A folder of the person’s that lies beside the library and has the name of one in it stays as it is', () => {
  const file = path.join(path.dirname(host.vault.root), 'etsy', 'Photos of my shop', 'Shelf.jpg');
  fs.mkdirSync(path.dirname(file), { recursive: true });
  fs.writeFileSync(file, 'mine');
  etsyServices(host);
  expect(fs.readFileSync(file, 'utf8')).toBe('mine');
});
