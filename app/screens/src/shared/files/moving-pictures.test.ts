/*
 * Sends four short file heads through the wrapped addAssetBytes and expects notices for the two
 * animated ones, in the order they were added.
 */
import type { PlatformBridge } from '@vantelle/host-bridge';
import { expect, test } from 'vitest';
import { withMovingPictures } from './moving-pictures.ts';

test('whoever adds an animated picture that will stand still hears it', async () => {
  const told: string[] = [];
  const stored = async () => ({ ref: '', url: '', shared: false });
  const bridge = withMovingPictures({ addAssetBytes: stored } as PlatformBridge, (words) => told.push(words));
  for (const [name, content] of [
    ['moving.webp', 'RIFF0000WEBPVP8X0000000000ANIM'],
    ['still.webp', 'RIFF0000WEBPVP8 '],
    ['moving.png', '\x89PNG IHDR acTL IDAT'],
    ['still.png', '\x89PNG IHDR IDAT acTL'],
  ] as const)
    await bridge.addAssetBytes!(
      'design',
      Uint8Array.from(content, (one) => one.charCodeAt(0)),
      'png',
      name,
    );
  // A notice begins with the file's name, so its first word is enough. In still.png the acTL
  // stands after IDAT, where it doesn't count.
  expect(told.map((words) => words.split(' ')[0])).toEqual(['moving.webp', 'moving.png']);
});
