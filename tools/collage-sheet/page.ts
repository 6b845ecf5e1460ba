/** The browser's side of `collage-sheet.ts`: draws each collage as the studio does. */
import { createCollageEngine, type CollageEngine } from '@vantelle/canvas-engine/collage/index';
import {
  applyLayout,
  applyStyle,
  firstEmpty,
  newCollage,
  setImage,
  type CollageMedia,
  type CollageProject,
} from '@vantelle/design-format/collage/index';
import { paintPhoto } from '../effect-sheet/photo.ts';
import { layOut, type Picture } from './lay-out.ts';
import { subjects, type Subject } from './subjects.ts';

interface Asked {
  wanted: string[];
  /** Addresses of photos; one is painted when there are none. */
  photos: string[];
  sizes: string[];
  wide: number;
  across: number;
}

declare global {
  interface Window {
    collageSheet(asked: Asked): Promise<string>;
    fontOf(key: string): Promise<string | null>;
  }
}

/** The room between lines may reach beyond the place of words. */
const TOO_TALL = 1.2;

function paintedPhoto(): string {
  const canvas = Object.assign(document.createElement('canvas'), { width: 900, height: 700 });
  paintPhoto(canvas.getContext('2d')!);
  return canvas.toDataURL('image/jpeg');
}

async function mediumOf(url: string, place: number): Promise<CollageMedia> {
  const { width, height } = await createImageBitmap(await (await fetch(url)).blob());
  return { id: `photo-${place}`, ref: url, width, height };
}

function engineFor(photos: readonly CollageMedia[]): CollageEngine {
  return createCollageEngine({
    fonts: async (keys) => {
      const found = await Promise.all(keys.map(async (key) => [key, await window.fontOf(key)] as const));
      return Object.fromEntries(found.flatMap(([key, url]) => (url ? [[key, { family: key, url }]] : [])));
    },
    mediaUrls: async () => Object.fromEntries(photos.map(({ id, ref }) => [id, ref])),
    registerFonts: (urls) =>
      Promise.all(
        Object.entries(urls).map(async ([family, url]) =>
          document.fonts.add(await new FontFace(family, `url(${url})`).load()),
        ),
      ),
  });
}

/** A new collage with a layout, all of its frames filled. */
async function collageOf(layout: Subject, size: string, media: CollageMedia[], engine: CollageEngine) {
  const outlines = (layout.mosaics ?? []).map(({ outline }) => outline);
  await engine.fontsReady(outlines.flatMap((outline) => (outline.kind === 'text' ? [outline.font] : [])));
  let count = 0;
  let collage = applyLayout(
    { ...newCollage({ id: 'sheet', size }), media },
    layout,
    () => `item-${(count += 1)}`,
    { inside: (mosaic) => engine.inside(mosaic) },
  );
  for (let place = 0, frame = firstEmpty(collage); frame; place += 1, frame = firstEmpty(collage))
    collage = setImage(collage, frame.id, media[place % media.length]!.id);
  return layout.style ? applyStyle(collage, layout.style) : collage;
}

/** Says which words are taller than their place: they lie over photos, or beside the page. */
function tellTooTall({ items }: CollageProject, engine: CollageEngine, name: string): void {
  for (const item of items) {
    const needed = item.kind === 'text' ? (engine.textHeight(item) ?? 0) : 0;
    if (item.kind === 'text' && needed > TOO_TALL * item.height)
      console.log(`${name}: "${item.text}" is ${Math.round(needed)} high and has ${Math.round(item.height)}`);
  }
}

window.collageSheet = async ({ wanted, photos, sizes, wide, across }) => {
  const media = await Promise.all((photos.length ? photos : [paintedPhoto()]).map(mediumOf));
  const engine = engineFor(media);
  const pictures: Picture[] = [];
  for (const size of sizes)
    for (const layout of subjects(wanted)) {
      const collage = await collageOf(layout, size, media, engine);
      pictures.push({ name: layout.id, picture: await engine.render(collage, wide / collage.width) });
      tellTooTall(collage, engine, `${layout.id} (${size})`);
    }
  return layOut(pictures, wide, across);
};
