import { unreadableFile } from '@vantelle/design-format/files/unreadable-file';
import { isCutOff } from './cut-off.ts';
import { pictureKind, strangePicture } from './picture-kind.ts';

/** Why a file is no picture, by what is in it: photos of phones are often called something else. */
export const notAPicture = (name: string, head: Buffer): string =>
  unreadableFile(name, 'picture', strangePicture(head) ?? name);

export const endIsMissing = (name: string): string =>
  `the end of ${name} is missing: copy or download the file once more`;

/** What a picture's content is, as an extension. One that pages couldn't show, or only in part, is refused by its name. */
export function wholePicture(bytes: Buffer, name: string): string {
  if (!bytes.length) throw new Error(`${name} is empty`);
  const kind = pictureKind(bytes);
  if (kind === null) throw new Error(notAPicture(name, bytes));
  if (isCutOff(bytes, kind)) throw new Error(endIsMissing(name));
  return kind;
}
