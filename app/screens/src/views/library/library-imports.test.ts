/*
 * Checks the sentences that sum up an import, and then how imports run against a host whose
 * answers the test holds back. That lets a test change the collection, start a second import or
 * save a design while one is under way. Calls are recorded in the order in which they reach the
 * host, so calls[1] is often the import that an answer or another try has started.
 */
import { TestBed } from '@angular/core/testing';
import type { ImportOptions, ImportProgress, ImportResult } from '@vantelle/host-bridge';
import { expect, test } from 'vitest';
import { RecipeDraft } from '../recipes/index.ts';
import { AppDialogs } from '../../services/window/app-dialogs.ts';
import { WindowState } from '../../services/window/window-state.ts';
import { DesignRenames, type DesignNews } from '../../services/open-work/design-renames.ts';
import { Dialogs } from '../../controls/floating/dialogs/dialogs.ts';
import { importNotice, sortImports } from './import-notice.ts';
import { alreadyThere, collection, failed, stored, useHost } from './library.fixture.ts';
import { LibraryImports } from './library-imports.ts';
import { ChosenScope } from './chosen-scope.ts';

// Each row gives the results, the collection's name and the sentence expected. Two names are
// spelled out and the others counted, so three designs end in “1 more”. A saving of 1,048,576
// bytes is told as 1.0MB, one of 12,500 isn't told.
test.each([
  [[stored('A')], null, 'Imported “A”'],
  [[stored('A'), stored('B'), stored('C')], 'Shop', 'Imported “A”, “B” and 1 more into “Shop”'],
  [[stored('A', { bytesSaved: 1_048_576 })], null, 'Imported “A”, 1.0MB saved by sharing files'],
  [[stored('A', { bytesSaved: 12_500 })], null, 'Imported “A”'],
  [[alreadyThere('A')], null, 'That design is already in your library'],
  [[alreadyThere('A'), alreadyThere('B')], null, 'Some designs are already in your library'],
  [[failed('A')], null, 'Nothing imported — see the note below'],
  [[stored('A', { missing: ['a.png (timed out)'] })], null, 'Imported “A” — see the note below'],
])('an import is summed up', (results, into, notice) => {
  expect(importNotice(sortImports(results), into)).toBe(notice);
});

type Answer = ImportResult[] | Error;

/** Imports whose answers wait until the test gives them. */
function startImports() {
  const calls: { paths: string[]; options: ImportOptions; answer(answer: Answer): Promise<void> }[] = [];
  const filed: unknown[] = [];
  // Does nothing until the imports are injected below and register their listener; progress and
  // finish look it up when they are called.
  let tell: (progress: ImportProgress | null) => void = () => {};
  useHost({
    importDesigns: (paths = [], options = {}) =>
      new Promise((resolve, reject) => {
        const answer = async (given: Answer): Promise<void> => {
          if (given instanceof Error) reject(given);
          else resolve(given);
          // A turn of the timer lets the import's own steps after the host's answer run, so a test
          // can check the outcome as soon as answer resolves.
          await new Promise((done) => setTimeout(done));
        };
        calls.push({ paths, options, answer });
      }),
    onImportProgress: (listener) => {
      tell = listener;
      return () => {};
    },
    // Null means that the file has no path of its own; takeFiles drops it and reports an error if
    // no path is left.
    pathForFile: (file) => Promise.resolve(file.name === 'in an archive.pellu' ? null : `/${file.name}`),
    collections: {
      add: (id, members) => {
        // Keeps the collection's id with the designs' ids, to show where an import was filed.
        filed.push([id, members.designIds]);
        return Promise.resolve(collection(id));
      },
    },
  });
  const imports = TestBed.inject(LibraryImports);
  const { status } = TestBed.inject(WindowState);
  const progress = (file: string): void =>
    tell({ file, index: 0, count: 1, step: 'Reading', done: 0, total: 0 });
  return { imports, calls, filed, status, progress, finish: () => tell(null) };
}

test('of dropped files, packages and web-shop exports are imported', async () => {
  const { imports, calls, status } = startImports();
  const drop = (...names: string[]): Promise<void> =>
    imports.takeFiles(names.map((name) => new File([], name)));
  await drop('a.png');
  expect(status()).toBe('Only .pellu packages and quorrin exports (.quorrin.json) can be imported.');
  await drop('in an archive.pellu');
  expect(status()).toMatch(/^Could not read the dropped files/);
  expect(calls).toEqual([]);
  // Not awaited, since this import ends only with an answer that the test never gives. The
  // capitals show that the file's ending is matched in either case.
  void drop('Card.PELLU', 'a.png', 'b.quorrin.json');
  await new Promise((done) => setTimeout(done));
  expect(calls[0]!.paths).toEqual(['/Card.PELLU', '/b.quorrin.json']);
});

test('designs go into the collection that showed when their import began', async () => {
  const { imports, calls, filed, status } = startImports();
  const scope = TestBed.inject(ChosenScope);
  scope.showCollection(collection('shop'));
  void imports.runImport(['/A.pellu']);
  // By now the import has read its collection, which it does before it asks the host, so this
  // change must not move the design.
  scope.showCollection(collection('other'));
  await calls[0]!.answer([stored('A')]);
  expect([filed, status()]).toEqual([[['shop', ['A']]], 'Imported “A” into “Collection shop”']);
});

