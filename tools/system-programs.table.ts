// The programs of the operating system that Vantelle and its tests work with.
import fs from 'node:fs';
import path from 'node:path';
import { findChromium } from '../packages/desktop/src/find-chromium.ts';

export interface Needed {
  /** Why a person wants it. */
  use: string;
  /**
   * The package that `apt-get` is asked for, which often has another name than the program:
   * `pdfinfo` comes with `poppler-utils`.
   */
  debian: string;
  /**
   * Undefined means missing. It looks again at each call, so an answer after an installation can
   * differ from the one before.
   */
  found(): string | undefined;
  /** What it is called by. */
  names: readonly string[];
}

/**
 * The first folder in the order of PATH wins. The name is taken as it stands, with no ending such
 * as `.exe` added, and a file counts by being there, whether or not it can be run.
 */
export const onPath = (program: string): string | undefined =>
  (process.env.PATH ?? '')
    .split(path.delimiter)
    .map((folder) => path.join(folder, program))
    .find((file) => fs.existsSync(file));
/** A package of programs; it is there when the first of them is. */
const program = (name: string, debian: string, use: string, ...others: string[]): Needed => ({
  use,
  debian,
  // Only `name` is looked for: when `pdfinfo` is there, `pdftotext` is taken to be there too.
  found: () => onPath(name),
  names: [name, ...others],
});

/**
 * The browser has to stay first: on systems other than Linux, system-programs.ts keeps only the
 * first entry. It has a search of its own instead of a name on the path, hence the empty `names`.
 */
export const APPLICATION: Needed[] = [
  { use: 'draws the windows', debian: 'chromium', found: findChromium, names: [] },
  program('zenity', 'zenity', 'shows file dialogs'),
  program('xdg-open', 'xdg-utils', 'opens links and folders'),
];

/**
 * An entry may also stand in `PACKAGES`, as `dpkg-deb` does; with both lists wanted, its package
 * is simply named twice.
 */
export const TESTS: Needed[] = [
  program('Xvfb', 'xvfb', 'gives tests a display'),
  program('xauth', 'xauth', 'lets tests use it'),
  program('xdotool', 'xdotool', 'types and clicks in tests'),
  program('openbox', 'openbox', 'manages the windows of tests'),
  program(
    'pdfinfo',
    'poppler-utils',
    'checks PDF files',
    'pdffonts',
    'pdfimages',
    'pdftocairo',
    'pdftoppm',
    'pdftotext',
  ),
  program('mutool', 'mupdf-tools', 'shows PDF files as phones do'),
  program('gs', 'ghostscript', 'shows PDF files as printers do'),
  program('fc-list', 'fontconfig', 'tells tests which scripts the computer has fonts for'),
  program('ffmpeg', 'ffmpeg', 'makes clips and reads videos', 'ffprobe'),
  program('mkfifo', 'coreutils', 'makes the pipes that tests put in the way'),
  program('pgrep', 'procps', 'finds what a test has started', 'ps'),
  program('dpkg-deb', 'dpkg', 'makes and installs the package for Debian', 'dpkg'),
  program('gnome-keyring-daemon', 'gnome-keyring', 'keeps the secrets of tests'),
  program('dbus-run-session', 'dbus', 'lets tests reach it'),
];

/** What `npm run package` works with. */
export const PACKAGES: Needed[] = [
  program('dpkg-deb', 'dpkg', 'makes the package for Debian'),
  program('makensis', 'nsis', 'makes the setup for Windows'),
  program('zip', 'zip', 'packs the application for macOS'),
];
