import { TestBed } from '@angular/core/testing';
import type { LibraryPicture } from '@vantelle/host-bridge';
import { expect, test } from 'vitest';
import { userEvent } from 'vitest/browser';
import { collage, frame, openCollage, PHOTO, photo } from '../collage-studio.fixture.ts';
import { CollageImagesPanel } from './images-panel.component.ts';

const inLibrary = (name: string, ext = 'jpg') =>
  ({
    hash: name,
    name,
    ext,
    url: PHOTO,
    bytes: 1,
    source: 'upload',
    designs: [],
    tags: [],
  }) as LibraryPicture;

async function panel(pictures: () => Promise<LibraryPicture[]>) {
  const media = ['Boats', 'Dogs'].map(photo);
  const project = collage([frame('left', [0, 0.5], 'Boats'), frame('right', [0.5, 0.5])], { media });
  const open = await openCollage(project, {
    listPictures: pictures,
    usePicture: async (_id, hash) => ({ ref: `assets/${hash}.png`, url: PHOTO, mime: 'image/png' }),
  });
  const fixture = TestBed.createComponent(CollageImagesPanel);
  const root = fixture.nativeElement as HTMLElement;
  root.style.width = '260px';
  document.body.append(root);
  await fixture.whenStable();
  const find = (selector: string): HTMLElement | null => root.querySelector(selector);
  const type = async (words: string): Promise<void> => {
    const field = find('input[type=search]') as HTMLInputElement;
    field.value = words;
    field.dispatchEvent(new Event('input'));
    await fixture.whenStable();
  };
  return { ...open, fixture, root, find, type };
}

test('photos of the collage and the library fill frames; one in use is ticked, the other can be taken out', async () => {
  const { studio, fixture, find } = await panel(async () => [
    inLibrary('Lake'),
    inLibrary('Dogs'),
    inLibrary('Logo', 'svg'),
  ]);
  await expect.poll(() => find('[data-library=Lake] button')).not.toBeNull();
  expect(find('[data-library=Logo]')).toBeNull();
  expect([find('[data-photo=Boats] i'), find('[data-forget=Boats]')]).toMatchObject([{}, null]);
  expect([find('[data-photo=Dogs] i'), find('[data-forget=Dogs]')]).toMatchObject([null, {}]);
  studio.select(['left']);
  find('[data-library=Dogs] button')!.click();
  await expect.poll(() => studio.project()!.items[0]).toMatchObject({ image: { media: 'Dogs' } });
  expect(studio.project()!.media).toHaveLength(2);
  await fixture.whenStable();
  find('[data-forget=Boats]')!.click();
  expect(studio.project()!.media).toHaveLength(1);
});

test('the library stays where it is while photos of it join the collage', async () => {
  const { studio, root, find } = await panel(async () =>
    Array.from('abcdefghijklmnop', (name) => inLibrary(name)),
  );
  Object.assign(root.style, { height: '260px', minHeight: '0', overflowY: 'auto' });
  await expect.poll(() => find('[data-library=e]')).not.toBeNull();
  const topOf = (): number => find('[data-library=e]')!.getBoundingClientRect().top;
  const before = topOf();
  for (const name of ['e', 'f']) {
    find(`[data-library=${name}] button`)!.click();
    await expect.poll(() => studio.project()!.media.map(({ ref }) => ref)).toContain(`assets/${name}.png`);
  }
  await expect.poll(() => find('[data-photo]')!.parentElement!.children.length).toBe(4);
  await expect.poll(() => Math.abs(topOf() - before)).toBeLessThan(2);
});

test('what is pressed in a short library stays under the pointer; the list above grows once it has left', async () => {
  const { studio, find } = await panel(async () => [inLibrary('Lake'), inLibrary('Hill')]);
  await expect.poll(() => find('[data-library=Lake] button')).not.toBeNull();
  const photos = (): number => find('[data-photo]')!.parentElement!.children.length;
  const topOf = (): number => find('[data-library=Lake]')!.getBoundingClientRect().top;
  const before = topOf();
  for (const name of ['Lake', 'Hill']) {
    await userEvent.click(find(`[data-library=${name}] button`)!);
    await expect.poll(() => studio.project()!.media.map(({ ref }) => ref)).toContain(`assets/${name}.png`);
  }
  expect([photos(), topOf()]).toEqual([2, before]);
  await userEvent.hover(find('input[type=search]')!);
  await expect.poll(photos).toBe(4);
});

test('a search that finds nothing says so, and a library that can’t be read says why', async () => {
  const { root, type } = await panel(async () => {
    throw new Error('the disk is gone.');
  });
  await expect.poll(() => root.innerText).toContain('Could not read the library: the disk is gone.');
  await type('dog');
  expect(root.querySelectorAll('[data-photo]')).toHaveLength(1);
  await type('cat');
  expect(root.innerText).toContain('No pictures match “cat”.');
});
