/*
 * Plays one small film, a box with a song under it, and checks what is heard and which player is
 * on. The first test compares recorded samples with synthesised ones; the others read the state of
 * the players after each step. While they run, a stubbed `Worker` makes the sound in the page
 * itself.
 */
import { TestBed } from '@angular/core/testing';
import { apart, listen } from '@vantelle/canvas-engine/testing/loudspeakers';
import { synthesise } from '@vantelle/canvas-engine/video/sound';
import type { SoundRequest } from '@vantelle/canvas-engine/video/sound/synthesise-in';
import { volumeAt, type SoundClip, type SoundRecipe } from '@vantelle/design-format/video/index';
import { shape, sound, track, video } from '@vantelle/design-format/video/video.fixture';
import { beforeAll, expect, test, vi } from 'vitest';
import { WindowState } from '../../../services/window/window-state.ts';
import { Listening } from '../../../shared/files/index.ts';
import { MUSIC_GROUPS } from '../../../shared/studio/items/sounds.table.ts';
import { VideoExportDialog } from '../dialogs/export.dialog.ts';
import { HeardItem } from '../panels/heard-item.ts';
import { openVideo } from '../video-studio.fixture.ts';

const SONG = MUSIC_GROUPS[0]!.items[0]!;
/**
 * The sound clip names its medium by id, so the same entry has to be in `media` too.
 */
const FILM = video(
  [
    track('graphic', [shape('box', [0, 1200])]),
    track('audio', [sound('song', [0, 1200], { media: SONG.media!.id })]),
  ],
  { duration: 1200, media: [SONG.media!] },
);

/** Makes sounds as the window's worker does. */
class SoundMaker {
  onmessage: (answer: { data: Float32Array }) => void = () => {};
  terminate = (): void => {};
  postMessage({ recipe, seconds, part }: SoundRequest): void {
    const data = synthesise(recipe, seconds, 48_000, part);
    // `onmessage` is looked up only in the microtask, so a handler that is set right after
    // `postMessage` still gets the answer.
    queueMicrotask(() => this.onmessage({ data }));
  }
}

// The files after this one share the page.
beforeAll(() => {
  vi.stubGlobal('Worker', SoundMaker);
  return () => {
    vi.unstubAllGlobals();
    vi.restoreAllMocks();
  };
});

// What records it may lose a moment on a busy computer.
test('a sound that somebody listens to is heard as it is on the timeline', { retry: 2 }, async () => {
  await openVideo(FILM);
  const recording = await listen();
  const heard = TestBed.runInInjectionContext(() => new HeardItem());
  await heard.toggle(SONG);
  // The recording grows while the song plays. The comparison below needs 72,000 samples, which are
  // 1.5 seconds at 48,000 a second.
  await expect.poll(() => recording.heard().length).toBeGreaterThan(72_000);
  heard.stop();
  const clip = SONG.make(FILM, 'one', 0) as SoundClip;
  const made = synthesise(SONG.media!.recipe as SoundRecipe, SONG.seconds, 48_000, { from: 0, until: 2 });
  // The clip's volume shapes the raw sound over time. Dividing by 400 turns samples into ticks:
  // sample 48,000, one second in, is tick 120.
  const whole = made.map((sample, at) => sample * volumeAt(clip, 1, at / 400));
  expect(apart(recording.heard().slice(0, 72_000), whole)).toBeLessThan(2e-3);
  heard.ngOnDestroy();
});

test('whatever begins to play ends what played before it; so do an export, and leaving the view or the film', async () => {
  const { play, studio } = await openVideo(FILM);
  const heard = TestBed.runInInjectionContext(() => new HeardItem());
  const listening = TestBed.runInInjectionContext(() => new Listening());
  // In this order: the timeline, the item of a panel, the file that is listened to. At most one
  // may be true.
  const playing = () => [play.playing(), heard.id() !== null, listening.playing() !== null];
  // Not awaited, since the state has to be right as soon as the call returns.
  void play.play();
  expect(playing()).toEqual([true, false, false]);
  void heard.toggle(SONG);
  expect(playing()).toEqual([false, true, false]);
  const { promise: endless } = Promise.withResolvers<void>();
  // A promise that never settles: the audio element reports neither a start nor a failure, so only
  // another player can end this one.
  vi.spyOn(HTMLMediaElement.prototype, 'play').mockReturnValue(endless);
  listening.toggle('rain', 'data:,', 'Rain');
  expect(playing()).toEqual([false, false, true]);
  void play.play();
  expect(playing()).toEqual([true, false, false]);
  TestBed.createComponent(VideoExportDialog);
  expect(playing()).toEqual([false, false, false]);
  void play.play();
  TestBed.inject(WindowState).show('assets');
  expect(playing()).toEqual([false, false, false]);
  void play.play();
  // The promise is kept and awaited later, so that the check sees playing end at once and not only
  // when closing is done.
  const closing = studio.work.close();
  expect(playing()).toEqual([false, false, false]);
  await closing;
  heard.ngOnDestroy();
});

test('a change ends playing; a film goes on from where the pointer leaves the playhead', async () => {
  const { play, edits } = await openVideo(FILM);
  TestBed.tick();
  // Functions, so that each change is made while the film plays. They add up: the split meets a
  // film that is already quieter and muted.
  const changes = [
    () => edits.patch('song', { volume: 0.5 }),
    () => edits.patchTrack('audio track', { muted: true }),
    () => edits.split(),
  ];
  // Each change stops the film, so every round has to start it again from tick 120.
  for (const [index, make] of changes.entries()) {
    play.seek(120);
    await play.play();
    make();
    TestBed.tick();
    expect(play.playing(), `change ${index}`).toBe(false);
  }
  await play.play();
  // The film plays when the pointer takes the playhead, so it rests during the moves and goes on
  // at 600, the last place.
  const way = play.goThrough();
  for (const ticks of [300, 600]) way.to(ticks);
  expect(play.playing()).toBe(false);
  way.end();
  expect([play.playing(), play.playhead()]).toEqual([true, 600]);
  play.pause();
  // The same way from a paused film: letting go must not start it.
  const still = play.goThrough();
  still.to(60);
  still.end();
  expect(play.playing()).toBe(false);
});
