/** The script of this page, which lies in a folder beside those of the editor and the export page. */
const script = globalThis.document?.currentScript;

/** Where a file of the site lies, wherever the site keeps the three folders. */
export const onSite = (place: string): string =>
  new URL(`../${place}`, script instanceof HTMLScriptElement ? script.src : location.href).href;
