import { expect, test } from 'vitest';
import { cleanSelection } from './clean-selection.ts';

const field = { elementId: 'e1' };

test('a selection keeps what it may hold, whatever was sent', () => {
  const fields = [
    {
      ...field,
      label: 7,
      fieldId: 'Name',
      maxLength: 900,
      permissions: { move: true, fly: true, rotate: 'yes' },
    },
    { elementId: '../x' },
    ...Array(128).fill(field),
  ];
  const {
    fields: kept,
    pages,
    add,
  } = cleanSelection({ preset: 'flexible', fields, pages: [0, 1.5, '2', 3] });
  expect(kept).toHaveLength(119);
  expect(kept[0]).toEqual({ ...field, label: '', maxLength: 500, permissions: { move: true } });
  expect([pages, add.text]).toEqual([[0, 3], true]);
  expect(cleanSelection(null)).toMatchObject({
    schema: 'v3',
    add: { text: false },
    sound: { replace: true },
  });
});
