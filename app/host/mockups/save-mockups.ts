import path from 'node:path';
import { list, record } from '@vantelle/design-format';
import type { SavedMockups } from '@vantelle/host-bridge';
import { storedZip } from '@vantelle/package-io';
import { writeFinishedFile } from '../../exports/files/finished-file.ts';
import type { HostContext } from '../../base/context.ts';
import { chooseExportFile, fileNameOf } from '../../exports/files/export-file.ts';
import { textOf, type Options } from '../../base/read-arguments.ts';
import { contentOf, notePictures, type MadePictures, pictureNote } from './made-pictures.ts';

const MOST_BYTES = 800 * 1024 * 1024;
const MOST_CHARACTERS = 90;

/** Names of which no two are the same on any disk: the next "Mug" is "Mug (2)". */
function distinctNames(names: readonly string[]): string[] {
  const taken = new Set<string>();
  return names.map((name) => {
    let free = name;
    for (let count = 2; taken.has(free.toLowerCase()); count++) free = `${name} (${count})`;
    taken.add(free.toLowerCase());
    return free;
  });
}

/** Notes which designs the pictures show; those in a ZIP file are the same once they are taken out. */
async function noteDesigns(
  pictures: MadePictures,
  drawn: readonly { bytes: Uint8Array; made: unknown }[],
): Promise<void> {
  for (const { bytes, made } of drawn) {
    const note = pictureNote({ ...record(made), id: await contentOf(bytes) });
    if (note) pictures.note(note);
  }
}

/** Saves pictures that the window has drawn: one by itself, several in a ZIP file. Null when the person cancels. */
export async function saveMockups(
  host: HostContext,
  { files: sent, format, name }: Options,
): Promise<SavedMockups | null> {
  const drawn = list(sent)
    .map(record)
    .flatMap(({ name: title, bytes, made }) =>
      bytes instanceof Uint8Array && bytes.length
        ? [{ name: fileNameOf(title, 'mockup', MOST_CHARACTERS), bytes, made }]
        : [],
    );
  const [first] = drawn;
  if (!first) throw new Error('nothing to write');
  if (drawn.reduce((sum, { bytes }) => sum + bytes.length, 0) > MOST_BYTES)
    throw new Error('that download is too large');
  const [extension, label] = format === 'jpg' ? ['jpg', 'JPEG image'] : ['png', 'PNG image'];
  const isOne = drawn.length === 1;
  const file = isOne
    ? await chooseExportFile(host, first, extension, label)
    : await chooseExportFile(host, { name: textOf(name) || 'Mockups' }, 'zip', 'ZIP archive');
  if (!file) return null;
  const names = distinctNames(drawn.map((picture) => picture.name));
  const content = isOne
    ? first.bytes
    : storedZip(drawn.map(({ bytes }, index) => ({ name: `${names[index]}.${extension}`, bytes })));
  await writeFinishedFile(file, content);
  await notePictures(host, (pictures) => noteDesigns(pictures, drawn));
  return { file, outDir: path.dirname(file), count: drawn.length, bytes: content.length };
}
