import { TestBed } from '@angular/core/testing';
import type { ResolvedDocument } from '@vantelle/design-format';
import {
  newCollage,
  type CollageItem,
  type CollageMedia,
  type CollageProject,
  type FrameItem,
  type MosaicItem,
} from '@vantelle/design-format/collage/index';
import type { PlatformBridge } from '@vantelle/host-bridge';
import { FakeLibrary } from '../../testing/editing.fixture.ts';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';
import { CollageEdits } from './state/collage-edits.ts';
import { CollageStudio } from './state/collage-studio.ts';

const DRAWING = '<svg xmlns="http://www.w3.org/2000/svg" width="8" height="4"/>';
/** The address of a photo that every browser can read. */
export const PHOTO = `data:image/svg+xml,${DRAWING}`;

/** A file to drop that is read like a photo, whatever its name. */
export const photoFile = (name: string): File =>
  name.endsWith('.png') ? new File([DRAWING], name, { type: 'image/svg+xml' }) : new File(['words'], name);

export const photo = (id: string): CollageMedia => ({
  id,
  ref: `assets/${id}.png`,
  name: `${id}.png`,
  width: 400,
  height: 300,
});

/** A frame in a row of frames; with the id of a photo it holds that. */
export const frame = (id: string, [x, w]: [number, number], media?: string): FrameItem => ({
  kind: 'frame',
  id,
  shape: 'rect',
  cell: { x, y: 0, w, h: 1 },
  ...(media && { image: { media, zoom: 1, panX: 0, panY: 0, rotation: 0 } }),
});

/** A mosaic of two by two parts that fills a shape. */
export const mosaic = (id: string, more: Partial<MosaicItem> = {}): MosaicItem => ({
  kind: 'mosaic',
  id,
  x: 100,
  y: 100,
  width: 600,
  height: 600,
  rotation: 0,
  outline: { kind: 'shape', path: 'M50 90 10 50V10H90V50Z' },
  arrange: 'grid',
  rows: 2,
  cols: 2,
  gap: 0,
  seed: 1,
  ...more,
});

export const collage = (
  items: readonly CollageItem[],
  more: Partial<CollageProject> = {},
): CollageProject => ({
  ...newCollage({ id: 'wall', name: 'Wall', size: 'square' }),
  items,
  ...more,
});

/** The collage studio with a collage open, and a library in memory behind it. `more` takes the place of what the host does. */
export async function openCollage(project = collage([]), more: Partial<PlatformBridge> = {}) {
  const host = new FakeLibrary();
  host.add('wall');
  const stored = Object.assign(host.designs.get('wall')!, { name: project.name, collage: project });
  const video = { mediaUrls: async () => ({}), fonts: async () => ({}) };
  const platform = { ...host.bridge, video, ...more } as PlatformBridge;
  TestBed.configureTestingModule({ providers: [{ provide: PLATFORM_BRIDGE, useValue: platform }] });
  const studio = TestBed.inject(CollageStudio);
  await studio.work.open(structuredClone(stored) as unknown as ResolvedDocument);
  TestBed.tick();
  return { host, studio, edits: TestBed.inject(CollageEdits) };
}
