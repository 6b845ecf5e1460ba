import { cutOffClip, HD_CLIP } from '@vantelle/canvas-engine/video/media/camera-files.fixture';
import type { PlatformBridge, StoredFile } from '@vantelle/host-bridge';
import { expect, test } from 'vitest';
import { withCheckedClips } from './checked-clips.ts';

const clip = (name: string, more: Partial<StoredFile> = {}): StoredFile => ({
  ...{ name, ref: name, mime: 'video/mp4', shared: false },
  ...{ url: `data:video/mp4,none#/${name.repeat(16)}.mp4`, ...more },
});

test('a clip that this computer can’t play is refused by name, and nothing new of it stays in the library', async () => {
  const removed: unknown[] = [];
  const told: string[] = [];
  const cutOff = clip('c', { url: await cutOffClip() });
  const files = [clip('a'), clip('b', { shared: true }), cutOff, clip('e', { url: HD_CLIP })];
  const bridge = withCheckedClips(
    {
      addVideo: async () => clip('d'),
      addClips: async () => ({ files, refused: [] }),
      removePicture: async (...asked: unknown[]) => void removed.push(asked),
    } as unknown as PlatformBridge,
    (words) => told.push(words),
  );
  const answer = await bridge.addClips!('design');
  expect(answer!.files.map(({ name }) => name)).toEqual(['c', 'e']);
  expect(told).toEqual([expect.stringContaining('The end of c is missing')]);
  expect(answer!.refused).toMatchObject([{ name: 'a' }, { name: 'b' }]);
  await expect(bridge.addVideo!('design')).rejects.toThrow('d is no clip that can be read');
  expect(removed).toEqual(['a', 'd'].map((name) => [name.repeat(16), { force: true }]));
});
