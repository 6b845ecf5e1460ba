import { TestBed } from '@angular/core/testing';
import { expect, test, vi } from 'vitest';
import { LibraryScope } from '../library/index.ts';
import { collection, designs, useHost } from '../library/library.fixture.ts';
import { Home } from './home.component.ts';

test('a long name makes no small window scroll sideways', async () => {
  const name = 'Invitations and table cards for summer weddings, garden parties and other days outdoors';
  const summer = { ...collection('summer', ['0']), name };
  useHost({ listDesigns: async () => designs(1), collections: { list: async () => [summer] } });
  TestBed.inject(LibraryScope).showCollection(summer);
  const fixture = TestBed.createComponent(Home);
  const root = fixture.nativeElement as HTMLElement;
  root.style.width = '700px';
  await vi.waitFor(() => expect(root.querySelector('h2')?.textContent).toBe(name));
  const main = root.querySelector('main')!;
  expect(main.scrollWidth).toBe(main.clientWidth);
});
