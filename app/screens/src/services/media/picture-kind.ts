import { extensionOf } from '@vantelle/design-format/files/file-types';
import { DROPPABLE } from './drag-kinds.ts';

/** As much of a file as tells what it is; a drawing may begin with a few lines about itself. */
const HEAD_BYTES = 4096;

const CONTENTS: readonly [extension: string, form: RegExp][] = [
  ['png', /^.PNG/],
  ['jpg', /^\xFF\xD8\xFF/],
  ['gif', /^GIF8/],
  ['webp', /^RIFF[^]{4}WEBP/],
  ['svg', /<(?:\w+:)?svg[\s>]/i],
];

/** What a picture is by its name or the type that it says it has, as an extension; nothing for any other file. */
export function namedPicture({ name, type }: Pick<File, 'name' | 'type'>): string | undefined {
  const extension = extensionOf(name);
  if (Object.hasOwn(DROPPABLE, extension)) return extension;
  return Object.keys(DROPPABLE).find((one) => DROPPABLE[one] === type.toLowerCase());
}

/** The same, where neither tells by what is in the file: some come without an extension, or with another program's. */
export async function pictureKindOf(file: File): Promise<string | undefined> {
  const named = namedPicture(file);
  if (named) return named;
  const bytes = await file
    .slice(0, HEAD_BYTES)
    .arrayBuffer()
    .catch(() => new ArrayBuffer());
  const head = new TextDecoder('latin1').decode(bytes);
  return CONTENTS.find(([, form]) => form.test(head))?.[0];
}

/** The file under a name that says what picture it is; any other file as it is. */
export async function withExtension(file: File): Promise<File> {
  const kind = extensionOf(file.name) in DROPPABLE ? undefined : await pictureKindOf(file);
  return kind ? new File([file], `${file.name}.${kind}`, { type: DROPPABLE[kind]! }) : file;
}
