import { createHash } from 'node:crypto';
import fs from 'node:fs';
import path from 'node:path';
import { pipeline } from 'node:stream/promises';
import { isRecord, oneOf, record, text } from '@vantelle/design-format';
import { DESIGN_ID } from '@vantelle/selling/products/ids';
import type { MockupOrigin } from '@vantelle/design-format/mockup/types';
import { readOptions, type MadePicture, type MockupLook } from '@vantelle/host-bridge';
import { hashOfRef } from '@vantelle/vault/assets/stored-files';
import { RecordFolder } from '@vantelle/vault/stores/json-files';
import type { ImageRequest } from '../../exports/pictures/export-images.ts';
import type { HostContext } from '../../base/context.ts';
import { textsOf } from '../../base/read-arguments.ts';

const SCHEMA = 1;
const CONTENT = /^[0-9a-f]{64}$/;
/** The oldest of more are forgotten. */
const MOST = 5000;

/** How a page was drawn into a picture: all that can be chosen for its export. */
type PictureLook = Omit<ImageRequest, 'doc' | 'outDir' | 'baseName' | 'pages'>;

/** A picture that was written of a design, by what is in its file. */
export interface PictureNote {
  /** The SHA-256 of the file. */
  id: string;
  schema: typeof SCHEMA;
  from: Required<MockupOrigin>;
  look: PictureLook;
  /** Absent for a picture of the page alone. */
  mockup?: MockupLook;
}

/** How a window asked for a picture, or how a note says it was drawn. */
export function pictureLook(value: unknown): PictureLook {
  const format = oneOf(record(value).format, ['png', 'jpeg'] as const, 'png');
  const { pages: _pages, ...options } = readOptions(format, value);
  return { format, ...options };
}

function mockupIn(value: unknown): MockupLook | undefined {
  if (!isRecord(value)) return undefined;
  const { mockup, color, cutOut, format } = value;
  return {
    mockup: text(mockup),
    color: text(color),
    cutOut: cutOut === true,
    format: oneOf(format, ['png', 'jpg'] as const, 'png'),
  };
}

/** What is noted of a picture, made from anything; null for what names no design. */
export function pictureNote(value: unknown): PictureNote | null {
  const { id, from, look, mockup: shown } = record(value);
  const { design, page, mark } = record(from);
  const mockup = mockupIn(shown);
  if (!CONTENT.test(text(id)) || !DESIGN_ID.test(text(design)) || !text(mark)) return null;
  return {
    id: text(id),
    schema: SCHEMA,
    from: { design: text(design), page: Math.max(1, Math.trunc(Number(page)) || 1), mark: text(mark) },
    look: pictureLook(look),
    ...(mockup && { mockup }),
  };
}

/** The name under which a picture is noted: other programs may copy and rename the file. */
export async function contentOf(content: Uint8Array | { path: string }): Promise<string> {
  const digest = createHash('sha256');
  if (content instanceof Uint8Array) digest.update(content);
  else await pipeline(fs.createReadStream(content.path), digest);
  return digest.digest('hex');
}

/**
 * Which designs the pictures show that the application has written. People put these files into collages, videos and
 * listings, which find out here that a design was changed since. Nothing of it stands in the files themselves.
 */
export class MadePictures {
  readonly #folder: string;
  readonly #notes: RecordFolder<PictureNote>;

  constructor(library: string) {
    this.#folder = path.join(library, 'made-pictures');
    this.#notes = new RecordFolder(this.#folder, CONTENT, pictureNote);
  }

  /** What is known of a file's content; null for a picture that shows no design. */
  of(content: unknown): PictureNote | null {
    return fs.existsSync(this.#folder) ? this.#notes.get(content) : null;
  }

  note(note: Omit<PictureNote, 'schema'>): void {
    this.#notes.write({ ...note, schema: SCHEMA });
    this.#forgetOldest();
  }

  /** The same picture in another file: a copy without its notes, say. */
  async noteCopy(of: { path: string }, copy: { path: string }): Promise<void> {
    const note = this.of(await contentOf(of));
    if (note) this.note({ ...note, id: await contentOf(copy) });
  }

  #forgetOldest(): void {
    const names = fs.readdirSync(this.#folder);
    if (names.length <= MOST) return;
    const files = names.map((name) => path.join(this.#folder, name));
    const aged = files.map((file) => ({ file, time: fs.statSync(file).mtimeMs }));
    aged.sort((one, other) => one.time - other.time);
    // Some more than there have to be, so that the next ones have room.
    for (const { file } of aged.slice(0, names.length - 0.9 * MOST)) fs.rmSync(file, { force: true });
  }
}

/** Notes what written files show. The person has the files, whatever becomes of that. */
export async function notePictures(
  { vault, log }: HostContext,
  note: (pictures: MadePictures) => Promise<void>,
): Promise<void> {
  try {
    await note(new MadePictures(vault.root));
  } catch (failure) {
    log.write('WARN', `what a picture shows was not noted: ${(failure as Error).message}`);
  }
}

/** Those of some pictures that show designs which the library still has. */
export function madeOf(
  { vault }: HostContext,
  pictures: readonly { picture: string; content: string | null }[],
): MadePicture[] {
  const made = new MadePictures(vault.root);
  return pictures.flatMap(({ picture, content }) => {
    const note = content === null ? null : made.of(content);
    const name = note && vault.rowOf(note.from.design)?.name;
    return note && name !== null && name !== undefined
      ? [{ picture, name: name || 'Design', from: note.from, ...(note.mockup && { mockup: note.mockup }) }]
      : [];
  });
}

/** The same for stored files, by their package paths. */
export const madeOfFiles = (host: HostContext, refs: unknown): MadePicture[] =>
  madeOf(
    host,
    textsOf(refs).map((ref) => ({ picture: ref, content: hashOfRef(ref) })),
  );