// Four questions wait: the first is left, the second copied, and the third answered for the fourth
// too.
test('questions are asked one after the other, or answered together', async () => {
  const { imports, calls, status } = startImports();
  void imports.runImport(['/A.pellu', '/B.pellu', '/C.pellu', '/D.pellu']);
  await calls[0]!.answer(['A', 'B', 'C', 'D'].map((name) => alreadyThere(name)));
  const [first, second, third] = imports.asking();
  await imports.decide(first!, 'cancel');
  // This question has left the list already, so a second answer to it starts no import and leaves
  // the status as it was.
  await imports.decide(first!, 'replace');
  expect([calls.length, status()]).toEqual([1, 'Left “My A” as it was']);
  void imports.decide(second!, 'copy');
  void imports.decide(third!, 'replace', true);
  // No wait is needed here: decide reaches the host before its first pause.
  expect(calls.slice(1).map(({ paths, options }) => [paths, options.decisions])).toEqual([
    [['/B.pellu'], { '/B.pellu': 'copy' }],
    [['/C.pellu', '/D.pellu'], { '/C.pellu': 'replace', '/D.pellu': 'replace' }],
  ]);
  // The versions are those that the questions were asked about, sent along because a design may
  // have changed before its answer.
  expect(calls[2]!.options.versions).toEqual({ '/C.pellu': 'C 1', '/D.pellu': 'D 1' });
  expect(imports.asking()).toEqual([]);
});

// Only B comes with a time of change. Answering A with “replace” for all takes C along, while B
// stays and has to be answered by itself.
test('an answer for all replaces no design that holds changes of which it said nothing', async () => {
  const { imports, calls } = startImports();
  void imports.runImport(['/A.pellu', '/B.pellu', '/C.pellu']);
  await calls[0]!.answer([
    alreadyThere('A'),
    alreadyThere('B', '2026-12-24T10:00:00.000Z'),
    alreadyThere('C'),
  ]);
  void imports.decide(imports.asking()[0]!, 'replace', true);
  expect(calls[1]!.paths).toEqual(['/A.pellu', '/C.pellu']);
  expect(imports.asking().map(({ path }) => path)).toEqual(['/B.pellu']);
});

test('another try takes the place of its issue, and of the design that was stored incomplete', async () => {
  const { imports, calls } = startImports();
  const news: DesignNews[] = [];
  TestBed.inject(DesignRenames).onNews((one) => news.push(one));
  void imports.runImport(['/A.pellu', '/B.pellu']);
  // A is stored but lacks a picture, and B failed, so both become issues; the failed one is listed
  // first.
  await calls[0]!.answer([stored('A', { missing: ['a.png (timed out)'] }), failed('B', true)]);
  expect(imports.issues().map(({ file }) => file)).toEqual(['B.pellu', 'A.pellu']);
  void imports.retry(imports.issues()[1]!);
  await calls[1]!.answer([stored('A', { replaced: true })]);
  // A was stored, so its id goes along and the new import replaces it instead of adding a second
  // design.
  expect(calls[1]!.options).toEqual({ replaceId: 'A' });
  expect(imports.issues().map(({ file }) => file)).toEqual(['B.pellu']);
  expect(news).toEqual([{ kind: 'replaced', id: 'A' }]);
});

test('a design that the person has changed since is replaced only with their consent', async () => {
  const { imports, calls } = startImports();
  const dialogs = TestBed.inject(AppDialogs);
  void imports.runImport(['/A.pellu']);
  await calls[0]!.answer([stored('A', { missing: ['a.png (timed out)'] })]);
  // Has to come after the answer, because a finished import clears the mark of change from the
  // designs it stored.
  TestBed.inject(DesignRenames).saved('A');
  const again = imports.retry(imports.issues()[0]!);
  expect(dialogs.current()?.message).toBe('You have changed “A” since it was imported');
  // The first button refuses: nothing is imported and the issue stays, so it can be tried once
  // more below.
  dialogs.answer(0);
  await again;
  expect([calls.length, imports.issues().length]).toEqual([1, 1]);
  // The design still counts as changed, so the question comes again, and this time the second
  // button agrees.
  void imports.retry(imports.issues()[0]!);
  dialogs.answer(1);
  await new Promise((done) => setTimeout(done));
  expect(calls[1]!.options).toEqual({ replaceId: 'A' });
});

test('an import runs until the last of several has ended, and a failure leaves the rest alone', async () => {
  const { imports, calls, status, progress, finish } = startImports();
  void imports.runImport(['/A.pellu']);
  void imports.runImport(['/B.pellu']);
  progress('B.pellu');
  // One of two running imports fails. The count falls from 2 to 1, so the progress of the other is
  // kept.
  await calls[0]!.answer(new Error('the library is busy'));
  expect([status(), imports.importing(), imports.progress()?.file]).toEqual([
    'Import failed: the library is busy',
    true,
    'B.pellu',
  ]);
  // Null as progress while an import still runs means that the files are read and covers are being
  // drawn.
  finish();
  expect([imports.progress(), imports.drawingCovers()]).toEqual([null, true]);
  await calls[1]!.answer([stored('B')]);
  expect([imports.importing(), imports.drawingCovers()]).toEqual([false, false]);
});

test('a recipe among the files is shown as one that was pasted', async () => {
  const { imports, calls, status } = startImports();
  void imports.runImport(['/cards.json']);
  await calls[0]!.answer([{ file: 'cards.json', path: '/cards.json', ok: false, recipe: '{"designs": []}' }]);
  expect(TestBed.inject(RecipeDraft).text()).toBe('{"designs": []}');
  // The import doesn't wait for the sheet that it opens, so the test polls for it.
  await expect.poll(() => TestBed.inject(Dialogs).shown().length).toBe(1);
  // A recipe that comes alone gets no summary; the sheet takes its place.
  expect(status()).toBe('');
});
