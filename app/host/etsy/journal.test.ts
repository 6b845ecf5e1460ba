import { expect, test } from 'vitest';
import { Journal, sendingsInMemory } from './journal.ts';

test('A listing that its design was linked to just before the application ended leaves room for another', () => {
  const journal = new Journal(sendingsInMemory());
  const made = journal.change(journal.start('card', 1), { state: 'made', listingId: 2 });
  expect(journal.open('card', 1)).toEqual(made);
  expect(journal.ofLink('card', 2)).toMatchObject({ operationId: made.operationId });
  expect(journal.open('card', 1)).toBeNull();
});
