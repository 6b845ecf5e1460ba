import { createHash } from 'node:crypto';
import fs from 'node:fs';
import path from 'node:path';
import { pipeline } from 'node:stream/promises';
import { isRecord, oneOf, record, text } from '@vantelle/design-format';
import { DESIGN_ID } from '@vantelle/selling/products/ids';
import { clampPlace } from '@vantelle/design-format/mockup/element';
import type { MockupOrigin } from '@vantelle/design-format/mockup/types';
import { readOptions, type FormatOptions, type MockupLook } from '@vantelle/host-bridge';
import { RecordFolder } from '@vantelle/vault/stores/json-files';
import type { ImageRequest } from '../../exports/pictures/export-images.ts';
import type { HostContext } from '../../base/context.ts';

const SCHEMA = 1;
const CONTENT = /^[0-9a-f]{64}$/;
/** The oldest of more are forgotten. */
const MOST = 5000;

/** How a page was drawn into a picture: all that can be chosen for its export. */
type PictureLook = Omit<ImageRequest, 'doc' | 'outDir' | 'baseName' | 'pages'>;

/** A picture or film that was written of a design, by what is in its file. */
export interface PictureNote {
  /** The SHA-256 of the file. */
  id: string;
  schema: typeof SCHEMA;
  from: MockupOrigin;
  look: PictureLook;
  /** Absent for a picture of the page alone. */
  mockup?: MockupLook;
  /** How a film was exported. */
  film?: FormatOptions<'video'>;
}

/** How a window asked for a picture, or how a note says it was drawn. */
export function pictureLook(value: unknown): PictureLook {
  const format = oneOf(record(value).format, ['png', 'jpeg'] as const, 'png');
  const { pages: _pages, ...options } = readOptions(format, value);
  return { format, ...options };
}

function mockupIn(value: unknown): MockupLook | undefined {
  if (!isRecord(value)) return undefined;
  const { mockup, color, cutOut, place, format } = value;
  return {
    mockup: text(mockup),
    color: text(color),
    cutOut: cutOut === true,
    ...(isRecord(place) && { place: clampPlace(place) }),
    format: oneOf(format, ['png', 'jpg'] as const, 'png'),
  };
}

/** What is noted of a picture, made from anything; null for what names no design. */
export function pictureNote(value: unknown): PictureNote | null {
  const { id, from, look, mockup: shown, film } = record(value);
  const { design, page, mark } = record(from);
  const mockup = mockupIn(shown);
  if (!CONTENT.test(text(id)) || !DESIGN_ID.test(text(design)) || !text(mark)) return null;
  return {
    id: text(id),
    schema: SCHEMA,
    from: {
      design: text(design),
      ...(film ? { film: true } : { page: Math.max(1, Math.trunc(Number(page)) || 1) }),
      mark: text(mark),
    },
    look: pictureLook(look),
    ...(mockup && { mockup }),
    ...(isRecord(film) && { film: readOptions('video', film) }),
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
 * Which designs the pictures and films show that the application has written. People put these files into collages, videos and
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
