// The licences of everything that people are given, in one text. Who packs something without a licence's text hears of it.
import fs from 'node:fs';
import path from 'node:path';
import type { BuildResult } from 'esbuild';
import { BUNDLES, HOLDERS, RUST_PARTS, type Right } from './carried.table.ts';

const ROOT = path.resolve(import.meta.dirname, '../..');
const MODULES = path.join(ROOT, 'node_modules');
/** Texts that many packages only name, in the licences' own words. */
const TEXTS = path.join(import.meta.dirname, 'licences');

/** Drawings and fonts that reach the application in other ways than by an import. */
const OTHERS = ['@tabler/icons', '@fontsource-variable/inter'];

const OWN_TEXT = /^(licen[cs]e|copying|copyright)/i;
const LINE = `\n\n${'-'.repeat(80)}\n\n`;

const read = (...place: string[]): string => fs.readFileSync(path.join(...place), 'utf8').trim();
const knownTexts = (): string[] => fs.readdirSync(TEXTS).map((file) => path.parse(file).name);

interface Package {
  name: string;
  version: string;
  license: string;
  repository?: string | { url: string };
  dependencies?: Record<string, string>;
}
const about = (folder: string): Package => JSON.parse(read(folder, 'package.json')) as Package;

/** Where people find a package's source. */
function sourceOf({ repository }: Package): string {
  const address = typeof repository === 'object' ? repository.url : (repository ?? '');
  return address
    .replace(/^git\+/, '')
    .replace(/^(ssh:\/\/)?git@([^:/]+)[:/]/, 'https://$2/')
    .replace(/\.git$/, '');
}

/** The names of the texts that stand for a licence as packages name it; the LGPL 3 adds to the GPL. */
function textsFor(licence: string): string[] {
  const names = licence
    .replace(/[()]/g, '')
    .split(' AND ')
    .map((one) => one.split(' OR ')[0]!.replace(/-or-later$/, ''));
  return names.includes('LGPL-3.0') ? [...names, 'GPL-3.0'] : names;
}

const partLine = (name: string, [licence, holder]: Right): string =>
  [`${name} (${licence})`, ...(holder?.split('\n') ?? [])].join('\n  ');

/** What a package carries of others, with the versions that its own files name. */
const CARRIED: Readonly<Record<string, (folder: string) => { says: string; texts: string[] }>> = {
  '@mediabunny/aac-encoder'(folder) {
    const [, version] = /Lavc([\d.]+)/.exec(read(folder, 'dist/modules/build/aac.js')) ?? [];
    if (!version) throw new Error('The AAC encoder no longer says which version of FFmpeg it contains.');
    const says = `It contains libavcodec ${version} of the FFmpeg project, under the LGPL-2.1-or-later.
Its source: https://git.ffmpeg.org/ffmpeg.git; how it was built: the folder of this package in the source above.`;
    return { says, texts: ['LGPL-2.1'] };
  },
  '@resvg/resvg-wasm'(folder) {
    const program = fs.readFileSync(path.join(folder, 'index_bg.wasm'), 'latin1');
    const parts = [...new Set(program.match(/[a-z][\w-]*-\d+\.\d+\.\d+(?=\/src\/)/g))].toSorted();
    const lines = parts.map((part) => {
      const right = RUST_PARTS[part.replace(/-[\d.]+$/, '')];
      if (!right)
        throw new Error(`Name the licence of ${part}, a part of resvg, in tools/build/carried.table.ts.`);
      return { line: partLine(part, right), text: right[0] };
    });
    const says = `It contains resvg and usvg (https://github.com/linebender/resvg), under the same licence, and\n\n`;
    return { says: says + lines.map(({ line }) => line).join('\n'), texts: lines.map(({ text }) => text) };
  },
  '@cantoo/pdf-lib': () => ({
    says: `It contains ${partLine('parts of pdf.js', ['Apache-2.0', 'Copyright 2012 Mozilla Foundation'])}
and ${partLine('UPNG.js', ['MIT', 'Copyright (c) 2017 Photopea'])}`,
    texts: ['Apache-2.0', 'MIT'],
  }),
  paper: () => ({
    says: `It contains ${partLine('Acorn', ['MIT', 'Copyright (c) 2012 Marijn Haverbeke'])}`,
    texts: ['MIT'],
  }),
  'onnxruntime-node': () => ({ says: '', texts: ['onnxruntime'] }),
};

