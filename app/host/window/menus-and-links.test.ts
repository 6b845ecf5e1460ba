import { expect, test } from 'vitest';
import { outsideLink, SITE } from './outside-link.ts';
import { readMenuItems } from './page-menu.ts';
import { textContextMenu } from './text-menu.ts';

test.each([
  ['mailto:a@b.c', true],
  ['https://www.facebook.com/reel/123/', true],
  ['https://www.facebook.com/reel/abc', false],
  ['http://pixabay.com/', false],
  ['https://pixabay.com/photos', true],
  ['https://www.pixabay.com/', false],
  [`https://www.${SITE}/help/`, true],
  [`https://${SITE}.example.org/`, false],
  ['javascript:alert(1)', false],
  ['no link', false],
])('may %s leave? %s', (link, leaves) => expect(outsideLink(link)).toBe(leaves));

test('the page’s menu shows entries, lines and submenus, and nothing else that a page may send', () => {
  const cut = { id: 'cut', label: 'Cut', enabled: true, keys: 'Ctrl+X' };
  const menu = [cut, { separator: true }, { label: 'Order', items: [cut, 7] }];
  expect(readMenuItems([...menu, { role: 'paste', label: 5 }, 'x'])).toEqual([
    ...menu.slice(0, 2),
    { label: 'Order', items: [cut] },
  ]);
});

test('the text menu shows on fields and on selected words', () => {
  const nothing = { editable: false, selectedText: '  ', canCut: false, canCopy: false, canPaste: false };
  expect(textContextMenu(nothing)).toBeNull();
  expect(textContextMenu({ ...nothing, selectedText: 'word' })).toHaveLength(3);
  expect(textContextMenu({ ...nothing, editable: true })).toContainEqual({
    role: 'selectAll',
    label: 'Select All',
    enabled: true,
  });
});
