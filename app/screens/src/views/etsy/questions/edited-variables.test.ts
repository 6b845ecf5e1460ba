import type { Variable } from '@vantelle/design-format';
import { expect, test } from 'vitest';
import { editedVariables, newQuestion, questionAbout } from './edited-variables.ts';

const name: Variable = { id: 'name', label: 'Name', type: 'text', max_length: 20, add_on_price: 2 };

test.each<[string, Partial<Variable>, Variable]>([
  [
    'an emptied field leaves it',
    { label: '', max_length: undefined },
    { id: 'name', type: 'text', add_on_price: 2 } as Variable,
  ],
  ['a required answer costs nothing', { required: true }, { ...name, required: true, add_on_price: null }],
  [
    'a photo is named by its question and has no length',
    { type: 'image' },
    { id: 'name_2', label: 'Name', type: 'image', add_on_price: null },
  ],
])('%s', (_what, changes, expected) => {
  const other: Variable = { id: 'name', label: 'Other', type: 'text' };
  const variables = changes.type ? [name, other] : [name];
  expect(editedVariables(variables, 0, changes)[0]).toEqual(expected);
});

test('each question of the seller’s own has a name of its own', () => {
  const first = newQuestion('text', []);
  expect([first.id, newQuestion('text', [first]).id, newQuestion('dropdown', [first]).id]).toEqual([
    'details',
    'details_2',
    'choice',
  ]);
});

test.each([
  ['Lena & Tom', 'Instead of “Lena & Tom”'],
  ['Together with their families and friends', 'Instead of “Together with their fam…”'],
])('the words “%s” are asked about as “%s”', (words, label) => {
  expect(questionAbout(words, [])).toMatchObject({ id: 'details', label, type: 'text' });
});
