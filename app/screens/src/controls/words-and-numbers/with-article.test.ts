import { expect, test } from 'vitest';
import { withArticle } from './with-article.ts';

test('an article goes by how the next word begins', () =>
  expect(
    ['oval', 'Arch', 'star', 'unicorn', '8-second film', '18 s', '11', '1 s', '110 s'].map(withArticle),
  ).toEqual([
    ...['an oval', 'an Arch', 'a star', 'a unicorn', 'an 8-second film'],
    ...['an 18 s', 'an 11', 'a 1 s', 'a 110 s'],
  ]));