/** Libraries that come with the picture library in one file; each package of it lists their licences and versions. */
function libraries(folder: string): string {
  if (!fs.existsSync(path.join(folder, 'versions.json'))) return '';
  const [, terms = ''] = /## Licensing\s+([^]*?)\s*(?:Please report|$)/.exec(read(folder, 'README.md')) ?? [];
  if (!terms) throw new Error(`${folder} no longer names the licences of its libraries.`);
  const versions = Object.entries(JSON.parse(read(folder, 'versions.json')) as Record<string, string>);
  const list = versions.map(([name, version]) => `${name} ${version}`).join(', ');
  return `${terms}\n\nTheir versions: ${list}.\nThe source above names the place of each one's source, and builds them.`;
}

/** The notice that a package asks to be passed on with it, and the known texts that it refers to. */
function noticeOf(folder: string): { says: string; texts: string[] } {
  const record = about(folder);
  const { name, version, license } = record;
  const own = fs.readdirSync(folder).filter((file) => OWN_TEXT.test(file));
  const isShared = /GPL|MPL/.test(license);
  const texts = own.length === 0 || license.includes('LGPL') ? textsFor(license) : [];
  const unknown = texts.find((text) => !knownTexts().includes(text));
  const needsHolder = own.length === 0 && texts.some((text) => /^(MIT|ISC|BSD|Zlib)/.test(text));
  if (unknown || (needsHolder && !HOLDERS[name]))
    throw new Error(
      `${name} ${version} (${license}) brings no text of its licence. Say whose it is in tools/build/carried.table.ts, and keep the text in tools/build/licences.`,
    );
  const carried = CARRIED[name]?.(folder);
  const says = [
    `${name} ${version} (${license})`,
    isShared && `Its source: ${sourceOf(record)}, version ${version}`,
    own.length === 0 && HOLDERS[name],
    ...own.map((file) => read(folder, file)),
    carried?.says,
    libraries(folder),
  ];
  return { says: says.filter(Boolean).join('\n\n'), texts: [...texts, ...(carried?.texts ?? [])] };
}

/** The notices of these packages, each in its folder, with the texts that several of them refer to at the end. */
export function noticesOf(folders: Iterable<string>): string {
  const notices = [...folders].toSorted().map(noticeOf);
  const texts = [...new Set(notices.flatMap((notice) => notice.texts))].toSorted();
  return [
    ...notices.map(({ says }) => says),
    ...texts.map((text) => `The text of ${text}\n\n${read(TEXTS, `${text}.txt`)}`),
  ].join(LINE);
}

/** The folder of the package that a file belongs to. */
const packageOf = (file: string): string[] => {
  const [, folder] = /^(?:\(disabled\):)?(.*node_modules\/(?:@[^/]+\/)?[^/]+)\//.exec(file) ?? [];
  return folder ? [path.join(ROOT, folder)] : [];
};

/** A package that it depends on, which may lie in its own folder. */
function dependency(folder: string, name: string): string {
  const inside = path.join(folder, 'node_modules', name);
  return fs.existsSync(inside) ? inside : path.join(MODULES, name);
}

/** Writes the licences of everything that a build holds; packages add those of what is installed beside it. */
export function writeNotices(folder: string, built: readonly BuildResult[]): void {
  const files = built.flatMap(({ metafile }) => Object.keys(metafile?.inputs ?? {}));
  const screens = read(folder, 'editor/licences.txt').matchAll(/^Package: (\S+)$/gm);
  const named = [...OTHERS, ...screens.map(([, name]) => name!)].map((name) => path.join(MODULES, name));
  const packages = new Set([...files.flatMap(packageOf), ...named]);
  for (const one of packages) {
    const { name, dependencies = {} } = about(one);
    if (BUNDLES.has(name))
      for (const other of Object.keys(dependencies)) packages.add(dependency(one, other));
  }
  const ours = [...packages].filter((one) => !fs.realpathSync(one).startsWith(path.join(ROOT, 'packages')));
  const fonts = fs
    .readdirSync(path.join(folder, 'assets/fonts/licences'))
    .map((file) => path.parse(file).name);
  const fontNote = `The fonts ${fonts.join(', ')}\n\nTheir licences lie beside them, in assets/fonts/licences.`;
  const text = `${noticesOf(ours)}${LINE}${fontNote}\n`;
  fs.writeFileSync(path.join(folder, 'LICENCES.txt'), text);
  // A service that shows shared designs gets only this part of a build.
  fs.writeFileSync(path.join(folder, 'share/licences.txt'), text);
}

/** Adds the licences of packages that are installed beside a build. */
export function addNotices(folder: string, packages: Iterable<string>, ...more: string[]): void {
  const text = [...more, noticesOf(packages)].join(LINE);
  fs.appendFileSync(path.join(folder, 'LICENCES.txt'), `${LINE}${text}\n`);
}
