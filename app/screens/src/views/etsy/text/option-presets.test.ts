import { expect, test } from 'vitest';
import { presetsFor } from './option-presets.table.ts';

test.each([
  [['Birthday invitation'], 'Quantity: 1'],
  [['Baby shirt'], 'Size: XS'],
  [['', 'Lake poster'], 'Size: 5 × 7 in'],
  [['Coffee mug', 'Birthday card mug'], 'Size: 11 oz'],
  [['Door knob'], 'Size: '],
  [[''], 'Size: '],
])('the options offered for %j begin with “%s”', (texts, expected) => {
  const [first] = presetsFor(...texts);
  expect(`${first!.name}: ${first!.values[0] ?? ''}`).toBe(expected);
});
