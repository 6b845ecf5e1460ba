import { TestBed } from '@angular/core/testing';
import type { MediaEntry, SoundRecipe } from '@vantelle/design-format/video/index';
import { picture, sound, text, track, video } from '@vantelle/design-format/video/video.fixture';
import { expect, test } from 'vitest';
import { OVERLAY_GROUPS } from '../../../shared/studio/items/overlays.table.ts';
import { openVideo } from '../video-studio.fixture.ts';
import { newId } from './new-id.ts';
import { withKept } from './replace-media.ts';
import { VideoReplace } from './video-replace.ts';

const file = (id: string, kind: MediaEntry['kind'], more: Partial<MediaEntry> = {}): MediaEntry => ({
  id,
  kind,
  source: 'library',
  ref: `assets/${id}`,
  name: id,
  ...more,
});
const made = (type: SoundRecipe['type']): MediaEntry =>
  file(type, 'audio', { source: 'generated', recipe: { type } });

const CROP = { x: 0, y: 0, width: 0.5, height: 1 };

async function withClips() {
  const tracks = [
    track('text', [text('words', [0, 120])]),
    track('image', [picture('photo', [60, 600], { kind: 'image', volume: 0, crop: CROP, rotation: 5 })]),
    track('audio', [sound('song', [0, 1200]), sound('loop', [1200, 1200], { loop: true })]),
    track('sfx', [sound('pop', [0, 120])]),
    track('video', [picture('shut', [0, 120])], { locked: true }),
  ];
  const open = await openVideo(video(tracks));
  return { ...open, replace: TestBed.inject(VideoReplace), clip: (id: string) => open.edits.clip(id) };
}

test('another file takes a clip’s place, and cuts it to its own length, which is said of pictures', async () => {
  const { studio, replace, clip } = await withClips();
  expect(replace.replaceMedia('photo', file('short', 'video', { duration: 301 }))).toBe(true);
  expect(clip('photo')).toMatchObject({
    kind: 'video',
    media: 'short',
    start: 60,
    duration: 300,
    rotation: 5,
  });
  expect(clip('photo')).not.toHaveProperty('crop');
  expect(studio.note()).toContain('ends 2.5 s earlier');
  studio.work.undo();
  expect([clip('photo'), studio.project()!.media.length]).toMatchObject([{ crop: CROP, duration: 600 }, 1]);
  replace.replaceMedia('photo', file('long', 'video', { duration: 900 }));
  expect(studio.note()).toBe('');
  replace.replaceMedia('song', file('jingle', 'audio', { duration: 360 }));
  replace.replaceMedia('loop', file('jingle', 'audio', { duration: 360 }));
  expect([clip('song'), clip('loop')]).toMatchObject([
    { duration: 360 },
    { duration: 1200, media: 'jingle' },
  ]);
});

test('a film in the place of a photo is heard, and one in the place of another stays as loud', async () => {
  const { edits, replace, clip } = await withClips();
  replace.replaceMedia('photo', file('film', 'video'));
  expect(clip('photo')).toMatchObject({ volume: 1 });
  edits.patch('photo', { volume: 0 });
  replace.replaceMedia('photo', file('other', 'video'));
  expect(clip('photo')).toMatchObject({ volume: 0 });
});

test('what doesn’t fit a clip is refused with the reason', async () => {
  const { studio, replace } = await withClips();
  const checks = [
    ['photo', file('s', 'audio'), 'kind'],
    ['words', file('p', 'image'), 'kind'],
    ['photo', file('m', 'video'), 'same'],
    ['shut', file('p', 'image'), 'locked'],
    ['pop', made('pads'), 'kind'],
    ['pop', file('own', 'audio'), ''],
    ['song', made('pads'), ''],
  ] as const;
  for (const [id, entry, why] of checks) expect([id, replace.replaceCheck(id, entry)]).toEqual([id, why]);
  expect(await replace.dropOnClip('photo', file('m', 'video', { name: 'Boats' }))).toBe(false);
  expect(studio.note()).toBe('That clip already shows Boats.');
});

test('a drop on a clip asks first', async () => {
  const { studio, replace, clip } = await withClips();
  const refused = replace.dropOnClip('pop', file('own', 'audio'));
  expect(studio.question()).toMatchObject({ title: 'Replace this sound effect?', swap: { clipId: 'pop' } });
  studio.question()!.answer(null);
  expect([await refused, clip('pop')]).toMatchObject([false, { media: 'm' }]);
  const done = replace.dropOnClip('pop', file('own', 'audio'));
  studio.question()!.answer({ id: 'replace', checked: false });
  expect([await done, clip('pop')]).toMatchObject([true, { media: 'own' }]);
});

test('another overlay keeps the place and starts with its own look', async () => {
  const all = OVERLAY_GROUPS.flatMap(({ items }) => items);
  const [hearts, bubbles] = ['Floating hearts', 'Bubbles'].map((name) =>
    all.find((item) => item.name === name),
  );
  const { studio, items, edits, replace, clip } = await withClips();
  items.addItem(hearts!);
  const id = studio.only()!.clip.id;
  edits.patch(id, { density: 0.9, opacity: 0.4 });
  expect(replace.overlayReplaceCheck(id, hearts!)).toBe('same');
  const done = replace.dropOverlayOnClip(id, bubbles!);
  studio.question()!.answer({ id: 'replace', checked: false });
  expect([await done, clip(id)]).toMatchObject([true, { shape: 'bubbles', opacity: 0.4 }]);
  expect(clip(id)).not.toHaveProperty('density');
});

test('a template can come with the files of the video that it replaces', async () => {
  const own = file('a', 'image');
  const twice = file('b', 'image');
  const kept = withKept([file('a', 'video', { ref: 'assets/t' }), twice], [own, twice], newId);
  expect(kept.map(({ ref }) => ref)).toEqual(['assets/t', 'assets/b', 'assets/a']);
  expect(new Set(kept.map(({ id }) => id)).size).toBe(3);
});

test('a track tells which clip its button replaces', async () => {
  const { studio, replace } = await withClips();
  const why = (id: string) => replace.replaceTarget(id).why;
  expect([why('text track'), why('audio track'), why('video track')]).toEqual([
    'That clip has no picture or clip to replace',
    'Select one clip to replace',
    'Unlock the track to replace',
  ]);
  studio.select(['song']);
  expect(replace.replaceTarget('audio track').clip).toBe('song');
});
