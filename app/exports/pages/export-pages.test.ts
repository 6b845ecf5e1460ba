import type { ElementRecord, ResolvedDocument } from '@vantelle/design-format';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { ExportPage } from './export-page.ts';
import { drawPage, exportPages } from './export-pages.ts';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('a page may take longer the more of its photos are in a style, in groups too; one that hangs is given up', async () => {
  const styled: ElementRecord = { type: 'image', filters: [{ type: 'Stylize', style: 'scribble' }] };
  // Some programs write what an element hasn't got, too.
  const plain: ElementRecord = { type: 'image', filters: [{ type: 'Sepia' }], objects: null as never };
  const afterMinutes = (minutes: number, elements: ElementRecord[]): Promise<unknown> => {
    const call = () => new Promise((resolve) => setTimeout(resolve, minutes * 60_000, 'drawn'));
    const design = { pages: [{ page_num: 1, elements }] } as unknown as ResolvedDocument;
    return drawPage({ call } as unknown as ExportPage, design, 0).catch((failure: Error) => failure.message);
  };
  const drawings = [
    afterMinutes(1.5, [styled, styled, { type: 'group', objects: [styled, styled] }]),
    afterMinutes(1.5, [plain, plain, plain, plain]),
    afterMinutes(60, [styled]),
  ];
  await vi.advanceTimersByTimeAsync(3_600_000);
  expect(await Promise.all(drawings)).toEqual([
    'drawn',
    'timeout 60000ms at render',
    'timeout 70000ms at render',
  ]);
});

test('a busy computer may load the page for half a minute before it draws', async () => {
  const load = () => new Promise((resolve) => setTimeout(resolve, 30_000));
  const openPage = async () => ({ load, close: vi.fn() }) as never;
  const drawing = exportPages({ openPage }).use(async () => 'drawn');
  await vi.advanceTimersByTimeAsync(30_000);
  expect(await drawing).toBe('drawn');
});
