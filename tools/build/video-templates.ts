import fs from 'node:fs';
import path from 'node:path';
import { makeLibrary } from '../../content/video-templates/library.ts';

/** Composes the video templates and writes their library beside their pictures. */
export function writeVideoTemplates(folder: string): void {
  const library = path.join(folder, 'assets/video-templates');
  fs.mkdirSync(library, { recursive: true });
  fs.writeFileSync(path.join(library, 'library.json'), JSON.stringify(makeLibrary()));
}
