/*
 * Reaches the system clipboard by sending script text to an unseen page and taking back the value
 * it yields. Only a string goes in, so pictures are carried both ways as base64 and turned into
 * bytes again on this side. Copied files, and on Linux pictures other than PNG, come from programs
 * of the system instead.
 */
import type { Clipboard } from '../types.ts';
import { copiedFileOnLinux, copiedPictureOnLinux } from './clipboard-linux.ts';
import { runProgram } from './run-program.ts';

/** Runs an expression in a page that nobody sees and answers its value. */
export type ClipboardPage = (expression: string) => Promise<unknown>;

const HOLDS_PICTURE = `navigator.clipboard
  .read()
  .then((items) => items.some(({ types }) => types.includes('image/png')))`;

/**
 * A data URL reads "data:image/png;base64,…", so what follows the comma is the bare base64. Null
 * means that no item holds a PNG.
 */
const READ_PICTURE = `(async () => {
  for (const item of await navigator.clipboard.read()) {
    if (!item.types.includes('image/png')) continue;
    const reader = new FileReader();
    reader.readAsDataURL(await item.getType('image/png'));
    await new Promise((resolve) => (reader.onload = resolve));
    return reader.result.split(',')[1];
  }
  return null;
})()`;

/**
 * Base64 has neither quotes nor backslashes, so it can stand between single quotes as it is.
 */
const writePicture = (base64: string): string => `(async () => {
  const bytes = Uint8Array.from(atob('${base64}'), (letter) => letter.charCodeAt(0));
  const picture = new Blob([bytes], { type: 'image/png' });
  await navigator.clipboard.write([new ClipboardItem({ 'image/png': picture })]);
})()`;

/** The system's clipboard, as the browser reaches it. What is read never passes through a window's own page. */
export const systemClipboard = (page: ClipboardPage): Clipboard => ({
  readText: async () => String(await page('navigator.clipboard.readText()')),
  async writeText(text) {
    // As a JSON literal, quotes and line breaks in the text stay part of the string instead of
    // ending it.
    await page(`navigator.clipboard.writeText(${JSON.stringify(text)})`);
  },
  async clear() {
    await page("navigator.clipboard.writeText('')");
  },
  holdsPicture: async () => (await page(HOLDS_PICTURE)) === true,
  async readPicture() {
    const base64 = await page(READ_PICTURE);
    return typeof base64 === 'string' ? new Uint8Array(Buffer.from(base64, 'base64')) : null;
  },
  async writePicture(png) {
    await page(writePicture(Buffer.from(png).toString('base64')));
  },
  otherPicture: async () => (process.platform === 'linux' ? copiedPictureOnLinux() : null),
  async copiedFile() {
    if (process.platform === 'linux') return copiedFileOnLinux();
    if (process.platform !== 'darwin') return null;
    const script = 'POSIX path of (the clipboard as «class furl»)';
    const { code, output } = await runProgram('osascript', ['-e', script]);
    // A failed script and empty output both become null; trimming takes off the line break after
    // the path.
    return (code === 0 && output.trim()) || null;
  },
});
