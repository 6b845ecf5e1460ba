import type { PlatformBridge } from '@vantelle/host-bridge';
import { expect, test } from 'vitest';
import { withLostFiles } from './lost-files.ts';

const addressOf = (digit: string, content = ''): string =>
  `data:text/plain,${content}#/${digit.repeat(64)}.png`;

test('a save gives the library what it has lost and the window still has, and tells what is gone, once', async () => {
  const kept = addressOf('a', 'photo');
  const gone = `blob:none/${'b'.repeat(64)}.png`;
  const known = addressOf('c');
  const told: string[] = [];
  const returned: unknown[] = [];
  let lost = [kept, gone, known];
  const bridge = withLostFiles(
    {
      loadDesign: async () => ({ missingAssets: [known] }),
      saveDesign: async () => ({ saved: true, bytes: 1, lost }),
      returnFile: async (address: string, bytes: Uint8Array) => {
        returned.push([address, new TextDecoder().decode(bytes)]);
        return true;
      },
    } as unknown as PlatformBridge,
    (words) => told.push(words),
  );
  await bridge.loadDesign!('card');
  expect(await bridge.saveDesign!('card', new Uint8Array())).toMatchObject({ saved: true });
  expect(returned).toEqual([[kept, 'photo']]);
  await expect
    .poll(() => told)
    .toEqual([expect.stringMatching(/^1 file .* again\. 1 file .* missing from your library/)]);
  // What it told of once it tells no more; the last one is new.
  lost = [gone, known, `blob:none/${'d'.repeat(64)}.png`];
  await bridge.saveDesign!('card', new Uint8Array());
  await expect.poll(() => told).toHaveLength(2);
  expect(told[1]).toMatch(/^1 file /);
});
