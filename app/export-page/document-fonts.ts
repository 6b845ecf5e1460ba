import { Fonts } from '@vantelle/canvas-engine';

/** The font files of the document that is being drawn, by family. */
export type FontUrls = Record<string, string>;

const registered = new Map<string, { url: string; face: FontFace }>();

async function register(family: string, url: string): Promise<void> {
  const before = registered.get(family);
  if (before?.url === url) return;
  const face = new FontFace(family, `url(${JSON.stringify(url)})`);
  await face.load().catch((cause: unknown) => {
    throw new Error(
      `The font ${family} could not be loaded. Give its texts another font, or add its file to the library again.`,
      { cause },
    );
  });
  if (before) document.fonts.delete(before.face);
  document.fonts.add(face);
  registered.set(family, { url, face });
  Fonts.markFontLoaded(family);
}

/** Makes the fonts drawable before a text is measured; one that can't be loaded fails the drawing. */
export async function registerFonts(urls: FontUrls): Promise<void> {
  await Promise.all(Object.entries(urls).map(([family, url]) => register(family, url)));
  await document.fonts.ready;
}
