import { expect, test, vi } from 'vitest';
import type { ExportPage } from './export-page.ts';
import { PagePool } from './page-pool.ts';

test('a job that outlasts the window keeps its page between its steps, and lets it go at its end', async () => {
  const close = vi.fn<() => void>();
  const pool = new PagePool(async () => ({ close }) as unknown as ExportPage);
  await pool.during(async () => {
    await pool.use(async () => pool.end());
    await pool.use(async () => {});
    expect(close).not.toHaveBeenCalled();
  });
  expect(close).toHaveBeenCalledOnce();
});
