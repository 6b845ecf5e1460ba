import { expect, test } from 'vitest';
import { repairCorruptStyleFills } from './style-fills.ts';
import type { DesignDocument } from '../types.ts';

test('character styles lose fills that are no colour, and slots that are lists', () => {
  const label = {
    type: 'textbox',
    styles: {
      0: { 0: { fill: 'red' }, 1: { fill: { source: { __zone_symbol__load: [] } }, fontSize: 12 }, 2: [] },
      1: [{ fill: null }, { deco: { fill: 7 } }],
    },
  };
  const doc = { pages: [{ elements: [] }, { elements: [{ type: 'group', objects: [label] }] }] };
  expect(repairCorruptStyleFills(doc as unknown as DesignDocument)).toEqual([
    { page: 2, type: 'textbox', removed: 2, arrays: 1, zoneJs: true },
  ]);
  expect(label.styles).toEqual({
    0: { 0: { fill: 'red' }, 1: { fontSize: 12 }, 2: {} },
    1: [{ fill: null }, { deco: {} }],
  });
});
