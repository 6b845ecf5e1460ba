/*
 * Checks what counts as used by a design: first usedIn alone on plain records, then DesignUse on a
 * board with two pages and unsaved changes.
 */
import { TestBed } from '@angular/core/testing';
import { expect, test } from 'vitest';
import { board, words } from '../../testing/board.fixture.ts';
import { DesignUse } from './design-use.ts';
import { hashOf } from '../../testing/files.fixture.ts';
import { usedIn } from './used-in.ts';
import { Choosing } from '../../views/editor/page/arranging/choosing.ts';
import { TextStyles } from '../../views/editor/page/texts/text-styles.ts';

test('files are found by package path and by address, fonts with their whole stack, drawings as SVG', () => {
  const drawing = `data:image/svg+xml;charset=utf-8,${encodeURIComponent('<svg/>')}`;
  // The last two records hold what must not break the reading: a font stack without a family, a
  // drawing whose percent code is cut short, and a bare hash in a note, which is no address and so
  // isn't counted.
  const { hashes, fonts, shapeSvgs } = usedIn([
    {
      src: `assets/images/${hashOf(1)}.png`,
      fill: { source: `pellu://vault/assets/${hashOf(2)}.jpg?w=240` },
    },
    { fontFamily: "'Great Vibes', cursive", qtvShapeSrc: drawing },
    { fontFamily: ',', qtvShapeSrc: 'data:image/svg+xml,%E0%A4%A' },
    { note: hashOf(3) },
  ]);
  expect([...hashes]).toEqual([hashOf(1), hashOf(2)]);
  expect([...fonts]).toEqual(["'Great Vibes', cursive", 'Great Vibes', ',']);
  expect(shapeSvgs).toEqual(['<svg/>']);
});

test('what is on the board counts before it is saved, what is only tried out stays as it is', async () => {
  const { openPage, store } = await board([words('t', 'Hi')], [words('u', 'You', { fontFamily: 'Lobster' })]);
  const use = TestBed.inject(DesignUse);
  // Lobster is only on the second page, so pages that aren't open count too. This first reading
  // also fills the caches that the next steps have to get past.
  expect(use.now().fonts).toContain('Lobster');
  store.setMusic({ url: `pellu://vault/assets/${hashOf(4)}.mp3`, name: 'Song', mime_type: 'audio/mpeg' });
  openPage.use(Choosing).selectLayer('t');
  openPage.use(TextStyles).setTextStyle('fontFamily', 'Anton');
  // Nothing was saved since the music and the font were set, so both must come from the open
  // document and the live page.
  expect([use.now().fonts.has('Anton'), use.now().hashes.has(hashOf(4))]).toEqual([true, true]);
});
