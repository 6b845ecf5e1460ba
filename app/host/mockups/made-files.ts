/*
 * Tells which files were made from designs that the library still has, using the note kept for
 * each file's content.
 */
import type { MadePicture } from '@vantelle/host-bridge';
import { hashOfRef } from '@vantelle/vault/assets/stored-files';
import type { HostContext } from '../../base/context.ts';
import { textsOf } from '../../base/read-arguments.ts';
import { DesignMarks } from './design-marks.ts';
import { MadePictures } from './made-pictures.ts';

/** Those of some files that show designs which the library still has. */
export function madeOf(
  { vault }: HostContext,
  files: readonly { picture: string; content: string | null }[],
): MadePicture[] {
  const made = new MadePictures(vault.root);
  const marks = new DesignMarks(vault);
  return files.flatMap(({ picture, content }) => {
    const note = content === null ? null : made.of(content);
    const name = note && vault.rowOf(note.from.design)?.name;
    // Only a missing row means that the design is gone. An empty name passes and becomes 'Design'
    // below.
    if (!note || name === null || name === undefined) return [];
    const { from, mockup } = note;
    // The design itself comes first, then those it shows, directly or through others: a set keeps
    // the order in which ids were added.
    const shows = [...marks.designsIn(from)];
    return [{ picture, name: name || 'Design', from, shows, ...(mockup && { mockup }) }];
  });
}

/** The same for stored files, by their package paths. */
export const madeOfFiles = (host: HostContext, refs: unknown): MadePicture[] =>
  madeOf(
    host,
    textsOf(refs).map((ref) => ({ picture: ref, content: hashOfRef(ref) })),
  );
