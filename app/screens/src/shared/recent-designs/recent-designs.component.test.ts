import { TestBed } from '@angular/core/testing';
import type { DrawnCover, LibraryRow, PlatformBridge } from '@vantelle/host-bridge';
import { expect, test } from 'vitest';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';
import { RecentDesigns, faceWidth, madeOn } from './recent-designs.component.ts';

const ROW = {
  id: 'd1',
  name: 'Teaser',
  width: 1080,
  height: 1080,
  createdAt: '2025-03-05T12:00:00',
} as LibraryRow;

const show = async (bridge: Record<string, unknown>) => {
  const opened: unknown[][] = [];
  const asked: unknown[][] = [];
  const platform = {
    listDesigns: (...query: unknown[]) => {
      asked.push(query);
      return Promise.resolve([ROW]);
    },
    loadDesign: (id: string) => Promise.resolve(`stored ${id}`),
    ...bridge,
  };
  TestBed.configureTestingModule({
    providers: [{ provide: PLATFORM_BRIDGE, useValue: platform as unknown as PlatformBridge }],
  });
  const fixture = TestBed.createComponent(RecentDesigns);
  fixture.componentRef.setInput('kind', 'video');
  fixture.componentRef.setInput('work', { open: (...values: unknown[]) => opened.push(values) });
  await fixture.whenStable();
  const root = fixture.nativeElement as HTMLElement;
  const open = async (): Promise<void> => {
    root.querySelector<HTMLElement>('[data-id=d1]')!.click();
    await fixture.whenStable();
  };
  return { root, opened, asked, open };
};

test.each([
  [1080, 1920, 84],
  [1920, 1080, 248],
  [0, 1080, 150],
])('the face of a design of %i × %i pixels is %i wide', (width, height, face) => {
  expect(faceWidth({ width, height })).toBe(face);
});

test('a design has its date when it is a time', () => {
  const dates = [
    { createdAt: '2025-03-05T12:00:00', importedAt: '' },
    { createdAt: '', importedAt: '2024-12-24T12:00:00' },
    { createdAt: 'long ago', importedAt: '' },
    { createdAt: '', importedAt: '' },
  ];
  expect(dates.map(madeOn)).toEqual(['Mar 5, 2025', 'Dec 24, 2024', '', '']);
});

test('it lists the designs of its studio and opens one as it was stored', async () => {
  const { root, asked, opened, open } = await show({});
  expect(asked).toEqual([['', { limit: 24, madeWith: 'video' }]]);
  expect(root.innerText.split(/\n+/)).toEqual(['Your recent videos', 'Video', 'Teaser', 'Mar 5, 2025']);
  await open();
  expect(opened).toEqual([['stored d1', false]]);
});

test('a cover shows as soon as it is drawn', async () => {
  let tell: (drawn: DrawnCover) => void = () => {};
  const { root } = await show({ onCoverDrawn: (listener: typeof tell) => void (tell = listener) });
  tell({ id: 'd1', cover: 'data:,new' });
  TestBed.tick();
  expect(root.querySelector('img')!.src).toBe('data:,new');
});

test('changes that were never saved come first; a failed offer of them is none', async () => {
  const restored = await show({ offerRecovery: () => Promise.resolve('kept') });
  await restored.open();
  expect(restored.opened).toEqual([['kept', true]]);
  TestBed.resetTestingModule();
  const failed = await show({ offerRecovery: () => Promise.reject(new Error('no')) });
  await failed.open();
  expect(failed.opened).toEqual([['stored d1', false]]);
});

test('a failure says why, and the cards can be pressed again', async () => {
  const { root, open } = await show({ loadDesign: () => Promise.reject(new Error('design d1 not found')) });
  await open();
  expect(root.querySelector('[role=alert]')!.textContent).toBe(
    'Could not open “Teaser”: design d1 not found',
  );
  expect(root.querySelector('button')!.disabled).toBe(false);
});

test('without designs, or without a list, there is no strip', async () => {
  expect((await show({ listDesigns: () => Promise.resolve([]) })).root.innerText).toBe('');
  TestBed.resetTestingModule();
  expect((await show({ listDesigns: () => Promise.reject(new Error('no library')) })).root.innerText).toBe(
    '',
  );
});
