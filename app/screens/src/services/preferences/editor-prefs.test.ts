/*
 * Checks that stored settings outside their limits fall back or are cut, and that changes made
 * through `EditorPrefs` reach `localStorage` and read back the same.
 */
import { TestBed } from '@angular/core/testing';
import { beforeEach, expect, test } from 'vitest';
import { readPrefs } from './editor-prefs-record.ts';
import { EditorPrefs } from './editor-prefs.ts';

beforeEach(() => localStorage.clear());

const kept = (): Record<string, unknown> => JSON.parse(localStorage.getItem('pellu.prefs')!);

test.each(['7', '"light"', 'null', '[]', '{"theme', ''])(
  'stored %j reads as the usual settings',
  (stored) => {
    // Has to come before the injection, because `Preferences` reads storage once, when it is
    // created.
    localStorage.setItem('pellu.prefs', stored);
    const prefs = TestBed.inject(EditorPrefs);
    expect([prefs.visible('blend'), prefs.autosave(), prefs.commerce(), prefs.theme()]).toEqual([
      true,
      true,
      false,
      'system',
    ]);
  },
);

// With 'dark' as the usual theme, 'system' holds only if it was picked; 40 recent entries end as
// 30.
test.each([
  [{ theme: 'system' }, { theme: 'dark' }],
  [{ theme: 'system', themePicked: true }, { theme: 'system' }],
  [{ theme: 'light' }, { theme: 'light' }],
  [{ videoFormat: 'mp4' }, { videoFormat: 'mp4' }],
  [{ hidden: ['blend', 7] }, { hidden: ['blend'] }],
  [{ favourites: { font: ['a', 1], shape: 'b' } }, { favourites: { font: ['a'] } }],
  [{ recent: { font: Array(40).fill('a') } }, { recent: { font: Array(30).fill('a') } }],
])('%j reads as %j', (stored, read) =>
  expect(readPrefs(stored, 'dark')).toEqual(expect.objectContaining(read)),
);

test('a file format that is none is dropped', () => {
  expect(readPrefs({ videoFormat: 'MP4' }, 'dark')).not.toHaveProperty('videoFormat');
});

test('a change is stored at once and reads back unchanged', () => {
  const prefs = TestBed.inject(EditorPrefs);
  prefs.setVisible('blend', false);
  // Hiding it again still lists it once, since `setVisible` filters the name out first.
  prefs.setVisible('blend', false);
  prefs.setAutosave(false);
  prefs.setTheme('light');
  // Goes [a], [b, a], [a, b]: a repeated id moves to the front.
  for (const id of ['a', 'b', 'a']) prefs.markRecent('shape', id);
  for (const id of ['a', 'b', 'a']) prefs.toggleFavourite('font', id);
  // Runs the effect that sets the theme attribute; storage is written without it.
  TestBed.tick();
  expect(kept()).toMatchObject({ hidden: ['blend'], autosave: false, recent: { shape: ['a', 'b'] } });
  expect(readPrefs(kept(), 'system')).toEqual(prefs.state());
  expect([prefs.isFavourite('font', 'a'), document.documentElement.dataset.theme]).toEqual([false, 'light']);
  prefs.setTheme('system');
  // The undefined field replaces the stored false, and `JSON.stringify` then leaves it out.
  prefs.setAutosave(true);
  TestBed.tick();
  expect([kept().autosave, document.documentElement.dataset.theme]).toEqual([undefined, undefined]);
});
