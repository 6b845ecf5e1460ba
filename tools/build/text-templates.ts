import fs from 'node:fs';
import path from 'node:path';
import { makeLibrary } from '../../content/text-templates/library.ts';

/** Lays out the text templates and writes their library beside their pictures. */
export async function writeTextTemplates(folder: string): Promise<void> {
  const library = path.join(folder, 'assets/text-templates');
  const templates = await makeLibrary();
  fs.mkdirSync(library, { recursive: true });
  fs.writeFileSync(path.join(library, 'library.json'), JSON.stringify(templates));
}
