/*
 * Runs the version history against the browser's own store, where KeptChanges writes the design
 * and KeptVersions takes copies of what is stored. Each test works under a fresh random id, so
 * nothing kept by another test shows in its list. The tests pin down which versions give way once
 * there are more than twenty.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { KeptChanges } from './kept-changes.ts';
import { FROM_OTHER_TAB, KeptVersions } from './kept-versions.ts';

test('each state of a design is kept once, and twenty of them', async () => {
  const id = crypto.randomUUID();
  const changes = new KeptChanges(id);
  const versions = new KeptVersions(id);
  const keep = (words: string) =>
    changes.write({ revision: 1, fonts: [], text: JSON.stringify({ pages: [{ words }] }) });
  const labels = async () => (await versions.list()).map(({ label }) => label);

  await keep('first');
  await versions.addByItself();
  // The stored text is still the same, so this takes the place of the automatic version instead of
  // joining it.
  await versions.add('Saved version');
  expect(await labels()).toEqual(['Saved version']);

  const [first] = await versions.list();
  await keep('second');
  await versions.restore(first!.id);
  expect(await labels()).toEqual(['Before going back', 'Saved version']);
  // This read also takes in the mark that `restore` has set. Without it, every later `keep` would
  // return false and store nothing.
  expect(await changes.read()).toMatchObject({ text: expect.stringContaining('first') });

  for (let count = 0; count < 25; count++) {
    await keep(`more ${count}`);
    await versions.add(`${count}`);
  }
  // All of these were asked for, so the list is simply cut at its end: 24 down to 5 stay.
  expect(await labels()).toEqual(Array.from({ length: 20 }, (_, index) => `${24 - index}`));
  await expect(versions.restore(first!.id)).rejects.toThrow('no longer kept');
});

test('a version that somebody has saved outlasts an hour of those that are kept by themselves', async () => {
  const id = crypto.randomUUID();
  const [changes, versions] = [new KeptChanges(id), new KeptVersions(id)];
  const clock = vi.spyOn(Date, 'now');
  onTestFinished(() => clock.mockRestore());
  // Two minutes are just the pause that `addByItself` waits for, so each round adds a version.
  for (let minutes = 0; minutes <= 60; minutes += 2) {
    clock.mockReturnValue(minutes * 60_000);
    await changes.write({ revision: 1, fonts: [], text: JSON.stringify({ pages: [{ minutes }] }) });
    await (minutes ? versions.addByItself() : versions.add('Saved version'));
  }
  const kept = (await versions.list()).map(({ savedAt }) => savedAt / 60_000);
  // Of 31 versions, the 19 newest automatic ones stay, from minute 60 back to 24, and the saved
  // one from minute 0.
  expect([kept.length, kept[0], ...kept.slice(-2)]).toEqual([20, 60, 24, 0]);
});

test('a design that was set aside outlasts a long text that is typed in a tab with the older version', async () => {
  const id = crypto.randomUUID();
  const versions = new KeptVersions(id);
  const design = (words: string) => ({
    revision: 1,
    fonts: [],
    text: JSON.stringify({ pages: [{ words }] }),
  });
  await new KeptChanges(id).write(design('first'));
  await versions.setAside(2);
  // The store holds an empty text after `setAside`, so the design must be handed over, or `add`
  // would keep nothing.
  for (let pauses = 0; pauses < 25; pauses++) await versions.add(FROM_OTHER_TAB, design(`${pauses}`));
  expect((await versions.list()).at(-1)?.label).toBe('Before beginning again');
});
