/*
 * Changes the look of an already measured text and checks that it wraps like one created with that
 * look, so word widths cached for the old look are not reused.
 */
import { expect, test } from 'vitest';
import { drawPage, textbox } from '../../testing/page.ts';
import type { Textbox } from '../scene.ts';

/**
 * The é and the joined emoji fail the plain-letter test, so the library's own splitter takes this
 * string apart.
 */
const WORDS = 'Café, tea 👩‍🚀 and cake';

test.each([
  { fontWeight: 'bold' },
  { fontFamily: 'monospace' },
  { charSpacing: 200 },
  { fontSize: 31 },
  { styles: { 0: { 2: { fontSize: 60 } } } },
])('a text breaks its lines with %o as one that was made so', async (look) => {
  const texts = [
    textbox({ text: WORDS, width: 90 }),
    textbox({ id: 'new', text: WORDS, width: 90, ...look }),
  ];
  const { canvas } = await drawPage(texts);
  const [changed, made] = ['text', 'new'].map((id) => canvas.getItem(id) as Textbox);
  changed!.set(look);
  changed!.initDimensions();
  expect([changed!.textLines, changed!.width]).toEqual([made!.textLines, made!.width]);
  expect(changed!.textLines.join(' ')).toBe(WORDS);
});
