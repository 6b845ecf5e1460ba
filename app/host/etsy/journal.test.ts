import { expect, test, vi } from 'vitest';
import { Journal, sendingsInMemory } from './journal.ts';

test('A listing that its design was linked to just before the application ended leaves room for another', () => {
  const journal = new Journal(sendingsInMemory());
  const made = journal.change(journal.start('card', 1), { state: 'made', listingId: 2 });
  expect(journal.open('card', 1)).toEqual(made);
  expect(journal.ofLink('card', 2)).toMatchObject({ operationId: made.operationId });
  expect(journal.open('card', 1)).toBeNull();
});

test('What is learnt of a listing from notes that were set aside changes nothing else of those that count', () => {
  const store = sendingsInMemory();
  const journal = new Journal(store);
  const old = journal.change(journal.start('card', 1), { state: 'linked', listingId: 2 });
  const now = journal.change(old, { body: { title: 'Card' } });
  journal.change(old, { isPublished: true });
  const other = journal.change({ ...old, operationId: 'op_other', listingId: 3 }, { isPublished: true });
  expect(journal.made()).toEqual([{ ...now, isPublished: true }, other]);
  // Each look at the shop learns the same once more: another program would pass a new file on.
  const write = vi.spyOn(store, 'write');
  journal.change(old, { isPublished: true });
  expect(write).not.toHaveBeenCalled();
});
