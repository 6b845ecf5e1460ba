import fs from 'node:fs';
import path from 'node:path';
import type { ListedMockup, MockupLibrary } from '@vantelle/design-format/mockup/types';
import { isSamePhoto, smallPixels, samplePhoto, type PhotoSamples } from './photo-samples.ts';

export interface Mockups {
  /** The library as windows get it. */
  list(): { mockups: ListedMockup[] };
  /** The id of the mockup of which a picture is a drawing, whatever design and colour it has; null for any other picture. */
  drawingOf(bytes: Uint8Array): Promise<string | null>;
}

/** The mockups that come with the application. */
export function createMockups({ assetsDir }: { assetsDir: string }): Mockups {
  const folder = path.join(assetsDir, 'mockups');
  const samples = new Map<string, Promise<PhotoSamples | null>>();
  let library: MockupLibrary | undefined;
  const read = (): MockupLibrary =>
    (library ??= JSON.parse(fs.readFileSync(path.join(folder, 'library.json'), 'utf8')) as MockupLibrary);

  async function drawingOf(bytes: Uint8Array): Promise<string | null> {
    const { default: sharp } = await import('sharp');
    const { width, height } = await sharp(bytes)
      .metadata()
      .catch(() => ({ width: 0, height: 0 }));
    const candidates = read().mockups.filter((mockup) => mockup.width === width && mockup.height === height);
    const picture = candidates.length ? await smallPixels(sharp(bytes)).catch(() => null) : null;
    if (!picture) return null;
    for (const mockup of candidates) {
      if (!samples.has(mockup.id)) samples.set(mockup.id, samplePhoto(folder, mockup));
      const known = await samples.get(mockup.id)!;
      if (known && isSamePhoto(known, picture)) return mockup.id;
    }
    return null;
  }

  const address = (id: string, file: string) => `pellu://app/mockups/${id}/${file}`;
  const list = () => ({
    mockups: read().mockups.map((mockup) => {
      const { id, photo, recolor } = mockup;
      const hasMask = recolor && fs.existsSync(path.join(folder, id, recolor.mask));
      return { ...mockup, url: address(id, photo), maskUrl: hasMask ? address(id, recolor.mask) : null };
    }),
  });
  return { list, drawingOf };
}
