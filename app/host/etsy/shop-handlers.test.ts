import fs from 'node:fs';
import path from 'node:path';
import type { EtsyConnection, EtsyStatus, SetupForm } from '@vantelle/host-bridge';
import { expect, onTestFinished, test, vi } from 'vitest';
import { openEtsyPeer, type EtsyPeer } from '../../testing/etsy-peer.ts';
import { testHost, type TestHost } from '../test-host.ts';
import { connectShop } from './connect-shop.ts';
import { EtsyError } from './errors.ts';
import { createMockService } from './mock-service.ts';
import type { PairingAnswer } from './service.ts';

async function hostWith(env: Record<string, string>): Promise<TestHost> {
  for (const [name, value] of Object.entries(env)) vi.stubEnv(name, value);
  onTestFinished(() => void vi.unstubAllEnvs());
  return testHost();
}

async function hostAt(): Promise<{ host: TestHost; peer: EtsyPeer }> {
  const peer = await openEtsyPeer();
  onTestFinished(peer.close);
  return { peer, host: await hostWith({ PELLU_ETSY_API: peer.base }) };
}

/** Everything that was written under a folder. */
const writtenIn = (folder: string): string =>
  fs
    .readdirSync(folder, { recursive: true, withFileTypes: true })
    .filter((entry) => entry.isFile())
    .map((entry) => fs.readFileSync(path.join(entry.parentPath, entry.name), 'latin1'))
    .join('\n');

test('Without a service nothing is asked, and the way by hand stands open', async () => {
  const host = await hostWith({ PELLU_ETSY_API: 'off' });
  const status = { kind: 'unavailable', available: false, mode: 'off', connected: false, connections: [] };
  expect(await host.desktop.call('etsy:status')).toEqual(status);
  for (const channel of ['etsy:connect', 'etsy:taxonomy', 'etsy:setup'])
    expect(await host.desktop.call(channel)).toMatchObject({ error: { code: 'SERVICE_UNAVAILABLE' } });
});

test('A shop is connected in the browser, and its credential is told to nobody', async () => {
  const { host, peer } = await hostAt();
  const told = [await host.desktop.call('etsy:connect')];
  expect(told).toMatchObject([{ connection: { shopName: 'MockPaperStudio' } }]);
  expect(host.desktop.opened).toEqual([expect.stringMatching(/^https:\/\/www\.etsy\.com\//)]);
  const status = await host.desktop.call<EtsyStatus>('etsy:status', { fresh: true });
  peer.next('taxonomy', {
    status: 500,
    body: JSON.stringify({ error: { message: peer.pairing.credential } }),
  });
  told.push(status, await host.desktop.call('etsy:taxonomy'));
  expect(told).toMatchObject([
    {},
    { kind: 'remote', connected: true },
    { error: { code: 'ETSY_UNAVAILABLE' } },
  ]);
  expect(JSON.stringify(told) + writtenIn(host.folder)).not.toContain(peer.pairing.credential);
  const [{ connectionId }] = status.connections as [EtsyConnection];
  expect(await host.desktop.call('etsy:disconnect', connectionId)).toMatchObject({ disconnected: true });
  expect(await host.desktop.call('etsy:sections')).toMatchObject({ error: { code: 'NOT_CONNECTED' } });
});

test('The shop tells what a listing can have, and gets what it lacks', async () => {
  const { host } = await hostAt();
  const returns: SetupForm = {
    kind: 'returns',
    acceptsReturns: true,
    acceptsExchanges: false,
    returnDeadline: 10,
  };
  const create = (form: SetupForm) => host.desktop.call('etsy:setup:create', undefined, form);
  expect(await create(returns)).toMatchObject({ error: { code: 'NOT_CONNECTED' } });
  await host.desktop.call('etsy:connect');
  const { nodes } = await host.desktop.call<{ nodes: object[] }>('etsy:taxonomy', 'another shop');
  expect(nodes).toContainEqual({ id: 211, path: 'Clothing › Unisex Adult Clothing › T-shirts' });
  expect(nodes).not.toContainEqual(expect.objectContaining({ id: 21 }));
  expect(await create(returns)).toEqual({ problems: [expect.stringContaining('14')] });
  const made = await create({ ...returns, returnDeadline: 14 });
  expect(made).toMatchObject({ created: true });
  expect(await create({ ...returns, returnDeadline: 14 })).toEqual({ ...(made as object), created: false });
  const { returnPolicies } = await host.desktop.call<{ returnPolicies: object[] }>('etsy:setup');
  expect(returnPolicies).toMatchObject([{}, {}, { label: 'Returns within 14 days' }]);
  expect(await host.desktop.call('etsy:attributes', undefined, 211)).toMatchObject({ leftOut: 1 });
  expect(await host.desktop.call('etsy:attributes', undefined, 0)).toEqual({ properties: [], leftOut: 0 });
  expect(await host.desktop.call('etsy:currency')).toEqual({ currency: 'USD' });
  expect(await host.desktop.call('etsy:sections')).toMatchObject({ sections: [{ title: 'Shirts' }, {}] });
});

const CONNECTED = { done: true, connection: { shopId: 1 } as EtsyConnection } as const;
const line = (): never => {
  throw new EtsyError('NETWORK');
};

/** Connects a shop while the service answers so, one after the other; it goes on with the last answer. */
async function connecting(answers: (() => PairingAnswer)[], authorizeUrl = 'https://www.etsy.com/oauth') {
  const [waits, opened]: [number[], string[]] = [[], []];
  const service = {
    ...createMockService(),
    connect: async () => ({ authorizeUrl, pending: 'one', pollInterval: 1 }),
    completeConnect: async () => (answers.length > 1 ? answers.shift()! : answers[0]!)(),
  };
  const wait = async (time: number): Promise<void> => void waits.push(time);
  const openPage = async (address: string): Promise<void> => void opened.push(address);
  const end = await connectShop({ service, openPage, wait }).catch((failure: EtsyError) => failure.toJSON());
  return { end, waits, opened };
}

test('A line that fails for a moment doesn’t end the connecting', async () => {
  const { end, waits } = await connecting([() => ({ done: false }), line, () => CONNECTED]);
  expect([end, waits]).toEqual([CONNECTED.connection, [2000, 2000]]);
});

test.each([
  [
    'the seller declines',
    () => ({ done: false, final: true, status: 'denied' }) as const,
    'NOT_CONNECTED',
    0,
  ],
  [
    'the attempt is over',
    () => ({ done: false, final: true, status: 'expired' }) as const,
    'PAIRING_NOT_FOUND',
    0,
  ],
  ['nobody answers on Etsy', () => ({ done: false }) as const, 'NETWORK', 300],
])('No shop is connected when %s', async (_, answer, code, waited) => {
  const { end, waits } = await connecting([answer]);
  expect([end, waits.length]).toMatchObject([{ code }, waited]);
});

test.each(['http://www.etsy.com/', 'https://www.etsy.com.example/', 'https://api.etsy.com/', ''])(
  'The page %s isn’t opened to allow access',
  async (address) => {
    const { end, opened } = await connecting([() => CONNECTED], address);
    expect([end, opened]).toMatchObject([{ code: 'UNKNOWN' }, []]);
  },
);
