import path from 'node:path';
import sharp from 'sharp';
import { ROOT } from './stage.ts';

const DRAWING = path.join(ROOT, 'app/screens/src/icon.svg');

/** The application's picture as PNG. */
export const picture = (size: number): Promise<Buffer> =>
  sharp(DRAWING, { density: 144 }).resize(size).png().toBuffer();

const WINDOWS_SIZES = [16, 24, 32, 48, 64, 256];

/** A Windows icon: a list of its pictures, then the pictures themselves. */
export async function windowsIcon(): Promise<Buffer> {
  const pictures = await Promise.all(WINDOWS_SIZES.map(picture));
  const head = Buffer.alloc(6 + 16 * pictures.length);
  head.writeUInt16LE(1, 2); // an icon
  head.writeUInt16LE(pictures.length, 4);
  let place = head.length;
  for (const [index, { length }] of pictures.entries()) {
    const at = 6 + 16 * index;
    const size = WINDOWS_SIZES[index]! % 256; // 0 stands for 256
    head.writeUInt8(size, at);
    head.writeUInt8(size, at + 1);
    head.writeUInt16LE(1, at + 4);
    head.writeUInt16LE(32, at + 6);
    head.writeUInt32LE(length, at + 8);
    head.writeUInt32LE(place, at + 12);
    place += length;
  }
  return Buffer.concat([head, ...pictures]);
}

/** By the names that macOS has for them. */
const MAC_SIZES = { ic11: 32, ic12: 64, ic07: 128, ic08: 256, ic09: 512, ic10: 1024 };

/** A macOS icon. */
export async function macIcon(): Promise<Buffer> {
  const block = (name: string, content: Buffer): Buffer => {
    const head = Buffer.from(`${name}size`);
    head.writeUInt32BE(content.length + head.length, 4);
    return Buffer.concat([head, content]);
  };
  const pictures = Object.entries(MAC_SIZES).map(async ([name, size]) => block(name, await picture(size)));
  return block('icns', Buffer.concat(await Promise.all(pictures)));
}
