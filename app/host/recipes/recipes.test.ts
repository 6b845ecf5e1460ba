/*
 * Sends recipe texts through the host's channels, as the window would, and compares the answers
 * with what then lies in the vault and its collections. The helpers at the top take an example
 * recipe, change it where needed, hand it over in two parts and call a channel on it. Each test
 * builds a host of its own, so counts in the vault start from nothing. The tests go from checking
 * and importing, through refused and undone imports, to reading in a separate process and
 * exporting a design as a recipe.
 */
import fs from 'node:fs';
import path from 'node:path';
import { startWorker } from '@vantelle/desktop/system/worker-process';
import { RECIPE_EXAMPLES } from '@vantelle/recipes/examples';
import type { Recipe } from '@vantelle/recipes/types';
import type { CheckedRecipe, MadeRecipe, Refusal } from '@vantelle/host-bridge';
import { CollectionStore } from '@vantelle/vault';
import { expect, test } from 'vitest';
import { testHost, type TestHost } from '../test-host.ts';
import { answerDialogs } from '../../harness/given-answers.ts';

const textOf = (id: string): string => RECIPE_EXAMPLES.find((example) => example.id === id)!.text;
/**
 * Replaces whole fields at the top of the recipe and goes no deeper. Callers that alter only the
 * pages therefore spread the first design into the new one, or its other fields would be lost.
 */
const changed = (id: string, changes: (recipe: Recipe) => object): string => {
  const recipe = JSON.parse(textOf(id)) as Recipe;
  return JSON.stringify({ ...recipe, ...changes(recipe) });
};
/**
 * The first call, marked true, throws away the text of an earlier ask; the second adds the rest. A
 * text of 100 characters or fewer makes the second part empty, which adds nothing. The channel
 * itself then gets no text, because the host has kept it.
 */
async function ask<Answer>(host: TestHost, channel: string, text: string): Promise<Answer> {
  await host.desktop.call('recipe:add', text.slice(0, 100), true);
  await host.desktop.call('recipe:add', text.slice(100), false);
  return host.desktop.call<Answer>(channel);
}
const check = (host: TestHost, text: string) => ask<CheckedRecipe>(host, 'recipe:check', text);
/**
 * The joined type lets a test read designIds or error without first asking which of the two came
 * back.
 */
const make = (host: TestHost, text: string) => ask<MadeRecipe & Refusal>(host, 'recipe:import', text);
const collections = (host: TestHost) => new CollectionStore(host.vault.root).list();

test('a recipe is looked at without a trace, then made, and filed under one collection each time', async () => {
  const host = await testHost();
  // Fonts that neither come with the application nor lie in the library.
  const text = textOf('graduation-invitation')
    .replaceAll('Montserrat', 'Nowhere Sans')
    .replaceAll('Playfair Display', 'Nowhere Serif');
  const { summary, issues } = await check(host, text);
  expect(summary).toMatchObject({ collection: 'Graduation 2027', designs: [{ size: '5 × 7 in', pages: 2 }] });
  expect(issues).toMatchObject([{ code: 'UNKNOWN_FONT' }, { code: 'UNKNOWN_FONT' }]);
  // Checking has stored neither a design nor a collection.
  expect([host.vault.count(), collections(host)]).toEqual([0, []]);

  const first = await make(host, text);
  const second = await make(host, text);
  expect(first).toMatchObject({
    collection: 'Graduation 2027',
    substitutedFonts: ['Nowhere Sans', 'Nowhere Serif'],
  });
  // Importing twice makes new designs both times, but they share one collection, in the order in
  // which they were made.
  const designIds = [...first.designIds, ...second.designIds];
  expect(collections(host)).toMatchObject([{ name: 'Graduation 2027', designIds }]);
  const { document } = host.vault.get(first.designIds[0]!)!;
  expect(document).toMatchObject({
    name: 'Graduation invitation',
    print: { width: 5, height: 7, unit: 'in' },
  });
  expect(document.pages).toHaveLength(2);
});

