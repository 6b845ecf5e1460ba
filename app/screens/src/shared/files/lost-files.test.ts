/*
 * Takes the wrapped bridge through one load and three saves, with a fake host whose answer is
 * swapped in between. `told` collects the notices; they come from a timer after the save has
 * answered, so the test polls for them.
 */
import type { LostFiles, PlatformBridge } from '@vantelle/host-bridge';
import { expect, test } from 'vitest';
import { withLostFiles } from './lost-files.ts';

const addressOf = (digit: string): string => `pellu://vault/assets/${digit.repeat(64)}.png`;

test('a save tells which deleted files it has brought back, and once what the library has lost', async () => {
  const [gone, known, next] = [addressOf('b'), addressOf('c'), addressOf('d')];
  const told: string[] = [];
  let answer: LostFiles = { lost: [gone, known], returned: 1 };
  const bridge = withLostFiles(
    {
      // Marks `known` as missing from the start, so the first save counts one lost file and not
      // two.
      loadDesign: async () => ({ missingAssets: [known] }),
      saveDesign: async () => ({ saved: true, bytes: 1, ...answer }),
    } as unknown as PlatformBridge,
    (words) => told.push(words),
  );
  await bridge.loadDesign!('card');
  const save = () => bridge.saveDesign!('card', new Uint8Array());
  expect(await save()).toMatchObject({ saved: true });
  await expect
    .poll(() => told)
    .toEqual([expect.stringMatching(/^1 file .* again\. 1 file .* missing from your library/)]);
  // What it told of once it tells no more; the last one is new.
  answer = { lost: [gone, known] };
  // Both hashes are told by now and nothing has returned, so this save adds no notice.
  await save();
  answer = { lost: [gone, known, next] };
  await save();
  await expect.poll(() => told).toHaveLength(2);
  expect(told[1]).toMatch(/^1 file .* missing/);
});
