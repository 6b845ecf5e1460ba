/*
 * Wraps small fake hosts in withCheckedClips and looks at which files come through, which are
 * refused in what words, and what is removed from the library. Each test goes once through a
 * method that answers with several files, where a bad one joins the refused list, and once through
 * one that gives a single file, where a bad one makes the call reject. The fakes have just the
 * methods that a test needs, hence the casts.
 */
import { cutOffClip, HD_CLIP } from '@vantelle/canvas-engine/video/media/camera-files.fixture';
import type { PlatformBridge, StoredFile } from '@vantelle/host-bridge';
import { expect, test } from 'vitest';
import { withCheckedClips } from './checked-clips.ts';

/**
 * The name has to be a single hex digit: sixteen of it after the slash make the shortest hash that
 * hashesIn accepts, and a refused clip is removed by that hash. The data itself is no video, so a
 * clip fails the check unless a test gives it another url.
 */
const clip = (name: string, more: Partial<StoredFile> = {}): StoredFile => ({
  name,
  ref: name,
  mime: 'video/mp4',
  shared: false,
  url: `data:video/mp4,none#/${name.repeat(16)}.mp4`,
  ...more,
});

/** A moment of silence, in a form that browsers read, and in Apple Lossless. */
const WAV =
  'data:audio/wav;base64,' +
  'UklGRnQAAABXQVZFZm10IBAAAAABAAEAQB8AAEAfAAABAAgAZGF0YVAAAACAgICAgICAgICAgICAgICAgICAgICAgICAgICA' +
  'gICAgICAgICAgICAgICAgICAgICAgICAgICAgICAgICAgICAgICAgICAgICAgICAgICAgA==';
const LOSSLESS =
  'data:audio/mp4;base64,' +
  'AAAAHGZ0eXBNNEEgAAACAE00QSBpc29taXNvMgAAAAhmcmVlAAAAH21kYXQAABAAAAMgAAAPCAEAAAAAAAAA/4DH8AAAAoZt' +
  'b292AAAAbG12aGQAAAAAAAAAAAAAAAAAAAPoAAAAMgABAAABAAAAAAAAAAAAAAAAAQAAAAAAAAAAAAAAAAAAAAEAAAAAAAAA' +
  'AAAAAAAAAEAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAACAAAB1XRyYWsAAABcdGtoZAAAAAMAAAAAAAAAAAAAAAEA' +
  'AAAAAAAAMgAAAAAAAAAAAAAAAQEAAAAAAQAAAAAAAAAAAAAAAAAAAAEAAAAAAAAAAAAAAAAAAEAAAAAAAAAAAAAAAAAAACRl' +
  'ZHRzAAAAHGVsc3QAAAAAAAAAAQAAADIAAAAAAAEAAAAAAU1tZGlhAAAAIG1kaGQAAAAAAAAAAAAAAAAAAB9AAAABkFXEAAAA' +
  'AAAtaGRscgAAAAAAAAAAc291bgAAAAAAAAAAAAAAAFNvdW5kSGFuZGxlcgAAAAD4bWluZgAAABBzbWhkAAAAAAAAAAAAAAAk' +
  'ZGluZgAAABxkcmVmAAAAAAAAAAEAAAAMdXJsIAAAAAEAAAC8c3RibAAAAFhzdHNkAAAAAAAAAAEAAABIYWxhYwAAAAAAAAAB' +
  'AAAAAAAAAAAAAQAQAAAAAB9AAAAAAAAkYWxhYwAAAAAAABAAABAoCg4BAAAAACAEAAH0AAAAH0AAAAAYc3R0cwAAAAAAAAAB' +
  'AAAAAQAAAZAAAAAcc3RzYwAAAAAAAAABAAAAAQAAAAEAAAABAAAAFHN0c3oAAAAAAAAAFwAAAAEAAAAUc3RjbwAAAAAAAAAB' +
  'AAAALAAAAD11ZHRhAAAANW1ldGEAAAAAAAAAIWhkbHIAAAAAAAAAAG1kaXJhcHBsAAAAAAAAAAAAAAAACGlsc3Q=';

test('a clip that this computer can’t play is refused by name, and nothing new of it stays in the library', async () => {
  const removed: unknown[] = [];
  const told: string[] = [];
  const cutOff = clip('c', { url: await cutOffClip() });
  // One clip for each case: a is unreadable and new, b is unreadable but shared, c plays although
  // its end is missing, and e plays with nothing to remark on.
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
  // Both a and d were refused with shared set to false, so they go, in the order of the calls. b
  // was refused as well but stays, because other entries may rely on a shared file.
  expect(removed).toEqual(['a', 'd'].map((name) => [name.repeat(16), { force: true }]));
});

test('a sound that a film would leave out is refused, and one that it has comes in', async () => {
  // Both sounds get the same mime, the m4a too: the check for sounds goes by the content behind
  // the url and not by this field.
  const sound = (name: string, url: string): StoredFile => ({ ...clip(name, { url }), mime: 'audio/wav' });
  const files = [sound('a.wav', WAV), sound('b.m4a', LOSSLESS)];
  const bridge = withCheckedClips(
    {
      addTracks: async () => ({ files, refused: [] }),
      addAudio: async () => files[1],
    } as unknown as PlatformBridge,
    () => {},
  );
  expect(await bridge.addTracks!('design')).toMatchObject({
    files: [{ name: 'a.wav' }],
    refused: [{ name: 'b.m4a', why: expect.stringContaining('b.m4a is an Apple Lossless sound') }],
  });
  await expect(bridge.addAudio!('design')).rejects.toThrow('Apple Lossless');
});
