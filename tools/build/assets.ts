import fs from 'node:fs';
import path from 'node:path';
import { writeTextTemplates } from './text-templates.ts';
import { writeVideoTemplates } from './video-templates.ts';

const root = path.resolve(import.meta.dirname, '..', '..');

/** The page for free templates is that of links, but for its script and its history, wherever a site keeps it. */
function copySharePages(folder: string): void {
  const own = path.join(root, 'app/share-page');
  for (const file of ['index.html', 'share-page.css'])
    fs.cpSync(path.join(own, file), path.join(folder, 'share', file));
  const page = fs
    .readFileSync(path.join(own, 'index.html'), 'utf8')
    .replaceAll(/"\/(?=editor|share)/g, '"../')
    .replace('share-page.js', 'template-page.js')
    .replace('under “Your changes”', 'in “History”')
    .replace('</title>', '</title>\n    <link rel="up" href="/" title="All templates" />');
  fs.writeFileSync(path.join(folder, 'share/template.html'), page);
}

/** Copies what the application needs as it is, draws its picture and lays out its templates. */
export async function copyAssets(folder: string): Promise<void> {
  fs.cpSync(path.join(root, 'content/assets'), path.join(folder, 'assets'), { recursive: true });
  fs.cpSync(path.join(root, 'app/export-page/index.html'), path.join(folder, 'renderer/index.html'));
  copySharePages(folder);
  const { default: sharp } = await import('sharp');
  await sharp(path.join(root, 'app/screens/src/icon.svg'), { density: 144 })
    .resize(256)
    .toFile(path.join(folder, 'icon.png'));
  await writeTextTemplates(folder);
  writeVideoTemplates(folder);
}
