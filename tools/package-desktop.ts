import fs from 'node:fs';
import type { Desktop } from '@vantelle/desktop';
import type { ResolvedDocument } from '@vantelle/design-format';
import { Vault } from '@vantelle/vault';
import { APP_ASSETS } from '../app/base/paths.ts';
import { coverDocument } from '../app/host/designs/covers.ts';
import { startExportDesktop } from '../app/testing/desktop.ts';

export interface OpenPackage {
  desktop: Desktop;
  /** The folder of the library that the package lies in. */
  library: string;
  doc: ResolvedDocument;
}

/** Takes a design package into a library of its own, and lets the real exporters have it. */
export async function withPackage<Result>(
  file: string,
  work: (open: OpenPackage) => Promise<Result>,
): Promise<Result> {
  const bytes = fs.readFileSync(file);
  const { desktop, library, end } = await startExportDesktop(APP_ASSETS);
  const vault = Vault.open(library);
  try {
    const { id } = await vault.importPackage(bytes);
    return await work({ desktop, library, doc: coverDocument({ vault }, id)! });
  } finally {
    vault.close();
    await end();
  }
}
