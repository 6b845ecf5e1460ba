import { TestBed } from '@angular/core/testing';
import type { FileRemoval, PlatformBridge } from '@vantelle/host-bridge';
import { expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { OpenWorks } from '../../../services/open-work/open-works.ts';
import { hashOf, openDesign, picture } from '../../../testing/files.fixture.ts';
import { AssetActions } from './asset-actions.component.ts';
import type { AssetChange } from './asset-entry.ts';
import { hashesIn, namesOf } from './asset-words.ts';

const show = async (bridge: PlatformBridge, inputs: Record<string, unknown> = {}) => {
  openDesign(bridge);
  const fixture = TestBed.createComponent(AssetActions);
  for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
  const news: (AssetChange | string)[] = [];
  fixture.componentInstance.changed.subscribe((change) => news.push(change));
  fixture.componentInstance.failed.subscribe((failure) => news.push(failure));
  const choose = async (entry: string): Promise<void> => {
    const opener = document.body.appendChild(document.createElement('button'));
    opener.onclick = (event) => fixture.componentInstance.openFor(picture(1), event);
    opener.click();
    await userEvent.click(page.getByRole('menuitem', { name: entry }));
    await fixture.whenStable();
  };
  return { menu: fixture.componentInstance, news, choose };
};

const button = (name: string) => page.getByRole('button', { name });

test('the tags that the library knows stand in the field, so that saving keeps them', async () => {
  const setAssetTags = vi.fn(async (_hash: string, tags: string[]) => tags);
  const assetNames = async () => ({ [hashOf(1)]: { name: null, tags: ['gold', 'floral'] } });
  const { news, choose } = await show({ setAssetTags, assetNames });
  await choose('Tags…');
  await expect.element(page.getByRole('textbox', { name: 'Tags' })).toHaveValue('gold, floral');
  await userEvent.click(button('Save tags'));
  await vi.waitFor(() => expect(news).toEqual([{ note: 'Tagged: gold, floral', reload: true }]));
  expect(setAssetTags).toHaveBeenLastCalledWith(hashOf(1), ['gold', 'floral'], { add: false });
});

test('tags for new files join those that a file had from before', async () => {
  const setAssetTags = vi.fn(async (_hash: string, tags: string[]) => tags);
  const { menu } = await show({ setAssetTags });
  const address = (number: number): string => `pellu://vault/assets/images/${hashOf(number)}.png`;
  menu.tagNew(['blob:1', address(1), `${address(1)}?w=240`, address(2)]);
  await userEvent.fill(page.getByRole('textbox', { name: 'Tags' }), ' sea, , blue ');
  await userEvent.click(button('Save tags'));
  await vi.waitFor(() => expect(setAssetTags).toHaveBeenCalledTimes(2));
  expect(setAssetTags).toHaveBeenLastCalledWith(hashOf(2), ['sea', 'blue'], { add: true });
});

test('whoever leaves the question for tags without any is asked again after the next upload', async () => {
  const field = page.getByRole('textbox', { name: 'Tags' });
  const setAssetTags = vi.fn();
  const { menu } = await show({ setAssetTags });
  for (const key of ['{Enter}', '{Escape}']) {
    menu.tagNew([`pellu://vault/assets/images/${hashOf(1)}.png`]);
    await expect.element(field).toHaveFocus();
    await userEvent.keyboard(key);
    await expect.element(field).not.toBeInTheDocument();
  }
  expect(setAssetTags).not.toHaveBeenCalled();
});

test('a file in use is deleted only after a warning that names its designs', async () => {
  const usedBy = [{ id: 'a', name: 'Menu' }];
  const removePicture = vi.fn(async (_hash: string, options?: { force?: boolean }): Promise<FileRemoval> =>
    options?.force ? { removed: true, usedBy: [], bytesFreed: 9 } : { removed: false, usedBy, bytesFreed: 0 },
  );
  const holdFiles = vi.fn(async () => null);
  const { news, choose } = await show({ removePicture, holdFiles });
  const keepCopy = vi.fn();
  const work = {
    view: 'editor',
    openId: () => '',
    openName: () => '',
    isUnsaved: () => true,
    keepCopy,
  } as const;
  TestBed.inject(OpenWorks).add({
    ...work,
    save() {},
    undo() {},
    redo() {},
    remembered: () => [['a', [{ src: `assets/images/${hashOf(2)}.png` }, ['no file']]]],
    close: async () => true,
    bringUpToDate: async () => true,
    whenHere: async () => undefined,
  });
  await choose('Delete');
  const warning = () => document.querySelector('[role=alertdialog]')?.textContent;
  await vi.waitFor(() => expect(warning()).toContain('It is used in 1 design: Menu.'));
  // The library learns what the open design uses, and what undo may bring back, before it decides.
  expect([keepCopy.mock.calls.length, holdFiles.mock.calls, news]).toEqual([1, [['a', [hashOf(2)]]], []]);
  await userEvent.click(button('Remove anyway'));
  const note = 'Removed. The designs that used it will say so when you open them.';
  await vi.waitFor(() => expect(news).toEqual([{ note, reload: true }]));
});

test('an unused file goes at once; what the library refuses is told', async () => {
  const { news, choose } = await show({
    removePicture: async () => ({ removed: true, usedBy: [], bytesFreed: 9 }),
    renamePicture: async () => false,
  });
  await choose('Delete');
  await vi.waitFor(() => expect(news).toEqual([{ note: 'Deleted.', reload: true }]));
  await choose('Rename…');
  await userEvent.fill(page.getByRole('textbox', { name: 'Name of the picture' }), 'Cat');
  await userEvent.keyboard('{Enter}');
  await vi.waitFor(() =>
    expect(news.at(-1)).toBe('Could not rename: That picture is no longer in the library.'),
  );
});

test('words for tags, files and designs', () => {
  expect(hashesIn(['/vault/0123456789abcdef.png#x', '/vault/short.png'])).toEqual(['0123456789abcdef']);
  expect([[], ['A'], ['A', 'B', 'C']].map((names) => namesOf(names))).toEqual(['', 'A', 'A, B and C']);
  expect(namesOf(['A', 'B', 'C'], 2)).toBe('A, B and 1 more');
});
