import { TestBed } from '@angular/core/testing';
import { expect, test } from 'vitest';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';
import { DesignRows } from './design-rows.ts';
import { designRow, ProductsHost } from './products.fixture.ts';

test('every design and collage of a large library can be chosen, but no video, and for a listing only designs', async () => {
  const designs = Array.from({ length: 1001 }, (_, index) => designRow(String(index)));
  const others = [designRow('film', { madeWith: 'video' }), designRow('wall', { madeWith: 'collage' })];
  const host = new ProductsHost([...others, ...designs]);
  TestBed.configureTestingModule({ providers: [{ provide: PLATFORM_BRIDGE, useValue: host.bridge }] });
  const rows = TestBed.inject(DesignRows);
  await expect.poll(() => rows.rows().length).toBe(1002);
  expect([rows.of('1000')?.name, rows.of('film')]).toEqual(['Design 1000', null]);
  expect([rows.rows()[0]!.id, rows.listable()[0]!.id]).toEqual(['wall', '0']);
});
