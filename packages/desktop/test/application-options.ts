/*
 * Assembles the options with which the tests start a desktop. Both scripts are bundled from their
 * sources anew each time options are made, and the caller's fields are spread last, so they
 * replace any default given here.
 */
import path from 'node:path';
import { buildSync } from 'esbuild';
import { fileType } from '@vantelle/design-format/files/file-types';
import type { DesktopOptions } from '../src/index.ts';

const HERE = import.meta.dirname;
export const INDEX = path.join(HERE, 'pages', 'index.html');
export const LIBRARY = path.join(HERE, 'library');

/**
 * With `write: false` the bundle stays in memory; one entry point gives one output file, hence
 * index 0.
 */
const built = (entry: string): string =>
  buildSync({
    entryPoints: [path.join(HERE, entry)],
    bundle: true,
    format: 'iife',
    target: 'chrome130',
    write: false,
  }).outputFiles[0]!.text;

/** The test application: its pages and library lie in this folder. */
export const testOptions = (more: Partial<DesktopOptions> = {}): DesktopOptions => ({
  name: 'Vantelle',
  packageName: '@test/desktop',
  linkScheme: 'vantelle-test',
  toolRun: true,
  assets: path.join(HERE, 'assets'),
  library: LIBRARY,
  mayLoad: () => true,
  fileType,
  pageScript: built('../src/page/index.ts'),
  bridgeScript: built('bridge-script.ts'),
  mayLeave: () => false,
  textMenu: () => null,
  ...more,
});
