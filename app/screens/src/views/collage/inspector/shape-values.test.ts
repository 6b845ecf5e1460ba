import { TestBed } from '@angular/core/testing';
import type { CollageItem } from '@vantelle/design-format/collage/index';
import { expect, test, vi } from 'vitest';
import { collage, openCollage } from '../collage-studio.fixture.ts';
import { CollageInspector } from './inspector.component.ts';

test('the fill and the outline of a shape begin with their usual colours, whatever it had before', async () => {
  const box = { x: 10, y: 20, width: 300, height: 100, rotation: 0 };
  const stroke = { color: '#123456', width: 9 };
  const shape = { kind: 'shape', id: 's', shape: 'rect', fill: '#00ff00', stroke, ...box } as CollageItem;
  const { studio } = await openCollage(collage([shape], { width: 2160, height: 2160 }));
  const fixture = TestBed.createComponent(CollageInspector);
  document.body.replaceChildren(fixture.nativeElement);
  studio.select(['s']);
  const press = async (selector: string): Promise<void> => {
    const found = await vi.waitFor(() => {
      const tick = fixture.nativeElement.querySelector(selector) as HTMLElement | null;
      if (!tick) throw new Error(`${selector} isn't there`);
      return tick;
    });
    found.click();
    await fixture.whenStable();
  };
  await press('[data-field=hasFill]');
  expect(studio.only()).toMatchObject({ fill: null });
  await press('[data-field=hasFill]');
  await press('[data-section=collage-effects]');
  await press('[data-field=hasStroke]');
  expect(studio.only()).not.toHaveProperty('stroke');
  await press('[data-field=hasStroke]');
  expect(studio.only()).toEqual({ ...shape, fill: '#f4a261', stroke: { color: '#ffffff', width: 6 } });
});
