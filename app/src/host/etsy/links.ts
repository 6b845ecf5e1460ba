import fs from 'node:fs/promises';
import path from 'node:path';
import { record } from '@vantelle/design-format';
import { megabytes } from '@vantelle/design-format/listing/buyer-files';
import { fileNameIn } from '@vantelle/design-format/listing/clean-draft';
import type { ListingDraft, ListingFile } from '@vantelle/design-format/listing/draft';
import type { Desktop } from '@vantelle/desktop';
import { textOf } from '../read-arguments.ts';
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

export const linkOf = (links: Links, name: string): string | undefined =>
  Object.hasOwn(links, name) ? links[name] : undefined;

/** The files with a sheet of links for those that go by one. */
export async function withLinksSheet(
  desktop: Desktop,
  folder: string,
  made: readonly MadeFile[],
  links: Links,
): Promise<MadeFile[]> {
  const files = made.filter(({ kind }) => kind !== 'links');
  const linked = files.flatMap(({ name, bytes }) => {
    const link = linkOf(links, name);
    return link ? [{ name, link, size: megabytes(bytes) }] : [];
  });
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
export function rowsFor(
  files: readonly MadeFile[],
  links: Links,
  isIncluded: (file: MadeFile) => boolean,
): ListingFile[] {
  return files.map((file) => {
    const { kind, name, bytes } = file;
    const include = kind === 'links' || (!linkOf(links, name) && isIncluded(file));
    return { kind, name, bytes, include };
  });
}
