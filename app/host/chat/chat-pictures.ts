import fs from 'node:fs';
import path from 'node:path';
import type { ChatEvent } from '@vantelle/host-bridge';
import { isOnAnotherComputer } from '../this-computer.ts';
import type { ChatFolders } from './start-program.ts';

const THUMB_WIDTH = 360;

/** Which files the chat may put into a design: what the person attached, and what the program has made. */
export class ChatPictures {
  readonly #folders: ChatFolders;
  readonly #made = new Set<string>();

  constructor(folders: ChatFolders) {
    this.#folders = folders;
  }

  add = (file: string): void => void this.#made.add(file);

  isMade = (file: string): boolean => this.#made.has(file);

  mayUse(file: string): boolean {
    if (this.#made.has(file)) return true;
    if (isOnAnotherComputer(file)) return false;
    try {
      // A link in there may lead anywhere.
      const real = fs.realpathSync(file);
      return Object.values(this.#folders).some((folder) =>
        real.startsWith(fs.realpathSync(folder) + path.sep),
      );
    } catch {
      return false;
    }
  }
}

/** The event with a small copy of its picture, where there is one that can be read. */
export async function withThumb(event: ChatEvent): Promise<ChatEvent> {
  if (event.kind !== 'image' || !event.path) return event;
  try {
    const { default: sharp } = await import('sharp');
    const small = await sharp(event.path).resize({ width: THUMB_WIDTH }).webp({ quality: 85 }).toBuffer();
    return { ...event, thumb: `data:image/webp;base64,${small.toString('base64')}` };
  } catch {
    return event;
  }
}
