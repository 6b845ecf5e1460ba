// npx node tools/fonts.ts: makes content/assets/fonts out of the packages that fonts.table.ts names, with their licences.
// Letters whose parts overlap get one outline, in fonts that may be changed without another name.
// A package keeps the version that the manifest has of it; one that is new there comes in its newest.
import { spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import type { IncludedFont } from '@vantelle/design-format/fonts/included-fonts';
import { create, type Font } from 'fontkit';
import { FONTS, type FontRow } from './fonts.table.ts';
import { withMergedContours } from './merged-contours.ts';

const SCOPE = '@expo-google-fonts';
/** The package of this family lacks the text of its licence. */
const LICENCE_ELSEWHERE: Readonly<Record<string, string>> = {
  'passion-one': '@fontsource/passion-one@5.3.0',
};

const fonts = path.join(import.meta.dirname, '../content/assets/fonts');
const manifest = path.join(fonts, 'manifest.json');
const work = fs.mkdtempSync(path.join(os.tmpdir(), 'vantelle-fonts-'));
const packages = path.join(work, 'node_modules');
const finished = path.join(work, 'fonts');

const hashOf = (bytes: Buffer): string => createHash('sha256').update(bytes).digest('hex');

const readJson = (file: string) => JSON.parse(fs.readFileSync(file, 'utf8'));

/** What to install: each family once, in the version that the fonts now there were made from. */
function wantedPackages(): string[] {
  const known: IncludedFont[] = fs.existsSync(manifest) ? readJson(manifest) : [];
  const versions = new Map(known.map(({ source }) => [source.slice(0, source.lastIndexOf('@')), source]));
  const wanted = FONTS.map(([key, from = key]) => `${SCOPE}/${from}`);
  return [...new Set(wanted.map((name) => versions.get(name) ?? name)), ...Object.values(LICENCE_ELSEWHERE)];
}

function install(): void {
  fs.writeFileSync(path.join(work, 'package.json'), '{ "private": true }');
  const { status } = spawnSync(
    'npm',
    ['install', '--ignore-scripts', '--no-audit', '--no-fund', ...wantedPackages()],
    { cwd: work, stdio: 'inherit', shell: process.platform === 'win32' },
  );
  if (status !== 0) throw new Error('The packages of the fonts could not be installed.');
}

interface Licence extends Pick<IncludedFont, 'licence' | 'licenceFile'> {
  /** Whose the font is, and which names they keep for their own files. */
  owners: string;
}

/** Copies the licence of a family and tells which one it is. */
function takeLicence(from: string): Licence {
  const own = path.join(packages, SCOPE, from, 'LICENSE_FONT');
  const text = fs.readFileSync(
    fs.existsSync(own) ? own : path.join(packages, '@fontsource', from, 'LICENSE'),
    'utf8',
  );
  const licence = /Open Font License/i.test(text) ? 'OFL-1.1' : /Apache License/.test(text) && 'Apache-2.0';
  if (!licence)
    throw new Error(`The licence of ${from} is neither of the two that the application may ship.`);
  const licenceFile = `licences/${from}.txt`;
  fs.writeFileSync(path.join(finished, licenceFile), text);
  const [owners = ''] = text.split('This Font Software is licensed');
  return { licence, licenceFile, owners };
}

/** Copies one font and tells all about it. A package has a folder for each weight and style, such as "700Bold_Italic". */
function takeFont([key, from = key, weight = 400, style]: FontRow): IncludedFont {
  const folder = path.join(packages, SCOPE, from);
  const face = new RegExp(`^${weight}([A-Za-z]+)${style ? '_Italic' : ''}$`);
  const found = fs.readdirSync(folder).find((name) => face.test(name));
  const [source] = found ? fs.globSync('*.ttf', { cwd: path.join(folder, found) }) : [];
  if (!found || !source) throw new Error(`${from} has no font of weight ${weight} for ${key}.`);
  const { owners, ...licence } = takeLicence(from);
  const original = fs.readFileSync(path.join(folder, found, source));
  const isNameReserved = /reserved font name/i.test(owners + (create(original) as Font).copyright);
  const bytes = isNameReserved ? original : withMergedContours(original);
  const file = `${key}.ttf`;
  fs.writeFileSync(path.join(finished, file), bytes);
  const { family } = readJson(path.join(folder, 'metadata.json')) as { family: string };
  const look = [weight === 400 ? '' : face.exec(found)![1], style && 'Italic'].filter(Boolean);
  return {
    key,
    name: [family, ...look].join(' '),
    family,
    weight,
    style: style ?? 'normal',
    file,
    source: `${SCOPE}/${from}@${readJson(path.join(folder, 'package.json')).version}`,
    ...licence,
    bytes: bytes.length,
    sha256: hashOf(bytes),
    ...(!bytes.equals(original) && { original: hashOf(original) }),
  };
}

try {
  install();
  fs.mkdirSync(path.join(finished, 'licences'), { recursive: true });
  const made = FONTS.map(takeFont);
  const changed = made.filter((font) => font.original).map(({ name }) => name);
  const notice = 'Vantelle has merged the overlapping contours of letters in these fonts:';
  fs.writeFileSync(path.join(finished, 'licences/changes.txt'), [notice, ...changed, ''].join('\n'));
  fs.writeFileSync(path.join(finished, 'manifest.json'), `${JSON.stringify(made, null, 2)}\n`);
  fs.rmSync(fonts, { recursive: true, force: true });
  fs.cpSync(finished, fonts, { recursive: true });
  const size = made.reduce((sum, { bytes }) => sum + bytes, 0);
  console.log(`${made.length} fonts, ${(size / 1e6).toFixed(1)} MB`);
} finally {
  fs.rmSync(work, { recursive: true });
}
