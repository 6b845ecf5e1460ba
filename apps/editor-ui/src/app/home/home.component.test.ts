import { TestBed } from '@angular/core/testing';
import type { PlatformBridge } from '@vantelle/host-bridge';
import { expect, test, vi } from 'vitest';
import { LibraryScope } from '../library/index.ts';
import { PLATFORM_BRIDGE } from '../state/platform-bridge.ts';
import { Home } from './home.component.ts';

test('a long name makes no small window scroll sideways', async () => {
  const name = 'Invitations and table cards for summer weddings, garden parties and other days outdoors';
  const members = { designIds: [], productIds: [], designCount: 0, productCount: 0 };
  const summer = { id: 'summer', name, modifiedAt: '', ...members };
  const bridge: PlatformBridge = { collections: { list: async () => [summer] } };
  TestBed.configureTestingModule({ providers: [{ provide: PLATFORM_BRIDGE, useValue: bridge }] });
  TestBed.inject(LibraryScope).showCollection(summer);
  const root = TestBed.createComponent(Home).nativeElement as HTMLElement;
  root.style.width = '700px';
  await vi.waitFor(() => expect(root.querySelector('h2')?.textContent).toBe(name));
  const main = root.querySelector('main')!;
  expect(main.scrollWidth).toBe(main.clientWidth);
});
