/*
 * Checks that lines of several words with letters other than Latin become one element per word,
 * their text unchanged.
 */
import { expect, test } from 'vitest';
import { setWordsApart } from './words-apart.ts';

test('words that other fonts may draw are set one by one, and say the same', () => {
  const lines = ['ٹھیک ہے، 15:30 پر ', 'Tea & cakes', 'Καφές', 'रवि ♥ प्रिया'];
  const svg = document.createElementNS('http://www.w3.org/2000/svg', 'svg');
  svg.innerHTML = `<text>${lines.map((line) => `<tspan>${line.replace('&', '&amp;')}</tspan>`).join('')}</text>`;
  setWordsApart(svg);
  const runs = [...svg.querySelectorAll('text > tspan')];
  expect(runs.map(({ textContent }) => textContent)).toEqual(lines);
  // Tea & cakes is all Latin, and the Greek line has no gap; the first line's last blank stays
  // with its fourth word.
  expect(runs.map(({ childElementCount }) => childElementCount)).toEqual([4, 0, 0, 3]);
  // Outside the document computed styles are empty, and neighbours would seem alike.
  document.body.append(svg);
  const features = Array.from(runs[0]!.children, (word) => getComputedStyle(word).fontFeatureSettings);
  expect(features.slice(1).every((own, at) => own !== features[at])).toBe(true);
});
