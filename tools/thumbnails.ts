// Draws the covers of a library's designs anew with every web request blocked, and names the files that they lack:
// npx node tools/thumbnails.ts <library folder> [--only=<id,id,…>]
import fs from 'node:fs';
import path from 'node:path';
import { parseArgs } from 'node:util';
import { Vault } from '@vantelle/vault';
import { mayShow } from '@vantelle/vault/assets/stored-files';
import { generateCovers } from '../app/exports/covers.ts';
import { APP_ASSETS } from '../app/base/paths.ts';
import { coverDocument } from '../app/host/designs/covers.ts';
import { startExportDesktop } from '../app/testing/desktop.ts';

const { values, positionals } = parseArgs({ allowPositionals: true, options: { only: { type: 'string' } } });
const [folder] = positionals;
if (!folder || !fs.existsSync(folder)) {
  console.error('usage: npx node tools/thumbnails.ts <library folder> [--only=<id,id,…>]');
  process.exit(1);
}

const root = path.resolve(folder);
const vault = Vault.open(root);
const { desktop, end } = await startExportDesktop(APP_ASSETS, (place) => mayShow(root, place), root);
/**
 * A set, so that a file which several designs lack is named once.
 */
const missing = new Set<string>();
const count = { made: 0, failed: 0 };
try {
  const named = values.only?.split(',').map((id) => id.trim());
  // Without `--only` the limit is the number of designs, so the list is asked for all of them.
  for (const id of named ?? vault.list({ limit: vault.count() }).map((design) => design.id)) {
    // One design at a time, so that each gets its own line. The error thrown inside for an unknown
    // id is left to `generateCovers`, which answers with counts.
    const { made, failed } = await generateCovers({ desktop, vault }, [id], () => {
      const document = coverDocument({ vault }, id);
      if (!document) throw new Error('the library has no such design');
      for (const file of document.missingAssets ?? []) missing.add(file);
      return document;
    });
    // Neither made nor failed means that the cover stayed as it was.
    const outcome = failed ? 'FAIL' : made ? 'ok  ' : 'kept';
    console.log(`  ${outcome} ${id} ${vault.rowOf(id)?.name ?? ''}`);
    count.made += made;
    count.failed += failed;
  }
} finally {
  // Runs after a failure too, so that neither the library nor the desktop is left open.
  vault.close();
  await end();
}
for (const file of missing) console.log(`missing ${file}`);
console.log(`${count.made} drawn, ${count.failed} failed, ${desktop.blockedRequests} web requests blocked`);
// A cover can be drawn and still count against the run: a missing file or a blocked web request is
// enough for exit code 1.
process.exitCode = count.failed || missing.size || desktop.blockedRequests ? 1 : 0;
