import { TestBed } from '@angular/core/testing';
import type { EtsyStatus } from '@vantelle/host-bridge';
import { expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';
import { EtsyConnection } from './etsy-connection.component.ts';

const OPEN: EtsyStatus = {
  kind: 'remote',
  available: true,
  mode: 'public',
  connected: false,
  connections: [],
};
const SHOP = { connectionId: 'conn_1', shopId: 55, shopName: 'LakeCards', lastSyncAt: null, scopes: [] };
const CONNECTED = {
  ...OPEN,
  connected: true,
  connections: [{ ...SHOP, connectedAt: '2026-05-01T10:00:00Z' }],
};

const show = (platform: object) => {
  TestBed.configureTestingModule({ providers: [{ provide: PLATFORM_BRIDGE, useValue: platform }] });
  const fixture = TestBed.createComponent(EtsyConnection);
  fixture.autoDetectChanges();
  const root = fixture.nativeElement as HTMLElement;
  const press = (words: string) =>
    userEvent.click([...root.querySelectorAll('button')].find((one) => one.textContent.includes(words))!);
  return { root, press, says: (words: string) => expect.poll(() => root.textContent).toContain(words) };
};

test('a shop is connected once the seller has allowed it, and disconnected again', async () => {
  let status = OPEN;
  const allowed = Promise.withResolvers<boolean>();
  const asked: string[] = [];
  const etsy = {
    status: async () => status,
    connect: async () => {
      asked.push('connect');
      if (asked.length === 1) return { error: { code: 'NOT_CONNECTED', message: 'Etsy said no.' } };
      await allowed.promise;
      status = CONNECTED;
      return { connection: CONNECTED.connections[0] };
    },
    disconnect: async (id: string) => {
      asked.push(id);
      status = OPEN;
      return { disconnected: true };
    },
  };
  const { press, says, root } = show({ etsy });
  await says('Connect Etsy Shop');
  await press('Connect');
  await says('Etsy said no.');
  await press('Connect');
  await says('Waiting for Etsy…');
  expect(root.querySelector('button')!.disabled).toBe(true);
  allowed.resolve(true);
  await says('LakeCards');
  await press('Disconnect');
  await says('Connect Etsy Shop');
  expect(asked).toEqual(['connect', 'connect', 'conn_1']);
});

test.each([
  [{ ...CONNECTED, mode: 'unreachable' }, 'Etsy service is temporarily unavailable.', 'LakeCards'],
  [
    { ...OPEN, available: false, mode: 'off' },
    'Etsy shop connection is not available yet.',
    'Connect Etsy Shop',
  ],
  [{ ...OPEN, available: false, mode: 'limited' }, 'currently in limited testing', 'not available yet.'],
])('a shop that can’t be reached or connected is never offered', async (status, told, hidden) => {
  const { root, says } = show({ etsy: { status: async () => status } });
  await says(told);
  expect(root.textContent).toContain('Products → New Product');
  expect(root.textContent).not.toContain(hidden);
  expect(root.querySelector('a')).toBeNull();
});

test('“Try again” asks the service afresh, and the links lead to the makers’ site', async () => {
  const etsy = {
    status: async (options?: { fresh?: boolean }) =>
      options?.fresh ? OPEN : { ...OPEN, mode: 'unreachable' },
  };
  const siteAddresses = async () => ({ home: 'https://vantelle.example/', help: '', support: '' });
  const { root, press, says } = show({ etsy, siteAddresses });
  await says('Try again');
  await press('Try again');
  await says('Connect Etsy Shop');
  expect([...root.querySelectorAll('a')].map(({ href }) => href)).toEqual([
    'https://vantelle.example/help/#etsy',
    'https://vantelle.example/privacy/#etsy',
  ]);
});
