import fs from 'node:fs';
import path from 'node:path';
import sharp from 'sharp';
import { MATERIAL_LOOK } from '@vantelle/design-format/mockup/check-mockup';
import { surfaceAspect } from '@vantelle/design-format/mockup/surface';
import type { LibraryMockup, MockupLibrary } from '@vantelle/design-format/mockup/types';

export const MOCKUPS = path.resolve(import.meta.dirname, '../../content/assets/mockups');
const LIBRARY = path.join(MOCKUPS, 'library.json');

/** Pixels: the surfaces of the scenes are measured in these. */
const SIDE = 2048;

/** What a scene tells of its product. */
type Photographed = Pick<LibraryMockup, 'id' | 'name' | 'tags' | 'kinds' | 'material' | 'surface'> &
  Partial<LibraryMockup> & {
    /** Whether there is a mask beside the photo. */
    recolours: boolean;
  };

function recordOf({ recolours, ...facts }: Photographed): LibraryMockup {
  return {
    look: MATERIAL_LOOK[facts.material],
    ...facts,
    photo: 'photo.jpg',
    width: SIDE,
    height: SIDE,
    aspect: Number(surfaceAspect(facts.surface).toFixed(4)),
    ...(recolours && { recolor: { mask: 'mask.png' } }),
    ai: false,
  };
}

export function readLibrary(): MockupLibrary {
  if (!fs.existsSync(LIBRARY)) return { version: 1, mockups: [] };
  return JSON.parse(fs.readFileSync(LIBRARY, 'utf8')) as MockupLibrary;
}

/** Puts a photographed product into the library, in place of one with the same id. */
export async function takeIntoLibrary(folder: string): Promise<void> {
  const facts = JSON.parse(fs.readFileSync(path.join(folder, 'record.json'), 'utf8')) as Photographed;
  const record = recordOf(facts);
  const home = path.join(MOCKUPS, record.id);
  fs.mkdirSync(home, { recursive: true });
  const full = (file: string) => sharp(path.join(folder, file)).resize(SIDE, SIDE, { kernel: 'lanczos3' });
  await full('photo.png').jpeg({ quality: 90, mozjpeg: true }).toFile(path.join(home, record.photo));
  if (record.recolor)
    await full('mask.png')
      .toColourspace('b-w')
      .png({ compressionLevel: 9 })
      .toFile(path.join(home, record.recolor.mask));
  const { mockups } = readLibrary();
  const all = [...mockups.filter(({ id }) => id !== record.id), record];
  all.sort((one, other) => (one.id < other.id ? -1 : 1));
  fs.writeFileSync(LIBRARY, `${JSON.stringify({ version: 1, mockups: all }, null, 2)}\n`);
}
