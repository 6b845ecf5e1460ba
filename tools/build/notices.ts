import fs from 'node:fs';
import path from 'node:path';
import type { BuildResult } from 'esbuild';

const MODULES = path.resolve(import.meta.dirname, '../../node_modules');

/** Drawings, fonts and programs that reach the application in other ways than by an import of the host. */
const OTHERS = [
  '@tabler/icons',
  '@fontsource-variable/inter',
  'sharp',
  'onnxruntime-node',
  '@resvg/resvg-wasm',
];

/** What packages carry of others without a notice in their own. */
const CARRIED: Readonly<Record<string, string>> = {
  '@mediabunny/aac-encoder': `It contains libavcodec of the FFmpeg project, under the GNU Lesser General Public License 2.1 or later.
Licence: https://www.gnu.org/licenses/old-licenses/lgpl-2.1.txt
Source: https://ffmpeg.org/download.html`,
};

const packageOf = (file: string): string | undefined =>
  /.*node_modules\/((?:@[^/]+\/)?[^/]+)\//.exec(file)?.[1];

/** The notice that a package asks to be passed on with it. */
function noticeOf(name: string): string {
  const folder = path.join(MODULES, name);
  const { version, license } = JSON.parse(fs.readFileSync(path.join(folder, 'package.json'), 'utf8'));
  const file = fs.readdirSync(folder).find((one) => /^(licen[cs]e|copying)/i.test(one));
  const text = file ? fs.readFileSync(path.join(folder, file), 'utf8').trim() : '';
  return [`${name} ${version} (${license})`, CARRIED[name], text].filter(Boolean).join('\n\n');
}

/** Writes the licences of everything that the application carries; those of the screens come from their own builder. */
export function writeNotices(folder: string, built: readonly BuildResult[]): void {
  const files = built.flatMap(({ metafile }) => Object.keys(metafile?.inputs ?? {}));
  const packages = new Set([...files.flatMap((file) => packageOf(file) ?? []), ...OTHERS]);
  const ours = [...packages].filter((name) => !name.startsWith('@vantelle/')).toSorted();
  const screens = fs.readFileSync(path.join(folder, 'editor/licences.txt'), 'utf8');
  const line = `\n\n${'-'.repeat(80)}\n\n`;
  fs.writeFileSync(path.join(folder, 'LICENCES.txt'), [...ours.map(noticeOf), screens].join(line));
}
