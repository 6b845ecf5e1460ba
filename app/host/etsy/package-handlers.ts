import fs from 'node:fs/promises';
import path from 'node:path';
import { isRecord } from '@vantelle/design-format';
import { validatePackage } from '@vantelle/selling/listing/buyer-files';
import type { ListingDraft } from '@vantelle/selling/listing/draft';
import type { Declined, EtsyPackageChannels, FilesPrepared, Handlers } from '@vantelle/host-bridge';
import { writeFinishedFile } from '../../exports/files/finished-file.ts';
import { chooseExportFile } from '../../exports/files/export-file.ts';
import { untilWritten } from '../../exports/running-export.ts';
import { optionsOf } from '../../base/read-arguments.ts';
import type { DesignFacts } from './design-facts.ts';
import { readLinks, rowsFor, withLinksSheet } from './links.ts';
import { prepareFiles } from './prepare-files.ts';
import { savePackage } from './save-package.ts';
import { withDesign, type EtsyServices } from './services.ts';
import { forWindow, stagedFiles, writePrepared, type Prepared } from './staged.ts';

const preparedAnswer = ({ files, notes }: Prepared, draft: ListingDraft): FilesPrepared => ({
  files: files.map(forWindow),
  report: validatePackage(files),
  notes,
  draftFiles: draft.files,
});

/** Lets links stand for files; exactly these are kept. */
async function saveLinks(
  { host, folder }: EtsyServices,
  id: string,
  facts: DesignFacts,
  sent: unknown,
): Promise<(FilesPrepared & { linked: number }) | Declined> {
  const prepared = stagedFiles(folder, id);
  if (!prepared) return { reason: 'Prepare the files first.' };
  const read = readLinks(sent);
  if ('reason' in read) return read;
  const { links } = read;
  const place = folder.place(id, 'files');
  const files = await withLinksSheet(host.desktop, place, prepared.files, links);
  const now = { ...prepared, files };
  writePrepared(place, now);
  const draft = folder.changeDraft(id, facts, (before) => {
    const rows = new Map(before.files.map((row) => [row.name, row.include]));
    return { driveLinks: links, files: rowsFor(files, ({ name }) => rows.get(name) ?? true) };
  });
  const linked = files.filter(({ link }) => link).length;
  return { ...preparedAnswer(now, draft), linked };
}

/** Saves a copy of a file where the seller wants it: one that is too big for Etsy is uploaded elsewhere from there. */
async function keepFile(
  { host, folder }: EtsyServices,
  id: string,
  name: unknown,
): Promise<{ file: string } | Declined | null> {
  const made = stagedFiles(folder, id)?.files.find((one) => one.name === name);
  if (!made) return { reason: 'Prepare the files first.' };
  const { name: base, ext } = path.parse(made.name);
  const file = await chooseExportFile(
    host,
    { name: base },
    ext.slice(1),
    `${ext.slice(1).toUpperCase()} file`,
  );
  if (file !== null) await writeFinishedFile(file, (beside) => fs.copyFile(made.path, beside));
  return file === null ? null : { file };
}

/** What buyers download, and the folder with which a seller lists by hand. */
export const packageHandlers = (services: EtsyServices): Handlers<EtsyPackageChannels> => ({
  'etsy:package:prepare': (sentId, options) =>
    withDesign(services, sentId, (id, facts) =>
      services.folder.inTurn(id, async () => {
        const chosen = isRecord(options) ? options : undefined;
        const { prepared, draft } = await prepareFiles(services, id, facts, chosen);
        return preparedAnswer(prepared, draft);
      }),
    ),
  'etsy:package:links': (sentId, links) =>
    withDesign(services, sentId, (id, facts) =>
      services.folder.inTurn(id, () => saveLinks(services, id, facts, links)),
    ),
  'etsy:package:keep': (sentId, name) =>
    withDesign(services, sentId, (id) => untilWritten(services.host, () => keepFile(services, id, name))),
  'etsy:package:save': (sentId, options) =>
    withDesign(services, sentId, (id, facts) =>
      untilWritten(services.host, () =>
        savePackage(services, id, facts, optionsOf(options).includeImages !== false),
      ),
    ),
});
