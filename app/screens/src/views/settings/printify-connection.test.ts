import { TestBed } from '@angular/core/testing';
import type { ProviderStatus } from '@vantelle/host-bridge';
import { expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';
import { PrintifyConnection } from './printify-connection.component.ts';

test('a pasted token leaves its field at once, refused or taken, and extra rights are told', async () => {
  const sent: string[] = [];
  let status: ProviderStatus = { kind: 'printify', available: true, connected: false };
  const products = {
    status: async () => status,
    shops: async () => [{ id: '1', title: 'Lake shop', salesChannel: 'disconnected' }],
    printifyConnectWithToken: async (token: string) => {
      sent.push(token);
      if (token === 'old')
        return { error: { code: 'TOKEN_REFUSED', message: 'Printify refused this token.' } };
      status = { ...status, connected: true, scopes: ['shops.read', 'orders.write'] };
      return { ...status, shops: [] };
    },
  };
  TestBed.configureTestingModule({ providers: [{ provide: PLATFORM_BRIDGE, useValue: { products } }] });
  const fixture = TestBed.createComponent(PrintifyConnection);
  fixture.autoDetectChanges();
  const root = fixture.nativeElement as HTMLElement;
  const connect = async (token: string): Promise<void> => {
    await expect.poll(() => root.querySelector('input')).not.toBeNull();
    const field = root.querySelector('input')!;
    await userEvent.fill(field, token);
    await userEvent.keyboard('{Enter}');
    expect(field.value).toBe('');
  };
  const says = (words: string) => expect.poll(() => root.textContent).toContain(words);
  await connect('');
  await says('Paste your Printify token first.');
  await connect('old');
  await says('Printify refused this token.');
  await connect('  new  ');
  await says('Lake shop (no sales channel)');
  expect(root.textContent).toContain('This token can also orders.write.');
  expect(sent).toEqual(['old', 'new']);
});
