/*
 * Draws visible and unseen words on one page, then checks which ones the written SVG still holds.
 */
import { expect, test } from 'vitest';
import { drawPage, textbox } from '../../../packages/canvas-engine/testing/page.ts';
import { toSVG } from './to-svg.ts';

test('words that nobody can see don’t travel in a file with live text', async () => {
  const tiny = { scaleX: 1e-5, scaleY: 1e-5 };
  const unseen = [{ scaleX: 0 }, { scaleY: 1e-5 }, { ...tiny, angle: 30 }, { fill: 'transparent' }];
  const words = [{ left: 50 }, { scaleY: 0.05 }, ...unseen];
  await drawPage(words.map((more, at) => textbox({ id: `${at}`, text: `Word${at}`, ...more })));
  expect((await toSVG()).match(/Word\d/g)).toEqual(['Word0', 'Word1']);
});
