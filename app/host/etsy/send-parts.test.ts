import { expect, test } from 'vitest';
import { EtsyError } from './errors.ts';
import { Journal, sendingsInMemory, type MadeSending } from './journal.ts';
import type { ListingPart, Target } from './listing-parts.ts';
import { sendParts } from './send-parts.ts';
import { unsentParts } from './sent-listing.ts';

test('Options that may have reached Etsy count as sent no longer, unless Etsy has refused them', async () => {
  const journal = new Journal(sendingsInMemory());
  let sending: MadeSending = journal.change(journal.start('card', 1), { state: 'linked', listingId: 2 });
  let onEtsy = '';
  const options = (mark: string, failure?: EtsyError): ListingPart => ({
    kind: 'set',
    key: 'options',
    mark,
    label: 'the item options',
    isNeeded: true,
    async send() {
      if (failure?.code !== 'INVALID_LISTING') onEtsy = mark;
      if (failure) throw failure;
    },
  });
  const send = async (part: ListingPart): Promise<void> => {
    const target = { journal, sleep: async () => {} } as unknown as Target & {
      journal: Journal;
      sleep: never;
    };
    await sendParts(target, [part], sending).catch(() => {});
    sending = journal.ofLink('card', 2)!;
  };
  const isSent = (mark: string): boolean => {
    const { missing, changed } = unsentParts([options(mark)], sending);
    return missing.length + changed.length === 0;
  };
  await send(options('5 dollars'));
  await send(options('no price', new EtsyError('INVALID_LISTING')));
  expect([onEtsy, isSent('5 dollars')]).toEqual(['5 dollars', true]);
  await send(options('1 dollar', new EtsyError('NETWORK')));
  expect([onEtsy, isSent('5 dollars')]).toEqual(['1 dollar', false]);
  await send(options('5 dollars'));
  expect([onEtsy, isSent('5 dollars')]).toEqual(['5 dollars', true]);
});
