import { TestBed } from '@angular/core/testing';
import { expect, onTestFinished, test, vi } from 'vitest';
import { box } from '../../../testing/board.fixture.ts';
import { editing, FakeLibrary } from '../../../testing/editing.fixture.ts';
import { PageFit } from './page-fit.ts';

test('a fitted page stays fitted in a smaller window, and in its tab, until somebody zooms', async () => {
  const host = new FakeLibrary();
  host.add('a', [box('a1')]);
  host.add('b', [box('b1')]);
  const { store, tabs, open } = await editing(host);
  onTestFinished(() => void vi.unstubAllGlobals());
  const inWindow = (width: number): number => {
    vi.stubGlobal('innerWidth', width);
    TestBed.inject(PageFit).follow();
    return store.zoom();
  };
  vi.stubGlobal('innerHeight', 1000);
  vi.stubGlobal('innerWidth', 1000);
  await open('a');
  await open('b');
  expect([store.zoom(), inWindow(744)]).toEqual([1, 0.5]);
  store.setZoom(2);
  expect(inWindow(1000)).toBe(2);
  inWindow(744);
  await tabs.activateTab('a');
  expect(store.zoom()).toBe(0.5);
  await tabs.activateTab('b');
  expect(store.zoom()).toBe(2);
  TestBed.inject(PageFit).fill();
  const filling = store.zoom();
  await tabs.activateTab('a');
  expect([store.zoom(), inWindow(2000)]).toEqual([0.5, 1]);
  await tabs.activateTab('b');
  expect(store.zoom()).toBeGreaterThan(Math.max(1, filling));
});

test('the bleed stays in sight round a page that fills the board', async () => {
  const host = new FakeLibrary();
  host.add('a', [box('a1')]);
  const { store, open } = await editing(host);
  onTestFinished(() => void vi.unstubAllGlobals());
  vi.stubGlobal('innerHeight', 2000);
  vi.stubGlobal('innerWidth', 2000);
  await open('a');
  const fill = (): number => (TestBed.inject(PageFit).fill(), store.zoom());
  const alone = fill();
  store.open({
    ...store.document()!,
    print: { width: 10, height: 10, unit: 'in' },
    bleed: true,
    bleed_value: 1,
  });
  expect(fill()).toBeLessThan(0.9 * alone);
});

test('a small page opens as large as it is; the pixels of a video are shown, not those that it is stored with', async () => {
  const host = new FakeLibrary();
  host.add('a', [box('a1')]);
  const { store, open } = await editing(host);
  onTestFinished(() => void vi.unstubAllGlobals());
  vi.stubGlobal('innerHeight', 5000);
  vi.stubGlobal('innerWidth', 5000);
  await open('a');
  expect(store.zoom()).toBe(1);
  store.open({ ...store.document()!, video: true });
  TestBed.inject(PageFit).show('whole');
  expect(store.zoom()).toBe(2);
});
