import { TestBed } from '@angular/core/testing';
import { expect, test } from 'vitest';
import { openCollage, PHOTO, photoFile } from '../collage-studio.fixture.ts';
import { CollageStart } from './start.component.ts';

const addAssetBytes = async (_id: string, _bytes: unknown, _ext: string, name: string) => ({
  ref: `assets/${name}`,
  url: PHOTO,
});

/** The start screen over a library in which new designs can be made. */
async function onStart(createDesign = async () => ({ id: 'wall', name: '' })) {
  const { studio, host } = await openCollage(undefined, { createDesign, addAssetBytes } as never);
  await studio.work.close();
  const fixture = TestBed.createComponent(CollageStart);
  await fixture.whenStable();
  const root = fixture.nativeElement as HTMLElement;
  const click = async (selector: string): Promise<void> => {
    root.querySelector<HTMLElement>(selector)!.click();
    await fixture.whenStable();
  };
  return { studio, host, root, click };
}

test('a collage begins in the chosen size, and is stored before it is opened', async () => {
  const { studio, host, click } = await onStart();
  await click('[data-use=print]');
  await click('[data-size=print-12x12]');
  await click('[data-own-layout]');
  await expect.poll(() => studio.project()?.name).toBe('My collage');
  expect(studio.facts()).toBe('12 × 12 in');
  expect(host.designs.get('wall')).toMatchObject({
    width: 3600,
    collage: { items: [{ cell: { w: 1, h: 1 } }] },
  });
});

test('a side beyond the limits is held, and a layout with a mosaic arrives with its parts', async () => {
  const { studio, root, click } = await onStart();
  await click('[data-size=custom]');
  const width = root.querySelector<HTMLInputElement>('pellu-vnum input')!;
  width.value = '90000';
  width.dispatchEvent(new Event('change'));
  await click('[data-layout-group=birthday]');
  await click('[data-layout=bd-40]');
  await expect.poll(() => studio.project()?.width).toBe(8000);
  expect(studio.project()!.items.filter((item) => 'tile' in item).length).toBeGreaterThan(20);
  expect(studio.work.canUndo()).toBe(false);
});

test('photos that are dropped on the start are a collage at once', async () => {
  const { studio, root } = await onStart();
  const dataTransfer = new DataTransfer();
  for (const name of ['a.png', 'b.png']) dataTransfer.items.add(photoFile(name));
  root.dispatchEvent(new DragEvent('drop', { dataTransfer, cancelable: true }));
  await expect.poll(() => studio.project()?.items.filter((item) => 'image' in item).length).toBe(2);
});

test('a library that refuses is told of', async () => {
  const { studio, root, click } = await onStart(async () => {
    throw new Error('the disk is full.');
  });
  await click('[data-own-layout]');
  await expect
    .poll(() => root.querySelector('[role=alert]')?.textContent)
    .toBe('The collage could not be made: the disk is full.');
  expect([studio.designId(), studio.opening()]).toEqual([null, false]);
});
