import { expect, test } from 'vitest';
import { EtsyError, type EtsyErrorCode } from './errors.ts';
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

test('Photos stand on Etsy as they do here, also after one that it refuses anew or whose answer nobody could read', async () => {
  const journal = new Journal(sendingsInMemory());
  let sending: MadeSending = journal.change(journal.start('card', 1), { state: 'linked', listingId: 2 });
  const taken = new Set<string>();
  const onEtsy: string[] = [];
  const send = async (names: string, failures: Record<string, EtsyErrorCode> = {}): Promise<void> => {
    const photos = names.split(' ').map((mark, index): ListingPart => {
      const shown = { rank: index + 1, altText: '' };
      return {
        ...({ kind: 'img', key: mark[0]!, mark, label: mark, isNeeded: false, shown } as const),
        async send({ operationId, rank }) {
          const failure = failures[mark];
          if (failure !== 'INVALID_LISTING' && !taken.has(operationId)) onEtsy.splice(rank - 1, 0, mark);
          taken.add(operationId);
          if (failure) throw new EtsyError(failure);
        },
      };
    });
    const target = { journal, sleep: async () => {} } as unknown as Parameters<typeof sendParts>[0];
    ({ sending } = await sendParts(target, photos, sending));
  };
  await send('a b', { a: 'UNKNOWN' });
  await send('a b');
  expect(onEtsy).toEqual(['a', 'b']);
  await send('a b2 c', { b2: 'INVALID_LISTING' });
  expect(onEtsy).toEqual(['a', 'b', 'c']);
  await send('a b3 c d');
  expect(onEtsy).toEqual(['a', 'b3', 'b', 'c', 'd']);
});
