import { setImmediate } from 'node:timers/promises';
import { isVideoDesign, kindOf, printInches, withExamples } from '@vantelle/design-format';
import { carryFiles, carryMusic } from '@vantelle/design-format/share/carry-files';
import { SHARE_PACKAGE_BYTES } from '@vantelle/design-format/share/limits';
import type { SharePackage } from '@vantelle/design-format/share/share';
import {
  formatsOf,
  physicalSize,
  readShareDesignPackage,
  SHARE_SCHEMA_V4,
  shareDesignFiles,
  shareTitle,
  type ShareDesignPackage,
} from '@vantelle/design-format/share/share-design';
import { ShareDesignError } from '@vantelle/design-format/share/share-files';
import { ShareFormatError } from '@vantelle/design-format/share/share-values';
import type { ShareReport } from '@vantelle/design-format/share/types';
import { documentWithoutNotes } from '@vantelle/package-io';
import type { StoredDesign, Vault } from '@vantelle/vault';
import { carryFonts } from './carried-design.ts';
import { CarriedFiles, type ShareFile } from './carried-files.ts';
import { revisionOf } from './design-revision.ts';
import { designIsGone, ShareError } from './share-error.ts';

const MEBIBYTE = 1024 * 1024;

/** A link's content, ready to be sent: first its document, then all files. */
export interface CompiledShare<
  Package extends ShareDesignPackage | SharePackage = ShareDesignPackage | SharePackage,
> {
  package: Package;
  files: ShareFile[];
  report: ShareReport;
}

interface Wanted {
  designId: string;
  title?: string;
  /** Counted from 1. */
  revision: number;
}

/** A stored design that can be edited behind a link; fails with a sentence for any other. */
export function sharableDesign(vault: Vault, id: string): StoredDesign {
  const stored = vault.get(id);
  if (!stored) throw designIsGone();
  if (kindOf({ ...stored.document }) === 'design') return stored;
  throw new ShareError(
    'studio',
    'A design from the video or collage studio can’t be shared for editing. Export it and send the file.',
  );
}

/**
 * Packs a stored design for a link; fails with a sentence when something of it can't or mustn't leave this computer. Each
 * step over a large design takes some time, so others have their turn in between.
 */
export async function compileDesign(
  vault: Vault,
  wanted: Wanted,
): Promise<CompiledShare<ShareDesignPackage>> {
  const stored = sharableDesign(vault, wanted.designId);
  await setImmediate();
  const sourceRevision = revisionOf(stored);
  await setImmediate();
  const files = new CarriedFiles(vault);
  const document = withExamples(stored.document);
  // The person is told of missing files by their names, which stay here.
  carryFiles(document, files);
  stored.document = await documentWithoutNotes(document);
  await setImmediate();
  const { made, notes } = pack(vault, stored, files, wanted);
  await setImmediate();
  readBack(readShareDesignPackage, made);
  await setImmediate();
  const text = { name: 'package.json', content: new Blob([JSON.stringify(made)]) };
  const content = [text, ...(await files.open(made.files))];
  const bytes = sizeOf(content);
  const { fonts, video, design } = made;
  const counts = { pages: design.pages.length, files: made.files.length, fonts: fonts.length, bytes };
  return { package: made, files: content, report: { schema: 'v4', ...counts, video, sourceRevision, notes } };
}

export const SILENT = 'The soundtrack is missing from your library, so the share has none.';

/** The link's document, made of the stored one; what the person should know of it comes along as notes. */
function pack(
  vault: Vault,
  stored: StoredDesign,
  files: CarriedFiles,
  { title, revision }: Wanted,
): { made: ShareDesignPackage; notes: string[] } {
  const { document } = stored;
  const hasMusic = carryMusic(document, files);
  const fonts = carryFonts(vault, stored, files);
  if (files.problems.size)
    throw new ShareError('selection', 'This design cannot be shared yet.', [...files.problems]);
  const notes = [hasMusic ? null : SILENT, files.lostNote];
  const video = isVideoDesign(document);
  const name = shareTitle(title ?? document.name);
  const design = { ...document, name };
  const made: ShareDesignPackage = {
    schema: SHARE_SCHEMA_V4,
    revision,
    title: name,
    formats: formatsOf(video),
    design,
    fonts,
    video,
    physical: physicalSize(printInches(document)),
    files: [...shareDesignFiles({ design, fonts })],
  };
  return { made, notes: notes.filter((note) => note !== null) };
}

/** Reads a package as a browser will: what would fail there fails here, before anything is sent. */
export function readBack<Package>(read: (made: unknown) => Package, made: unknown): Package {
  try {
    return read(made);
  } catch (failure) {
    if (!(failure instanceof ShareDesignError || failure instanceof ShareFormatError)) throw failure;
    const reason = failure.message.slice(0, 160);
    throw new ShareError('package', `This design could not be made into a share (${reason}).`);
  }
}

/** How many bytes a link takes; fails when they are more than it can. */
export function sizeOf(files: readonly ShareFile[]): number {
  const bytes = files.reduce((sum, file) => sum + file.content.size, 0);
  if (bytes > SHARE_PACKAGE_BYTES) throw tooLarge(bytes);
  return bytes;
}

const tooLarge = (bytes: number): ShareError =>
  new ShareError(
    'too_large',
    `This share would be ${(bytes / MEBIBYTE).toFixed(1)} MB; the most is ${SHARE_PACKAGE_BYTES / MEBIBYTE} MB. Use smaller pictures or clips, then share again.`,
  );
