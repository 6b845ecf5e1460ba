import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { buildSync } from 'esbuild';
import { fileType } from '@vantelle/design-format/files/file-types';
import { startDesktop, type Desktop, type DesktopOptions } from '@vantelle/desktop';
import { RENDERER_HTML } from '../base/paths.ts';

const ROOT = path.resolve(import.meta.dirname, '../..');
const RENDERER = path.join(ROOT, 'app/export-page');

/** Builds a script of pages into a folder; the application's own build is not needed, and not touched. */
export function buildScript(entry: string, folder: string): string {
  buildSync({
    entryPoints: [path.join(ROOT, entry)],
    outdir: folder,
    bundle: true,
    format: 'iife',
    target: 'chrome130',
    minify: true,
  });
  return path.join(folder, `${path.basename(entry, '.ts')}.js`);
}

/** The export page, built for this run. */
function buildExportPage(folder: string): string {
  buildScript('app/export-page/renderer.ts', folder);
  fs.copyFileSync(path.join(RENDERER, 'index.html'), path.join(folder, 'index.html'));
  return path.join(folder, 'index.html');
}

export interface ExportDesktop {
  desktop: Desktop;
  /** The folder behind `pellu://vault/`. */
  library: string;
  end(): Promise<void>;
}

/**
 * A desktop with the real browser, whose hidden pages find the export page without a build of the application. `assets` is
 * the folder behind `pellu://app/`. Tests may put files straight into the library's folder, unless `mayLoad` says otherwise.
 * A library that is given stays.
 */
export async function startExportDesktop(
  assets?: string,
  mayLoad: DesktopOptions['mayLoad'] = () => true,
  given?: string,
): Promise<ExportDesktop> {
  const folder = fs.mkdtempSync(path.join(os.tmpdir(), 'vantelle-exports-'));
  const library = given ?? path.join(folder, 'library');
  fs.mkdirSync(library, { recursive: true });
  const started = await startDesktop({
    name: 'Vantelle',
    packageName: '@test/exports',
    linkScheme: 'vantelle-test',
    toolRun: true,
    assets: assets ?? library,
    library,
    mayLoad,
    fileType,
    mayLeave: () => false,
    textMenu: () => null,
    pageScript: fs.readFileSync(buildScript('packages/desktop/src/page/index.ts', folder), 'utf8'),
    bridgeScript: '', // hidden pages have none
  });
  if (!started) throw new Error('Another run has taken over.');
  const file = buildExportPage(path.join(folder, 'renderer'));
  const desktop: Desktop = Object.create(started, {
    openPage: {
      value: async (options: Parameters<Desktop['openPage']>[0]) => {
        const page = await started.openPage(options);
        const load = page.load.bind(page);
        return Object.assign(page, {
          load: (target: string) => load(target === RENDERER_HTML ? file : target),
        });
      },
    },
  });
  return {
    desktop,
    library,
    async end() {
      const { exit } = process;
      process.exit = (() => {}) as never;
      await started.quit();
      process.exit = exit;
      fs.rmSync(folder, { recursive: true, force: true });
    },
  };
}
