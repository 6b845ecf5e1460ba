/** The font files of the document that is being drawn, by family. */
export type FontUrls = Record<string, string>;

const registered = new Map<string, string>();

async function register(family: string, url: string): Promise<void> {
  if (registered.get(family) === url) return;
  // A name in quotes is taken as it stands, whatever characters it has.
  const face = new FontFace(JSON.stringify(family), `url(${JSON.stringify(url)})`);
  document.fonts.add(await face.load());
  registered.set(family, url);
  (window.fontsLoaded ??= {})[family] = true;
}

/** Makes the fonts drawable before a text is measured; one that can't be loaded fails the drawing. */
export async function registerFonts(urls: FontUrls): Promise<void> {
  window.fontsLoaded ??= {};
  await Promise.all(Object.entries(urls).map(([family, url]) => register(family, url)));
  await document.fonts.ready;
}
