import { expect, test } from 'vitest';
import { checkProject } from '../check-project.ts';
import type { ClipPatch } from '../clip-types.ts';
import { rng } from '../random.ts';
import type { VideoProject } from '../types.ts';
import { picture, shape, sound, text, track, video } from '../video.fixture.ts';
import { closeHole, findHole, setClipLength } from './close-hole.ts';
import { addClip, deleteClips, duplicateClips, groupClips, ungroupClips } from './copy-clips.ts';
import { moveClips, passClips, setClipStart } from './move-clips.ts';
import { patchClip, setClipDuration } from './patch-clip.ts';
import { convertAspect, setProjectDuration } from './reshape.ts';
import { setTrackLengths } from './to-track.ts';
import { splitClip, trimClip } from './trim-clip.ts';

const SPEEDS = [0.25, 0.7, 1, 1.1, 1.15, 2, 3.3, 4];
const media = [1, 2, 7, 599, 1200].map((duration) => ({
  id: `m${duration}`,
  kind: 'video' as const,
  source: 'library' as const,
  ref: 'r',
  duration,
}));
const motion = { preset: 'pop', easing: 'linear' } as const;

const begun = video(
  [
    track('text', [text('a', [0, 120], { fadeIn: 50, fadeOut: 60 })]),
    track('video', [picture('b', [0, 599], { media: 'm599' }), picture('c', [700, 4], { media: 'm7' })]),
    track('image', [shape('d', [0, 400])]),
    track('audio', [sound('e', [0, 2400], { media: 'm1200', loop: true })]),
    track('sfx', [sound('f', [50, 1], { media: 'm1' }), sound('g', [60, 2], { media: 'm2' })]),
  ],
  { media, scenes: [{ id: 's', name: 'Hook', start: 0, duration: 2400 }] },
);

/** A hand that edits without looking, the same for a seed. */
function* edits(seed: number): Generator<(project: VideoProject) => VideoProject> {
  const random = rng(seed);
  let made = 0;
  const newId = (): string => `n${++made}`;
  const pick = <Item>(items: readonly Item[]): Item => items[Math.floor(random() * items.length)]!;
  // Pointers and clocks give more than whole ticks.
  const ticks = (most: number): number => (random() * 2 - 1) * most;
  const patch = (): ClipPatch =>
    pick<() => ClipPatch>([
      () => ({ speed: pick(SPEEDS) }),
      () => ({ loop: random() < 0.5 }),
      () => ({ media: pick(media).id, trimIn: 0 }),
      () => ({ fadeIn: Math.floor(random() * 300), fadeOut: Math.floor(random() * 300) }),
      () => ({ out: { ...motion, duration: Math.floor(random() * 300), delay: Math.floor(random() * 99) } }),
    ])();
  for (;;) {
    const clips = (project: VideoProject) => project.tracks.flatMap((each) => each.clips);
    const one = (project: VideoProject): string => pick(clips(project)).id;
    yield pick<(project: VideoProject) => VideoProject>([
      (project) => moveClips(project, [one(project)], ticks(300), pick(project.tracks).id),
      (project) => passClips(project, one(project), ticks(900)),
      (project) => setTrackLengths(project, one(project), Math.round(ticks(900))),
      (project) => setClipLength(project, one(project), Math.round(ticks(900))),
      (project) => trimClip(project, one(project), pick(['start', 'end']), ticks(100)),
      (project) => trimClip(project, one(project), 'start', ticks(20)),
      (project) => splitClip(project, one(project), Math.abs(ticks(2400)), newId),
      (project) => duplicateClips(project, [one(project)], newId),
      (project) => groupClips(project, [one(project), one(project)], newId),
      (project) => ungroupClips(project, [one(project)]),
      (project) => (clips(project).length > 12 ? deleteClips(project, [one(project)]) : project),
      (project) => {
        const clip = one(project);
        const kind = clips(project).find(({ id }) => id === clip)!.kind;
        const change = patch();
        return 'media' in change && !['video', 'audio'].includes(kind)
          ? project
          : patchClip(project, clip, change);
      },
      (project) => setClipDuration(project, one(project), ticks(900)),
      (project) => setClipStart(project, one(project), ticks(2500)),
      (project) => closeHole(project, findHole(project) ?? { from: 0, until: 0 }),
      (project) => setProjectDuration(project, Math.abs(ticks(4000))),
      (project) => convertAspect(project, pick(['9:16', '16:9', '1:1'])),
      (project) => addClip(project, 'text track', text(newId(), [Math.abs(ticks(2000)), 60])),
    ]);
  }
}

test('however a video is edited, it can be exported', () => {
  expect(checkProject(begun)).toEqual([]);
  for (let seed = 1; seed <= 60; seed++) {
    let project = begun;
    let step = 0;
    for (const edit of edits(seed)) {
      project = edit(project);
      const found = checkProject(project);
      if (found.length) expect({ seed, step, found }).toBeNull();
      if (++step === 200) break;
    }
  }
});
