import { TestBed } from '@angular/core/testing';
import { expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { DesignPages } from './design-pages.component.ts';
import { design, useHost } from './library.fixture.ts';

const PICTURE = 'data:image/gif;base64,R0lGODlhAQABAAAAACw=';

const show = async (pages: number, cover: string | null) => {
  const asked: number[] = [];
  useHost({
    pageThumbnail: (_, page) => {
      asked.push(page);
      return page === 3 ? Promise.reject(new Error('no')) : Promise.resolve(PICTURE);
    },
  });
  const fixture = TestBed.createComponent(DesignPages);
  fixture.componentRef.setInput('design', design('1', { pageCount: pages, cover }));
  const opened: number[] = [];
  fixture.componentInstance.openPage.subscribe((page) => opened.push(page));
  await fixture.whenStable();
  const tile = (page: number) => (fixture.nativeElement as Element).querySelector(`[data-page="${page}"]`)!;
  return { asked, opened, tile };
};

test('only pages near the window are drawn, each once; the first is the cover', async () => {
  const { asked, tile } = await show(200, PICTURE);
  await vi.waitFor(() => expect(asked.length).toBeGreaterThan(4));
  expect(asked.slice(0, 3)).toEqual([2, 3, 4]);
  expect(Math.max(...asked)).toBeLessThan(100);
  tile(200).scrollIntoView();
  await vi.waitFor(() => expect(asked).toContain(200));
  tile(1).scrollIntoView();
  await vi.waitFor(() => expect(tile(2).querySelector('img')).toBeTruthy());
  expect(new Set(asked).size).toBe(asked.length);
});

test('a page that could not be drawn opens all the same', async () => {
  const { asked, opened, tile } = await show(3, null);
  await vi.waitFor(() => expect(asked).toEqual([1, 2, 3]));
  await userEvent.click(tile(3));
  expect([opened, tile(3).querySelector('img')]).toEqual([[3], null]);
});
