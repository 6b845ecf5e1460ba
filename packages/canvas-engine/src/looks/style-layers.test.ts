import { expect, test } from 'vitest';
import type { QtvStyles } from '../looks-record.ts';
import { layersOf, shadowFields, shadowsOf, strokeFields, strokesOf } from './style-layers.ts';

const usual = { color: '#000000', opacity: 1, enabled: true };

test('outlines and shadows are one list each, and are stored as they were', () => {
  const stored: QtvStyles = {
    strokeChecked: true,
    strokeColor: '#ff0000',
    strokeValue: 4,
    strokeOpacity: 0.5,
    strokeLayers: [{ ...usual, width: 9 }],
    shadowChecked: false,
    shadowColor: '#00ff00',
    shadowAngle: 90,
    shadowDistance: 10,
    shadowBlur: 3,
    shadowOpacity: 1,
    shadowLayers: [{ ...usual, x: 1, y: 2, blur: 0 }],
  };
  const [stroke, ...strokes] = strokesOf(stored);
  const [shadow, ...shadows] = shadowsOf(stored);
  expect([stroke, ...strokes]).toEqual([
    { color: '#ff0000', width: 4, opacity: 0.5, enabled: true },
    { ...usual, width: 9 },
  ]);
  expect([shadow, ...shadows]).toEqual([
    { color: '#00ff00', x: 0, y: 10, blur: 3, opacity: 1, enabled: false },
    { ...usual, x: 1, y: 2, blur: 0 },
  ]);
  expect({ ...strokeFields(stroke, strokes), ...shadowFields(shadow, shadows) }).toEqual(stored);
});

test('a shadow lies where it was placed, or where its angle leads in whole steps', () => {
  const shadowLayers = [{ angle: 90, distance: 10 }, { x: 3, angle: 90, distance: 10 }, {}, null as never];
  expect(layersOf({ qtvStyles: { shadowLayers, strokeLayers: [{ width: 3 }, {}] } })).toEqual({
    strokes: [{ ...usual, width: 3 }],
    shadows: [
      { ...usual, blur: 0, x: 0, y: 10 },
      { ...usual, blur: 0, x: 3, y: 0 },
      { ...usual, blur: 0, x: 0, y: 0 },
    ],
  });
  const [{ x, y }] = shadowsOf({ shadowAngle: 45, shadowDistance: 1 }, 0.05);
  expect([x, y]).toEqual([0.7, 0.7]);
});
