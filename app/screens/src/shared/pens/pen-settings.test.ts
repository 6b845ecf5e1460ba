import { TestBed } from '@angular/core/testing';
import { beforeEach, expect, test } from 'vitest';
import { EditorPrefs } from '../../services/preferences/editor-prefs.ts';
import { CHANGED_PENS, ERASER } from './pen-preferences.ts';
import { PenSettings } from './pen-settings.ts';

beforeEach(() => localStorage.clear());

const kept = (): Record<string, unknown> => JSON.parse(localStorage.getItem('pellu.prefs')!);

test('stored pens and erasers keep within their limits', () => {
  const pen = { size: 500, color: '#FF0000', opacity: 0 };
  const marker = { size: 5, color: 'red', opacity: 1 };
  expect(CHANGED_PENS.read({ pen, marker })).toEqual({ pen: { size: 200, color: '#FF0000', opacity: 1 } });
  expect(ERASER.read({ size: -3 })).toEqual({ part: false, size: 20 });
});

test('a pen is stored when it settles, beside the settings of other features', () => {
  localStorage.setItem('pellu.prefs', JSON.stringify({ fromElsewhere: 7, drawTool: 'marker' }));
  const pens = TestBed.inject(PenSettings);
  pens.change({ size: 3 }, { live: true });
  pens.change({ color: '#112233' }, { live: true });
  expect([pens.settings(), kept().pens]).toEqual([{ size: 3, color: '#112233', opacity: 1 }, undefined]);
  pens.change({ opacity: 0 });
  TestBed.inject(EditorPrefs).setVisible('blend', false);
  expect(kept()).toMatchObject({
    fromElsewhere: 7,
    hidden: ['blend'],
    pens: { marker: { size: 3, color: '#112233', opacity: 1 } },
  });
  expect(pens.of('pen').color).toBe('#1a1a1a');
});