test('what can’t be read makes nothing, and says why', async () => {
  const host = await testHost();
  for (const text of ['', '{"version": "vantelle.recipe.v7"}']) {
    expect(await check(host, text)).toMatchObject({ summary: null, issues: [{ severity: 'error' }] });
    expect(await make(host, text)).toMatchObject({ error: { code: 'RECIPE_INVALID' } });
  }
  // The 5000 entries are one object repeated, which JSON writes out 5000 times. Only 100 issues
  // come back for them.
  const many = changed('bookmark', ({ designs: [design] }) => ({
    designs: [{ ...design, pages: [{ objects: Array(5000).fill({ type: 'html' }) }] }],
  }));
  expect((await check(host, many)).issues).toHaveLength(100);
  expect(host.vault.count()).toBe(0);
});

test('when the collection can’t be stored, none of the recipe is kept', async () => {
  const host = await testHost();
  // A plain file takes the place of the collections, so filing fails after the designs were
  // stored. That leads into the part of the import that removes them again.
  fs.writeFileSync(path.join(host.vault.root, 'collections'), 'in the way');
  expect(await make(host, textOf('graduation-invitation'))).toMatchObject({
    error: { code: 'IMPORT_FAILED' },
  });
  expect(host.vault.count()).toBe(0);
});

test('words that are too long for their box become smaller in the font that they get', async () => {
  const host = await testHost();
  const lobster = fs.globSync('content/assets/fonts/lobster*.ttf')[0]!;
  // The font has to be in the library before the import, which hands the library's fonts to the
  // reader.
  await host.vault.addFont(fs.readFileSync(lobster), 'ttf');
  // Both words get the same box and size, so only their length, 15 letters against 2, can make
  // their final sizes differ.
  const word = { type: 'text', width: 1, size: 40, text: 'Congratulations', font: 'Lobster' };
  const recipe = changed('bookmark', ({ designs: [design] }) => ({
    designs: [{ ...design, pages: [{ objects: [word, { ...word, text: 'Oh' }] }] }],
  }));
  const { designIds } = await make(host, recipe);
  const [long, short] = host.vault.get(designIds[0]!)!.document.pages[0]!.elements;
  // If “Oh” kept its size of 40, the long word would have to end below 20.
  expect(Number(long!.fontSize)).toBeLessThan(Number(short!.fontSize) / 2);
});

test('a long recipe is read in a process of its own, whose end is told', async () => {
  const host = await testHost();
  // A million spaces make the text long while the path stays a single line from 0,0 to 1,1.
  const d = `M0 0${' '.repeat(1_000_000)}L1 1`;
  const long = changed('bookmark', ({ designs: [design] }) => ({
    designs: [{ ...design, pages: [{ objects: [{ type: 'path', width: 1, d }] }] }],
  }));
  const script = path.join(import.meta.dirname, 'worker.ts');
  host.desktop.startWorker = () => startWorker(script, '');
  expect((await check(host, long)).summary).toMatchObject({ designs: [{ shapes: 1 }] });
  expect((await make(host, long)).designIds).toHaveLength(1);
  expect((await check(host, 'a'.repeat(20_000_001))).issues).toMatchObject([{ code: 'NOT_JSON' }]);
  // This process never answers and reports its end with code 1 as soon as someone listens, even
  // before onExit returns.
  const ended = {
    post() {},
    onMessage() {},
    kill() {},
    onExit: (listener: (code: number) => void) => listener(1),
  };
  host.desktop.startWorker = () => ended;
  // The end of the process arrives as an answer with an error, so the check neither hangs nor
  // rejects.
  expect(await check(host, long)).toMatchObject({ error: { message: expect.stringMatching(/too large/) } });
});

test('a design goes into a file that makes it again', async () => {
  const host = await testHost();
  const { designIds } = await make(host, textOf('invitation'));
  // The answers are prepared before the export is called, since nobody is there to give them.
  answerDialogs(host.desktop, host.folder);
  const written = await host.desktop.call<{ files: string[] }>('export:file', designIds[0], {
    format: 'recipe',
  });
  const text = fs.readFileSync(written.files[0]!, 'utf8');
  expect((await check(host, text)).summary).toMatchObject({
    designs: [{ name: 'Baby in Bloom — Invitation', texts: 4, shapes: 4, placeholders: 1, variables: 3 }],
  });
});
