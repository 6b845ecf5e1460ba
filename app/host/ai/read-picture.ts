import fs from 'node:fs/promises';
import os from 'node:os';
import path from 'node:path';
import { text, type UnknownRecord } from '@vantelle/design-format/records';
import { refuseHuge } from '../files/huge-picture.ts';
import { PICTURE_TYPES } from '../files/media-types.ts';
import { pictureKind } from '../files/picture-kind.ts';
import { isOnAnotherComputer } from '../this-computer.ts';

const MAX_PICTURE = 30 * 1024 * 1024;
const TOO_LARGE = 'That picture is over 30 MB.';

const HAS_EXTENSION = /\.[a-z0-9]{2,4}$/i;

/** A picture as an assistant hands it over. */
export interface HandedPicture {
  bytes: Buffer;
  ext: string;
  mime: string;
  name: string;
  /** Where its file really lies; absent for one that was sent. */
  file?: string;
}

/** Whether the arguments name a picture at all. */
export const carriesPicture = ({ path: file, data }: UnknownRecord): boolean =>
  text(file).trim() !== '' || text(data).trim() !== '';

async function readFile(given: string): Promise<{ bytes: Buffer; file: string }> {
  if (isOnAnotherComputer(given))
    throw new Error('That file is on another computer. Save it on this one first, then give its new path.');
  const file = path.resolve(given.replace(/^~(?=$|[\\/])/, os.homedir()));
  const found = await fs.stat(file).catch(() => null);
  if (!found) throw new Error(`There is no file at ${file}.`);
  if (!found.isFile()) throw new Error(`${file} is not a file.`);
  if (found.size > MAX_PICTURE) throw new Error(TOO_LARGE);
  // A link may lead anywhere: what counts is where the picture itself lies.
  const real = await fs.realpath(file);
  return { bytes: await fs.readFile(real), file: real };
}

function decode(data: string): { bytes: Buffer; file?: string } {
  const bytes = Buffer.from(data.replace(/^data:[^,]*,/, ''), 'base64');
  if (bytes.length > MAX_PICTURE) throw new Error(TOO_LARGE);
  return { bytes };
}

/** A name that is fit for the library, with an extension. */
function nameFor(given: string, ext: string): string {
  // oxlint-disable-next-line no-control-regex
  const name = given.replace(/[\u0000-\u001f/\\]+/g, ' ').slice(0, 80);
  return HAS_EXTENSION.test(name) ? name : `${name}.${ext}`;
}

/** Reads the picture that an assistant names by its path or sends as base64. A failure's message is for the assistant. */
export async function readPicture(args: UnknownRecord): Promise<HandedPicture> {
  const [given, data, name] = [args.path, args.data, args.name].map((value) => text(value).trim());
  if (!given && !data)
    throw new Error('Give the picture as path (a file on this computer) or data (base64).');
  const { bytes, file } = given ? await readFile(given) : decode(data!);
  const ext = pictureKind(bytes);
  if (!ext || ext === 'svg') throw new Error('That is not a PNG, JPG, WebP or GIF picture.');
  const called = name || (given ? path.basename(given) : 'AI picture');
  await refuseHuge(bytes, called);
  return { bytes, ext, mime: PICTURE_TYPES[ext]!, name: nameFor(called, ext), ...(file && { file }) };
}
