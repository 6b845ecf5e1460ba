/*
 * Checks the rows of the size table against the rules that other code relies on, then the facts
 * worked out for one printed, one screen and one video size.
 */
import { expect, test } from 'vitest';
import { presetById, PRESETS, presetSpec, type Preset } from './presets.ts';

test('every preset can be told by its id, its label and its canvas', () => {
  // A set drops duplicates, so the two counts differ as soon as an id is used twice.
  expect(new Set(PRESETS.map(({ id }) => id)).size).toBe(PRESETS.length);
  for (const preset of PRESETS) {
    // The words before the first number are the product's name in listings.
    expect(preset.label).toMatch(/^[A-Z][A-Za-z0-9 ]*[a-z] [\d.]+ × [\d.]+ (?:in|px)$/);
    const { width, height } = presetSpec(preset).canvas;
    // The proportions may differ by less than 0.3%.
    expect(Math.abs(width / height / (preset.w / preset.h) - 1)).toBeLessThan(0.003);
  }
});

test('the facts of a printed size, a screen and a video', () => {
  const preset: Preset = { id: 'card', label: 'Card 5 × 7 in', group: 'Cards', w: 5, h: 7, unit: 'in' };
  // On Letter paper one upright copy fits, but two fit when turned: 7 in across 8.5, and twice 5
  // in down 11. The empty objects match any entry, yet the list must have exactly four.
  expect(presetSpec(preset)).toMatchObject({
    id: 'card',
    inches: { width: 5, height: 7 },
    canvas: { width: 750, height: 1050 },
    dpi: 300,
    pixelsAtDpi: { width: 1500, height: 2100 },
    withBleed: { width: 5.25, height: 7.25 },
    format: 'pdf',
    perSheetPlain: [{ paper: '8.5 × 11 in (Letter)', count: 2, rotated: true }, {}, {}, {}],
  });
  const screen: Preset = { ...preset, w: 1080, h: 1920, unit: 'px', dpi: 72 };
  expect(presetSpec(screen)).toMatchObject({
    inches: null,
    bleed: null,
    dpi: 72,
    format: 'png',
    perSheet: [],
  });
  expect(presetSpec({ ...screen, video: true })).toMatchObject({
    canvas: { width: 540, height: 960 },
    pixelsAtDpi: { width: 1080, height: 1920 },
    format: 'mp4',
  });
  expect(presetById('elsewhere')).toBeUndefined();
});
