import { TestBed } from '@angular/core/testing';
import type { ResolvedDocument } from '@vantelle/design-format';
import { emptyProject, type VideoProject } from '@vantelle/design-format/video/index';
import type { PlatformBridge } from '@vantelle/host-bridge';
import { FakeLibrary } from '../../testing/editing.fixture.ts';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';
import { VideoEdits } from './state/video-edits.ts';
import { VideoItems } from './state/video-items.ts';
import { VideoPlay } from './state/video-play.ts';
import { VideoStudio } from './state/video-studio.ts';

const EMPTY = emptyProject({ id: 'reel', name: 'Reel', aspectRatio: '9:16' });

/** The address of a photo that every browser can read. */
export const PHOTO = 'data:image/svg+xml,<svg xmlns="http://www.w3.org/2000/svg" width="8" height="4"/>';

/** The video studio with a video open, and a library in memory behind it. `more` takes the place of what the host does. */
export async function openVideo(project: VideoProject = EMPTY, more: Partial<PlatformBridge> = {}) {
  const host = new FakeLibrary();
  host.add('reel');
  const stored = Object.assign(host.designs.get('reel')!, { name: project.name, timeline: project });
  const video = { mediaUrls: async () => ({}), fonts: async () => ({}), saveCover: async () => true };
  const platform = { ...host.bridge, video, ...more } as PlatformBridge;
  TestBed.configureTestingModule({ providers: [{ provide: PLATFORM_BRIDGE, useValue: platform }] });
  const studio = TestBed.inject(VideoStudio);
  await studio.work.open(structuredClone(stored) as unknown as ResolvedDocument);
  TestBed.tick();
  const edits = TestBed.inject(VideoEdits);
  const play = TestBed.inject(VideoPlay);
  const items = TestBed.inject(VideoItems);
  return { host, studio, edits, play, items };
}
