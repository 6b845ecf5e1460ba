import fs from 'node:fs';
import path from 'node:path';
import type { Desktop } from '@vantelle/desktop';
import type { ResolvedDocument } from '@vantelle/design-format';
import { Vault } from '@vantelle/vault';
import { coverDocument } from '../app/host/designs/covers.ts';
import { startExportDesktop } from '../app/testing/desktop.ts';

/** The application's own pictures, fonts and sounds, as they lie in the sources. */
export const ASSETS = path.resolve(import.meta.dirname, '../content/assets');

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
  const { desktop, library, end } = await startExportDesktop(ASSETS);
  const vault = Vault.open(library);
  try {
    const { id } = await vault.importPackage(bytes);
    return await work({ desktop, library, doc: coverDocument({ vault }, id)! });
  } finally {
    vault.close();
    await end();
  }
}
