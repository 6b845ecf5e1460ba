import { isRecord, record, text } from '@vantelle/design-format';
import { isMockupElementData } from '@vantelle/design-format/mockup/element';
import { hashOfRef } from '@vantelle/vault/assets/stored-files';
import { pictureLook, type MadePictures, type PictureNote } from './made-pictures.ts';

/** How a file was made of a design: enough to make it again. */
export type Making = Omit<PictureNote, 'id' | 'schema'>;

/** A file that shows a design, by its package path. */
export interface ShownFile {
  ref: string;
  made: Making;
}

/** A picture of a mockup on a page, which knows itself what it shows. */
function mockupOn(element: Record<string, unknown>, made: MadePictures): ShownFile[] {
  const data = element.qtvMockup;
  if (!isMockupElementData(data)) return [];
  const from = data.from ?? made.of(hashOfRef(data.design))?.from;
  if (!from || from.film) return [];
  const { mockup, color, cutOut, place } = data;
  const shown = { mockup, color, cutOut, place, format: 'jpg' } as const;
  const look = pictureLook({ format: 'jpeg' });
  return [{ ref: text(element.src), made: { from, look, mockup: shown } }];
}

/** A project lists all files that were ever added to it. */
function withoutUnused(value: Record<string, unknown>): unknown {
  if (!Array.isArray(value.media)) return value;
  const { media, ...rest } = value;
  const written = JSON.stringify(rest);
  return [rest, (media as unknown[]).filter((entry) => written.includes(JSON.stringify(record(entry).id)))];
}

function filesIn(value: unknown, made: MadePictures): ShownFile[] {
  if (typeof value === 'string') {
    const note = value.startsWith('assets/') ? made.of(hashOfRef(value)) : null;
    return note ? [{ ref: value, made: note }] : [];
  }
  if (Array.isArray(value)) return value.flatMap((item) => filesIn(item, made));
  if (!isRecord(value)) return [];
  const mockup = mockupOn(value, made);
  if (mockup.length) return mockup;
  const seen = withoutUnused(value);
  return Object.values(seen as object).flatMap((inner) => filesIn(inner, made));
}

/** Where a page is shown in several versions, people keep these side by side: made again, they would all be one. */
export function withoutVersions<File>(
  files: readonly File[],
  madeOf: (file: File) => Pick<Making, 'from' | 'mockup'>,
): File[] {
  const shownAs = (file: File): string => {
    const { from, mockup } = madeOf(file);
    return JSON.stringify([from.design, from.page, from.film, mockup?.mockup, mockup?.color, mockup?.place]);
  };
  const alike = Map.groupBy(files, shownAs);
  return files.filter((file) =>
    alike.get(shownAs(file))!.every((other) => madeOf(other).from.mark === madeOf(file).from.mark),
  );
}

/** The files that a part of a stored document shows, and that were made of designs. */
export const shownFiles = (look: unknown, made: MadePictures): ShownFile[] =>
  withoutVersions(filesIn(look, made), (file) => file.made);
