import { TestBed } from '@angular/core/testing';
import type { PlatformBridge, StockHit, StockPage, StockQuery, StockStatus } from '@vantelle/host-bridge';
import { expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { STOCK_DRAG_TYPE } from '../../../services/media/drag-kinds.ts';
import { DOT, openDesign } from '../../../testing/files.fixture.ts';
import { StockSearch } from './stock-search.component.ts';

const status = (whose: StockStatus['whose']): StockStatus => {
  const ready = whose !== null;
  return { ready, pixabay: ready, whose, shared: whose === 'app', ending: null, canKeep: true };
};

const hit = (id: number): StockHit => ({
  kind: 'photo',
  id,
  page: '',
  tags: `sea ${id}`,
  user: 'mara',
  width: 300,
  height: 200,
  thumb: DOT,
  file: '',
});

const found = ({ page = 1 }: StockQuery, ...ids: number[]): { ok: true } & StockPage => ({
  ok: true,
  total: 70,
  page,
  perPage: 30,
  hits: ids.map(hit),
  cached: false,
});

type Search = NonNullable<PlatformBridge['stockSearch']>;

const show = async (stockSearch: Search, more: PlatformBridge = {}) => {
  openDesign({ stockSearch, stockStatus: async () => status('app'), ...more });
  const fixture = TestBed.createComponent(StockSearch);
  fixture.componentRef.setInput('kinds', ['photo', 'vector']);
  const root = fixture.nativeElement as HTMLElement;
  await fixture.whenStable();
  const ids = () => [...root.querySelectorAll('[data-stock-hit]')].map((tile) => tile.getAttribute('title'));
  const press = (words: string) =>
    userEvent.click([...root.querySelectorAll('button')].find((one) => one.textContent?.trim() === words)!);
  return { fixture, root, ids, press, field: () => root.querySelector<HTMLInputElement>('[data-stock-q]')! };
};

test('it opens with results, pages join without doubles, and the same words are not asked twice', async () => {
  const search = vi.fn<Search>(async (query) => found(query, ...(query.page === 1 ? [1, 2] : [2, 3])));
  const { ids, press, field, root } = await show(search);
  await vi.waitFor(() => expect(ids()).toHaveLength(2));
  await press('More results');
  await vi.waitFor(() => expect(ids()).toEqual(['sea 1 — by mara', 'sea 2 — by mara', 'sea 3 — by mara']));
  await userEvent.fill(field(), ' blue   sea ');
  await userEvent.keyboard('{Enter}{Enter}');
  await vi.waitFor(() => expect(root.textContent).toContain('70 photos of “blue sea”'));
  await userEvent.keyboard('{Enter}');
  const dragged = new DataTransfer();
  const [tile] = root.querySelectorAll('[data-stock-hit]');
  tile!.dispatchEvent(new DragEvent('dragstart', { dataTransfer: dragged }));
  expect(JSON.parse(dragged.getData(STOCK_DRAG_TYPE))).toEqual(hit(1));
  expect(search.mock.calls.map(([{ q, page }]) => [q, page])).toEqual([
    ['', 1],
    ['', 2],
    ['blue sea', 1],
  ]);
});

test('of two searches only the later one reaches the screen', async () => {
  const slow = Promise.withResolvers<void>();
  const { ids, press } = await show(async (query) => {
    if (query.kind === 'vector') return found(query, 7);
    await slow.promise;
    return found(query, 1);
  });
  await vi.waitFor(() => press('Vectors'));
  await vi.waitFor(() => expect(ids()).toEqual(['sea 7 — by mara']));
  slow.resolve();
  await new Promise((next) => setTimeout(next, 50));
  expect(ids()).toEqual(['sea 7 — by mara']);
});

test('a refusal shows its sentence with the way out, and a key that is saved then is used at once', async () => {
  const search = vi.fn<Search>(async () => ({ ok: false, code: 'busy', message: 'Pixabay is busy.' }));
  const setStockKey = vi.fn<NonNullable<PlatformBridge['setStockKey']>>();
  const { ids, root } = await show(search, { setStockKey });
  const find = (mark: string) => root.querySelector<HTMLElement>(`[data-${mark}]`)!;
  await vi.waitFor(() => expect(find('stock-error').textContent).toBe('Pixabay is busy.'));
  await vi.waitFor(() => expect(find('pixabay-key-input')).toBeTruthy());
  expect(root.querySelectorAll('pellu-pixabay-key')).toHaveLength(1);
  setStockKey.mockResolvedValueOnce({ error: { code: 'key', message: 'Pixabay did not accept that key.' } });
  await userEvent.fill(find('pixabay-key-input'), 'abc');
  await userEvent.click(find('pixabay-key-save'));
  await vi.waitFor(() =>
    expect(find('pixabay-key-said').textContent).toBe('Pixabay did not accept that key.'),
  );
  setStockKey.mockResolvedValueOnce({ ...status('own'), ending: 'f00d' });
  search.mockImplementation(async (query) => found(query, 1));
  await userEvent.click(find('pixabay-key-save'));
  await vi.waitFor(() => expect(ids()).toHaveLength(1));
});

test('without any key nothing is asked of the service', async () => {
  const search = vi.fn<Search>();
  const { root } = await show(search, { stockStatus: async () => status(null) });
  await vi.waitFor(() => expect(root.querySelector('[data-stock-off]')).toBeTruthy());
  expect([search.mock.calls.length, root.querySelector('[data-stock-hit]')]).toEqual([0, null]);
});
