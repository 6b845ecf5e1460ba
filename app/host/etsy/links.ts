import fs from 'node:fs/promises';
import path from 'node:path';
import { record } from '@vantelle/design-format';
import { megabytes } from '@vantelle/selling/listing/buyer-files';
import { fileNameIn } from '@vantelle/selling/listing/draft-records';
import type { ListingDraft, ListingFile } from '@vantelle/selling/listing/draft';
import { DIGITAL_FILES } from '@vantelle/selling/listing/limits';
import type { Desktop } from '@vantelle/desktop';
import { textOf } from '../../base/read-arguments.ts';
import { linksHtml, printSheet } from './sheets.ts';
import type { MadeFile } from './staged.ts';

const LINKS_NAME = 'Download_Links.pdf';
const SHARE_LINK = /^https:\/\/[^\s<>"]+$/i;
const LONGEST = 2000;

type Links = ListingDraft['driveLinks'];

/** The links that a window sent, by the file's name, or why one of them is none. */
export function readLinks(sent: unknown): { links: Links } | { reason: string } {
  const links = new Map<string, string>();
  for (const [name, value] of Object.entries(record(sent))) {
    const link = textOf(value).trim();
    if (!link) continue;
    if (!SHARE_LINK.test(link) || link.length > LONGEST)
      return { reason: `“${link.slice(0, 60)}” is not a share link — it should start with https://` };
    links.set(fileNameIn(name), link);
  }
  links.delete('');
  return { links: Object.fromEntries(links) };
}

/** The links that stand for files now. Those of the draft may be typed only in part. */
export const usedLinks = (files: readonly MadeFile[]): Links =>
  Object.fromEntries(files.flatMap(({ name, link }) => (link ? [[name, link]] : [])));

const isTooBig = ({ bytes }: MadeFile): boolean => bytes > DIGITAL_FILES.maxBytes;

/** The names of files that went by a link for their size, and are small enough for Etsy as they are made now. */
export function fittingNow(before: readonly MadeFile[], made: readonly MadeFile[]): Set<string> {
  const wereLinked = new Set(before.filter((file) => file.link && isTooBig(file)).map(({ name }) => name));
  return new Set(made.flatMap((file) => (wereLinked.has(file.name) && !isTooBig(file) ? file.name : [])));
}

/** The files, each with its link, and a sheet for buyers when any has one. */
export async function withLinksSheet(
  desktop: Desktop,
  folder: string,
  made: readonly MadeFile[],
  links: Links,
): Promise<MadeFile[]> {
  const files = made
    .filter(({ kind }) => kind !== 'links')
    .map(({ link: _earlier, ...file }): MadeFile => {
      return Object.hasOwn(links, file.name) ? { ...file, link: links[file.name]! } : file;
    });
  const linked = files.flatMap(({ name, bytes, link }) =>
    link ? [{ name, link, size: megabytes(bytes) }] : [],
  );
  const sheet = path.join(folder, LINKS_NAME);
  if (!linked.length) {
    await fs.rm(sheet, { force: true });
    return files;
  }
  const beside = path.join(folder, '.links.pdf');
  await printSheet(desktop, linksHtml(linked), beside);
  await fs.rename(beside, sheet);
  const { size: bytes } = await fs.stat(sheet);
  return [...files, { name: LINKS_NAME, kind: 'links', bytes, path: sheet }];
}

/** The draft's rows for these files: what goes by a link is left out, and the rest stays as the seller chose. */
export function rowsFor(files: readonly MadeFile[], isIncluded: (file: MadeFile) => boolean): ListingFile[] {
  return files.map((file) => {
    const { kind, name, bytes, link } = file;
    const include = kind === 'links' || (!link && isIncluded(file));
    return { kind, name, bytes, include };
  });
}
